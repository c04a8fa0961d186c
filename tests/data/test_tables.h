#pragma once

#include <map>
#include <typeinfo>

#include "data/data_tables.h"
#include "engine/content/test_content.h"
#include "test_world.h"

namespace game {

/// Tables that hold only what a test puts there. `Load` makes them the game's.
class TestTables {
public:
    TestTables();

    /// Without a name, to the first table that has such rows.
    template <class Row>
    void Add(const Row& row, const std::string& table = "") {
        Add(typeid(Row), &row, table);
    }

    /// In place of what the file held.
    void Write(const std::string& table, const std::string& text) { files_[table] = text; }
    void Remove(const std::string& table) { files_.erase(table); }

    engine::Ref<DataTables> Load(engine::TestWorld& world);

private:
    void Add(const std::type_info& kind, const void* row, const std::string& table);

    engine::TestContent content_;
    std::map<std::string, std::string> files_;
};

}  // namespace game
