/*
 * Ties a panel of buttons to commands that act straight on the running game, from ending a battle
 * to opening an event. A command that needs a value reads its text fields at the moment of the
 * click and checks them before it changes anything. The changes go to the same shared managers
 * that the run itself uses, so they show up in play at once. A test event even takes the path of a
 * tapped cell.
 */
#include "client/screens/dreamland/GMUI.h"

#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/core/KEventSingleton.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapEventGenMng.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/net/records/JsonMapModel.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/goods/TplItem.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Strings.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"

namespace selvarn {
namespace {

/// By the number in the field of the kind, from 1.
constexpr eMapEventType kTestEvents[] = {
    eMapEventType::RangeHero, eMapEventType::MainHero,    eMapEventType::Fighting,
    eMapEventType::Boss,      eMapEventType::ForgetWater, eMapEventType::Cave,
    eMapEventType::Oblivion,  eMapEventType::Tent,        eMapEventType::TreasureBox};

DreamPlayerMng& Team() { return DreamPlayerMng::Instance(); }

// Jumps to the battle's result. The flag tells whether the player's side has died, so the first
// button wins the fight and the second loses it.
void EndBattle(bool playerDied) { DreamBattleMng::Instance().ChangeGameState(eBattleState::BattleResult, playerDied); }

}  // namespace

SELVARN_COMPONENT(GMUI);

void GMUI::Open() { KUISingleton::Instance().OpenPopup({eABType::DreamPrefab, "GMUI"}, ePopupType::None); }

void GMUI::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btn", {this, [] { EndBattle(false); }});
    InitBtnHaveSound("btn (1)", {this, [] { EndBattle(true); }});
    InitBtnHaveSound("btn (2)", {this, [] { Team().bag.AddDreamItem(TplItem::shiziJia, 1); }});
    InitBtnHaveSound("btn (3)", {this, [] { Team().effects.SetAltarEffect(eMapEventEffectType::CanEscape); }});
    InitBtnHaveSound("btn (4)", {this, &GMUI::RevealFloor});
    InitBtnHaveSound("btn (5)", {this, &GMUI::GiveEquipment});
    InitBtnHaveSound("btn (6)", {this, &GMUI::GiveCard});
    InitBtnHaveSound("btn (7)", {this, [this] { Give(ePlayerProperty::Gold, "InputUserName (1)"); }});
    InitBtnHaveSound("btn (8)", {this, [this] { Give(ePlayerProperty::Food, "InputUserName (2)"); }});
    InitBtnHaveSound("btn (9)", {this, &GMUI::SetAffixes});
    InitBtnHaveSound("btn (10)", {this, &GMUI::SetCharacter});
    InitBtnHaveSound("btn (11)", {this, &GMUI::SetHealth});
    InitBtnHaveSound("btn (12)", {this, &GMUI::SetFood});
    InitBtnHaveSound("btn (15)", {this, &GMUI::OpenTestEvent});
    InitBtnHaveSound("btnClose", {this, &GMUI::CloseSelf});
}

// Text that is no number gives an empty optional. Commands that need at least 1 turn that into 0,
// so a single comparison refuses both bad text and numbers that are too small.
std::optional<int> GMUI::ReadNumber(std::string_view field) const { return ParseInt(GetInput(field)->GetText()); }

// A bad entry keeps its place: "3,x,5" gives 3, none, 5. `SetCharacter` depends on the positions,
// while `SetAffixes` drops the gaps.
std::vector<std::optional<int>> GMUI::ReadNumbers(std::string_view field) const {
    const std::string text = GetInput(field)->GetText();
    std::vector<std::optional<int>> numbers;
    for (const std::string_view entry : SplitViews(text, ",")) numbers.push_back(ParseInt(entry));
    return numbers;
}

void GMUI::RevealFloor() {
    // A teaching battle has none.
    if (!DreamMapMng::Instance().OnDreaming()) return;
    for (const auto& [pos, cell] : DreamMapMng::Instance().GetFloor().GetAllItemData()) {
        // A cell may have no event. One that is no longer closed is passed over, so that its state
        // is not set back to `Opened`.
        if (cell->EventData && cell->EventData->IsClosed()) cell->SetEventState(eMapEventState::Opened);
    }
    RunScreen::Instance().UpdateUIInfo();
}

void GMUI::GiveEquipment() {
    const int id = ReadNumber("InputUserName (7)").value_or(0);
    if (id < 1) return;
    // An id may yield no piece, and then the team's equipment stays as it is.
    if (const auto piece = MapEquipGenMng::Instance().SpawnEquip(id, 0)) Team().equipment.AddEquip(piece);
}

void GMUI::GiveCard() {
    const int id = ReadNumber("InputUserName").value_or(0);
    if (id < 1) return;
    if (const auto card = CardLoadMng::Instance().SpawnCard(id)) Team().deck.AddCard(card);
}

// Only adds: an amount below 1 is refused, so this cannot take gold or food away.
void GMUI::Give(ePlayerProperty property, std::string_view field) {
    const int amount = ReadNumber(field).value_or(0);
    if (amount < 1) return;
    Team().ChangeProperty(property, amount);
    // Comes after the change, so that whoever listens for this property reads the new amount.
    KEventSingleton::RunEvent(property);
}

void GMUI::SetAffixes() {
    const Shared<DreamInfo> run = DreamMapMng::Instance().Info;
    // There may be no run at all, or a run that has no map yet.
    if (!run || !run->Map) return;
    std::vector<int> ids;
    for (const std::optional<int> id : ReadNumbers("InputUserName (3)")) {
        // An empty optional compares as less than any number, so this one test drops both bad
        // entries and numbers below 1: "4,x,0,7" leaves 4 and 7.
        if (id > 0) ids.push_back(*id);
    }
    run->Map->SetMapAffix(ids);
}

void GMUI::SetCharacter() {
    const std::vector<std::optional<int>> values = ReadNumbers("InputUserName (4)");
    // Both numbers are checked before either hero changes, so a half-filled field changes neither.
    // Entries after the second are ignored.
    if (values.size() < 2 || !values[0] || !values[1]) return;
    Team().heroes.ChangeCharacter(1, *values[0], eChange::Set);
    Team().heroes.ChangeCharacter(2, *values[1], eChange::Set);
}

void GMUI::SetHealth() {
    // Tests whether there is a number, not how large it is, so a 0 is passed on as well.
    if (const auto health = ReadNumber("InputUserName (5)")) Team().numbers.SetCurHp(*health);
}

void GMUI::SetFood() {
    if (const auto food = ReadNumber("InputUserName (6)")) Team().supplies.SetCurFood(*food);
}

void GMUI::OpenTestEvent() {
    // The name of this field does lack its bracket.
    const int number = ReadNumber("InputUserName (8").value_or(0);
    // The number counts from 1 and the table from 0: 4 picks index 3, `Boss`, and 9 picks the last
    // entry. The range has to be checked before the table is read.
    if (number < 1 || number > std::ssize(kTestEvents) || DreamBattleMng::Instance().IsBattling()) return;
    const eMapEventType kind = kTestEvents[number - 1];
    const Shared<MapEventData> event = MapEventGenMng::Instance().GetEvent(kind);
    if (TplMapEvent::IsFighting(kind)) {
        const int npcId = ReadNumber("InputUserName (9)").value_or(0);
        const int level = ReadNumber("InputUserName (10)").value_or(0);
        // A fight needs an existing NPC and a level of at least 1. `PlaceEventFigures` later looks
        // up this same NPC for the stage, so a bad id has to stop here.
        if (!TplNpc::GetTpl(npcId) || level < 1) return;
        event->SetBattleInfo(MapGenTool::getBattleInfo(npcId, level, kind));
    }
    // The event gets a cell made just for it, instead of one of the floor's, and the walk there
    // costs no extra food.
    RunScreen::Instance().MapEventClick(MapItemData::MakeDetached(event), 0);
}

}  // namespace selvarn
