/*
 * Holds the monkey's preferences: how much it likes a control, which nodes ask for a drag or a
 * hold, and what it types. Appeal tries the hand card first, then the list of path parts, then the
 * map cell, and falls back to 1. Monkey::Choose multiplies the result by curiosity and divides it
 * by crowd and boredom, so only the ratios between these numbers matter.
 */
#include "tools/driver/monkey/Tastes.h"

#include "client/battle/BattleActions.h"
#include "client/battle/DreamBattleMng.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "client/tables/BattleEnums.h"
#include "engine/base/Strings.h"
#include "engine/scene/Node.h"
#include "tools/driver/DriverAccount.h"
#include "tools/driver/monkey/Dice.h"

namespace selvarn::Tastes {
namespace {

// Order matters among entries that overlap: MainMenuUICtr/left/btnAnim has to stand before
// MainMenuUICtr/left/, or it would get 4 instead of 10.
struct Liking {
    /// A part of the path.
    std::string_view control;
    // Relative to the 1 of a control that nothing names.
    float appeal;
};

/// The first that fits counts.
constexpr Liking kLikings[] = {
    {"/BtnLogin", 3},
    {"/GuideUICtr/btnSkip", 0.002f},
    {"MainMenuUICtr/right/", 2},
    {"MainMenuUICtr/left/btnAnim", 10},
    {"MainMenuUICtr/left/", 4},
    {"MainMenuUICtr/btnChange", 4},
    {"/DrawUICtr/btnLeave", 0.3f},
    {"/BtnGM", 0.05f},
    {"/imgHead", 2},
    {"/BtnServer", 3},
    {"/DreamProgressGetItem", 3},
    {"/BtnEndRound", 6},
    {"/BtnCards", 0.3f},
    {"/BtnEquip", 0.5f},
    {"/btnCard", 0.3f},
    {"/btnEquip", 0.3f},
    {"/btnPool", 0.3f},
    {"/btnGiveUpPool", 0.3f},
    {"/Bottom", 3},
    {"/RobotMainUICtr/btnClose", 0.1f},
    {"/RobotMainUICtr/", 3},
    {"/btnScore", 0.3f},
    {"/btnClose", 2},
    {"/BtnEscape", 0.3f},
    {"/imgNextAnim", 30},
    {"/BtnResetMap", 0.1f},
    {"/btnHero", 2},
    {"/HeroItems", 3},
};

// Unlike a Liking, it has to match the whole name of the field.
struct Answer {
    std::string_view field;
    const char* text;
};

constexpr Answer kAnswers[] = {{"InputUserName", DriverAccount::kName},
                               {"InputPwd", DriverAccount::kPassword},
                               {"InputName", DriverAccount::kRoleName},
                               {"input", "TINGYU"}};
constexpr float kAnswerChance = 0.7f;

// Each is equally likely. They strain number parsing, format strings, markup, line breaks and text
// width; the row of nines, for one, exceeds 64 bits.
constexpr const char* kAwkwardTexts[] = {
    "",
    " ",
    "0",
    "-1",
    "99999999999999999999",
    "{0}{}%s%n",
    "<color=red>侠",
    "</b><size=900>",
    "'; --\"\\",
    "../a?b=c&d#",
    "😀𠀀é",
    "一\n二\t三",
    "长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长",
};

// Against the 6 of /BtnEndRound, so that cards which can be played mostly go first.
constexpr float kPlayableCard = 40;
constexpr float kOpenCell = 15;
constexpr float kIdleCell = 0.1f;

float AppealOfCard(const BattleCardUICtr& view) {
    DreamBattleMng& battle = DreamBattleMng::Instance();
    // Without a card, or in another state of the battle, the game's own check is not asked and the
    // card counts as an ordinary control.
    if (!view.Card() || !battle.IsGameState(eBattleState::LeftCtr)) return 1;
    return BattleActions::CheckPlayCard(battle.GetActorCtr(true), view.Card()) == ePlayCardErrorCode::Sus
               ? kPlayableCard
               : 1;
}

/// A cell's widget and its figure are both named after its position.
Shared<MapItemData> FindCell(std::string_view path) {
    if (!DreamMapMng::Instance().OnDreaming()) return {};
    for (const auto& [position, cell] : DreamMapMng::Instance().GetFloor().GetMapInfo()) {
        // Cells without an event are passed over, which lets Appeal read the state without a test.
        if (cell->EventData && Contains(path, position.ToString())) return cell;
    }
    return {};
}

}  // namespace

float Appeal(const Ref<Node>& control, std::string_view path) {
    if (IsHandCard(*control)) return AppealOfCard(*control->GetComponent<BattleCardUICtr>());
    for (const Liking& liking : kLikings) {
        if (Contains(path, liking.control)) return liking.appeal;
    }
    if (const Shared<MapItemData> cell = FindCell(path)) {
        const eMapEventState state = cell->EventData->State;
        if (state == eMapEventState::Opened || state == eMapEventState::OpenHalf) return kOpenCell;
        // An idle cell weighs 150 times less than an open one, so that the many cells of a floor
        // do not swallow the actions.
        return state == eMapEventState::FinishSusCanClick ? 1 : kIdleCell;
    }
    return 1;
}

// Appeal dereferences the BattleCardUICtr of such a node, so this prefix must belong only to nodes
// that carry one.
bool IsHandCard(const Node& node) { return node.GetName().starts_with("CardItem_"); }

bool IsForHolding(const Node& node) {
    return node.GetName().starts_with("skelAnim_") || node.GetName() == "imgLeftHead" ||
           node.GetName() == "imgRightHead";
}

std::string PickText(std::string_view field, Dice& dice) {
    for (const Answer& answer : kAnswers) {
        // The dice are thrown only when the name fits. A field without an answer, such as the
        // patron's "notice", goes straight to the awkward texts.
        if (answer.field == field && dice.Chance(kAnswerChance)) return answer.text;
    }
    return dice.Pick(kAwkwardTexts);
}

}  // namespace selvarn::Tastes
