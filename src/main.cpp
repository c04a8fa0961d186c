#include "engine/platform/player.h"

int main(int argc, char** argv) {
    return engine::RunPlayer(argc, argv, {.title = "The game", .firstScene = "windows"});
}
