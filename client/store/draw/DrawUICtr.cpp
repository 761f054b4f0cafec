/*
 * Runs the library, from its entrance through a room of cells to the next room. A click on a cell
 * sends a request, CallBackHero stores the answer in the account and starts IeAnim, and that shows
 * either an item, after which the search goes on, or a hero, whose popup leads through BtnSureHero
 * to the next room. isPeolple holds while the entrance is shown and isAnim while the doors are
 * moving between rooms; cor is the showing of a find, and corDraw the clearing of a full room.
 */
#include "client/store/draw/DrawUICtr.h"

#include <utility>

#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/core/KApp.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/list/HeroShowUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/StoreRecords.h"
#include "client/services/GetNormalRewardUICtr.h"
#include "client/services/events/EventClaims.h"
#include "client/store/draw/LibraryCells.h"
#include "client/store/draw/LibraryDoors.h"
#include "client/store/draw/LibraryStory.h"
#include "client/store/draw/ReelBuyUICtr.h"
#include "client/tables/ServiceEnums.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/KExtend.h"
#include "client/ui/dialogs/DialogMng.h"
#include "client/ui/effects/ShakeMng.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/GoodUICtr.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "engine/render/canvas/CanvasGroup.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr float kSecondsBetweenDraws = 0.5f;
constexpr float kOpeningSeconds = 0.3f;
constexpr float kLandingSeconds = 0.2f;
constexpr int kShakePower = 3;

constexpr float kFadeSeconds = 0.2f;
/// The doors are closed for so long between two rooms.
constexpr float kPauseSeconds = 0.5f;
constexpr const char* kPauseId = "libraryPause";

Shared<JsonDrawHeroInfoModel> GetRoom() { return GamePlayerMng::Instance().model->DrawHeroInfo; }

// The account may have no room yet, which counts as nothing opened.
int GetOpenedCount() { return GetRoom() ? GetRoom()->Count : 0; }

bool IsHeroExchangeOn() { return GamePlayerMng::Instance().news.DoesEventExist(eEventType::HeroExchange); }

}  // namespace

SELVARN_COMPONENT(DrawUICtr);

void DrawUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnHero", {this, &DrawUICtr::SelectTypeClick});
    InitBtnHaveSound("goReel", {this, &DrawUICtr::SelectTypeClick});
    InitBtnHaveSound("btnLeave", {this, &DrawUICtr::BtnBackClick});
    InitBtnHaveSound("btnBuy", Unowned(&ReelBuyUICtr::Show));
    InitBtnHaveSound("btnAddCount", Unowned(&ReelBuyUICtr::Show));
    InitBtnHaveSound("btnHelp", {this, &DrawUICtr::BtnHelpClick});
    GetTex("helpText")->SetText(I18n::GetText("规则"));
    GetTex("reelText")->SetText(I18n::GetText("卷"));

    girl = KSkelMng::Instance().GetNormalAnimObj(eABType::DrawSkel, "librarian_SkeletonData", GetGo("girl"));
    girl->PlayAnim("animation", true);
    doors->Init();
    cells->Init({this, &DrawUICtr::BtnLightClick});
    KExtend::GetCom(GetGo("allItem"), goods);
    // The cells have to be collected by the line above before they can be set up here.
    for (const Ref<GoodUICtr>& cell : goods) cell->Init(&GoodUICtr::NormalShowInfo);
    top->SetActive(false);

    Hear(KNetName::CallBack::DrawHeroRes, {this, &DrawUICtr::CallBackHero});
    HearEvent(KEventName::diammonUpdate, {this, &DrawUICtr::UpdateDiamond});
    HearEvent(KEventName::reelUpdate, {this, &DrawUICtr::UpdateReel});
}

void DrawUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    ResetInfo();
}

void DrawUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    if (isPeolple) UpdateAllAnim();
    // BtnRefreshClick sets the flag when it shows the dolls, and the next refresh moves on to the
    // next room. It is cleared as it is read, so further refreshes do not move on again.
    if (std::exchange(isSeeingDolls, false)) GoToNextRoom();
}

void DrawUICtr::AccountReplaced() {
    // ResetInfo stops corDraw but not cor. A find still being shown would go on to read the last
    // of items, which the reset empties.
    cor.Stop();
    DialogMng::Instance().HideInfo();
    ResetInfo();
}

void DrawUICtr::Exit() {
    KUIPanel::Exit();
    top->SetActive(false);
}

// Leaves out corDraw, so the player may go back while a full room waits to be cleared. ResetInfo
// then stops that routine.
bool DrawUICtr::IsBusy() const { return isAnim || cor.IsRunning(); }

void DrawUICtr::ResetInfo() {
    // The flags come before UpdatePanel, which reads them: isPeolple makes it clear the cells and
    // finds, and isSeeingDolls must be false or it would set off for the next room.
    isPeolple = true;
    isGuaranteed = isAnim = isSeeingDolls = false;
    corDraw.Stop();
    // Cancels the pause of GoToNextRoom, which would otherwise open the doors although the player
    // is back at the entrance.
    Tweens::KillById(kPauseId);
    doors->Close(true);
    ShowEntrance();
    goCount->SetActive(false);
    UpdatePanel();
    UpdateReel();
    UpdateDiamond();
}

void DrawUICtr::ShowEntrance() {
    // A fade still running from HideEntrance would take the entrance away again.
    Tweens::KillByTarget(entrance);
    entrance->SetAlpha(1);
    entrance->GetNode()->SetActive(true);
}

void DrawUICtr::HideEntrance() {
    Tweens::FadeGroup(entrance, 0, kFadeSeconds).OnComplete({this, [this] { entrance->GetNode()->SetActive(false); }});
}

void DrawUICtr::SelectTypeClick() {
    // The entrance is still fading when the doors begin to open.
    if (!isPeolple) return;
    goCount->SetActive(true);
    AnimInfo();
    CheckMustHero();
}

void DrawUICtr::AnimInfo() {
    // Set at once and not when the fade ends, as SelectTypeClick uses it to ignore a second click.
    // isAnim lasts until EnterRoom, and the way back is barred for that time.
    isPeolple = false;
    isAnim = true;
    HideEntrance();
    doors->Open({this, &DrawUICtr::EnterRoom});
}

void DrawUICtr::EnterRoom() {
    isAnim = false;
    DialogMng::Instance().ShowInfo(LibraryStory::EnterRoom(GetRoom() ? GetRoom()->RefreshNum : 0));
}

void DrawUICtr::UpdateAllAnim() {
    cells->CloseAll();
    items.clear();
    for (const Ref<GoodUICtr>& cell : goods) cell->RemoveGood(true);
    top->SetActive(true);
}

void DrawUICtr::CheckMustHero() {
    if (!GetRoom()) return;
    cells->ShowOpened(GetRoom()->Pos);
    // Below maxCount the room is just shown with its opened cells. From there on a hint appears
    // and one cell is offered.
    if (GetOpenedCount() < maxCount) return;
    DialogMng::Instance().ShowInfo(LibraryStory::MissScroll());
    cells->Offer(KTool::RangeInt(LibraryCells::kCount));
}

void DrawUICtr::BtnLightClick(int cell) {
    // Three waits in one: half a second after the last click, while its answer may still be on the
    // way, the showing of a find, and the clearing of a full room.
    if (Time::Now() - preClickTimer < kSecondsBetweenDraws || cor.IsRunning() || corDraw.IsRunning()) return;
    if (!GamePlayerMng::Instance().bag.HaveGood(TplItem::heroReelId)) {
        KMoveInfoMng::Instance().ShowInfo(I18n::GetText("卷轴数量不足"));
        return;
    }
    // Kept for IeAnim, which needs to know the cell once the answer has come.
    index = cell;
    preClickTimer = Time::Now();
    cells->Open(cell);
    KNetMng::Instance().RequireInfo(KNetName::Require::DrawReq,
                                    Json::Object({{"DrawType", 1}, {"ReelType", 2}, {"Pos", cell}}), true);
}

void DrawUICtr::CallBackHero(const Json& body) {
    fragTransform = body.GetOr("FragTransform", false);
    const auto found = body.Get<std::vector<Shared<JsonItemModel>>>("Result");
    // An answer without finds leaves the room, the items and any running routine alone.
    if (!found.empty()) {
        const auto room = body.Get<Shared<JsonDrawHeroInfoModel>>("DrawHeroInfo");
        // Compares the old room with the new one, so it has to precede the line that replaces the
        // room. A count that was at maxCount and comes back as 0 means the full room gave up its
        // hero.
        isGuaranteed = GetOpenedCount() >= maxCount && room && room->Count == 0;
        GamePlayerMng::Instance().model->DrawHeroInfo = room;
        items.push_back(found.front());
        HeroShowUICtr::AwaitDraw(GetFoundHero());
        // Only one find is shown at a time, and a newer answer takes over from the older.
        cor.Stop();
        cor = StartRoutine(IeAnim());
    }
    UpdateLeave();
}

Routine DrawUICtr::IeAnim() {
    co_await NextFrame();
    const eFiveQuationType quality = items.back()->GetGoodQuality();
    if (quality >= eFiveQuationType::Purple) ShakeMng::Instance().StartShake(kShakePower);
    cells->PlayOpening(index, quality);
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::game_drawCard);
    co_await Seconds(kOpeningSeconds);

    // The newest find flies to the first free place: with three items that is goods 2. The access
    // is checked, so more finds than places would throw instead of reading past the end.
    cells->PlayLanding(goods.at(items.size() - 1)->GetNode()->GetWorldPosition(), quality);
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::game_getCardItem);
    co_await Seconds(kLandingSeconds);

    ShowItems();
    const int heroId = GetFoundHero();
    // 0 stands for a find that is no hero. It is shown on its cell and the search goes on, while a
    // hero gets a popup and BtnSureHero takes over when it is confirmed.
    if (heroId == 0) {
        cells->ShowFind(index, items.back());
        co_return SearchAgain();
    }
    HeroShowUICtr::ShowDraw(heroId, fragTransform, {this, &DrawUICtr::BtnSureHero});
}

// Heroes are numbered among the goods from HeroAdd up, so HeroAdd + 7 is hero 7. There must be at
// least one item.
int DrawUICtr::GetFoundHero() const {
    return items.back()->GetGoodType() == eGoodType::Hero ? items.back()->Tid - TplHero::HeroAdd : 0;
}

void DrawUICtr::SearchAgain() {
    // With a room that is not yet full nothing happens here, and the player picks the next cell. A
    // full one is cleared after 1 second of waiting and 1 of fading.
    if (GetOpenedCount() >= maxCount) corDraw = StartRoutine(IeDrawAnimHero(1));
}

void DrawUICtr::ShowItems() {
    for (std::size_t i = 0; i < goods.size(); ++i) {
        if (i >= items.size()) {
            goods[i]->RemoveGood(true);
            continue;
        }
        goods[i]->ShowInfo(items[i], GoodUICtr::kOwnCount);
        // Brings back the places that IeDrawAnimHero faded to 0.
        goods[i]->DoFade(1, 1);
    }
}

Routine DrawUICtr::IeDrawAnimHero(float seconds) {
    co_await Seconds(seconds);
    for (const Ref<GoodUICtr>& cell : goods) cell->DoFade(0, seconds);
    co_await Seconds(seconds);
    // Clears the finds before CheckMustHero marks the opened cells, because it closes all cells
    // and would wipe those marks.
    UpdateAllAnim();
    CheckMustHero();
}

void DrawUICtr::BtnSureHero() {
    UpdateLeave();
    // The player may be back at the entrance by now, and then there is no room to go on from.
    if (isPeolple) return;
    // A count of 1 or more means the hero did not renew the room, so the search goes on in it. At
    // 0 the room is new, and the story leads there.
    if (GetOpenedCount() >= 1) return SearchAgain();
    DialogMng::Instance().ShowInfo(LibraryStory::FindScroll(isGuaranteed, IsHeroExchangeOn()),
                                   {this, &DrawUICtr::BtnRefreshClick});
}

void DrawUICtr::BtnRefreshClick() {
    // Holds from here until EnterRoom, through the reward popup and the pause with closed doors,
    // so BtnBackClick does nothing in between.
    isAnim = true;
    isSeeingDolls = IsHeroExchangeOn();
    if (!isSeeingDolls) return GoToNextRoom();
    // During the exchange event a guaranteed hero brings 2 dolls and any other 1. The way on then
    // runs through UpdatePanel, not from here.
    GetNormalRewardUICtr::NormalShowInfo({MakeShared<JsonItemModel>(kDollId, isGuaranteed ? 2 : 1)}, {}, {});
}

void DrawUICtr::GoToNextRoom() {
    UpdateAllAnim();
    doors->Close(false);
    // The pause carries an id so that ResetInfo can cancel it.
    KTool::WaitTime(kPauseSeconds, {this, &DrawUICtr::AnimInfo}, kPauseId);
}

void DrawUICtr::BtnBackClick() {
    if (IsBusy()) return;
    // Going back takes two steps: from a room to the entrance, and from the entrance to the Game
    // scene.
    if (isPeolple) return KApp::Instance().EnterScene(eSceneType::Game);
    ResetInfo();
}

void DrawUICtr::BtnHelpClick() {
    SkillInfoDescUICtr::OpenInfo(LibraryStory::GetRules(), GetGo("btnHelp")->GetWorldPosition(), {-100, -40});
}

void DrawUICtr::UpdateReel() {
    const std::string count = std::to_string(GamePlayerMng::Instance().bag.GetGoodNum(TplItem::heroReelId));
    GetTex("texReelCount")->SetText(count);
    GetTex("texHeroReel")->SetText(count);
    UpdateLeave();
}

void DrawUICtr::UpdateDiamond() {
    GetTex("texDiammon")->SetText(std::to_string(GamePlayerMng::Instance().model->Diamond));
    UpdateLeave();
}

void DrawUICtr::UpdateLeave() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    // Enough diamonds for a single scroll count as being able to draw, even with no scroll in the
    // bag. That is why changes to either one call this method.
    const bool canDraw = player.bag.HaveGood(TplItem::heroReelId) || player.HaveDammon(ReelBuyUICtr::GetPrice(1));
    // A new player stays until he has found his second companion, or can look for her no longer.
    GetGo("btnLeave")->SetActive(player.heroes.HaveHero(TplHero::secondHero) || !canDraw);
}

}  // namespace selvarn
