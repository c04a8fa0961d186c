#include "engine/content/types.h"

#include "data/data_tables.h"
#include "data/table_reader.h"

namespace game {

static const engine::TypeList data([] {
    engine::Types::Add<DataTables>();
    engine::Types::Add<TableFile>("tables", ".tsv", ReadTable);
});

}  // namespace game
