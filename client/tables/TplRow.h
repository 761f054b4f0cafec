#pragma once

// A row class names its table and its columns in the header, and registers itself in the .cpp file:
//
//     class TplLantern : public TplRow<TplLantern, eTplType::Lantern> {
//     public:
//         std::string name;
//         std::vector<int> wicks;
//         SELVARN_JSON(id, name, wicks);
//     };
//
//     SELVARN_TABLE(TplLantern);
//
//     Shared<TplLantern> red = TplLantern::GetTpl(3);
//     for (const auto& lantern : TplLantern::GetAll()) ...
//     auto named = TplLantern::FindFirst([&](const TplLantern& row) { return row.name == name; });
//
// A table with lookups or caches of its own subclasses `TplListCtr<TplLantern>`, and its row class names that subclass:
// `using List = TplLanternList;`. `TplLantern::GetList()` then gives it.

#include <initializer_list>
#include <vector>

#include "client/tables/TplListCtr.h"
#include "engine/script/ScriptSlot.h"

/// Registers a row class for its own table, and for any further kinds of table that share it.
#define SELVARN_TABLE(Row, ...)                           \
    [[maybe_unused]] static const bool kRegistered##Row = \
        ::selvarn::TplRowClasses::Add({Row::kTable, __VA_ARGS__}, &::selvarn::TplRowClasses::Make<Row::List>)

namespace selvarn {

/// The row class of each table. It is filled before `main`, so the registry need not include any of them.
class TplRowClasses {
public:
    using Factory = Shared<ITplList> (*)();

    TplRowClasses() = delete;

    static bool Add(std::initializer_list<eTplType> types, Factory factory);
    static bool Has(eTplType type);
    /// A new table without rows. Throws for a kind without a row class.
    static Shared<ITplList> MakeList(eTplType type);

    template <class List>
    static Shared<ITplList> Make() {
        return MakeShared<List>();
    }
};

/// `TplTool::GetTplList`, for the templates below.
ITplList& GetRegisteredTable(eTplType type);

/// The base of the row class `T`, with the lookups into its table. All of them throw while no tables are registered.
template <class T, eTplType kType>
class TplRow : public TplData {
public:
    using List = TplListCtr<T>;
    static constexpr eTplType kTable = kType;

    /// The first row with that id, or none.
    static Shared<T> GetTpl(int id) {
        if (getTplSlot.IsTaken()) {
            const void* const arguments[] = {&id};
            return getTplSlot.Call<Shared<T>>(nullptr, arguments);
        }
        return GetList().GetTplData(id);
    }
    /// Every row in file order. The list belongs to the registry: copy it to keep it.
    static const std::vector<Shared<T>>& GetAll() { return GetList().GetList(); }
    static auto& GetList() { return static_cast<typename T::List&>(GetRegisteredTable(kType)); }

    /// Lets scripts patch `GetTpl` for this table alone.
    static inline constinit ScriptSlot getTplSlot;

    /// The first row in file order that passes the test, or none.
    template <class Test>
    static Shared<T> FindFirst(Test test) {
        for (const auto& row : GetAll()) {
            if (test(*row)) return row;
        }
        return nullptr;
    }

    /// The rows that pass the test, in file order.
    template <class Test>
    static std::vector<Shared<T>> FindAll(Test test) {
        std::vector<Shared<T>> found;
        for (const auto& row : GetAll()) {
            if (test(*row)) found.push_back(row);
        }
        return found;
    }
};

}  // namespace selvarn
