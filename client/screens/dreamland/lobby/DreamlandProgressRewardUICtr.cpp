/*
 * Lists the steps of a dreamland's ladder, or its teaching battles, with the highest on top. Enter
 * tells the two uses apart by the number of arguments and fills the same row list through
 * UpdateDiff or UpdateTotor. On the ladder, GetShownSteps decides which steps are visible, and two
 * lane buttons switch between the normal view and the other one. A claimed award goes to the
 * server through RequreLandAward, and a good reply in LandAwardFetchRes stores the result and
 * draws the ladder again.
 */
#include "client/screens/dreamland/lobby/DreamlandProgressRewardUICtr.h"

#include <algorithm>
#include <ranges>

#include "client/assets/KLoad.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/screens/dreamland/lobby/ProgressGetItemUICtr.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

using Step = Shared<TplDreamlandProgress>;

// GetIndex relies on these two lengths to turn a step's running id into its place, so they must
// match the rows of the progress table.
constexpr int kStepsOfFirstDreamland = 10;
constexpr int kStepsOfOthers = 8;
// Opendiff passes three arguments and OpenTutor one, and Enter takes any other number than this as
// teaching. A new argument for the ladder means raising it.
constexpr int kLadderArguments = 3;
constexpr Color kIdleLaneColor{0.7f, 0.7f, 0.7f};
const Vec2 kIdleLaneShift{-10, 0};

bool IsShort(const Step& step) { return step->floor != TplDreamland::MaxFloor; }

/// An idle lane's sprite has a "1" after its name.
void ShowLane(const Ref<Button>& button, const Ref<Text>& label, const std::string& sprite, Vec2 position, bool shown) {
    Node& node = *button->GetNode();
    node.GetComponent<Image>()->SetSprite(KLoad::LoadSprite(eABType::GameSprite, shown ? sprite : sprite + "1"));
    // The shift is always counted from the template's place, so repeated calls do not make the
    // button drift. A lane at x = 100 stands at 90 while idle and returns to 100 when shown.
    node.SetAnchoredPosition(shown ? position : position + kIdleLaneShift);
    label->SetColor(shown ? Color() : kIdleLaneColor);
}

}  // namespace

SELVARN_COMPONENT(DreamlandProgressRewardUICtr);

void DreamlandProgressRewardUICtr::Opendiff(int dreamId, int teamIndex, Shared<DailyDreamlandModel> daily) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Game::DreamlandProgressRewardUICtr,
                                             {dreamId, teamIndex, std::move(daily)});
}

void DreamlandProgressRewardUICtr::OpenTutor(int dreamId) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Game::DreamlandProgressRewardUICtr, {Value(dreamId)});
}

bool DreamlandProgressRewardUICtr::HaveInfo(int dreamId) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    // A dreamland beyond the player's furthest has nothing to claim, so its steps are not looked
    // at.
    if (dreamId > player.dreamlands.GetMaxDreamlandId()) return false;
    const int reached = player.dreamlands.GetDreamlandProgress(dreamId);
    return std::ranges::any_of(TplDreamlandProgress::GetTpls(dreamId), [&](const Step& step) {
        return ProgressGetItemUICtr::GetDiffState(reached, step) == ProgressGetItemUICtr::kClaimable;
    });
}

// Ids run on from one dreamland to the next: the first has 1 to 10, the second 11 to 18, and the
// third starts at 19. For dreamland 3 and id 20, the earlier steps are 10 + 8 * 1 = 18, so the
// result is 20 - 18 - 1 = 1, the second place counted from 0.
int DreamlandProgressRewardUICtr::GetIndex(int dreamlandId, int id) {
    const int earlierSteps = dreamlandId == 1 ? 0 : kStepsOfFirstDreamland + kStepsOfOthers * (dreamlandId - 2);
    return id - earlierSteps - 1;
}

void DreamlandProgressRewardUICtr::Init() {
    KUIPanel::Init();
    btnNormal = InitBtnHaveSound("btnNormal", {this, &DreamlandProgressRewardUICtr::BtnNormalClick});
    btnXueZhan = InitBtnHaveSound("btnXueZhan", {this, &DreamlandProgressRewardUICtr::BtnXueZhanClick});
    InitBtnHaveSound("btnClose", {this, &DreamlandProgressRewardUICtr::CloseSelf});
    // Both places are kept before ShowLane first moves a button, as it works out every later
    // position from them.
    normalPos = btnNormal->GetNode()->GetAnchoredPosition();
    xueZhanPos = btnXueZhan->GetNode()->GetAnchoredPosition();
    rows.Init(parent, KLoad::LoadGo(eABType::GamePrefab, "DreamProgressGetItem"),
              {this, [this](ProgressGetItemUICtr& row, int index) {
                   row.GetNode()->SetName(fmt::format("DreamProgressGetItem{}", index));
                   row.Init(this);
               }});
    Hear(KNetName::CallBack::LandAwardFetchRes, {this, &DreamlandProgressRewardUICtr::LandAwardFetchRes});
}

void DreamlandProgressRewardUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    if (args.empty()) return;
    dreamlandId = args[0].As<int>();
    info = TplDreamland::GetTpl(dreamlandId);
    // Cleared on each opening, so that a daily record from an earlier one does not carry over into
    // teaching or the plain ladder.
    daily = nullptr;
    parent->SetAnchoredPosition({});
    isTeaching = args.size() != kLadderArguments;
    if (isTeaching) return UpdateTotor();

    team = args[1].As<int>();
    daily = args[2].TryAs<Shared<DailyDreamlandModel>>().value_or(nullptr);
    UpdateDiff();
}

void DreamlandProgressRewardUICtr::AccountReplaced() {
    if (isTeaching) return UpdateTotor();
    // The record in hand belongs to the account before, so the new one's is fetched. If that has
    // none, the plain ladder is shown.
    if (daily) daily = GamePlayerMng::Instance().dreamlands.GetDailyDreamland();
    UpdateDiff();
}

void DreamlandProgressRewardUICtr::UpdateDiff() {
    texTitle->SetText(info ? info->name : "");
    curProgress = GamePlayerMng::Instance().dreamlands.GetDreamlandProgress(dreamlandId);
    // The choice of lanes is offered only on the plain ladder, and only from XueZhanDiff on. Every
    // refresh then returns to the normal lane.
    ShowXueZhan(!daily && curProgress >= TplDreamlandProgress::XueZhanDiff);
    UpdateModel(true);
}

void DreamlandProgressRewardUICtr::UpdateModel(bool normal) {
    rows.Fill(GetShownSteps(normal), [&](ProgressGetItemUICtr& row, const Step& step) {
        row.UpdateInfo(daily, curProgress, step, team, normal);
    });
    ShowLane(btnNormal, texNormal, "diffselectputong", normalPos, normal);
    ShowLane(btnXueZhan, texXueZhan, "diffselectxuezhan", xueZhanPos, !normal);
}

std::vector<Step> DreamlandProgressRewardUICtr::GetShownSteps(bool normal) const {
    // Progress without a row in the table gives an empty list.
    const Step current = TplDreamlandProgress::GetTpl(dreamlandId, curProgress);
    if (!current) return {};
    std::vector<Step> steps = TplDreamlandProgress::GetTpls(dreamlandId);
    // Reversed to put the highest step at the top of the list.
    std::ranges::reverse(steps);

    int highest = curProgress;
    if (current->floor >= TplDreamland::MaxFloor) {
        // The short steps leave the ladder now, but not while one of them still holds a reward.
        const bool owesReward = std::ranges::any_of(steps, [](const Step& step) {
            return IsShort(step) && !step->reward.empty() && !ProgressGetItemUICtr::IsClaimed(step);
        });
        if (!owesReward) std::erase_if(steps, IsShort);
        // The current step is held back while a short step still owes a reward, and always in the
        // other lane. With progress 12, the normal lane with nothing owed shows steps up to 12; in
        // the other cases the list ends at 11.
        if (owesReward || !normal) --highest;
    }
    std::erase_if(steps, [highest](const Step& step) { return step->progress > highest; });
    return steps;
}

void DreamlandProgressRewardUICtr::UpdateTotor() {
    ShowXueZhan(false);
    texTitle->SetText(I18n::GetText("试炼"));
    const auto battles = TplTutorialEvent::GetTpls(dreamlandId);
    const int done = GamePlayerMng::Instance().dreamlands.DreamlandGetTutorialProgress(dreamlandId);
    // Turns the index of the last battle done into a number of rows. With five battles, -1 gives 0
    // rows, 1 gives 2, and 7 is cut to 4 and gives 5. The cast matters for an empty table: the
    // upper bound becomes -1 instead of wrapping round, and no rows are shown.
    const int count = std::clamp(done, -1, static_cast<int>(battles.size()) - 1) + 1;
    // The indices run backwards to put the latest battle on top, but each still points at its own
    // battle.
    rows.Fill(std::views::iota(0, count) | std::views::reverse,
              [&](ProgressGetItemUICtr& row, int index) { row.UpdateInfo(index, battles[index]); });
}

void DreamlandProgressRewardUICtr::ShowXueZhan(bool show) {
    btnNormal->GetNode()->SetActive(show);
    btnXueZhan->GetNode()->SetActive(show);
}

void DreamlandProgressRewardUICtr::BtnNormalClick() { UpdateModel(true); }

void DreamlandProgressRewardUICtr::BtnXueZhanClick() { UpdateModel(false); }

// The step is kept because the reply handler takes the dreamland from it, not from the reply.
void DreamlandProgressRewardUICtr::RequreLandAward(Ref<ProgressGetItemUICtr> item, Step step) {
    itemUI = std::move(item);
    progress = std::move(step);
    KNetMng::Instance().RequireInfo(KNetName::Require::LandAwardFetchReq, Json::Object({{"TplId", progress->id}}),
                                    true);
}

void DreamlandProgressRewardUICtr::LandAwardFetchRes(const Json& body) {
    // A missing result counts as a failure, and without a remembered step there is no dreamland to
    // store the awards for.
    if (body.GetOr("Result", 0) != 1 || !progress) return;
    GamePlayerMng::Instance().dreamlands.SetDreamlandAwardFetch(progress->dreamlandId,
                                                                body.Get<std::vector<int>>("AwardFetch"));
    // Drawn again after the awards are stored, since a short step whose reward has just been
    // claimed may now drop out of the ladder.
    if (itemUI) UpdateDiff();
}

}  // namespace selvarn
