#pragma once

#include <cstdint>

namespace game {

/// The values of an `OwnedEntry`, as a saved game stores them.
struct OwnedEntrySnapshot {
    int id = 0;
    int count = 0;
    int level = 0;
    int64_t time = 0;

    static void Describe(auto& record) {
        record.Field("id", &OwnedEntrySnapshot::id);
        record.Field("count", &OwnedEntrySnapshot::count);
        record.Field("level", &OwnedEntrySnapshot::level);
        record.Field("time", &OwnedEntrySnapshot::time);
    }
};

}  // namespace game
