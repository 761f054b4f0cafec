#pragma once

#include <array>
#include <deque>

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class BattleActorCtr;
class CardModel;
class TplCardFormation;

/// Asks for the count that a formation starts from: the higher, the later and the harder it strikes. The battle goes on
/// meanwhile, and further requests wait their turn. Closing it without a pick drops them all.
class ZhenFaSelectUICtr : public KUIPanel {
public:
    /// The pick lays the formation on `side`. A card without a usable formation row is logged and passed over.
    static void OpenZhenFa(const Shared<CardModel>& card, const Ref<BattleActorCtr>& side);

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void Exit() override;

protected:
    /// Withdraws the question once the battle is decided.
    void Update() override;

private:
    struct Request {
        Shared<CardModel> cardModel;
        Shared<TplCardFormation> row;
        Ref<BattleActorCtr> actor;
    };
    struct Option {
        Ref<Button> button;
        Ref<Text> text;
        int count = 0;
    };

    /// Shows the oldest request, or closes.
    void CheckCount();
    void UpdateInfo(int min, int max, int numInterval);
    void BtnClick(int count);

    std::array<Option, 4> options;
    Ref<Text> texName;
    std::deque<Request> queCards;
};

}  // namespace selvarn
