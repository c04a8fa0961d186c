#pragma once

#include <memory>
#include <string>

#include "data/data_table.h"

namespace game {

/// Reads a file of `content/tables`: a row a line, its cells parted by tabs; the first line names
/// the columns. A tab, a line feed and a backslash within a cell are written `\t`, `\n` and `\\`.
/// What doesn't fit is an error with file and line: so is what the cells' own rules would read as
/// something else, and a file whose last line has no end.
std::unique_ptr<TableFile> ReadTable(const std::string& file);

}  // namespace game
