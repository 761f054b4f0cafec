#pragma once

#include <vector>

#include "client/assets/eABType.h"
#include "client/tables/CardEnums.h"
#include "client/ui/Child.h"
#include "client/ui/TabButtons.h"

namespace selvarn {

class JsonCardModel;
class RecyclingScrollList;

/// The stele's tab on which fragments imprint cards and raise their stars, with a tab for each faction of cards.
/// A `type` is the number of a card faction, or 0 for all cards.
class ShiBeiCardUICtr : public KUIBase {
public:
    using Cards = std::vector<Shared<JsonCardModel>>;

    /// The owned cards, and then a new record without a star for each other card whose fragments are in the bag.
    static Cards GetNoOrderCards(int type);
    /// Whether the fragments raise one of those by a star.
    static bool ShiBeiCardCanUpgrade(int type);
    static bool HaveInfo();

    /// `imgRed` marks the whole tab on the stele's screen.
    void Init(Ref<Image> imgRed);
    /// The first time it goes to the last faction whose fragments suffice for a star.
    void Enter();
    void Exit();
    /// The cards keep their places until their faction is shown again.
    void UpdatePanel();

    /// The tab at that place; with -1, the one that usually opens.
    void DefaultBtNClick(int place);
    void BtnConTypeClick(const Ref<Button>& button, eCardFaction faction);
    void BtnHelpClick();
    void CardClick(const Shared<JsonCardModel>& card);

private:
    struct Tab {
        eCardFaction faction;
        Ref<Button> button;
        Ref<Image> redPoint;
    };

    /// Those that can gain a star come first.
    static Cards GetShiBeiCards(eCardFaction faction);
    static bool CardOrder(const Shared<JsonCardModel>& x, const Shared<JsonCardModel>& y);
    /// Gives the place of the last tab with a red dot; -1 for none.
    int UpdateRedPoint();

    std::vector<Tab> tabs;
    TabButtons look{eABType::GameSprite, "achieveBtnPress", "achieveBtnNormal"};
    Ref<Button> btnHelp;
    Ref<Image> imgCardPoint;
    Ref<RecyclingScrollList> loop;
    eCardFaction preFac = eCardFaction::None;
};

}  // namespace selvarn
