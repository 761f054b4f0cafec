/*
 * Carries the team from the map to a cell's event or battle and back, and passes the run's
 * requests for display on to the panels. A tap enters at `MapEventClick`, which fills `visit`,
 * dresses the stage and starts the walk. The walk's callbacks lead to `EventStart`, which begins
 * the prepared battle or opens the event's panel. `CancelMapEvent` clears the stage and brings the
 * map back. These steps share `visit`, so it has to be filled before the walk begins. Fades of the
 * map wait in a queue of their own.
 */
#include "client/screens/dreamland/RunScreen.h"

#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/eABType.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/battle/BattleInitData.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/RunBattle.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunEnd.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/dreamland/run/RunTeam.h"
#include "client/net/records/HeroRecords.h"
#include "client/screens/battle/popups/MapBattleWinUICtr.h"
#include "client/screens/dreamland/end/EndDreamlandUICtr.h"
#include "client/screens/dreamland/end/LoserSelectUICtr.h"
#include "client/screens/dreamland/events/MapCommonUICtr.h"
#include "client/screens/dreamland/events/MapFightingUICtr.h"
#include "client/screens/dreamland/lobby/DreamModelSelectUICtr.h"
#include "client/screens/dreamland/map/DreamlandUICtr.h"
#include "client/screens/dreamland/map/GainFlights.h"
#include "client/screens/dreamland/map/MapSelectUICtr.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/KLangeage.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/panels/KUISingleton.h"

namespace selvarn {
namespace {

constexpr float kEventFigureSpeed = 0.7f;
constexpr float kFadeStepSeconds = 1.2f;

// Several kinds may share one panel, which then has to tell them apart by the cell it is given. A
// new kind needs a case here, or it ends up at `None`.
KUIName_Dream GetEventPanel(eMapEventType type) {
    using enum eMapEventType;
    switch (type) {
        case TreasureBox:
            return KUIName_Dream::MapEventTreasureBoxUICtr;
        case Stele:
            return KUIName_Dream::MapEventSteleUICtr;
        case BusinessPeople:
            return KUIName_Dream::MapEventShopUICtr;
        case Altar:
            return KUIName_Dream::MapEventAltarUICtr;
        case Bonfire:
        case IceHouse:
        case WaterHouse:
        case Binghuolian:
        case Shoucangjia:
            return KUIName_Dream::DreamSpecialUICtr;
        case Corpse:
            return KUIName_Dream::MapEventCorpseUICtr;
        case Oblivion:
            return KUIName_Dream::MapEventOblivionUICtr;
        case ForgetWater:
            return KUIName_Dream::MapForgetWaterUICtr;
        case Cave:
            return KUIName_Dream::MapCaveUICtr;
        case Hospital:
            return KUIName_Dream::MapHospitalUICtr;
        case MysteryMan:
            return KUIName_Dream::MapMysteryManUICtr;
        case HeTong:
            return KUIName_Dream::MapHeTongUICtr;
        case Tent:
            return KUIName_Dream::MapEventTentUICtr;
        case Fighting:
        case RangeHero:
        case MainHero:
        case Boss:
            return KUIName_Dream::MapFightingUICtr;
        case HuoBanTalk:
        case HeroTalk:
            return KUIName_Dream::MapGuideHuoBanUICtr;
        default:
            return KUIName_Dream::None;
    }
}

// Battle info without an event row counts as not beginning with a battle.
bool BeginsWithBattle(const MapBattteInfo& battle) { return battle.EventMap && battle.EventMap->isBattle != 0; }

/// Those who wait for the main hero at a greeting.
std::vector<Ref<KSkelPeopleCtr>> MakeCompanions() {
    // Before the first boss is beaten the only companion comes from a fixed id, whatever the party
    // holds.
    if (KGuideManager::Instance().GetCurProgress() < GuideStage::kFirstBossBeaten) {
        return {RunTeam::MakeFighter(TplHero::GetTpl(JsonTeamModel::huobanId[1]))};
    }
    std::vector<Ref<KSkelPeopleCtr>> figures;
    // Starts at 1 because index 0 is the hero they wait for. Empty places are skipped, so the list
    // may be shorter than the party's size, or empty.
    for (int index = 1; index < JsonTeamModel::MaxHeroCount; ++index) {
        if (const auto hero = DreamPlayerMng::Instance().heroes.GetHero(index))
            figures.push_back(RunTeam::MakeFighter(*hero));
    }
    return figures;
}

RunTeam& Figures() { return DreamMapMng::Instance().GetTeam(); }

}  // namespace

// The stage.

Ref<Node> RunScreen::GetSkelParent() const { return DreamlandUICtr ? DreamlandUICtr->GetSkelParent() : nullptr; }

// Needs an open stage. `GetBBPos` may be asked without one and then answers (0, 0).
Vec2 RunScreen::GetPeoplePos(int index, int count) const {
    return DreamlandUICtr->GetPos(ePointType::People, index, count, true);
}

Vec2 RunScreen::GetBBPos(bool isLeft, int index) const {
    return DreamlandUICtr ? DreamlandUICtr->GetPos(ePointType::BB, index, 0, isLeft) : Vec2{0, 0};
}

void RunScreen::OpenStage() {
    // The member bears the name of its class, so the type has to be written with its namespace.
    DreamlandUICtr = KUISingleton::Instance().OpenWindow(KUIName_Dream::DreamlandUICtr).As<selvarn::DreamlandUICtr>();
    DreamlandUICtr->InitMapInfo(DreamMapMng::Instance().Info->DreamlandInfo());
}

Ref<KSkelNormalCtr> RunScreen::InsTaskPeople(std::string_view skelName) const {
    const auto figure = KSkelMng::Instance().GetNormalAnimObj(eABType::DreamSkel, std::string(skelName),
                                                              DreamlandUICtr->GetSkelParent());
    // Stops here with the figure's name, before the calls below would go through an empty
    // reference.
    if (!figure) throw Error("there is no figure {}", skelName);
    figure->PlayAnim("standby", true);
    figure->SetTimeScale(kEventFigureSpeed);
    return figure;
}

// A fight shows its NPC, so its `BattleInfo` must be set by now. A talk shows the companions. For
// the rest the figure's name is put together from the text of the event's type and a suffix, so a
// kind without such a figure ends in the error of `InsTaskPeople`.
void RunScreen::PlaceEventFigures(const MapEventData& event) {
    if (TplMapEvent::IsFighting(event.Type)) {
        DreamlandUICtr->SetGoSprite(RunTeam::MakeFighter(TplNpc::GetTpl(event.BattleInfo->npcId)->Tpl()), true);
    } else if (event.Type == eMapEventType::HuoBanTalk || event.Type == eMapEventType::HeroTalk) {
        DreamlandUICtr->SetGoSprites(MakeCompanions(), true);
    } else {
        DreamlandUICtr->SetGoSprite(InsTaskPeople(KLangeage::TranInfoToStr(event.Type) + KTool::skelNameAdd), false);
    }
}

// The map.

void RunScreen::EnterMapSelect() {
    // Only the flag is cleared. The cell stays in `visit`, but `GetOpenCell` no longer gives it
    // out.
    visit.isOpen = false;
    OpenStage();
    // The map asks for itself while it opens.
    uiCtr = KUISingleton::Instance().TryGetUI(KUIName_Dream::MapSelectUICtr).As<MapSelectUICtr>();
    KUISingleton::Instance().OpenPopupNoMask(KUIName_Dream::MapSelectUICtr);
}

bool RunScreen::HasMap() const { return bool(uiCtr); }

void RunScreen::EnterNextFloor() {
    if (uiCtr) uiCtr->EnterNextFloor();
}

// Starts the routine only when none is running, so that fades never overlap. Three calls in one
// frame are shown about 0, 1.2 and 2.4 seconds after the routine's first frame.
void RunScreen::DoFade(bool show) {
    que.push_back(show);
    if (!cor.IsRunning()) cor = StartRoutine(IeFade());
}

Routine RunScreen::IeFade() {
    co_await NextFrame();
    while (!que.empty()) {
        const bool show = que.front();
        // Taken out before the wait, so the queue holds just the steps still to come. One that is
        // added during the last wait is still found when the loop looks again.
        que.pop_front();
        // Without a map the step is dropped, though its time still passes.
        if (uiCtr) uiCtr->DoFade(show);
        co_await Seconds(kFadeStepSeconds);
    }
}

Ref<MapSelectUICtr> RunScreen::GetUI() const { return uiCtr; }

void RunScreen::UpdateUIInfo() {
    if (uiCtr) uiCtr->UpdateInfo();
}

Ref<MapCommonUICtr> RunScreen::GetStrip() const { return commonUICtr; }

// Cells.

void RunScreen::MapEventClick(const Shared<MapItemData>& cell, int extraFood) {
    // An event that opened now would lie above the end screen.
    if (DreamMapMng::Instance().GetEnd().IsUnderway()) return;
    Figures().ShowOrHideSkel(true);
    DreamPlayerMng& team = DreamPlayerMng::Instance();
    // A team without health goes to `CheckDead` instead of to the event. This comes before `visit`
    // is filled, so no cell counts as open.
    if (team.numbers.GetCurHp() < 1) {
        team.CheckDead();
        return;
    }

    // A reward that came up after the tap would end beneath the map, where nobody can close it, and hold back all
    // later rewards and the end screen.
    if (GainFlights::Instance().IsShowing())
        KUISingleton::Instance().ClosePopupPanel(KUIName_UnLessLogin::GetNormalRewardUICtr, false);

    // A whole new `Visit` also drops the battle of the previous cell. Were it left in place,
    // `EventStart` would fight it again instead of opening this event's panel.
    visit = {.cell = cell, .isOpen = true};
    const Shared<MapEventData> event = cell->EventData;
    // Comes before the figures, the battle and the panel read the event, so that all of them work
    // from what is settled here.
    RunFloor::SettleEncounter(*event);
    OpenStage();
    PlaceEventFigures(*event);
    if (event->Type == eMapEventType::Boss) team.history.DefeatBoss(event->BattleInfo->npcId);
    Figures().UpdateSkelPos();
    commonUICtr = MapCommonUICtr::OpenInfo(extraFood);
    // Has to follow `PlaceEventFigures`, because a battle is prepared with the figure that stands
    // on the right of the stage.
    EventClick(event->Type);

    Figures().PlayTeam(true);
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_people_run);
    // The running and its sound, begun just above, last until this callback ends both.
    DreamlandUICtr->StartMove({this, &RunScreen::MoveDreamlandUICtr});
}

void RunScreen::EventClick(eMapEventType type) {
    // For a main hero the event's row decides and not the kind: with an `isBattle` of 0 no battle
    // is prepared, and `EventStart` opens the `MapFightingUICtr` panel instead.
    const bool fights = type == eMapEventType::MainHero ? BeginsWithBattle(*visit.cell->EventData->BattleInfo)
                                                        : TplMapEvent::IsFighting(type);
    if (fights) visit.battle = RunBattle::StartBattling(visit.cell, DreamlandUICtr->GetRightSkelCtr());
    DreamlandUICtr->SetIsFighting(fights);
}

void RunScreen::MoveDreamlandUICtr() {
    KAudioSingleton::Instance().CutEffects();
    Figures().PlayTeam(false);
    // A fight goes on at once. Other kinds let the stage finish `DoMoveInfo` first, which then
    // calls the same next step.
    if (TplMapEvent::IsFighting(visit.cell->EventData->Type)) return DreamlandMoveEnd();
    DreamlandUICtr->DoMoveInfo({this, &RunScreen::DreamlandMoveEnd});
}

void RunScreen::DreamlandMoveEnd() { EventStart(visit.cell->EventData->Type); }

void RunScreen::EventStart(eMapEventType type) {
    // Goes by the battle that `EventClick` prepared, not by the kind. The strip is closed for a
    // battle, but stays above an event's panel.
    if (visit.battle) {
        MapCommonUICtr::CloseInfo();
        return DreamBattleMng::Instance().ChangeGameState(eBattleState::InitBattle, visit.battle);
    }
    const auto panel = KUISingleton::Instance().OpenPopupNoMask(GetEventPanel(type)).As<MapEventUICtr>();
    if (!panel) return CancelMapEvent();  // Rather than leave the team standing on the stage for good.
    // The panel has to know its cell before it starts to write out its text.
    panel->UpdateInfo(visit.cell);
    panel->WriteEffectAnim();
}

std::string RunScreen::GetMapEventUIName(eMapEventType type) { return std::string(EnumName(GetEventPanel(type))); }

Shared<MapItemData> RunScreen::GetOpenCell() const { return visit.isOpen ? visit.cell : nullptr; }

void RunScreen::ShowVictory(const Shared<MapItemData>& cell) {
    // After a battle that the event's row began with, the event's own panel takes over again.
    // Other battles end in the win popup. Either way the cell needs its `BattleInfo`.
    if (BeginsWithBattle(*cell->EventData->BattleInfo)) return MapFightingUICtr::OpenInfo(cell);
    MapBattleWinUICtr::OpInfo(cell, true);
}

void RunScreen::CancelMapEvent() {
    // The figures and the event leave the stage before the map opens over it. Opening the map is
    // also what ends the visit.
    Figures().ShowOrHideSkel(false);
    if (DreamlandUICtr) DreamlandUICtr->FinshMapEvent();
    EnterMapSelect();
}

bool RunScreen::IsBattling() const { return DreamBattleMng::Instance().IsBattling(); }

void RunScreen::EndBattle(bool exitDream) { DreamBattleMng::Instance().End(exitDream); }

// Gains and losses.

void RunScreen::ChangeProperty(ePlayerProperty property, int change, bool mapSelect) {
    GainFlights::Instance().ChangeProperty(property, change, mapSelect);
}

void RunScreen::CheckAddItemAnim() {
    // Without a map no reward can be shown on it, so the check for the run's end is made directly.
    if (!uiCtr) return DreamMapMng::Instance().GetEnd().CheckShowEndDreamland();
    uiCtr->CheckGetRewardAnim();
}

void RunScreen::AddCardOnlyAnim(const Shared<JsonCardModel>& shown) { GainFlights::Instance().AddCardOnlyAnim(shown); }

void RunScreen::GoodUIAnim(const Ref<Node>& cell, const Ref<Node>& parent) {
    GainFlights::Instance().GoodUIAnim(cell, parent);
}

void RunScreen::ClearAnimInfo() {
    // The queue has to be emptied as well as the routine stopped, or the next `DoFade` would first
    // play the old steps.
    cor.Stop();
    que.clear();
    GainFlights::Instance().ClearAnimInfo();
}

// The end.

void RunScreen::ShowEnd(RunResult result) { EndDreamlandUICtr::Open(std::move(result)); }

void RunScreen::ShowLobby(int dreamId) {
    KUISingleton::Instance().ClosePopupPanel(true);
    DreamModelSelectUICtr::ShowInfo(dreamId, false);
}

void RunScreen::DealAgainGame() {
    // Whoever or whatever has beaten the team may still be on the stage.
    EndBattle(false);
    OpenStage();
    DreamlandUICtr->FinshMapEvent();
    // The battle may have left the figures in another state, so they are reset before they are
    // shown and placed again.
    for (const Ref<KSkelPeopleCtr>& figure : Figures().GetSkels()) figure->ResetAnimState();
    Figures().ShowOrHideSkel(true);
    Figures().UpdateSkelPos();

    saodisheng = InsTaskPeople("saodiseng_SkeletonData");
    saodisheng->SetParent(DreamlandUICtr->GetSkelParent(), false)->SetDir(true);
    DreamlandUICtr->SetPeopleInfo(saodisheng);
    RunEnd& end = DreamMapMng::Instance().GetEnd();
    // The first callback plays on and the second leaves the run. The dream's id is read when the
    // second one runs, not now.
    LoserSelectUICtr::Open({&end, &RunEnd::AgainGame},
                           {&end, [&end] { end.RealBackGame(DreamMapMng::Instance().GetDreamId()); }});
}

void RunScreen::ClearInfo() {
    visit = {};
    // From here on `HasMap` says no, and fades and updates pass without effect until a map opens
    // again.
    uiCtr = nullptr;
    // Ended while there is still a reference to it, since the next line lets go of the figure.
    if (saodisheng) saodisheng->End();
    saodisheng = nullptr;
    ClearAnimInfo();
}

}  // namespace selvarn
