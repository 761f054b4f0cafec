/*
 * Runs the main menu around its two pages, the city on the left and the dreamlands on the right:
 * the header, the buttons, the red dots and the turn from one page to the other. Init binds
 * everything and shows the dreamlands; Enter then calls UpdatePanel, which redraws the lot from
 * GamePlayerMng. Server replies store their data in the player's model first and refresh the parts
 * they touch afterwards. preState, true for the dreamlands, decides which page is in front, which
 * face the change button wears and whose rewards its dot announces. The action points run on a
 * routine of their own, restarted by DelUpdateAp.
 */
#include "client/screens/menu/MainMenuUICtr.h"

#include <algorithm>
#include <cmath>

#include "client/assets/KLoad.h"
#include "client/core/KApp.h"
#include "client/core/KEventSingleton.h"
#include "client/core/settings/AppSettings.h"
#include "client/core/settings/CustomInfos.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/core/settings/SdkSettings.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/game/ScrollMsgUICtr.h"
#include "client/heroes/detail/GameHeroInfoUICtr.h"
#include "client/heroes/list/AllHeroUICtr.h"
#include "client/heroes/teams/GameArmyUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/KSDKManager.h"
#include "client/net/records/AchieveInfo.h"
#include "client/net/records/EventsModel.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/ServerRecords.h"
#include "client/net/records/StoreRecords.h"
#include "client/screens/menu/MainMenuLeftUICtr.h"
#include "client/screens/menu/MainMenuRightUICtr.h"
#include "client/services/events/EventClaims.h"
#include "client/store/FirstTopUpUICtr.h"
#include "client/store/TopupUICtr.h"
#include "client/tables/store/VipRows.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Lists.h"
#include "engine/platform/Platform.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(MainMenuUICtr);

namespace {

// The change button, from the right edge of the screen.
constexpr float kChangeShownX = -63;
// Positive, so the button rests beyond the right edge while its face is changed.
constexpr float kChangeHiddenX = 105;
constexpr float kSlideSeconds = 0.3f;
constexpr float kAtOnceSeconds = 0.01f;

constexpr int kSecondsPerMinute = 60;

// The amount is compared with a tolerance instead of with zero; anything smaller counts as never
// having paid.
constexpr float kNoMoney = 0.0001f;

void Show(const Ref<Component>& part, bool show) { part->GetNode()->SetActive(show); }

/// The build that the stores review does not urge the player on.
bool ShowsDots() { return !KApp::IsGameType(eGameType::Version); }

}  // namespace

void MainMenuUICtr::Init() {
    KUIPanel::Init();
    FindChildren();
    BindButtons();
    imgBgInfo->GetNode()->SetLocalScale(KApp::GetSuitScale());
    sprSelvarn = KLoad::LoadSprite(eABType::GameSprite, "selvarn");
    sprShiJing = KLoad::LoadSprite(eABType::GameSprite, "shijing");
    // The pages are set up by hand, and before ShowSelvarn below, whose fades run over the
    // graphics that their Init gathers.
    left->Init();
    right->Init();
    KTool::DoImgFade(imgFade, 0, 2);
    KTool::DoImgFade(eventGlow, 0.2f, 1);
    // Needs the two sprites, the change button and both pages, so it comes after them. The fades
    // and the slide still run, but in hundredths of a second.
    ShowSelvarn(/*dreamlands=*/true, /*atOnce=*/true);

    Hear(KNetName::CallBack::GetAchieveRes, {this, &MainMenuUICtr::CallBackAchieveInfo});
    // The city has taken note of the bounties by then, also while it is hidden: it is after a run.
    Hear(KNetName::CallBack::GetTaskRes, {this, [this](const Json&) { UpdateChangeState(); }});
    Hear(KNetName::CallBack::GetVipInfoRes, {this, &MainMenuUICtr::CallBackGetVipInfo});
    Hear(KNetName::CallBack::GetEventsRes, {this, &MainMenuUICtr::CallBackGetEvents});
    HearEvent(KEventName::diammonUpdate, {this, &MainMenuUICtr::DelUpdateDiammon});

    for (const Ref<Image>& dot : {imgAchievePoint, imgEamilPoint, imgVipPoint, imgHeroPoint, imgChangePoint,
                                  imgStorePoint, imgStoreTabPoint, imgEventPoint})
        KTool::DoImgRedPoint(dot, false);
    // The same two regions that BtnCommunityClick has an answer for.
    Show(btnCommunity, KApp::IsRegionType(eRegionType::TW) || KApp::IsRegionType(eRegionType::SG));
}

void MainMenuUICtr::FindChildren() {
    left = GetGo<MainMenuLeftUICtr>("left");
    right = GetGo<MainMenuRightUICtr>("right");
}

void MainMenuUICtr::BindButtons() {
    btnBag = InitBtnHaveSound("btnBag", {this, &MainMenuUICtr::BtnBagClick});
    btnHero = InitBtnHaveSound("btnHero", {this, &MainMenuUICtr::BtnHeroClick});
    btnArmy = InitBtnHaveSound("btnArmy", {this, &MainMenuUICtr::BtnArmyClick});
    btnEmail = InitBtnHaveSound("btnEmail", {this, &MainMenuUICtr::BtnEmailClick});
    btnAchieve = InitBtnHaveSound("btnAchieve", {this, &MainMenuUICtr::BtnAchieveClick});
    btnStore = InitBtnHaveSound("btnStore", {this, &MainMenuUICtr::BtnStoreClick});
    btnEvent = InitBtnHaveSound("btnEvent", {this, &MainMenuUICtr::BtnEventClick});
    btnCommunity = InitBtnHaveSound("btnCommunity", {this, &MainMenuUICtr::BtnCommunityClick});
    btnFirstTopUp = InitBtnHaveSound("btnFirstTopUp", {this, &MainMenuUICtr::BtnFirstTopUpClick});
    // This button and btnAddDammon are bound without keeping a handle, as nothing here shows,
    // hides or moves them later.
    InitBtnHaveSound("btnVip", {this, &MainMenuUICtr::BtnVipClick});
    InitBtnHaveSound("btnAddDammon", {this, &MainMenuUICtr::BtnTopupClick});
    btnHead = InitBtnHaveSound("imgHead", {this, &MainMenuUICtr::BtnSettingClick});
    btnChange = InitBtnHaveSound("btnChange", {this, &MainMenuUICtr::BtnChangeClick});
}

void MainMenuUICtr::End() {
    KUIPanel::End();
    left->End();
    right->End();
}

void MainMenuUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    UpdatePanel();
    ScrollMsgUICtr::ShowScrollMsg(GamePlayerMng::Instance().news.GetRollingMsg());
}

void MainMenuUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    const GamePlayerMng& player = GamePlayerMng::Instance();
    texName->SetText(player.GetName());
    DelUpdateAp();
    DelUpdateDiammon();
    ShowAtNativeSize(btnHead->GetNode()->GetComponent<Image>(), player.GetHeadIcon());
    const Shared<TplVip> vip = player.vip.GetCurVip();
    // A player may have no VIP row, and the label is then blank.
    texVip->SetText(vip ? vip->name : "");

    UpdateSysShow();
    left->UpdatePanel();
    right->UpdatePanel();

    UpdateAchieveState();
    // The right page's UpdatePanel leaves the dots and daily marks alone, so they need this
    // separate call.
    UpdateDreamlandEventState();
    UpdateEmailState();
    UpdateVipState();
    UpdateHeroState();
    UpdateChangeState();
    UpdateStoreState();
    UpdateEventState();
}

void MainMenuUICtr::OnApplicationPause(bool paused) {
    // The countdown advances by waiting, not by the clock. Starting it again after a pause works
    // the remaining time out anew from LastTime.
    if (!paused) DelUpdateAp();
}

// ---- The pages ----

void MainMenuUICtr::ShowSelvarn(bool dreamlands, bool atOnce) {
    // Set first, because UpdateChangeState and TurnChangeButton below both read it.
    preState = dreamlands;
    UpdateChangeState();

    Ref<MainMenuTwoCommon> leaving = left;
    Ref<MainMenuTwoCommon> coming = right;
    if (!dreamlands) std::swap(leaving, coming);
    // An earlier turn, left to finish, would bring back the page that this one leaves.
    coming->StopFade();
    // The pages change over in the finish action: the old one is switched off once it has faded,
    // and then the new one is switched on and fades in. If a second tap comes during the first
    // fade out, the page that was leaving is now the coming one. StopFade above has dropped its
    // finish action, so the one set here decides what ends up on screen.
    leaving->ShowDream(false, atOnce, {this, [leaving, coming, atOnce] {
                                           leaving->ShowOrHide(false);
                                           coming->ShowOrHide(true);
                                           coming->ShowDream(true, atOnce);
                                       }});
    TurnChangeButton(atOnce ? kAtOnceSeconds : kSlideSeconds);
}

bool MainMenuUICtr::IsLeft() const { return !preState; }

// Slides the button out with its old face, swaps the sprite out of sight and slides it back. After
// a turn to the dreamlands it wears sprShiJing, after a turn to the city sprSelvarn.
void MainMenuUICtr::TurnChangeButton(float seconds) {
    const Ref<Node> button = btnChange->GetNode();
    const Ref<Image> face = button->GetComponent<Image>();
    ShowChangeMarks(false);
    // Sets the outgoing face outright, since a turn that was cut short may have left either sprite
    // on the button.
    face->SetSprite(preState ? sprSelvarn : sprShiJing);
    // Two slides at once would pull the button both ways. The marks stay hidden until the last
    // turn completes.
    changeAnim.Kill();
    changeAnim = Sequence(this)
                     .Append(Tweens::MoveAnchoredX(button, kChangeHiddenX, seconds).SetEase(Ease::Linear))
                     .AppendCallback({this, [this, face] { face->SetSprite(preState ? sprShiJing : sprSelvarn); }})
                     .Append(Tweens::MoveAnchoredX(button, kChangeShownX, seconds).SetEase(Ease::Linear))
                     .OnComplete({this, [this] { ShowChangeMarks(true); }});
}

void MainMenuUICtr::ShowChangeMarks(bool show) {
    // Switches the image and not its node. UpdateChangeState switches the node, so the dot is seen
    // when both are on, and a refresh in the middle of a slide does not bring it out early.
    imgChangePoint->SetEnabled(show);
    imgFade->SetEnabled(show);
}

// ---- What shows ----

void MainMenuUICtr::UpdateSysShow() {
    // The menu grows in two steps: the common part with heroes and bag after the first boss, and
    // the header with the other buttons once the tutorial is over.
    const int stage = KGuideManager::Instance().GetCurProgress();
    const bool basics = stage >= GuideStage::kFirstBossBeaten;
    const bool everything = stage >= GuideStage::kOver;
    goCommon->SetActive(basics);
    for (const Ref<Button>& button : {btnHero, btnBag}) Show(button, basics);
    goUser->SetActive(everything);
    for (const Ref<Button>& button : {btnChange, btnArmy, btnStore, btnEmail, btnAchieve}) Show(button, everything);
}

void MainMenuUICtr::UpdateAchieveState() {
    Show(imgAchievePoint, ShowsDots() && GamePlayerMng::Instance().achievements.HaveAchieveGet());
}

void MainMenuUICtr::UpdateDreamlandEventState() { right->UpdateDreamlandEventState(); }

void MainMenuUICtr::UpdateEmailState() {
    Show(imgEamilPoint, ShowsDots() && GamePlayerMng::Instance().news.HaveEmailGet());
}

void MainMenuUICtr::UpdateVipState() {
    Show(imgVipPoint, ShowsDots() && Contains(GamePlayerMng::Instance().vip.GetVipState(), PlayerVip::kVipGiftWaits));
}

void MainMenuUICtr::UpdateHeroState() { Show(imgHeroPoint, ShowsDots() && AllHeroUICtr::HaveInfo()); }

void MainMenuUICtr::UpdateChangeState() {
    // Speaks for the page that is out of sight: on the dreamlands it reports the city, in the city
    // the dreamlands.
    Show(imgChangePoint, preState ? MainMenuLeftUICtr::HaveInfo() : MainMenuRightUICtr::HaveInfo());
}

void MainMenuUICtr::UpdateStoreState() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    // A visit late yesterday lies before today's zero time, so the advert dot returns each day
    // until the store is visited. A waiting top-up gift shows the dot regardless of visits.
    const bool visitedToday =
        KGameSetupSingleton::Instance().GetPlayerInfo()->adRedPointTime >= KApp::GetZeroTimeLong();
    for (const Ref<Image>& dot : {imgStorePoint, imgStoreTabPoint})
        Show(dot, player.store.HasTopUpGift() || (player.store.HasAdvertOffer() && !visitedToday));
}

void MainMenuUICtr::UpdateEventState() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const bool offered = player.store.DoesFirstTopUpHeroOpened();
    const auto events = player.news.GetEvents();
    // Both conditions are needed: the offers must have been opened to the player, and there must
    // be an event to show.
    Show(btnEvent, offered && !events.empty());
    Show(imgEventPoint, std::ranges::any_of(events, HasClaim));
    // Stays up for a player who has not paid, and also for one who has paid but not fetched the
    // reward.
    Show(btnFirstTopUp,
         offered && (std::abs(player.store.GetTopUpCount()) < kNoMoney || !player.store.IsFirstTopUpFetched()));
}

// ---- The header's numbers ----

void MainMenuUICtr::DelUpdateDiammon() {
    // A negative balance is shown as 0; the model keeps its value.
    texDammon->SetText(std::to_string(std::max(GamePlayerMng::Instance().model->Diamond, 0)));
}

void MainMenuUICtr::DelUpdateAp() {
    // Nothing is started while the menu is hidden; UpdatePanel calls this again when the menu is
    // entered.
    if (!GetNode()->IsActiveInHierarchy()) return;
    // The old routine has to stop first, or two countdowns would write to the same label and both
    // add points.
    corAp.Stop();
    if (!CheckIsMaxAp()) corAp = StartRoutine(CountDownAp());
}

Routine MainMenuUICtr::CountDownAp() {
    co_await NextFrame();
    // The routine holds on to this record. If the model is given a new one, DelUpdateAp must be
    // called for the countdown to follow it.
    const Shared<JsonApModel> ap = GamePlayerMng::Instance().model->Ap;
    UpdateApPowerInfo(ap->Num);

    // RecoveryTime is in minutes. With 5 the interval is 300 seconds; if LastTime was 120 seconds
    // ago, 180 remain and the label starts at "03:00".
    const std::int64_t interval = std::int64_t{ap->RecoveryTime} * kSecondsPerMinute;
    // With an interval of 300 and LastTime 400 seconds back, this gives -100 and a full 300 is
    // counted instead. A LastTime ahead of the local clock gives more than 300 and is cut to the
    // same value.
    std::int64_t countdown = interval - (KApp::GetNowTimeLong() - ap->LastTime);
    // Points that are overdue are the server's to give.
    if (countdown <= 0 || countdown > interval) countdown = interval;

    // An interval of 0 leaves the countdown at 0, so the loop is skipped instead of handing out
    // points without end.
    while (ap->Num < ap->MaxNum && countdown > 0) {
        UpdateApTimeInfo(fmt::format("{:02}:{:02}", countdown / kSecondsPerMinute, countdown % kSecondsPerMinute),
                         TimerFont::Number);
        co_await Seconds(1);
        if (--countdown > 0) continue;
        // The point is added on the client as the countdown ends. LastTime moves along with it, so
        // a restart of the routine counts from this point and not from the one before.
        ++ap->Num;
        ap->LastTime = KApp::GetNowTimeLong();
        countdown = interval;
        UpdateApPowerInfo(ap->Num);
    }
    // Replaces the last countdown with the text for full points when the loop has reached the
    // maximum.
    CheckIsMaxAp();
    corAp = {};
}

// Not a mere question: it also writes the label. Below the maximum it blanks the text, which
// CountDownAp then fills with the time left.
bool MainMenuUICtr::CheckIsMaxAp() {
    const Shared<JsonApModel> ap = GamePlayerMng::Instance().model->Ap;
    const bool full = ap->Num >= ap->MaxNum;
    UpdateApTimeInfo(full ? I18n::GetText("体力已满") : " ", TimerFont::Word);
    if (full) UpdateApPowerInfo(ap->Num);
    return full;
}

void MainMenuUICtr::UpdateApTimeInfo(std::string text, TimerFont font) {
    // Digits and words use different fonts, so the font is set along with each text.
    texApTime->SetFont(KLoad::LoadFont(font == TimerFont::Number));
    texApTime->SetText(std::move(text));
}

void MainMenuUICtr::UpdateApPowerInfo(int points) { texAp->SetText(fmt::format("X{}", points)); }

// ---- Buttons ----

void MainMenuUICtr::OpenPanel(KUIName_Game panel) { KUISingleton::Instance().OpenPopupNormal(panel); }

void MainMenuUICtr::BtnBagClick() { OpenPanel(KUIName_Game::GamePageUICtr); }

void MainMenuUICtr::BtnHeroClick() {
    const Action<int> showHero(this, [](int heroId) { GameHeroInfoUICtr::ShowHero(heroId, true); });
    AllHeroUICtr::ShowInfoOne(GamePlayerMng::Instance().heroes.GetTpls(), showHero,
                              {.isShow = true, .showRedPoint = true, .closeSelf = false});
}

void MainMenuUICtr::BtnArmyClick() { GameArmyUICtr::ShowGameArmyUI(); }

void MainMenuUICtr::BtnEmailClick() { OpenPanel(KUIName_Game::EmailUICtr); }

void MainMenuUICtr::BtnAchieveClick() { OpenPanel(KUIName_Game::AchieveUICtr); }

void MainMenuUICtr::BtnStoreClick() { TopupUICtr::Open(); }

void MainMenuUICtr::BtnTopupClick() { TopupUICtr::Open(); }

void MainMenuUICtr::BtnVipClick() { OpenPanel(KUIName_Game::GameVipUICtr); }

void MainMenuUICtr::BtnSettingClick() { OpenPanel(KUIName_Game::SettingUICtr); }

void MainMenuUICtr::BtnChangeClick() { ShowSelvarn(!preState, false); }

void MainMenuUICtr::BtnEventClick() {
    if (KApp::IsRegionType(eRegionType::SG)) Platform::OpenUrl(AppSettings::Current().sdk->sgInvitePage);
    // The panel is not opened here. CallBackGetEvents opens it when the reply arrives, so the list
    // is fresh.
    KNetMng::Instance().RequireInfo(KNetName::Require::GetEventsReq, Json(), true);
}

void MainMenuUICtr::BtnCommunityClick() {
    if (KApp::IsRegionType(eRegionType::SG)) KSDKManager::Instance().ShowCommunity();
    if (KApp::IsRegionType(eRegionType::TW)) Platform::OpenUrl(AppSettings::Current().sdk->twCommunityPage);
}

void MainMenuUICtr::BtnFirstTopUpClick() { FirstTopUpUICtr::Open(); }

// ---- Replies ----

void MainMenuUICtr::CallBackAchieveInfo(const Json& body) {
    // While the menu is hidden the reply is dropped whole, and the record is not updated from here
    // either.
    if (!GetNode()->IsActiveInHierarchy()) return;
    GamePlayerMng::Instance().achievements.UpdtaeAchieveInfo(*body.As<Shared<AchieveInfo>>());
    UpdateAchieveState();
    UpdateDreamlandEventState();
}

void MainMenuUICtr::CallBackGetVipInfo(const Json& body) {
    if (!GetNode()->IsActiveInHierarchy()) return;
    // The model takes the new record before the dot is worked out from it. The VIP name in the
    // header waits for the next UpdatePanel.
    GamePlayerMng::Instance().model->Vip = body.Get<Shared<JsonVipModel>>("Vip");
    UpdateVipState();
}

void MainMenuUICtr::CallBackGetEvents(const Json& body) {
    GamePlayerMng& player = GamePlayerMng::Instance();
    Shared<ConfigModel>& config = player.model->ServerConfig;
    // `config` is a reference into the model, so this creates the player's own record when there
    // is none yet.
    if (!config) config = MakeShared<ConfigModel>();
    config->Events = body.Get<Shared<EventsModel>>("Events");
    // They also come while the player is looking at them.
    const Ref<KUIPanel> top = KUISingleton::Instance().GetCurTopPanel();
    if (top && top->Same(KUIName_Game::EventUICtr)) {
        // The events panel is already in front, so it is told to refresh itself and is not opened
        // a second time.
        return KEventSingleton::Instance().RunEvent(KEventName::UpdateEvents);
    }
    // Asked after the new events are stored, so it judges this reply. An empty list leads to a
    // short message, and the button goes too.
    if (!player.news.GetEvents().empty()) return OpenPanel(KUIName_Game::EventUICtr);
    KMoveInfoMng::Instance().ShowInfo(I18n::GetText("暂无活动"));
    Show(btnEvent, false);
}

}  // namespace selvarn
