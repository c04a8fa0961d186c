#include "app/app_setup.h"
#include "engine/platform/player.h"

int main(int argc, char** argv) {
    return engine::RunPlayer(argc, argv,
                             {.title = "One Small Light",
                              .firstScene = "title",
                              .start = game::AppSetup::EnsureSystemScene});
}
