#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "engine/base/format.h"

namespace engine {

/// Tells the player's terminal and the tests what happened. A logged error is a fault to mend: a
/// run that logged one has failed.
class Log {
public:
    enum class Level { Info, Warning, Error };

    struct Line {
        Level level;
        std::string text;
    };

    /// Each puts its arguments where `{0}`, `{1}` ... stand in the format.
    template <class... Args>
    static void Info(std::string_view format, const Args&... args) {
        Write(Level::Info, Format(format, args...));
    }
    template <class... Args>
    static void Warning(std::string_view format, const Args&... args) {
        Write(Level::Warning, Format(format, args...));
    }
    template <class... Args>
    static void Error(std::string_view format, const Args&... args) {
        Write(Level::Error, Format(format, args...));
    }

    static int errorCount();

    /// The latest lines, oldest first.
    static const std::deque<Line>& lines();

private:
    static void Write(Level level, std::string text);
};

}  // namespace engine
