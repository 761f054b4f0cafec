/*
 * Shows the cards of one faction at a time and marks the tabs on which a card can gain a star.
 * Init builds the tabs and must run before Enter, which refreshes the red dots and then opens a
 * tab. Each way to a tab ends in BtnConTypeClick, which keeps the faction in `preFac` and hands a
 * newly sorted list to the scroll list. The dots and the list both draw on GetNoOrderCards, so
 * they judge the same cards.
 */
#include "client/heroes/stele/ShiBeiCardUICtr.h"

#include <algorithm>
#include <tuple>

#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/stele/ShiBeiCardItem.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/cards/TplCard.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/lists/RecyclingScrollList.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "client/widgets/cards/BattleCardInfoUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kPooledCards = 5;
/// In the order of the tabs.
constexpr eCardFaction kFactions[] = {eCardFaction::ZhongLi, eCardFaction::HaoXia, eCardFaction::YouXia,
                                      eCardFaction::CiKe, eCardFaction::QiZong};
/// The tab that opens when no card can gain a star.
constexpr int kUsualTab = 2;
const Vec2 kStudyHelpOffset{-100, -10};

bool IsOpen(eCardFaction faction) {
    return GamePlayerMng::Instance().heroes.DoesFactionOpened(KTool::TranFaction(faction));
}

}  // namespace

SELVARN_COMPONENT(ShiBeiCardUICtr);

ShiBeiCardUICtr::Cards ShiBeiCardUICtr::GetNoOrderCards(int type) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    // This vector is a copy, so erasing from it leaves the player's collection alone, though the
    // records in it are shared.
    Cards cards = player.cards.GetCards();
    std::erase_if(cards, [&](const Shared<JsonCardModel>& card) { return !card->IsBelongType(type); });
    for (const Shared<JsonItemModel>& fragments : player.bag.GetGoods(eGoodType::CardItem)) {
        // A fragment's item id is `CardItemAdd` plus the card's id: item `CardItemAdd` + 7 leads
        // to card 7. Ids without a table row are skipped below.
        const int cardId = fragments->Tid - TplCard::CardItemAdd;
        const Shared<TplCard> row = TplCard::GetTpl(cardId);
        if (row && row->IsBelongType(type) && !player.cards.IsHaveCard(cardId))
            cards.push_back(MakeShared<JsonCardModel>(cardId, 0));
    }
    return cards;
}

bool ShiBeiCardUICtr::ShiBeiCardCanUpgrade(int type) {
    return std::ranges::any_of(GetNoOrderCards(type), [](const Shared<JsonCardModel>& card) {
        return GamePlayerMng::Instance().cards.CanUpgradeStar(*card);
    });
}

bool ShiBeiCardUICtr::HaveInfo() { return ShiBeiCardCanUpgrade(0); }

void ShiBeiCardUICtr::Init(Ref<Image> imgRed) {
    imgCardPoint = std::move(imgRed);
    loop = GetGo<RecyclingScrollList>("VerticalScroll_Grid");
    loop->cellSource.SetInfo(eABType::GamePrefab, "CardItem", kPooledCards);
    btnHelp = InitBtnHaveSound("btnHelp", {this, &ShiBeiCardUICtr::BtnHelpClick});
    for (const eCardFaction faction : kFactions) {
        // Places count from 0 but node names from 1, so place 2 has `btn3` and `imgRed3`.
        const int place = static_cast<int>(tabs.size());
        tabs.push_back({.faction = faction,
                        .button = InitBtnHaveSound(fmt::format("btn{}", place + 1),
                                                   {this, [this, place] { DefaultBtNClick(place); }}),
                        .redPoint = GetImg(fmt::format("imgRed{}", place + 1))});
        KTool::DoImgRedPoint(tabs.back().redPoint, false);
        const bool isLate = faction == eCardFaction::CiKe || faction == eCardFaction::QiZong;
        // A hidden tab still takes its place in `tabs`, which keeps places, node names and
        // `kFactions` in step.
        const bool isHidden =
            (isLate && KApp::IsGameType(eGameType::Version)) || (faction == eCardFaction::QiZong && !IsOpen(faction));
        tabs.back().button->GetNode()->SetActive(!isHidden);
    }
}

void ShiBeiCardUICtr::Enter() {
    GetNode()->SetActive(true);
    const int marked = UpdateRedPoint();
    // A refused tab leaves `preFac` at None, so the next visit comes through here again.
    if (preFac == eCardFaction::None) return DefaultBtNClick(marked);
    BtnConTypeClick(look.GetChosen(), preFac);
}

void ShiBeiCardUICtr::Exit() { GetNode()->SetActive(false); }

void ShiBeiCardUICtr::UpdatePanel() {
    loop->UpdateItemInfo();
    UpdateRedPoint();
}

int ShiBeiCardUICtr::UpdateRedPoint() {
    int last = -1;
    for (int place = 0; place < std::ssize(tabs); ++place) {
        const Tab& tab = tabs[place];
        const bool isMarked =
            ShiBeiCardCanUpgrade(ToInt(tab.faction)) && (tab.faction != eCardFaction::QiZong || IsOpen(tab.faction));
        tab.redPoint->GetNode()->SetActive(isMarked);
        // Later tabs win: with dots at places 0 and 3 the result is 3.
        if (isMarked) last = place;
    }
    imgCardPoint->GetNode()->SetActive(HaveInfo());
    return last;
}

void ShiBeiCardUICtr::DefaultBtNClick(int place) {
    const Tab& tab = tabs[place < 0 ? kUsualTab : place];
    BtnConTypeClick(tab.button, tab.faction);
}

void ShiBeiCardUICtr::BtnConTypeClick(const Ref<Button>& button, eCardFaction faction) {
    // Tested before anything changes, so a closed faction leaves the old tab chosen and its cards
    // in the list.
    if (!IsOpen(faction)) return KMoveInfoMng::Instance().ShowInfo("职业尚未开放");
    look.Choose(button);
    preFac = faction;
    const Cards cards = GetShiBeiCards(faction);
    loop->Fill(cards.size(), {cards, ShiBeiCardItem::Callback(this, &ShiBeiCardUICtr::CardClick)});
}

ShiBeiCardUICtr::Cards ShiBeiCardUICtr::GetShiBeiCards(eCardFaction faction) {
    Cards cards = GetNoOrderCards(ToInt(faction));
    // If 2 of 5 cards can gain a star, `canUp` covers positions 0 and 1, and `noUp` 2 to 4. The
    // partition may shuffle either group, which does no harm because both are sorted next.
    const auto noUp = std::ranges::partition(
        cards, [](const Shared<JsonCardModel>& card) { return GamePlayerMng::Instance().cards.CanUpgradeStar(*card); });
    const std::ranges::subrange canUp(cards.begin(), noUp.begin());
    std::ranges::sort(canUp, CardOrder);
    std::ranges::sort(noUp, CardOrder);
    return cards;
}

bool ShiBeiCardUICtr::CardOrder(const Shared<JsonCardModel>& x, const Shared<JsonCardModel>& y) {
    const auto rank = [](const JsonCardModel& card) {
        // Tuples compare from left to right, and false comes before true. So cards that the guide
        // knows lead, then those not owned, then the higher quality: 3 goes before 2 because -3 is
        // less than -2. The id settles what is left.
        return std::tuple(!KGuideManager::Instance().IsGetCard(card.GetTid()),
                          GamePlayerMng::Instance().cards.IsHaveCard(card.GetTid()), -ToInt(card.GetQuality()),
                          card.GetTid());
    };
    return rank(*x) < rank(*y);
}

void ShiBeiCardUICtr::CardClick(const Shared<JsonCardModel>& card) {
    BattleCardInfoUICtr::ShowInfoNormal(card, {.showNext = BattleCardInfoUICtr::kNextStar, .canUpgrade = true});
}

void ShiBeiCardUICtr::BtnHelpClick() {
    SkillInfoDescUICtr::OpenInfo(I18n::GetText("只有石碑上拓印的武学才会出现在幻境中，武学的星级也会体现在幻境中。"),
                                 btnHelp->GetNode()->GetWorldPosition(), kStudyHelpOffset);
}

}  // namespace selvarn
