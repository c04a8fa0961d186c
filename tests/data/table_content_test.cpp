#include "data/columns.h"
#include "data/data_tables.h"
#include "test_world.h"

namespace game {
namespace {

bool HasRow(const std::type_info& kind, int key) {
#define TABLE(Row, name, allNames, file) \
    if (kind == typeid(Row) && DataTables::Find##name(key)) return true;
#include "data/tables.inc"
    return false;
}

template <class Row>
void CheckKeys(const char* table, const std::vector<Row>& rows) {
    for (Row row : rows) {
        auto check = [&]<class Value>(const ColumnPath& path, const Value& value) {
            if constexpr (std::is_same_v<Value, int>) {
                EXPECT_TRUE(!path.keyOf || value == 0 || HasRow(*path.keyOf, value))
                    << table << ", row " << row.id << ": " << path.Text() << " leads nowhere";
            }
        };
        VisitColumns(row, check);
    }
}

class TableContent : public testing::Test {
protected:
    TableContent() { world_.Add<DataTables>(); }

private:
    engine::TestWorld world_;
};

TEST_F(TableContent, EveryKeyLeadsToARow) {
#define TABLE(Row, name, allNames, file) CheckKeys(file, DataTables::GetAll##allNames());
#include "data/tables.inc"
}

}  // namespace
}  // namespace game
