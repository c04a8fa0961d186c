#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/localization.h"
#include "core/singleton.h"

namespace game {

#define TABLE(Row, name, allNames, file) struct Row;
#include "data/tables.inc"

/// All that the game knows of its items, units, actions, stages and texts. It loads the tables of
/// `content/tables` when it wakes, and keeps them as long as the game lives; to ask for a row
/// before that is an error. A broken table is a logged error, and those after it stay empty.
///
/// Whoever reads a row includes the group of rows that has it, as `data/rows/battle.h`.
class DataTables : public PersistentSingleton<DataTables> {
public:
    DataTables();
    ~DataTables() override;

    // Of each table, as `tables.inc` names it:
    //   GetItem(340000)     the row with this key; an error when there is none
    //   FindItem(340000)    the same; null when there is none
    //   GetAllItems()       in the order of the file
#define TABLE(Row, name, allNames, file)   \
    static const Row* Get##name(int key);  \
    static const Row* Find##name(int key); \
    static const std::vector<Row>& GetAll##allNames();
#include "data/tables.inc"

    /// Reads them all for the first time, before any scene asks for rows. What is wrong with one is
    /// an `Error`.
    static void Check();

    /// Whether there are tables to ask.
    static bool IsReady() { return HasInstance(); }

    /// A text that isn't there reads as its number in brackets, and any text as empty while there
    /// are no tables. What is returned stays as it is until the game ends.
    static const std::string& GetText(int id, GameLanguage language = GameLanguage::Current);
    static const std::string& GetTextCurrent(int id) { return GetText(id); }

    static void Describe(engine::Type<DataTables>& type);

private:
    struct Tables;

    void Initialize() override;

    std::unique_ptr<Tables> tables_;
};

}  // namespace game
