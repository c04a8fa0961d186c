#include "engine/platform/window.h"

#include "engine/app/application.h"
#include "engine/base/error.h"
#include "engine/base/format.h"

namespace engine {

namespace {

template <class Result>
Result Check(Result result, std::string_view what) {
    if (!result) throw Error(Format("{0} can't be opened: {1}", what, SDL_GetError()));
    return result;
}

}  // namespace

Window::Window(const std::string& title, Vector2Int size, Place place) {
    if (place == Place::OffScreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    Check(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0, "The display");
    if (place == Place::OnScreen) {
        // SDL turns to its off-screen driver by itself when it finds no display.
        if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen")) {
            throw Error("There is no display; --headless plays without one");
        }
        devices_.emplace();
    }

    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    window_ = Check(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                     size.x, size.y, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE),
                    "The window");
    context_ = Check(SDL_GL_CreateContext(window_), "OpenGL 3.3");
}

Window::~Window() {
    // SDL's off-screen driver loses memory when it is unloaded.
    if (!devices_) return;
    SDL_GL_DeleteContext(context_);
    SDL_DestroyWindow(window_);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::HandleEvents() {
    int height = 0;
    SDL_GL_GetDrawableSize(window_, nullptr, &height);
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (event.type == SDL_QUIT) Application::Quit();
        if (devices_) devices_->Handle(event, height);
    }
}

void Window::Present() { SDL_GL_SwapWindow(window_); }

}  // namespace engine
