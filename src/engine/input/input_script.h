#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace engine {

/// Plays on the devices what a text says, frame by frame; the README beside this file shows the
/// form. A line that can't be read raises an error that begins with the file's name and the line.
class InputScript {
public:
    static InputScript Load(const std::string& path);

    InputScript() = default;
    InputScript(std::string_view text, std::string_view fileName);

    /// Tells the devices what they do in the next frame. The first call is for frame 1.
    void PlayNextFrame();

private:
    int frame_ = 0;
    std::multimap<int, std::function<void()>> steps_;
};

}  // namespace engine
