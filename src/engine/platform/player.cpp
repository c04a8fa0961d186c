#include "engine/platform/player.h"

#include <epoxy/gl.h>

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/input/input_script.h"
#include "engine/math/random.h"
#include "engine/platform/player_options.h"
#include "engine/platform/window.h"

namespace engine {

namespace {

void Play(const PlayerOptions& options, const GameInfo& game) {
    Random::InitState(options.seed ? *options.seed : RandomGenerator().NextBits());
    auto script = options.input.empty() ? InputScript() : InputScript::Load(options.input);
    auto place = options.headless ? Window::Place::OffScreen : Window::Place::OnScreen;
    Window window(game.title, options.size, place);

    for (int frame = 0; frame != options.frames && !window.isClosing(); ++frame) {
        window.HandleEvents();
        script.PlayNextFrame();
        glClear(GL_COLOR_BUFFER_BIT);
        window.Present();
    }
}

}  // namespace

int RunPlayer(int argc, const char* const* argv, const GameInfo& game) {
    try {
        Play(ReadPlayerOptions({argv + 1, argv + argc}), game);
    } catch (const Error& error) {
        Log::Error("{0}", error.what());
    }
    return Log::errorCount() == 0 ? 0 : 1;
}

}  // namespace engine
