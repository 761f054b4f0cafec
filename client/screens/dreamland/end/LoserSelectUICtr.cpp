/*
 * Leads the player through two stages after a lost run: choosing one thing to keep, then trying
 * again or leaving. The three kinds of choice meet in `SaveFinish`, which records the result,
 * marks the chosen option and reveals the button to the second stage. Both stages use the same
 * panel and type their story through the same call, which holds back the rest until the text has
 * ended. The answer goes out through one of the two callbacks that `OpenInfo` stores.
 */
#include "client/screens/dreamland/end/LoserSelectUICtr.h"

#include "client/assets/KLoad.h"
#include "client/battle/CardModel.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KSDKManager.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/screens/dreamland/events/SelectEquipUICtr.h"
#include "client/screens/dreamland/pages/MapCardsPageUICtr.h"
#include "client/screens/dreamland/pages/MapSelectItemUICtr.h"
#include "client/screens/menu/GameMng.h"
#include "client/store/ApLessUICtr.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/ui/effects/TypeWriterEffect.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/render/Image.h"
#include "engine/render/canvas/CanvasGroup.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Node.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

// These values double as indices into `allInfo` and `selectInfos`, so their order must match the
// list built in `Init`. `kNothing` comes after the last option and therefore equals no index.
enum Keepsake { kCard, kPiece, kCoins, kNothing };

constexpr int kSecondStoryId = TplMapEvent::againEventId + 1;
constexpr int kKeepsakeAdvert = 9;
/// The darkness stays, and then lifts.
constexpr float kDarkSeconds = 1;
constexpr float kWakeSeconds = 3;
constexpr float kWayOnFadeSeconds = 0.5f;

/// What a floor's opened cells are worth, from the first floor on.
struct FloorPay {
    int coinsPerCell;
    int mostCells;
};
// A run that reaches the limit on all five floors earns 40 + 20 + 10 + 5 + 5 = 80 coins.
constexpr FloorPay kFloorPay[] = {{4, 10}, {2, 10}, {1, 10}, {1, 5}, {1, 5}};

// Asked both when the options are drawn and when one is clicked, so that the advert's icon and the
// advert itself go together.
bool CostsAnAdvert() { return KApp::IsRegionType(eRegionType::SG); }

}  // namespace

SELVARN_COMPONENT(LoserSelectUICtr);

void LoserSelectUICtr::Open(Again again, Action<> leave) {
    const auto panel = KUISingleton::Instance().OpenPopupNoMask(KUIName_Dream::LoserSelectUICtr).As<LoserSelectUICtr>();
    if (panel) panel->OpenInfo(std::move(again), std::move(leave));
}

void LoserSelectUICtr::Init() {
    KUIPanel::Init();
    // Taken from the button's own node, so that the whole button can be faded as well as switched
    // off.
    goOtherBtn = GetGo<CanvasGroup>("btnOne");
    InitBtnHaveSound("btnOne", {this, &LoserSelectUICtr::Btn1Click});
    InitBtnHaveSound("btnAgain", {this, &LoserSelectUICtr::BtnAgainClick});
    InitBtnHaveSound("btnExit", {this, &LoserSelectUICtr::BtnExitClick});
    InitBtnHaveSound("imgContentBg", {this, &LoserSelectUICtr::BtnEndDescAnim});
    GetTex("texOne")->SetText(I18n::GetText("再闯一次？"));
    GetTex("againText")->SetText(I18n::GetText("再闯一次！"));
    GetTex("exitText")->SetText(I18n::GetText("离开幻境"));

    StartStoryOrnaments(this);

    // In the order of `Keepsake`. The coins have no amount yet, because it depends on the run;
    // `OpenInfo` fills it in.
    allInfo = {MakeOption(eMapEventEffectType::Find3Card, I18n::GetText("保留卡牌+1"), 1),
               MakeOption(eMapEventEffectType::FindEquip, I18n::GetText("保留装备+1"), 1),
               MakeOption(eMapEventEffectType::Gold, "")};
    while (selectInfos.size() < allInfo.size()) {
        selectInfos.push_back(MapSelectItemUICtr::Create(GetGo("itemParent")));
        selectInfos.back()->SetBottomClickinfoNormal({this, &LoserSelectUICtr::SetBottomClickInfoNormal});
    }
}

bool LoserSelectUICtr::GetCanClose() const { return false; }

void LoserSelectUICtr::OpenInfo(Again again, Action<> leave) {
    yes = std::move(again);
    no = std::move(leave);
    // Cleared before the updates below, which read these fields. The coins start at -1 because 0
    // is a valid offer, for a run that has opened no cells.
    selectCard = nullptr;
    selectEquip = nullptr;
    selectGold = -1;
    isOther = false;
    needAp = GameMng::Instance().GetNeedAp(DreamMapMng::Instance().Info);
    texAp->SetText(fmt::format("X{}", needAp));

    // Must come before the loop, which draws the options with their amounts.
    allInfo[kCoins]->EffectIdOrPower = GetGold();
    for (std::size_t index = 0; index < allInfo.size(); ++index) selectInfos[index]->ShowInfo(0, allInfo[index]);
    UpdateBottomInfo();
    UpdateEventState();

    // Full black is set first, so each opening starts dark: it holds for 1 second, lifts over 3,
    // and is gone after 4.
    wake.Kill();
    imgMaskBg->SetColor({0, 0, 0, 1});
    wake = Tweens::Fade(imgMaskBg, 0, kWakeSeconds).SetDelay(kDarkSeconds).SetEase(Ease::Linear);
}

int LoserSelectUICtr::GetGold() {
    const std::vector<int> opened = DreamPlayerMng::Instance().history.GetMapItemOpenedCount();
    int gold = 0;
    // Stops at the shorter of history and table, so floors past the fifth pay nothing. With 12 and
    // 3 cells opened on the first two floors, the sum is 4 * 10 + 2 * 3 = 46.
    for (std::size_t floor = 0; floor < std::min(opened.size(), std::size(kFloorPay)); ++floor) {
        gold += kFloorPay[floor].coinsPerCell * std::min(opened[floor], kFloorPay[floor].mostCells);
    }
    return gold;
}

void LoserSelectUICtr::UpdateBottomInfo() {
    // The coins are tested last because `SaveFinish` stores 0 coins along with a card or a piece;
    // tested first, they would win over both.
    const Keepsake chosen = selectCard ? kCard : selectEquip ? kPiece : selectGold >= 0 ? kCoins : kNothing;
    const auto advert = CostsAnAdvert() ? KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, "adsshipin") : nullptr;
    for (int index = 0; index < std::ssize(selectInfos); ++index) {
        const Ref<MapSelectItemUICtr>& item = selectInfos[index];
        // Before a choice all the options keep their button; afterwards only the chosen one does,
        // and it now says so.
        item->ShowOrHideBottom(chosen == kNothing || chosen == index);
        if (chosen == kNothing) item->SetBottom(I18n::GetText("选择"), true, advert);
        if (chosen == index) item->SetBottom(I18n::GetText("已选择"), false, nullptr);
    }
}

void LoserSelectUICtr::UpdateEventState() {
    go52->SetActive(!isOther);
    go53->SetActive(isOther);
    // Applies to both stages: in the first the button waits for `SaveFinish` to bring it back, and
    // in the second it has done its work.
    goOtherBtn->SetAlpha(0);
    goOtherBtn->GetNode()->SetActive(false);
    UpdateEventInfo(isOther ? kSecondStoryId : TplMapEvent::againEventId);
}

void LoserSelectUICtr::UpdateEventInfo(int id) {
    // Hidden before the typing starts; `EndDescAnim` shows it again when the effect reports its
    // end.
    goInfo->SetActive(false);
    goImg->SetActive(true);
    const Shared<TplMapEvent> story = TplMapEvent::GetTpl(id);
    // A row with a second text uses it on an even roll from `RangeInt`; a row without one always
    // tells the first.
    const bool second = !story->desc2.empty() && KTool::RangeInt(100) % 2 == 0;
    writerEffect = TypeWriterEffect::DoText(texDesc, second ? story->GetDesc2() : story->GetDesc1(),
                                            {this, &LoserSelectUICtr::EndDescAnim});
}

void LoserSelectUICtr::BtnEndDescAnim() {
    if (writerEffect) writerEffect->EndAnim(true);
}

void LoserSelectUICtr::EndDescAnim() { goInfo->SetActive(true); }

void LoserSelectUICtr::SetBottomClickInfoNormal(Shared<MapEventSelectData> data) {
    if (!CostsAnAdvert()) return SelectBuff(data);
    // The choice is made in the callback, so until that is called nothing has been selected. The
    // lambda holds its own reference to the option.
    KSDKManager::Instance().StartLookAds(kKeepsakeAdvert, {this, [this, data] { SelectBuff(data); }});
}

// Coins are settled at once. A card or a piece is picked on another page first, and nothing is
// recorded until that page calls `SaveCard` or `SaveEquip`.
void LoserSelectUICtr::SelectBuff(const Shared<MapEventSelectData>& data) {
    switch (data->EffectType) {
        case eMapEventEffectType::Gold:
            return SaveFinish(nullptr, nullptr, data->EffectIdOrPower);
        case eMapEventEffectType::FindEquip:
            return SelectEquipUICtr::UpgeadeEquip(false, {this, &LoserSelectUICtr::SaveEquip});
        case eMapEventEffectType::Find3Card:
            return MapCardsPageUICtr::Open(eCardPageType::SaveCard, {this, &LoserSelectUICtr::SaveCard});
        default:
            return;
    }
}

void LoserSelectUICtr::SaveCard(Shared<JsonCardModel> card, std::string) {
    // The page hands over the base type. If the object is no `CardModel`, nothing is recorded and
    // the options stay open.
    if (const Shared<CardModel> kept = card.As<CardModel>()) SaveFinish(kept, nullptr, 0);
}

void LoserSelectUICtr::SaveEquip(Shared<EquipModel> piece, const std::string&) {
    SaveFinish(nullptr, std::move(piece), 0);
}

// Overwrites all three fields together, so a new choice leaves nothing of an earlier one. The
// button is switched on before its fade, since `UpdateEventState` has switched it off as well as
// made it transparent.
void LoserSelectUICtr::SaveFinish(Shared<CardModel> card, Shared<EquipModel> piece, int gold) {
    selectCard = std::move(card);
    selectEquip = std::move(piece);
    selectGold = gold;
    UpdateBottomInfo();
    goOtherBtn->GetNode()->SetActive(true);
    goOtherBtn->SetAlpha(0);
    Tweens::FadeGroup(goOtherBtn, 1, kWayOnFadeSeconds);
}

void LoserSelectUICtr::Btn1Click() {
    isOther = true;
    UpdateEventState();
}

void LoserSelectUICtr::BtnAgainClick() {
    // Having exactly the needed amount is enough. Otherwise the retry goes on from the callback
    // given to the other panel, with the same keepsake.
    if (GamePlayerMng::Instance().model->Ap->Num >= needAp) return RealAgain();
    ApLessUICtr::Show(DreamMapMng::Instance().Info, {this, [this](const Shared<IDreamData>&) { RealAgain(); }}, {});
}

void LoserSelectUICtr::RealAgain() { yes(selectCard, selectEquip, selectGold); }

// Hands over nothing, so whatever was chosen is not passed on.
void LoserSelectUICtr::BtnExitClick() { no(); }

}  // namespace selvarn
