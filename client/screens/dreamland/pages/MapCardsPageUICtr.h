#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/tables/CardPageEnums.h"
#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/base/Color.h"

namespace selvarn {

class BattleActorCtr;
class CardBagUICtr;
class CardGenreDisplay;
class CardModel;
class CardUICtr;
class JsonCardModel;
class Sprite;
enum class eCardPoolType;

/// Lists cards during a run: the deck, a battle side's piles, or the cards on offer for one action.
class MapCardsPageUICtr : public KUIPanel {
public:
    /// The card that the action was done to, and the message for the player.
    using Answer = Action<Shared<JsonCardModel>, std::string>;

    /// The card's own popup does the action; then the page closes and answers. A page that the player dismisses never
    /// answers. One that cannot be dismissed and has nothing to offer answers inside this call, with no card.
    /// `specialId` is the keyword that `AddPower` grants.
    static void Open(eCardPageType type, Answer finish = {}, int specialId = 0);
    static void Open(eCardPoolType pool, const Ref<BattleActorCtr>& side);

    void Init() override;
    void End() override;
    void Enter(const PanelArgs& args) override;
    void Exit() override;
    Vec2 GetOldPos() const override;
    bool GetCanClose() const override;

    /// Turns the open page to that action.
    void SetItemClick(eCardPageType type, Answer finish, int power);

    void BtnOneClick();
    void BtnTwoClick();

private:
    struct Tab {
        Ref<Button> button;
        Ref<Text> text;
    };

    std::vector<Shared<CardModel>> GetOffered() const;
    void OnCardClick(Ref<CardUICtr> face);
    void OnActionDone(Shared<JsonCardModel> card, std::string message);
    /// In the order given.
    void ShowListCard(const std::vector<Shared<JsonCardModel>>& cards);
    /// Those of the deck's most frequent genre first.
    void ShowListCard(std::vector<Shared<CardModel>> cards);
    void btnStateChange(bool firstChosen);

    Ref<CardBagUICtr> cardBg;
    Ref<BattleActorCtr> ctr;
    eCardPageType mapType = eCardPageType::None;
    int specialId = 0;
    bool canClose = true;
    Answer delFinsh;

    Child<Text> texTitle{this, "texTitle"};
    Child<Text> texCount{this, "TexCount"};
    Child<Node> left{this, "left"};
    std::array<Tab, 2> tabs;
    Child<Node> position_genre{this, "position_genre"};
    Ref<CardGenreDisplay> cardGenreDisplay;
    Ref<Node> btnClose;
    std::array<Shared<Sprite>, 2> spr;  // A tab at rest, and chosen.
    Color colorNormal;
    Color coloeOutline;
};

}  // namespace selvarn
