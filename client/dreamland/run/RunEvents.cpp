// How `DreamMapMng` opens a cell, starts its battle and saves it.

#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/battle/BattleInitData.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorModel.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/NpcLoadMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/battle/popups/MapBattleWinUICtr.h"
#include "client/screens/dreamland/events/MapCommonUICtr.h"
#include "client/screens/dreamland/events/MapEventUICtr.h"
#include "client/screens/dreamland/events/MapFightingUICtr.h"
#include "client/screens/dreamland/map/DreamlandUICtr.h"
#include "client/screens/dreamland/map/MapSelectUICtr.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/json/Json.h"

namespace selvarn {
namespace {

// Types not listed give None, and EventStart cancels the visit when no panel comes of it. The
// MainHero entry is used when his encounter does not begin with a battle.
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

/// The row of the encounter that suits the team's character; 0 for a hero who has none.
int ChooseEncounter(const TplNpc& hero) {
    // The hidden encounter goes first, then the first that suits, then simply the first listed.
    // With no hidden one and events 11 and 12, of which 12 suits, the result is 12; if neither
    // suits, it is 11.
    const auto suits = [](int eventId) { return DreamPlayerMng::Instance().heroes.CharSuit(eventId); };
    if (hero.hiddenEvent >= 1 && suits(hero.hiddenEvent)) return hero.hiddenEvent;
    if (const auto found = std::ranges::find_if(hero.events, suits); found != hero.events.end()) return *found;
    return hero.events.empty() ? 0 : hero.events.front();
}

/// A martial hero's encounter is settled at the first visit, and saved with his cell.
void SettleEncounter(const MapEventData& event) {
    const Shared<MapBattteInfo>& battle = event.BattleInfo;
    // A row that is already set stays, so a later visit with another team meets the same
    // encounter.
    if (!battle || battle->EventMap) return;
    Shared<TplMapEvent> row;
    if (event.Type == eMapEventType::MainHero)
        row = TplMapEvent::GetTpl(ChooseEncounter(*TplNpc::GetTpl(battle->npcId)));
    // This row's id is the number of the event type itself.
    if (event.Type == eMapEventType::RangeHero) row = TplMapEvent::GetTpl(static_cast<int>(eMapEventType::RangeHero));
    if (row) battle->SetEventMap(row);
}

// False while no encounter has been settled, so SettleEncounter has to run first for a MainHero.
bool BeginsWithBattle(const MapBattteInfo& battle) { return battle.EventMap && battle.EventMap->isBattle != 0; }

Shared<BattleActorModel> MakeTeamActor(bool isRescue) {
    DreamPlayerMng& team = DreamPlayerMng::Instance();
    const auto actor = MakeShared<BattleActorModel>(team.GetName(), team.heroes.GetHeroFac(), team.numbers.GetLevel());
    actor->SetHeadId(GamePlayerMng::Instance().model->HeadId);
    actor->SetSkillInfo(team.heroes.GetSkills());
    // The rescue is fought with the tutorial's fixed figures and cards, and returns before the
    // team's own health, deck and altar blessing come in.
    if (isRescue) {
        const auto [hp, atk, def, ap] = KGuideManager::firstFightingInfo;
        const auto& deck = KGuideManager::firstFightingCards;
        actor->SetMaxHandCount(DreamPlayerMng::maxHandCount);
        actor->SetHpInfo(hp).SetAtkInfo(atk).SetDefInfo(def).SetMpInfo(0).SetApInfo(ap);
        actor->InitCard({deck.begin(), deck.end()}, 1, 1);
        return actor;
    }
    const eMapEventEffectType blessing = team.effects.GetAltarEffect();
    // The blessing MoreHandCard raises the limit by one for this battle; the base constant is
    // unchanged.
    actor->SetMaxHandCount(DreamPlayerMng::maxHandCount + (blessing == eMapEventEffectType::MoreHandCard ? 1 : 0));
    actor->SetHpInfo(team.numbers.GetCurHp(), team.numbers.GetMaxHp())
        .SetAtkInfo(team.numbers.GetAtk())
        .SetDefInfo(team.numbers.GetDef());
    actor->SetMpInfo(team.numbers.GetMp()).SetApInfo(team.numbers.GetAp());
    actor->SetSpecialEffect(blessing);
    actor->InitCard(team.deck.GetAllCards());
    return actor;
}

}  // namespace

void DreamMapMng::MapEventClick(const Shared<MapItemData>& cell, int extraFood) {
    ShowOrHideSkel(true);
    DreamPlayerMng& team = DreamPlayerMng::Instance();
    // A team without health starts no visit; CheckDead takes over.
    if (team.numbers.GetCurHp() < 1) {
        team.CheckDead();
        return;
    }

    // A reward that came up after the tap would end beneath the map, where nobody can close it, and hold back all
    // later rewards and the end screen.
    if (gains.isShowing) KUISingleton::Instance().ClosePopupPanel(KUIName_UnLessLogin::GetNormalRewardUICtr, false);

    // Replaces the whole visit, which drops the battle of the previous one. EventStart would
    // otherwise start that battle again for a peaceful cell.
    visit = {.cell = cell, .isOpen = true};
    const Shared<MapEventData> event = cell->EventData;
    // Has to precede EventClick, which reads the settled row to tell whether a MainHero fights.
    SettleEncounter(*event);
    OpenStage();
    // Likewise before EventClick: StartBattling takes the right-hand figures from DreamlandUICtr.
    PlaceEventFigures(*event);
    if (event->Type == eMapEventType::Boss) team.history.DefeatBoss(event->BattleInfo->npcId);
    UpdateSkelPos();
    commonUICtr = MapCommonUICtr::OpenInfo(extraFood);
    EventClick(event->Type);

    PlayTeam(true);
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_people_run);
    // The walk goes on through callbacks: MoveDreamlandUICtr, then DreamlandMoveEnd, then
    // EventStart. The cell travels in `visit`, not as an argument.
    DreamlandUICtr->StartMove({this, &DreamMapMng::MoveDreamlandUICtr});
}

void DreamMapMng::EventClick(eMapEventType type) {
    // Whether a MainHero fights depends on his encounter row, for other events on the type alone.
    const bool fights = type == eMapEventType::MainHero ? BeginsWithBattle(*visit.cell->EventData->BattleInfo)
                                                        : TplMapEvent::IsFighting(type);
    // The battle is only built here and kept in visit.battle; EventStart begins it once the walk
    // has ended.
    if (fights) StartBattling(visit.cell);
    DreamlandUICtr->SetIsFighting(fights);
}

void DreamMapMng::MoveDreamlandUICtr() {
    KAudioSingleton::Instance().StopAudio(false);
    KAudioSingleton::Instance().ContinuAudio();
    PlayTeam(false);
    // Fights go straight on; other events pass through DoMoveInfo first.
    if (TplMapEvent::IsFighting(visit.cell->EventData->Type)) return DreamlandMoveEnd();
    DreamlandUICtr->DoMoveInfo({this, &DreamMapMng::DreamlandMoveEnd});
}

void DreamMapMng::DreamlandMoveEnd() { EventStart(visit.cell->EventData->Type); }

void DreamMapMng::EventStart(eMapEventType type) {
    if (visit.battle) {
        MapCommonUICtr::CloseInfo();
        return DreamBattleMng::Instance().ChangeGameState(eBattleState::InitBattle, visit.battle);
    }
    // None if nothing opened or if the panel is not a MapEventUICtr.
    const auto panel = KUISingleton::Instance().OpenPopupNoMask(GetEventPanel(type)).As<MapEventUICtr>();
    if (!panel) return CancelMapEvent();  // Rather than leave the team standing on the stage for good.
    panel->UpdateInfo(visit.cell);
    panel->WriteEffectAnim();
}

std::string DreamMapMng::GetMapEventUIName(eMapEventType type) { return std::string(EnumName(GetEventPanel(type))); }

void DreamMapMng::CancelMapEvent() {
    ShowOrHideSkel(false);
    if (DreamlandUICtr) DreamlandUICtr->FinshMapEvent();
    EnterMapSelect();
}

void DreamMapMng::FinishMapEvent(const MapItemPos& pos, eMapEventState state, bool addCount, bool quit) {
    const Shared<MapItemData> cell = GetMapItemData(pos);
    // The new state is set before the saves below, because SaveCubeInfo copies the cell as it
    // stands. `addCount` chooses FinshEvent over a bare change of state.
    if (cell && cell->EventData) addCount ? cell->EventData->FinshEvent(state) : cell->EventData->SetState(state);
    SaveCubeInfo(cell);
    DreamPlayerMng::Instance().SaveDreamlandPlayerJson();
    if (quit && OnDreaming()) CancelMapEvent();
}

void DreamMapMng::SaveCubeInfo(const Shared<MapItemData>& cell) {
    // A cell not meant for the server stops here, and its neighbours stay as they are.
    if (!cell || !cell->IsSendServer) return;
    std::vector changed{MakeShared<CacheOpInfo>(*cell)};
    // Closed neighbours with an event become Opened and go into the same request. With four
    // neighbours, two of them closed, three entries are sent.
    for (const auto& [dir, pos] : cell->GetRealNeighbours()) {
        const Shared<MapItemData> neighbour = mapTool->GetItemData(pos);
        if (!neighbour->EventData || !neighbour->EventData->IsClosed()) continue;
        neighbour->SetEventState(eMapEventState::Opened);
        changed.push_back(MakeShared<CacheOpInfo>(*neighbour));
    }
    KNetMng::Instance().RequireInfo(KNetName::Require::SetDreamlandOpInfoReq,
                                    Json::Object({{"OpInfo", ToJsonText(changed)}}), true);
}

void DreamMapMng::CallBackSetDreamlandOpInfoRes(const Json& reply) {
    // The account's copy of the map follows only after the server confirms with 1; a reply without
    // Result counts as 0. One that comes after the run has been left is ignored.
    if (OnDreaming() && reply.GetOr("Result", 0) == 1)
        GamePlayerMng::Instance().dreamlands.SetDreamlandMap(GetDreamMapJsonData());
}

Ref<MapItemUICtr> DreamMapMng::GetItemByMapEventType(eMapEventType type) const {
    if (!uiCtr) return {};
    for (const auto& [pos, cell] : GetMapInfo()) {
        const Shared<MapEventData>& event = cell->EventData;
        if (!event || event->IsClosed()) continue;
        // Fighting stands for the whole family of fighting events; another type must match
        // exactly. The first hit in map order wins, and closed cells never count.
        if (type == eMapEventType::Fighting ? TplMapEvent::IsFighting(event->Type) : event->Type == type) {
            return uiCtr->GetItemUIByPos(pos);
        }
    }
    return {};
}

Shared<BattleInitData> DreamMapMng::StartBattling(const Shared<MapItemData>& cell) {
    const eMapEventType type = cell->EventData->Type;
    const Shared<MapBattteInfo> battle = cell->EventData->BattleInfo;
    const auto left = MakeTeamActor(type == eMapEventType::SaveHuoBan);
    // Kind, level and health come from the cell, the difficulty from the loaded run.
    const auto npc =
        NpcLoadMng::Instance().SpawnNpcModel(type, battle->npcId, Info->diff, battle->level, battle->hpInfo);
    // Applied to the spawned enemy before the battle takes him over.
    NpcDealMapAffix(npc);
    if (KGuideManager::Instance().GetCurProgress() < GuideStage::kOver && type != eMapEventType::Boss) {
        npc->OpSpeicalEffect(eBattleSpecialType::NoSkill, false);
    }

    // Assigned to `visit`, which EventStart reads later; the return value is the same battle.
    visit.battle = MakeShared<BattleInitData>();
    visit.battle->SetMapEvent(cell).SetLeftAcotr(left).SetLeftAnim(leftSkels);
    visit.battle->SetRightActor(npc).SetRightAnims(DreamlandUICtr->GetRightSkelCtr());
    visit.battle->FigureHome = DreamlandUICtr->GetSkelParent();
    return visit.battle;
}

void DreamMapMng::NpcDealMapAffix(const Shared<BattleActorModel>& npc) const {
    npc->AddMaxHp(GetMapAffixValue(MapAffix::kEnemyHealth));
}

void DreamMapMng::BattleWin(const Shared<MapItemData>& cell, int curHp) {
    // Without battle data only a message appears; health and history stay as they were.
    if (!cell || !cell->EventData || !cell->EventData->BattleInfo) {
        return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("未知错误，少侠试试重启Selvarn？"));
    }
    const Shared<MapBattteInfo> battle = cell->EventData->BattleInfo;
    DreamPlayerMng::Instance().numbers.SetCurHp(curHp);
    // An encounter that began with a battle goes on in MapFightingUICtr; any other victory gets
    // the win screen.
    if (BeginsWithBattle(*battle)) {
        MapFightingUICtr::OpenInfo(cell);
    } else {
        MapBattleWinUICtr::OpInfo(cell, true);
    }
    DreamPlayerMng::Instance().history.DefeatNpc(battle);
}

}  // namespace selvarn
