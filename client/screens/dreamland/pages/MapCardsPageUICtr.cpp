/*
 * Lists the deck, a battle side's piles or the cards that suit one action, and reports the card
 * that the action was done to. For an action the page opens without arguments, and SetItemClick
 * then sets the title, the click handler and the list. For piles the arguments name the pile and
 * the side, and two tabs switch the view. A chosen card goes from OnCardClick to its info popup
 * and comes back through OnActionDone, which closes the page and answers. Exit clears the side,
 * the action and the callback, so these last for one opening.
 */
#include "client/screens/dreamland/pages/MapCardsPageUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/battle/CardModel.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/screens/dreamland/pages/CardGenreDisplay.h"
#include "client/tables/EffectEnums.h"
#include "client/tables/cards/DeckRows.h"
#include "client/tables/cards/TplCard.h"
#include "client/ui/NativeSize.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/cards/BattleCardInfoUICtr.h"
#include "client/widgets/cards/CardBagUICtr.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Outline.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr const char* kDeckTitle = "牌组";
constexpr const char* kPilesTitle = "牌堆";
/// By what the page asks a card for.
constexpr const char* kTitles[] = {kDeckTitle,         kDeckTitle,         "选择要修炼的武学", "选择要遗忘的武学",
                                   "选择要复制的武学", "选择要变化的武学", "选择要强化的武学", "选择要保留的武学"};
/// Makes room for the genres on its right.
const Vec2 kPlaceBesideGenres{-100, 0};

// For the three types excluded here, SetItemClick hides the close button and GetCanClose reports
// false.
bool MayBeDismissed(eCardPageType type) {
    return type != eCardPageType::None && type != eCardPageType::ChangeCard && type != eCardPageType::AddPower;
}

void SortByGenre(std::vector<Shared<CardModel>>& cards) {
    // Counted over the cards passed in, so a filtered offer may be ordered differently from the
    // whole deck.
    std::vector<GenreCount> ranking = CardGenreDisplay::CountGenres(cards);
    std::erase_if(ranking, [](const GenreCount& genre) { return genre.id == TplGenre::kGeneral; });
    std::ranges::stable_sort(cards, {}, [&ranking](const Shared<CardModel>& card) {
        // The key is the place of the card's first genre in the ranking. With genre 3 ranked first
        // and 7 second, their cards get 0 and 1, while a card whose first genre is kGeneral is not
        // found, gets 2 and goes last. Cards with equal keys keep their order. Each card needs at
        // least one genre, or at throws.
        return std::ranges::find(ranking, card->Tpl()->genres().at(0), &GenreCount::id) - ranking.begin();
    });
}

}  // namespace

SELVARN_COMPONENT(MapCardsPageUICtr);

void MapCardsPageUICtr::Open(eCardPageType type, Answer finish, int specialId) {
    const Ref<KUIPanel> page = KUISingleton::Instance().OpenPopupNormal(KUIName_Dream::MapCardsPageUICtr);
    page.As<MapCardsPageUICtr>()->SetItemClick(type, std::move(finish), specialId);
}

void MapCardsPageUICtr::Open(eCardPoolType pool, const Ref<BattleActorCtr>& side) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Dream::MapCardsPageUICtr, {pool, side});
}

void MapCardsPageUICtr::Init() {
    KUIPanel::Init();
    cardBg = GetNode()->GetComponent<CardBagUICtr>();
    cardBg->Init(true);

    tabs = {Tab{InitBtnHaveSound("btnOne", {this, &MapCardsPageUICtr::BtnOneClick}), GetTex("texOne")},
            Tab{InitBtnHaveSound("btnTwo", {this, &MapCardsPageUICtr::BtnTwoClick}), GetTex("texTwo")}};
    tabs[1].text->SetText(I18n::GetText("弃牌库"));
    spr = {KLoad::LoadSprite(eABType::DreamSprite, "btnCardPageNormal"),
           KLoad::LoadSprite(eABType::DreamSprite, "btnCardPagePress")};
    // Read before btnStateChange has recoloured the tab, since this is the colour that an unchosen
    // tab goes back to.
    colorNormal = tabs[1].text->GetColor();
    coloeOutline = GetGo<Outline>("texOne")->GetColor();
    btnClose = InitBtnHaveSound("btnClose", {this, &MapCardsPageUICtr::CloseSelf})->GetNode();

    cardGenreDisplay = GetGo<CardGenreDisplay>("cardGenreDisplay");
    cardGenreDisplay->Init();
    GetNode()->SetLocalPosition(GetOldPos());
}

void MapCardsPageUICtr::End() {
    KUIPanel::End();
    cardBg->End();
}

void MapCardsPageUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    left->SetActive(!args.empty());
    texTitle->SetText(I18n::GetText(args.empty() ? kDeckTitle : kPilesTitle));
    // An earlier action may have left this false and the button hidden, so each opening resets
    // both.
    canClose = true;
    btnClose->SetActive(true);

    const bool showGenres = KGameSetupSingleton::Instance().isGenre();
    position_genre->SetActive(showGenres);
    if (showGenres) {
        // Chooses the list that the refresh on the next line fills, so it has to come first.
        cardGenreDisplay->isSelectCardMode(false);
        cardGenreDisplay->RefreshGenreData();
    }

    if (args.empty()) return ShowListCard(DreamPlayerMng::Instance().deck.GetAllCards());
    ctr = args.at(1).As<Ref<BattleActorCtr>>();
    if (args[0].As<eCardPoolType>() == eCardPoolType::Pool) {
        BtnOneClick();
    } else {
        BtnTwoClick();
    }
}

void MapCardsPageUICtr::Exit() {
    ctr = nullptr;
    mapType = eCardPageType::None;
    delFinsh = nullptr;
    cardBg->Exit();
    KUIPanel::Exit();
}

Vec2 MapCardsPageUICtr::GetOldPos() const {
    return KGameSetupSingleton::Instance().isGenre() ? kPlaceBesideGenres : Vec2{};
}

bool MapCardsPageUICtr::GetCanClose() const { return canClose; }

void MapCardsPageUICtr::SetItemClick(eCardPageType type, Answer finish, int power) {
    mapType = type;
    specialId = power;
    delFinsh = std::move(finish);
    canClose = MayBeDismissed(type);
    btnClose->SetActive(canClose);
    // The type is the index into kTitles, so the titles must follow the order of the enum and
    // cover each type passed here.
    texTitle->SetText(I18n::GetText(kTitles[ToInt(type)]));
    if (type == eCardPageType::NormalShow) {
        cardBg->SetItemClick(nullptr);
    } else if (type != eCardPageType::None) {
        cardBg->SetItemClick({this, &MapCardsPageUICtr::OnCardClick});
    }

    // GetOffered filters by mapType and specialId, which is why both are set above.
    const std::vector<Shared<CardModel>> offered = GetOffered();
    ShowListCard(offered);
    if (!offered.empty() || canClose) return;
    // Reached, for example, when AddPower finds the keyword on every card already. Exit empties
    // delFinsh, so the callback is copied before the page closes.
    const Answer answer = delFinsh;
    KUISingleton::Instance().ClosePopupPanel(KUIName_Dream::MapCardsPageUICtr, false);
    answer(nullptr, "");
}

std::vector<Shared<CardModel>> MapCardsPageUICtr::GetOffered() const {
    // This is a separate list, so the filter below takes nothing out of the deck.
    std::vector<Shared<CardModel>> cards = DreamPlayerMng::Instance().deck.GetAllCards();
    std::erase_if(cards, [this](const Shared<CardModel>& card) {
        if (mapType == eCardPageType::UpgradeLevel) return card->GetHaveLevel();
        return mapType == eCardPageType::AddPower && card->HaveBattleEffect(static_cast<eCardSpecialPower>(specialId));
    });
    return cards;
}

void MapCardsPageUICtr::OnCardClick(Ref<CardUICtr> face) {
    BattleCardInfoUICtr::ShowInfo(
        face, {.showNext = mapType == eCardPageType::UpgradeLevel ? BattleCardInfoUICtr::kNextLevel : 0})
        ->ShowExtraInfo(mapType, {this, &MapCardsPageUICtr::OnActionDone}, specialId);
}

void MapCardsPageUICtr::OnActionDone(Shared<JsonCardModel> card, std::string message) {
    const Answer answer = delFinsh;
    // ChangeCard and AddPower had set this to false; with the action done, the page may close.
    canClose = true;
    CloseNow();
    answer(card, message);
}

void MapCardsPageUICtr::BtnOneClick() {
    if (!ctr) return;
    tabs[0].text->SetText(I18n::GetText(ctr->IsUser() ? "牌库" : "手牌"));
    // The first tab means the Pool pile for the user's side but the hand for the other side, and
    // its label changes to match.
    ShowListCard(ctr->IsUser() ? ctr->Cards().GetPoolCard(eCardPoolType::Pool) : ctr->Cards().GetListHand());
    btnStateChange(true);
}

void MapCardsPageUICtr::BtnTwoClick() {
    if (!ctr) return;
    ShowListCard(ctr->Cards().GetPoolCard(eCardPoolType::Giveup));
    btnStateChange(false);
}

void MapCardsPageUICtr::ShowListCard(const std::vector<Shared<JsonCardModel>>& cards) {
    texCount->SetText(I18n::GetText("卡牌数量:") + std::to_string(cards.size()));
    cardBg->Enter(cards, ctr);
}

void MapCardsPageUICtr::ShowListCard(std::vector<Shared<CardModel>> cards) {
    SortByGenre(cards);
    // A vector of CardModel pointers does not convert to one of JsonCardModel pointers, so a new
    // one is built, and its type selects the other overload.
    ShowListCard(std::vector<Shared<JsonCardModel>>(cards.begin(), cards.end()));
}

void MapCardsPageUICtr::btnStateChange(bool firstChosen) {
    for (std::size_t i = 0; i < tabs.size(); ++i) {
        // With firstChosen false, tab 0 compares true with false and is at rest, while tab 1
        // compares false with false and is chosen. The result also indexes spr.
        const bool chosen = (i == 0) == firstChosen;
        ShowAtNativeSize(tabs[i].button->GetNode()->GetComponent<Image>(), spr[chosen]);
        tabs[i].text->SetColor(chosen ? kWhite : colorNormal);
        const Ref<Outline> outline = tabs[i].text->GetNode()->GetComponent<Outline>();
        outline->SetEnabled(chosen);
        outline->SetColor(coloeOutline);
    }
}

}  // namespace selvarn
