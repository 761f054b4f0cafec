/*
 * Runs a summoned creature from its arrival until it leaves. Init copies the row, places the
 * figure and sends itself two timings; later ones come in through TriggerInfo, which limits the
 * actions, counts the rounds and leads to DealEffect. RemoveSelf also frees the slot, whereas End
 * only drops the figure. The figure may be none, so animCtr is tested before use, and the powers
 * are dealt without it.
 */
#include "client/battle/triggers/BattlePetCtr.h"

#include <utility>

#include "client/assets/figures/EffectFrames.h"
#include "client/battle/BattleActions.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/BoardTiming.h"
#include "client/battle/triggers/TimingInfo.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/tables/cards/BoardCardRows.h"

namespace selvarn {
namespace {

/// Between two played cards. It keeps a summon from setting itself off without end.
constexpr int kMaxActions = 3;
/// While the player has this skill, the summons of both sides act twice.
constexpr int kDoublingSkillId = 16;
/// Of the size of its side's heroes.
constexpr float kFigureScale = 0.7f;

constexpr float kSmokeDelay = 0.1f;
constexpr float kSmokeFrameSeconds = 0.02f;
constexpr float kSmokeScale = 2;

}  // namespace

void BattlePetCtr::Init(bool left, const Ref<KSkelPeopleCtr>& figure, int cardStar, const Shared<TplCardSummon>& row,
                        int rounds, bool upgraded, int slot) {
    animCtr = figure;
    isLeft = left;
    id = row->id;
    star = cardStar;
    index = slot;
    round = rounds;
    haveLevel = upgraded;
    timingType = row->timing;
    timingTarge = row->timingTarget;
    effectModel = row->GetEffectModel(upgraded);
    timingValue = row->timingValue;
    if (animCtr) PlaceFigure();

    // The fields have to be filled before this, since either timing may deal the effect at once.
    // With rounds at 3 the RoundStart call leaves 2, the next two round starts bring it to 0, and
    // the summon goes at the end of that third round.
    TriggerInfo(eTimingType::Normal, {});
    TriggerInfo(eTimingType::RoundStart, {});
    if (animCtr) animCtr->CallAfter(kSmokeDelay, {this, &BattlePetCtr::PlayAnim});
}

void BattlePetCtr::PlaceFigure() {
    const Ref<BattleActorCtr> holder = GetActor();
    animCtr->GetNode()->SetLocalScale(holder->GetLocalScale() * kFigureScale);
    animCtr->SetParent(holder->GetNode());
    animCtr->SetPos(holder->GetBBPos(index), Space::World);
    // It shrinks round its middle, which would lift it off the ground.
    const float lift = animCtr->GetNode()->GetSize().y / 2 * (1 - kFigureScale);
    // For a node 200 high the drop is 200 / 2 * 0.3 = 30. It corrects the position set above and
    // so has to follow it.
    animCtr->SetPos(animCtr->GetSkelPos(Space::Self) - Vec2(0, lift), Space::Self);
    animCtr->GetNode()->SetSiblingIndex(0);
}

void BattlePetCtr::End() {
    // Empties animCtr before ending the figure, so a second End does nothing and a delayed
    // PlayAnim finds no figure to work on.
    if (const Ref<KSkelPeopleCtr> figure = std::exchange(animCtr, {})) figure->End();
}

void BattlePetCtr::RemoveSelf() {
    End();
    GetActor()->GetTrigger().RemovePet(index, id);
}

// Can keep a summon that is on its last round: from 0, adding 1 before the round end lets it stay
// for one more.
void BattlePetCtr::AddRoundCount(int count) { round += count; }

void BattlePetCtr::TriggerInfo(eTimingType timing, const Value& info) {
    // The reset comes before the test, so a summon that answers PlayCardEnd starts from 0 with
    // each card.
    if (timing == eTimingType::PlayCardEnd) triggerCount = 0;
    if (timing == timingType && triggerCount < kMaxActions) {
        // Counts even when the value then fails to match. After three such timings with no card
        // played between them, a fourth is ignored.
        ++triggerCount;
        if (BoardTiming::Matches(timing, timingValue, info, *GetActor())) DealEffect(info);
    }

    if (timing == eTimingType::RoundStart) {
        timingDamageMore = false;
        --round;
    } else if (timing == eTimingType::RoundEndFont) {
        // If this timing is also the summon's own, its effect has been dealt above, before it
        // leaves.
        if (round < 1) RemoveSelf();
    } else if (timing == eTimingType::GetDamage && timingType == eTimingType::DamgeMore && !timingDamageMore &&
               BoardTiming::TookHeavyDamage(timingValue, *GetActor())) {
        // Set before the effect, so that damage which the effect causes cannot be answered a
        // second time.
        timingDamageMore = true;
        DealEffect(info);
    }
}

void BattlePetCtr::DealEffect(const Value& info) {
    if (id == TplCardSummon::wanzi) return wanziDeal(info);

    DreamBattleMng& battle = DreamBattleMng::Instance();
    BattleActions::PlaySpecialBattleEffects(isLeft, effectModel);
    // The doubling repeats the powers only; the figure still moves once.
    if (battle.Left()->Model()->GetSkillInfo(kDoublingSkillId))
        BattleActions::PlaySpecialBattleEffects(isLeft, effectModel);
    AllHeroPlayAnim(eAnimState::SkillNormal);
}

void BattlePetCtr::wanziDeal(const Value& info) {
    if (!TimingInfo::ClearedArmourOf(info)) return;
    BattleActions::PlaySpecialBattleEffects(isLeft, effectModel);
    AllHeroPlayAnim(eAnimState::SkillNormal);
}

void BattlePetCtr::PlayAnim() {
    if (!animCtr) return;
    const Ref<Node> smoke = Node::Create("anim", animCtr->GetPeopleTra());
    smoke->SetLocalPosition(animCtr->GetBonePos("bone"));

    const Ref<KTexsCtr> player = animCtr->GetNode()->AddComponent<KTexsCtr>();
    player->SetTimer(kSmokeFrameSeconds);
    player->AddImgae(smoke);
    player->SetNoNativeSize(kSmokeScale);
    player->PlayAnim(EffectFrames::Instance().LoadPetAnim());
}

void BattlePetCtr::AllHeroPlayAnim(eAnimState state) {
    if (animCtr) animCtr->PlayAnim(state);
}

void BattlePetCtr::ResetAnimState() {
    if (animCtr) animCtr->ResetAnimState();
}

void BattlePetCtr::BtnPetDesc(Ref<KSkelPeopleCtr>, bool) {}

Ref<BattleActorCtr> BattlePetCtr::GetActor() const { return DreamBattleMng::Instance().GetActorCtr(isLeft); }

eActorType BattlePetCtr::TimingTarget() const { return timingTarge; }

int BattlePetCtr::GetIndex() const { return index; }

int BattlePetCtr::GetTId() const { return id; }

int BattlePetCtr::GetStar() const { return star; }

int BattlePetCtr::GetNum() const { return round; }

bool BattlePetCtr::GetHaveLevel() const { return haveLevel; }

}  // namespace selvarn
