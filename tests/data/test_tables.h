#pragma once

#include <map>
#include <typeinfo>

#include "data/data_tables.h"
#include "engine/content/test_content.h"
#include "test_world.h"

namespace game {

/// Tables that contain only the rows that a test adds. `Load` writes them to files, and adds a
/// `DataTables` that reads them.
class TestTables {
public:
    TestTables();

    /// Adds a row to the table with this name. Without a name, adds it to the first table with rows
    /// of this class.
    template <class Row>
    void Add(const Row& row, const std::string& table = "") {
        Add(typeid(Row), &row, table);
    }

    /// Replaces the content of a table's file.
    void Write(const std::string& table, const std::string& text) { files_[table] = text; }
    void Remove(const std::string& table) { files_.erase(table); }

    engine::Ref<DataTables> Load(engine::TestWorld& world);

private:
    void Add(const std::type_info& kind, const void* row, const std::string& table);

    engine::TestContent content_;
    std::map<std::string, std::string> files_;
};

}  // namespace game
