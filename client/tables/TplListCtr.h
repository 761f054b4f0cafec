#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "client/tables/TplData.h"
#include "client/tables/eTplType.h"

namespace selvarn {

/// One table as the registry holds it, whatever its row class. It has no rows until its text has been read.
class ITplList : public Object {
public:
    using Rows = std::vector<Shared<TplData>>;

    /// Queues the file with the registry, which hands its text to `ReadText` on a later frame.
    void LoadData(const std::string& path, eTplType type);
    /// Takes the rows of a JSON list of objects. Any other text throws, naming row and column, and changes nothing.
    void ReadText(const std::string& text);

    /// The first row with that id, or none. Takes constant time.
    Shared<TplData> GetData(int id) const;
    /// In file order.
    const Rows& GetDatas() const;

    /// New rows of this table's class. Throws like `ReadText`.
    Rows ParseRows(std::string_view text) const;
    /// Replaces all rows by these, which come from `ParseRows`.
    void SetDatas(Rows rows);

protected:
    virtual Shared<TplData> ReadRow(const Json& json) const = 0;
    virtual void OnRowsChanged() = 0;

private:
    Rows listInfo;
    std::unordered_map<int, Shared<TplData>> rowsById;
};

/// A table whose rows are `T`s.
template <class T>
class TplListCtr : public ITplList {
public:
    /// In file order.
    const std::vector<Shared<T>>& GetList() const { return list; }
    Shared<T> GetTplData(int id) const { return Typed(GetData(id)); }

protected:
    /// A subclass that caches something made from the rows calls this and then drops its cache.
    void OnRowsChanged() override {
        list.clear();
        list.reserve(GetDatas().size());
        for (const auto& row : GetDatas()) list.push_back(Typed(row));
    }

private:
    static Shared<T> Typed(const Shared<TplData>& row) {
        return Shared<T>(std::static_pointer_cast<T>(row.GetPointer()));
    }

    Shared<TplData> ReadRow(const Json& json) const override { return json.As<Shared<T>>(); }

    std::vector<Shared<T>> list;
};

}  // namespace selvarn
