#pragma once

#include <span>
#include <typeinfo>
#include <vector>

#include "data/rows/all.h"
#include "engine/base/error.h"

namespace game {

/// Names a column as the first line of its file does: "units[2].slot", "texts.english".
struct ColumnPath {
    const ColumnPath* outer = nullptr;
    std::string_view name;
    /// As the list of rows writes it: it tells keys of assets from other texts.
    std::string_view type{};
    /// Of the elements of an array, when they have some.
    std::string_view names{};
    /// The kind of row that it is a key of, or null.
    const std::type_info* keyOf = nullptr;
    /// Of an element of an array.
    int index = -1;

    std::string Text() const;
};

// Calls `visit(path, value)` for each column of a row, in their order.

template <class Value, class Visitor>
void VisitColumn(const ColumnPath& path, Value& value, Visitor& visit) {
    if constexpr (requires { VisitColumns(value, visit, &path); }) {
        VisitColumns(value, visit, &path);
    } else {
        visit(path, value);
    }
}

template <class Value, size_t count, class Visitor>
void VisitColumn(ColumnPath path, std::array<Value, count>& values, Visitor& visit) {
    for (auto& value : values) {
        ++path.index;
        VisitColumn(path, value, visit);
    }
}

#define ROW(Name)            \
    template <class Visitor> \
    void VisitColumns(Name& row, Visitor& visit, const ColumnPath* outer = nullptr)
#define COLUMN(type, name) VisitColumn({outer, #name, #type}, row.name, visit)
#define COLUMNS(type, count, name) COLUMN(type, name)
#define NAMED_COLUMNS(type, name, ...) \
    VisitColumn({outer, #name, #type, #__VA_ARGS__}, row.name, visit)
#define KEY(Row, name) VisitColumn({outer, #name, "int", {}, &typeid(Row)}, row.name, visit)
#define KEYS(Row, count, name) KEY(Row, name)
#include "data/rows/all.inc"
#include "data/rows/undefine.inc"

/// What a cell says: an empty one the default, a bool "true" in any case. An error when it is no
/// such value.
template <class Value>
Value ParseCell(const std::string& cell);

/// Fills a row from the cells of its line. Columns that the line leaves out at its end get their
/// defaults, and further cells are ignored. A cell that doesn't fit is an error that names its
/// column.
template <class Row>
void ParseRow(Row& row, std::span<const std::string> cells) {
    auto parse = [&]<class Value>(const ColumnPath& path, Value& value) {
        if (cells.empty()) {
            value = {};
            return;
        }
        try {
            value = ParseCell<Value>(cells.front());
        } catch (const engine::Error& error) {
            throw engine::Error(path.Text() + ": " + error.what());
        }
        cells = cells.subspan(1);
    };
    VisitColumns(row, parse);
}

/// The first line of a file of such rows.
template <class Row>
std::vector<std::string> ColumnNames() {
    std::vector<std::string> names;
    auto add = [&](const ColumnPath& path, auto&) { names.push_back(path.Text()); };
    Row row;
    VisitColumns(row, add);
    return names;
}

}  // namespace game
