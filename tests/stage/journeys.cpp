// Journeys through a stage with a careless, a fair and a good player, and prints how they went: for
// tuning rows.
//
//     build/release/tests/stage/journeys [COUNT [STAGE [LEVEL]]]
//
// The party has its first things, improved so many levels.

#include <cstdio>
#include <cstdlib>

#include "stage/journey.h"

namespace game {
namespace {

void PrintJourneys(const char* name, const Skill& skill, int count, int stageId, int levels) {
    int won = 0;
    float seconds = 0.0f, battles = 0.0f, places = 0.0f;
    for (int seed = 1; seed <= count; ++seed) {
        const auto record = Journey({.stageId = stageId, .levels = levels}, skill, seed).Play();
        won += record.end == InGameController::End::Victory;
        seconds += record.seconds;
        battles += static_cast<float>(record.battles);
        places += static_cast<float>(record.places);
    }
    const auto all = static_cast<float>(count);
    std::printf("%-9s won %3d of %d, %5.0f s, %4.1f battles, %4.1f places\n", name, won, count,
                seconds / all, battles / all, places / all);
}

}  // namespace
}  // namespace game

int main(int argc, char** argv) {
    const auto number = [&](int index, int otherwise) {
        return argc > index ? std::atoi(argv[index]) : otherwise;
    };
    const int count = number(1, 10), stage = number(2, 910100), levels = number(3, 0);
    game::PrintJourneys("careless", game::carelessSkill, count, stage, levels);
    game::PrintJourneys("fair", game::fairSkill, count, stage, levels);
    game::PrintJourneys("good", game::goodSkill, count, stage, levels);
}
