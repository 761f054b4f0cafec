#pragma once

#include <vector>

#include "client/ui/lists/RowList.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class JsonMissonModel;
class JsonTaskModel;
class TaskItemUICtr;

/// The bounty board. It has three slots: the open tasks come first, and the empty slots count down to their next one.
class TaskUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;
    void OnApplicationPause(bool paused) override;

    /// Draws the account's record.
    void UpdateInfo();
    /// A fresh record, which only a shown board takes.
    void CallBackTask(const Json& body);
    void CallBackFetchTask(const Json& body);

private:
    /// The tasks whose reward has not been fetched. The record may be none.
    static std::vector<Shared<JsonMissonModel>> GetRealTasks(const Shared<JsonTaskModel>& board);

    RowList<TaskItemUICtr> slots;
};

}  // namespace selvarn
