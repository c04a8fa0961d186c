#pragma once

#include "data/columns.h"
#include "data/data_tables.h"
#include "engine/base/format.h"
#include "engine/base/text.h"
#include "engine/content/test_content.h"
#include "test_world.h"

namespace game {

/// Tables that hold only what a test puts there. `Load` makes them the game's.
class TestTables {
public:
    TestTables() {
#define TABLE(Row, name, allNames, file) files_[file] = Line(ColumnNames<Row>());
#include "data/tables.inc"
    }

    template <class Row>
    void Add(Row row, const char* table = FileOf<Row>()) {
        std::vector<std::string> cells;
        auto write = [&](const ColumnPath&, auto& value) {
            auto cell = engine::ReplaceAll(engine::ToText(value), "\\", "\\\\");
            cell = engine::ReplaceAll(cell, "\n", "\\n");
            cells.push_back(engine::ReplaceAll(cell, "\t", "\\t"));
        };
        VisitColumns(row, write);
        files_[table] += Line(cells);
    }

    /// In place of what the file held.
    void Write(const std::string& table, const std::string& text) { files_[table] = text; }
    void Remove(const std::string& table) { files_.erase(table); }

    engine::Ref<DataTables> Load(engine::TestWorld& world) {
        for (auto& [table, text] : files_) content_.Write("tables/" + table + ".tsv", text);
        return world.Add<DataTables>("Tables");
    }

private:
    static std::string Line(const std::vector<std::string>& cells) {
        std::string line;
        for (auto& cell : cells) line += cell + '\t';
        line.back() = '\n';
        return line;
    }

    template <class Sought>
    static const char* FileOf() {
#define TABLE(Row, name, allNames, file) \
    if (std::is_same_v<Row, Sought>) return file;
#include "data/tables.inc"
        return nullptr;
    }

    engine::TestContent content_;
    std::map<std::string, std::string> files_;
};

}  // namespace game
