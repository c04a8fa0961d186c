#include "data/test_tables.h"

#include "data/columns.h"
#include "engine/base/format.h"
#include "engine/base/text.h"

namespace game {

namespace {

std::string Line(const std::vector<std::string>& cells) {
    std::string line;
    for (auto& cell : cells) line += cell + '\t';
    line.back() = '\n';
    return line;
}

template <class Row>
std::string LineOf(Row row) {
    std::vector<std::string> cells;
    auto write = [&]<class Value>(const ColumnPath&, const Value& value) {
        std::string cell;
        if constexpr (std::is_enum_v<Value>) {
            cell = engine::ToText(static_cast<int>(value));
        } else {
            cell = engine::ReplaceAll(engine::ToText(value), "\\", "\\\\");
        }
        cell = engine::ReplaceAll(cell, "\n", "\\n");
        cells.push_back(engine::ReplaceAll(cell, "\t", "\\t"));
    };
    VisitColumns(row, write);
    return Line(cells);
}

}  // namespace

TestTables::TestTables() {
#define TABLE(Row, name, allNames, file) files_[file] = Line(ColumnNames<Row>());
#include "data/tables.inc"
}

void TestTables::Add(const std::type_info& kind, const void* row, const std::string& table) {
#define TABLE(Row, name, allNames, file)                           \
    if (kind == typeid(Row) && (table.empty() || table == file)) { \
        files_[file] += LineOf(*static_cast<const Row*>(row));     \
        return;                                                    \
    }
#include "data/tables.inc"
    ADD_FAILURE() << "no table '" << table << "' has such rows";
}

engine::Ref<DataTables> TestTables::Load(engine::TestWorld& world) {
    for (auto& [table, text] : files_) content_.Write("tables/" + table + ".tsv", text);
    return world.Add<DataTables>("Tables");
}

}  // namespace game
