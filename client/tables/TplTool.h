#pragma once

#include <deque>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "client/core/MonoSingleton.h"
#include "client/tables/TplListCtr.h"

namespace selvarn {

/// The registry of the template tables. It reads them once after each login, one table a frame, so that the loading
/// screen keeps moving. Most lookups go through the row classes (`TplRow`).
class TplTool : public MonoSingleton<TplTool> {
public:
    /// Registers every table at once and reads them over the next frames from their bundle, which must be loaded.
    /// `progress` gets the fraction after each table. A table that is missing or faulty is logged and stays empty.
    /// When all are read already, only `finsh` runs, inside the call.
    void StartLoading(Action<float> progress, Action<> finsh);
    /// Forgets every table, so that the next loading reads them again. A load under way ends without its callback.
    void ClearInfo();

    /// Throws for a kind that is not registered.
    Shared<ITplList> GetTplList(eTplType type) const;
    /// Every row in file order. Empty before the first loading; after that it throws like `GetTplList`.
    const ITplList::Rows& GetTplDatas(eTplType type) const;
    /// The first row with that id, or none. Throws like `GetTplList`.
    Shared<TplData> GetTplData(eTplType type, int id) const;

    /// The name of the table's text asset, such as "tpl_card".
    static std::string GetTplPath(eTplType type);
    /// Every kind that has a file, in the order of loading.
    static std::vector<eTplType> GetTplTypes();

    /// Queues a file of the table bundle. `callback` gets its text on a later frame.
    void LoadInfo(std::string path, Action<const std::string&> callback);

private:
    friend MonoSingleton;
    TplTool();

    struct QueuedFile {
        std::string path;
        Action<const std::string&> callback;
    };

    void LoadTpl(eTplType type);
    /// The loading routine.
    Routine IeAnim();

    std::optional<std::unordered_map<eTplType, Shared<ITplList>>> dicAllInfo;
    Action<> delFinsh;
    Action<float> delProgress;
    /// The number of tables that the current load has registered.
    int maxLength = 0;
    bool loadFinsh = false;
    std::deque<QueuedFile> queue;
    bool isLoading = false;
    /// Tells a routine that its load has been given up, even from within one of its own callbacks.
    int timesCleared = 0;
};

}  // namespace selvarn
