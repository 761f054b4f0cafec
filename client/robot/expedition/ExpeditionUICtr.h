#pragma once

#include <vector>

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class ExpeditionItem;
class JsonExpeditionModel;

/// The road of the expedition, with its twelve stages and four chests.
class ExpeditionUICtr : public KUIPanel {
public:
    void Init() override;
    void UpdatePanel() override;
    void AccountReplaced() override;

    /// Shows the player's ladder, or asks the server for one.
    void ShowLadder();
    void UpdateInfo(const JsonExpeditionModel& record);

    /// Only the first stage that is not won yet can be fought.
    void ExpeditionBattleReq(int index);
    /// The server decides whether that chest is open yet.
    void GetExpeditionAwardReq(int index);
    void GetExpeditionAwardRes(const Json& body);

    void BtnBackClick();
    void BtnRefreshClick();

private:
    const Ref<ExpeditionItem>& GetFightingItems(int stage) const;
    const Ref<ExpeditionItem>& GetReward(int chest) const;

    /// Three stages and their chest, four times over.
    std::vector<Ref<ExpeditionItem>> imgItems;
    Ref<Button> btnRefresh;
    Ref<Button> btnShop;
    Vec2 posRefresh;
    Vec2 posShop;
    int fightingIndex = 0;
};

}  // namespace selvarn
