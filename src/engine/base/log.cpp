#include "engine/base/log.h"

#include <cstdio>

#include "engine/base/state.h"

namespace engine {

namespace {

constexpr size_t keptLines = 1000;

struct LogState {
    std::deque<Log::Line> lines;
    int errorCount = 0;
};

const char* Prefix(Log::Level level) {
    switch (level) {
        case Log::Level::Info: return "";
        case Log::Level::Warning: return "warning: ";
        case Log::Level::Error: return "error: ";
    }
    return "";
}

}  // namespace

int Log::errorCount() { return State<LogState>().errorCount; }
const std::deque<Log::Line>& Log::lines() { return State<LogState>().lines; }

void Log::Write(Level level, std::string text) {
    std::fprintf(stderr, "%s%s\n", Prefix(level), text.c_str());

    auto& log = State<LogState>();
    if (level == Level::Error) ++log.errorCount;
    if (log.lines.size() == keptLines) log.lines.pop_front();
    log.lines.push_back({level, std::move(text)});
}

}  // namespace engine
