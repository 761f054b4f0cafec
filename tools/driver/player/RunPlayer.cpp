/*
 * Plays a run by polling: `Play` lets game time pass, looks up the top panel and has `Move` make
 * one move there, until a handler sets `isDone`. Most handlers turn the panel's buttons into
 * offers priced by `Judgement`, and `TakeBest` taps the winner through `Tap`, which also has new
 * panels pictured. `visit` carries what one look must tell a later one, such as the shop tab
 * reached or the effect just chosen, and `OnMap` starts it afresh with each cell. `OnScore` sets
 * `isOver`, after which the menu, or the choices after a defeat, end the run instead of leading
 * into another.
 */
#include "tools/driver/player/RunPlayer.h"

#include <algorithm>
#include <array>

#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/BattleActorModel.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventDealMng.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/net/records/JsonCardModel.h"
#include "client/screens/dreamland/events/MapEventUICtr.h"
#include "client/screens/dreamland/pages/MapSelectItemUICtr.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/GoodUICtr.h"
#include "client/widgets/cards/CardUICtr.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/scene/Screen.h"
#include "engine/text/Text.h"
#include "tools/driver/Driver.h"
#include "tools/driver/Sight.h"
#include "tools/driver/player/Judgement.h"
#include "tools/driver/player/Pupil.h"

namespace selvarn {
namespace {

using Effect = eMapEventEffectType;

/// Between two moves: long enough for a popup to grow into place.
constexpr float kThinkingSeconds = 0.45f;
/// Before a picture, for all that fades or slides in.
constexpr float kPosingSeconds = 1.5f;
/// On one panel, and between two cells.
constexpr int kMostMovesOnPanel = 150;
// Catches a player who goes round between several panels, since each change of panel sets the
// other count back to 0.
constexpr int kMostMovesInVisit = 600;
/// An offer that has been taken this often in one visit comes after all others.
constexpr int kMostTakes = 3;

/// The main menu's buttons, by dreamland.
constexpr std::array kEntrances{"shaolin", "huashan", "damo", "shandong", "binghuodao", "zhulin"};
// In the order in which `OnShop` visits them.
constexpr std::array kShopTabs{"btnFood", "btnEquip", "btnCard"};
// Choice 1 is at index 0.
constexpr std::array kEncounterButtons{"btnOne", "btnTwo", "btnThree"};

// The null check comes first, so the result of a failed search may be passed in as it is.
bool CanTap(const Ref<Node>& node) { return node && node->IsActiveInHierarchy() && Sight::FindTouchPoint(node); }

// Effects after which the deck page asks for a card to give up, so that `OnDeck` picks the worst
// instead of the best.
bool IsRidding(Effect effect) { return effect == Effect::DisCardInfo || effect == Effect::ChangeCard; }

std::string DescribeSide(const BattleActorModel& side) {
    return fmt::format("level {} health {}/{} attack {} defence {}", side.Level, side.CurHp, side.MaxHp, side.Atk,
                       side.Def);
}

std::string DescribeDeck() {
    std::vector<int> ids;
    for (const auto& card : DreamPlayerMng::Instance().deck.GetAllCards()) ids.push_back(card->GetTid());
    return fmt::to_string(fmt::join(ids, " "));
}

}  // namespace

std::string RunPlayer::Report::Describe() const {
    const char* verb = outcome == Outcome::Won ? "won" : outcome == Outcome::Lost ? "lost" : "paused";
    return fmt::format("{} on floor {} at {}: level {}, health {}/{}, {} cells, {} battles", verb, floor,
                       EnumName(lastCell), level, health, fullHealth, cells, battles);
}

RunPlayer::RunPlayer(Driver& driver) : driver(driver), fighter(driver, static_cast<int>(driver.GetSeed())) {
    // Within a battle the fighter ranks the cards in hand by the same judgement that values the
    // offers outside it.
    fighter.SetJudge(&Judgement::OfPlaying);
}

RunPlayer::Report RunPlayer::Play(int dreamland, int cells) {
    // `OnMenu` uses the number less one as an index, so 1 to 6 are valid here.
    if (dreamland < 1 || dreamland > std::ssize(kEntrances)) throw Error("there is no dreamland {}", dreamland);
    dreamId = dreamland;
    mostCells = cells;
    report = {};
    visit = {};
    // Everything from an earlier call is cleared, so one player can play several runs in turn.
    isOver = isDone = false;

    int onPanel = 0;
    int inVisit = 0;
    while (!isDone) {
        driver.Step(kThinkingSeconds);
        const Ref<KUIPanel> top = KUISingleton::Instance().GetCurTopPanel();
        // `panel` takes the new top while `before` keeps that of the last look. Two looks without
        // a panel count as the same one, so an empty screen also ends in the error below.
        const Ref<Node> before = std::exchange(panel, top ? top->GetNode() : nullptr);
        const std::string name = panel ? panel->GetName() : "a screen without a panel";
        const int cellsBefore = report.cells;
        // The handlers use `panel` without a check, so none may run without one.
        if (panel) Move();

        // Only a newly opened cell counts as progress. It clears both counts, while a change of
        // panel clears `onPanel` alone.
        const bool advanced = report.cells != cellsBefore;
        onPanel = advanced || panel != before ? 0 : onPanel + 1;
        inVisit = advanced ? 0 : inVisit + 1;
        if (onPanel > kMostMovesOnPanel || inVisit > kMostMovesInVisit) {
            driver.GetAlbum().Take("stuck");
            throw Error("the player finds no way on from {}, which says \"{}\"", name,
                        fmt::to_string(fmt::join(Sight().GetTexts(), "\", \"")));
        }
    }
    return report;
}

void RunPlayer::Move() {
    // A tutorial step lies over the panel, so it goes first and uses up the move. After the score
    // it is left alone, so that `OnMenu` can end the run; `Pupil::Play` then takes the step up.
    if (!isOver && Pupil(driver).Obey()) return;
    static constexpr std::pair<std::string_view, void (RunPlayer::*)()> kMoves[] = {
        {"MainMenuUICtr", &RunPlayer::OnMenu},
        {"DreamModelSelectUICtr", &RunPlayer::OnLobby},
        {"DreamlandProgressRewardUICtr", &RunPlayer::OnLadder},
        {"CommonSureUICtr", &RunPlayer::OnQuestion},
        {"ApLessUICtr", &RunPlayer::OnNoStamina},
        {"DreamlandUICtr", &RunPlayer::Wait},
        {"MapCommonUICtr", &RunPlayer::Wait},
        {"MapSelectUICtr", &RunPlayer::OnMap},
        {"MapEventShopUICtr", &RunPlayer::OnShop},
        {"MapGuideHuoBanUICtr", &RunPlayer::OnEncounter},
        {"MapFightingUICtr", &RunPlayer::OnEncounter},
        {"UpgradeUICtr", &RunPlayer::OnOptions},
        {"BattleFindCardUICtr", &RunPlayer::OnChooser},
        {"MapCardsPageUICtr", &RunPlayer::OnDeck},
        {"BattleCardInfoUICtr", &RunPlayer::OnCard},
        {"SelectEquipUICtr", &RunPlayer::OnPieces},
        {"MapBattlingUICtr", &RunPlayer::OnBattle},
        {"ZhenFaSelectUICtr", &RunPlayer::OnBattle},
        {"MapBattleWinUICtr", &RunPlayer::OnVictory},
        {"MapBattleLoserUICtr", &RunPlayer::OnDefeat},
        {"EndDreamlandUICtr", &RunPlayer::OnScore},
        {"LoserSelectUICtr", &RunPlayer::OnSecondChance},
    };
    // These are drawn above even the panels that open after them.
    if (driver.GetFinger().TryTap("@重连") || driver.GetFinger().TryTap("DialogUICtr")) return;
    // Names must match exactly. A panel that is not listed is judged by its component: map events
    // are read as options, anything else is closed as a notice.
    for (const auto& [name, move] : kMoves) {
        if (panel->GetName() == name) return (this->*move)();
    }
    panel->FindComponent<MapEventUICtr>() ? OnOptions() : OnNotice();
}

// From the menu into a run.

void RunPlayer::OnMenu() {
    // Dreamland 3, for example, taps "damo". Once the score has been seen, the menu means that the
    // run is finished.
    if (!isOver) {
        Tap(kEntrances[dreamId - 1]);
        return;
    }
    NotePanel();
    isDone = true;
}

void RunPlayer::OnLobby() { Tap(isOver ? "btnClose" : "BtnServer"); }

void RunPlayer::OnLadder() {
    // Whatever this button still offers is taken before a step is chosen; the rows are read only
    // when it can't be tapped.
    if (Tap("btnTe")) return;
    // The highest step comes first. One that is still locked only says so.
    std::vector<Offer> steps;
    // The rows get the worths 0, -1, -2 and so on. After three taps without leaving the ladder,
    // the first ranks as (-1, 0) and loses to the second's (0, -1), so the player works his way
    // down to a step that opens.
    for (const Ref<Node>& row : panel->FindRecursive("Parent")->GetChildren()) {
        if (CanTap(row)) steps.push_back({row, -static_cast<float>(steps.size()), Effect::None, row->GetName()});
    }
    TakeBest(steps);
}

void RunPlayer::OnQuestion() { Tap("BtnOne"); }

void RunPlayer::OnNoStamina() { throw Error("the account has too little stamina for the run"); }

// The map and its events.

void RunPlayer::OnMap() {
    const DreamMapMng& run = DreamMapMng::Instance();
    const DreamPlayerMng& team = DreamPlayerMng::Instance();
    // Returning before the report is touched keeps the numbers of the last look at which the team
    // still stood, so a lost run doesn't report a health of 0.
    if (!run.OnDreaming() || team.numbers.GetCurHp() < 1) return;
    report.floor = run.Info->CurFloor;
    report.level = team.numbers.GetLevel();
    report.health = team.numbers.GetCurHp();
    report.fullHealth = team.numbers.GetMaxHp();

    // After a return visit no second one is allowed, or the player could walk between known
    // doctors and merchants without end.
    const MapItemPos pos = Judgement::ChooseCell(/*mayReturn=*/!visit.isReturn);
    const Shared<MapEventData> event = run.GetFloor().GetMapItemData(pos)->EventData;
    // Copied before the tap, because the bookkeeping below needs the state in which the cell was
    // found.
    const eMapEventState state = event->State;
    Ref<Node> target = Find(state == eMapEventState::FinishSusNoClick ? "imgNextAnim" : "figure_" + pos.ToString());
    if (!target) target = Find(pos.ToString() + "/btnEventType");
    if (!target) return;
    // The way out is no cell.
    if (report.cells == mostCells && state != eMapEventState::FinishSusNoClick) {
        // The pause comes before the tap, so the run rests on the map with the asked number of
        // cells done. With `cells` at 2, the third cell is left unopened.
        isDone = true;
        return;
    }
    if (!Tap(target)) return;

    // Must come before `visit` is cleared: a second tap on the cell of the current visit isn't
    // counted again.
    if (state == eMapEventState::Opened && pos != visit.cell) ++report.cells;
    report.lastCell = event->Type;
    visit = {};
    // Leaving a floor forgets the cell, so the same position on the next floor counts as a new
    // one.
    visit.cell = state == eMapEventState::FinishSusNoClick ? MapItemPos::DefaultPos : pos;
    visit.isReturn = state == eMapEventState::FinishSusCanClick;
}

void RunPlayer::OnOptions() {
    // Without a lower limit even a loss is accepted here, as the event may offer nothing better.
    if (!TakeBest(ReadOptions())) SkipStory();
}

void RunPlayer::OnChooser() {
    const std::vector<Offer> offers = ReadOptions();
    // Takes a gain if there is one, else leaves, and accepts a loss only where the panel can't be
    // left.
    if (!TakeBest(offers, 0) && !Tap("btnLeave")) TakeBest(offers);
}

void RunPlayer::OnShop() {
    // Without this button the merchant is still talking.
    if (!Find("BtnNo")) return SkipStory();
    // The cards show first, but food matters most.
    if (visit.shopTab > 0 && TakeBest(ReadOptions(), 0)) return;
    // `shopTab` is one ahead of the tab on show. The first look opens the food and makes it 1;
    // later looks buy there until nothing is worth its price, then open the equipment, then the
    // cards. At 3 the player leaves.
    Tap(visit.shopTab < kShopTabs.size() ? kShopTabs[visit.shopTab++] : "BtnNo");
}

void RunPlayer::OnEncounter() {
    const Shared<MapItemData> cell = DreamMapMng::Instance().GetFloor().GetMapItemData(visit.cell);
    // Just after a login no cell has been tapped yet, so there may be no battle data. The buttons
    // are then offered at worth 0, and the first one wins the tie.
    const Shared<MapBattteInfo> battle = cell ? cell->EventData->BattleInfo : nullptr;
    std::vector<Offer> offers;
    for (int choice = 1; choice <= std::ssize(kEncounterButtons); ++choice) {
        Offer offer{Find(kEncounterButtons[choice - 1]), 0, Effect::None, kEncounterButtons[choice - 1]};
        if (!offer.button) continue;
        if (battle && battle->EventMap) {
            const std::optional<float> worth = Judgement::OfChoice(*battle->EventMap, choice);
            if (!worth) continue;
            offer.worth = *worth;
            for (const auto& [code, value] : MapEventDealMng::GetEventSelect(*battle->EventMap, choice)) {
                // Remembered through the offer as `visit.wish`, which `OnDeck` reads if the choice
                // leads there.
                if (IsRidding(static_cast<Effect>(code))) offer.effect = static_cast<Effect>(code);
            }
        }
        offers.push_back(std::move(offer));
    }
    if (!TakeBest(offers)) SkipStory();
}

void RunPlayer::OnDeck() {
    const bool wantsWorst = IsRidding(visit.wish);
    if (wantsWorst) {
        // The plainest cards lie at the end.
        Finger& finger = driver.GetFinger();
        finger.PressAt(Screen::Size() * Vec2(0.5f, 0.25f));
        finger.Slide({0, Screen::Size().y / 2}, kThinkingSeconds);
        finger.Release();
        // The list must come to rest before the cards are looked at, or the touch points found
        // would be out of date.
        driver.Step(kPosingSeconds);
    }
    Ref<Node> chosen;
    float most = std::numeric_limits<float>::lowest();
    for (const Ref<CardUICtr>& face : panel->GetComponentsInChildren<CardUICtr>()) {
        if (!face->Card()) continue;
        // The sign turns the search for the best into one for the worst: of cards worth 2 and 5,
        // -2 beats -5 and the first is given up.
        const float worth = Judgement::OfCard(*face->Card()) * (wantsWorst ? -1.f : 1.f);
        // Not its genres, which explain themselves, and may be all that shows of a card at the list's edge.
        const Ref<Node> button = KTool::FindChildRecursive("btnInfo", face->GetNode());
        if (worth <= most || !CanTap(button)) continue;
        chosen = button;
        most = worth;
    }
    // With no card in reach, `chosen` is empty and the page is closed like a notice.
    if (!Tap(chosen)) OnNotice();
}

void RunPlayer::OnCard() {
    if (!Tap("btnExtra")) OnNotice();
}

void RunPlayer::OnPieces() {
    for (const Ref<GoodUICtr>& cell : panel->GetComponentsInChildren<GoodUICtr>()) {
        // If no piece can be tapped, the move does nothing and the next look tries again.
        if (cell->GetGood() && Tap(cell->GetNode())) return;
    }
}

// Battles, and the end.

void RunPlayer::OnBattle() {
    // Not ready for a move yet, so the next look asks again.
    if (!fighter.Settle()) return;
    NotePanel();
    ++report.battles;
    const DreamBattleMng& battle = DreamBattleMng::Instance();
    const Shared<BattleActorModel> team = battle.Left()->Model();
    const Shared<BattleActorModel> enemy = battle.Right()->Model();
    // Put into words before the fight, which changes the numbers. The shared pointers above keep
    // both models readable for the log line after it.
    const std::string sides =
        fmt::format("{} against enemy {}, {}", DescribeSide(*team), enemy->npc->id, DescribeSide(*enemy));
    fighter.Fight();
    // The battle counts each side's turn.
    Log::Info("player: floor {} {}: {}; after {} rounds {} to {}; deck {}", report.floor, EnumName(report.lastCell),
              sides, (battle.GetCurRound() + 1) / 2, team->CurHp, enemy->CurHp, DescribeDeck());
}

void RunPlayer::OnVictory() { Tap("BtnSure"); }

void RunPlayer::OnDefeat() { Tap("BtnTwo"); }

void RunPlayer::OnScore() {
    // Read before the tap below, which leaves this panel.
    report.outcome = panel->FindRecursive("titleWinner")->IsActiveSelf() ? Outcome::Won : Outcome::Lost;
    isOver = true;
    Tap("btnSure");
}

void RunPlayer::OnSecondChance() {
    const std::vector<Offer> keepsakes = ReadOptions();
    // These choices end the run only if its score was seen in this call. Otherwise they are left
    // from an earlier defeat, and the code below clears them away so that play can go on.
    if (isOver && !keepsakes.empty()) {
        NotePanel();
        isDone = true;
        return;
    }
    if (Tap("btnAgain") || Tap("btnOne")) return;
    // The coins are the one keepsake that every lost run has.
    const auto coins = std::ranges::find(keepsakes, Effect::Gold, &Offer::effect);
    if (coins == keepsakes.end() || !Tap(coins->button)) SkipStory();
}

void RunPlayer::OnNotice() {
    if (Tap("btnClose")) return;
    // `TapBeside` doesn't pass through `Tap`, so the picture has to be asked for here.
    NotePanel();
    driver.GetFinger().TapBeside();
}

void RunPlayer::Wait() {}

// Eyes and finger.

std::vector<RunPlayer::Offer> RunPlayer::ReadOptions() const {
    std::vector<Offer> offers;
    for (const Ref<MapSelectItemUICtr>& item : panel->GetComponentsInChildren<MapSelectItemUICtr>()) {
        const Ref<Node> button = item->GetGo("Bottom");
        if (!CanTap(button)) continue;
        // Goods, such as a day's reward, are no option and cost nothing.
        const Shared<MapEventSelectData> option =
            item->GetOption() ? item->GetOption() : MakeShared<MapEventSelectData>();
        // The price is read from the screen, and a text that is no number counts as 0. An effect
        // worth 30 at a cost of 12 becomes an offer of 18.
        const auto cost =
            Judgement::OfPrice(option->UseType, ParseInt(item->GetTex("TexUsePrice")->GetText()).value_or(0));
        if (!cost) continue;
        // Effect and amount form the key, so equal offers share one count of takes even if the
        // panel is built anew.
        offers.push_back({button, Judgement::OfEffect(option->EffectType, option->EffectIdOrPower) - *cost,
                          option->EffectType,
                          fmt::format("{} {}", ToInt(option->EffectType), option->EffectIdOrPower)});
    }
    return offers;
}

bool RunPlayer::TakeBest(const std::vector<Offer>& offers, float least) {
    // Whole division makes steps of three: 0 to 2 takes rank as 0, 3 to 5 as -1. An offer worth 50
    // that was taken three times thus comes after a fresh one worth 2.
    const auto rank = [this](const Offer& offer) {
        return std::pair(-(visit.taken[offer.key] / kMostTakes), offer.worth);
    };
    const auto best = std::ranges::max_element(offers, {}, rank);
    // `least` is held against the winner of the ranking only. Takes are counted only once the tap
    // has succeeded.
    if (best == offers.end() || best->worth <= least || !Tap(best->button)) return false;
    ++visit.taken[best->key];
    visit.wish = best->effect;
    return true;
}

void RunPlayer::SkipStory() { driver.GetFinger().TryTap(Find("imgContentBg")); }

Ref<Node> RunPlayer::Find(std::string_view name) const {
    // The search covers the whole screen, so nodes of the same name on panels beneath must be
    // sifted out.
    for (const Ref<Node>& node : Sight().Find(name)) {
        if (panel && node->IsWithin(*panel) && CanTap(node)) return node;
    }
    return {};
}

bool RunPlayer::Tap(std::string_view name) { return Tap(Find(name)); }

bool RunPlayer::Tap(const Ref<Node>& node) {
    if (!CanTap(node)) return false;
    // Comes after the check, so that only panels with something to tap are pictured. It may let
    // time pass, in which the node can vanish; hence the finger's own answer is returned.
    NotePanel();
    return driver.GetFinger().TryTap(node);
}

void RunPlayer::NotePanel() {
    const std::string name = panel->GetName();
    // The set lives in the report, so each panel name is pictured once per run and later calls
    // cost no time.
    if (!report.panels.insert(name).second) return;
    // Also when nothing is drawn, so that a seed takes one course with pictures and without.
    driver.Step(kPosingSeconds);
    driver.GetAlbum().Take(name);
}

}  // namespace selvarn
