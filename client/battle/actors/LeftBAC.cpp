/*
 * Runs the player's side of a battle on top of BattleActorCtr. The set bonuses are rebuilt from
 * the worn equipment when a battle starts; each timing that the base class offers goes to them
 * first and to the skills after. A wish to end the round stays in a flag while ChangeCtr refuses
 * it, and the end of an attack tries it again. The remaining overrides let the dreamland, its
 * affixes and the tutorial act on the hand, on dodging and on the opening of a battle.
 */
#include "client/battle/actors/LeftBAC.h"

#include <algorithm>

#include "client/battle/BattleActions.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/SkillModel.h"
#include "client/battle/teaching/TutorialLevelMng.h"
#include "client/battle/triggers/BattleSuitEffectCtr.h"
#include "client/battle/triggers/BuffTool.h"
#include "client/core/KEventSingleton.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/IRunScreen.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/tables/cards/TplBuff.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tutorial/KGuideManager.h"

namespace selvarn {
namespace {

/// The cards that the snow peak freezes in each round, and that the desert burns in each battle.
constexpr int iceCount = 1;
// BattingStartAdd measures the hand against this number, but the choice itself is named by
// eSelectCardType::Burn2Cards, so the two have to change together.
constexpr int burnCount = 2;

/// The affixes whose value is the stacks of a buff that the enemy begins with.
constexpr std::pair<int, int> kOpeningAilments[] = {{MapAffix::kFrozenEnemies, TplBuff::Ice},
                                                    {MapAffix::kBurningEnemies, TplBuff::Fire},
                                                    {MapAffix::kPoisonedEnemies, TplBuff::Drug}};

// The cards of the tutorial's hands.
constexpr int kStrike = 1;
constexpr int kGuard = 17;
constexpr int kDoubleNext = 18;

}  // namespace

// An old wish to escape is cleared first, so that it cannot end the new battle.
void LeftBAC::InitBattingStart(const Ref<Node>& parent, const Ref<IBattleScreen>& screen) {
    isWantToEscape = false;
    BattleActorCtr::InitBattingStart(parent, screen);
    InitSuitInfo();
}

// Pieces are counted for each hero alone, so two heroes with half a set each get nothing. Where a
// set needs 2, a hero with 3 pieces gets one bonus, not more. Clearing first keeps a second battle
// from doubling the bonuses.
void LeftBAC::InitSuitInfo() {
    dicSuit.clear();
    for (const auto& [index, pieces] : DreamPlayerMng::Instance().equipment.GetHeroEquipped()) {
        OrderedMap<int, int> worn;
        for (const Shared<EquipModel>& piece : pieces) ++worn[piece->suit];
        for (const auto& [suitId, count] : worn) {
            if (count >= TplSuit::GetSuitCount(suitId)) AddSuit(index, suitId);
        }
    }
}

void LeftBAC::AddSuit(int index, int suitId) {
    dicSuit[index].push_back(MakeShared<BattleSuitEffectCtr>(suitId, true, index));
}

std::string LeftBAC::GetSuits(int index) const {
    const auto found = dicSuit.find(index);
    if (found == dicSuit.end()) return {};
    std::vector<std::string> lines;
    for (const Shared<BattleSuitEffectCtr>& bonus : found->second) lines.push_back(bonus->GetSuitDesc());
    return fmt::format("{}", fmt::join(lines, "\r\n"));
}

// Asks the whole team: one hero with the bonus is enough, whichever place he holds.
bool LeftBAC::HaveSuit(int suitType) const {
    for (const auto& [index, bonuses] : dicSuit) {
        if (std::ranges::any_of(bonuses, [&](const auto& bonus) { return bonus->suitType == suitType; })) return true;
    }
    return false;
}

bool LeftBAC::IsUser() const { return true; }

void LeftBAC::WantEndRound(bool checkSaveCard) {
    // A figure may come back from the killing blow with the wish still standing.
    if (DreamBattleMng::Instance().BattleIsOver()) return;
    // A wish that has waited for a figure has had its choice, or needed none.
    if (checkSaveCard && !iswantToEnd && Cards().GetListHaneCountNOZero() > 0) {
        // Keeping goes before removing when both effects stand, so the player is asked for one
        // choice at most.
        const bool keeps = HaveSpecialEffect(eBattleSpecialType::SaveHandCard);
        if (keeps || HaveSpecialEffect(eBattleSpecialType::RemoveHandCard)) {
            // Leaves without setting the wish: nothing is pending until the screen calls again
            // with `checkSaveCard` false.
            KEventSingleton::Instance().RunEvent(KEventName::endRoundSelectEquip,
                                                 keeps ? kChooseCardToKeep : kChooseCardToRemove);
            return;
        }
    }
    // Set before ChangeCtr, so that a refusal leaves the wish standing for NormalAttackEnd. Once
    // the sides have changed it must go, or the end of a later attack would end a round that the
    // player still wants to play.
    iswantToEnd = true;
    if (DreamBattleMng::Instance().ChangeCtr()) iswantToEnd = false;
}

bool LeftBAC::IsWantToEnd() const { return iswantToEnd; }

void LeftBAC::WantEscape() { isWantToEscape = true; }

bool LeftBAC::GetWantEscale() const { return isWantToEscape; }

void LeftBAC::DropWishes() {
    iswantToEnd = false;
    isWantToEscape = false;
}

// A stun takes the same road as the player's own wish: it offers the choice of a card too, and
// waits if the sides cannot change yet.
void LeftBAC::EndRoundNow() { WantEndRound(true); }

void LeftBAC::NormalAttackEnd() {
    // Passing true does not bring up the choice again, because WantEndRound skips it while the
    // wish stands.
    if (iswantToEnd) WantEndRound(true);
}

void LeftBAC::SuitEffectTrigger(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain) {
    for (const auto& [index, bonuses] : dicSuit) {
        for (const Shared<BattleSuitEffectCtr>& bonus : bonuses) bonus->Trigger(timing, source, info, chain);
    }
}

void LeftBAC::SkillTimming(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain) {
    const bool opens = timing == eTimingType::BattleStart && source == eActorType::Self;
    // Even without skills, which the player of a teaching battle never has.
    const int teachingCard = opens ? TutorialLevelMng::Instance().GetAutoCard(true) : 0;
    if (teachingCard > 0) BattleActions::PlayScript(true, teachingCard);
    if (model->skills.empty() || timing == eTimingType::Normal) return;
    // The start of the enemy's round arrives here with a source other than Self. The player's
    // round is over by then, so a wish left from it is dropped.
    if (timing == eTimingType::RoundStart && source != eActorType::Self) iswantToEnd = false;
    // Ahead of the loop, so that the ailments are already on the enemy when the skills of
    // BattleStart run.
    if (opens) DealBattleStartExtras(chain);

    // Goes by index and holds its own pointer to the skill, because a skill that runs may change
    // the list. The index also goes to PlaySkillNoAnim, so empty places are skipped and not closed
    // up.
    for (int i = 0; i < std::ssize(model->skills); ++i) {
        const Shared<SkillModel> skill = model->skills[i];
        if (!skill || !skill->AutoDeal(timing, source, info)) continue;
        BattleActions::PlaySkillNoAnim(this, skill, i, info, chain);
        skill->ClearTimingRecord();
    }
}

void LeftBAC::DealBattleStartExtras(const TriggerChain& chain) {
    DreamPlayerMng& team = DreamPlayerMng::Instance();
    if (const int autoCard = team.effects.GetAutoCard(); autoCard > 0) {
        BattleActions::PlayScript(true, autoCard);
        // Cleared after the play, so the run's auto card is spent on one battle and does not come
        // back in the next.
        team.effects.SetAutoCard(0);
    }
    for (const auto& [affix, buffId] : kOpeningAilments) {
        // The value is cut down to whole stacks: 2.9 gives 2, while 0.5 gives 0 and adds no buff.
        const int stacks = static_cast<int>(DreamMapMng::Instance().GetAffixes().GetMapAffixValue(affix));
        if (stacks >= 1) BuffTool::AddBuffPower(buffId, false, stacks, chain);
    }
}

void LeftBAC::BattingStartAdd() {
    // With fewer than 2 cards in the hand the choice could not be filled, so it is not asked for.
    if (DreamMapMng::Instance().GetDreamId() != TplDreamland::DaMo || Cards().GetListHandCount() < burnCount) return;
    DreamBattleMng::Instance().PlayerStartSelectCard(eSelectCardType::Burn2Cards, 0);
}

void LeftBAC::StartRoundAdd() {
    if (DreamMapMng::Instance().GetDreamId() == TplDreamland::HuaShan) Cards().IceCard(iceCount);
}

bool LeftBAC::CheckDodge() {
    // The base class decides first, so the affix is asked only about a dodge that would otherwise
    // succeed.
    if (!BattleActorCtr::CheckDodge()) return false;
    if (!DreamMapMng::Instance().GetAffixes().HaveMapAffixValue(MapAffix::kNoDodge)) return true;
    // The stack stays spent.
    --model->dodgeCount;
    return false;
}

float LeftBAC::ExtraOpDamageCutScale() {
    return DreamMapMng::Instance().GetAffixes().GetMapAffixValue(MapAffix::kWeakPlayer);
}

// Gives the card ids of a hand set by the tutorial, or an empty list where none is set. In the
// first run the first fight is covered only up to round 0, but the second fight in every round.
// The tests use the stage, the fights and the round together, so a change in how one of them
// counts moves the scripted hands.
std::vector<int> LeftBAC::GuideUpdate() {
    const int stage = KGuideManager::Instance().GetCurProgress();
    const int fights = DreamPlayerMng::Instance().history.GetFightingCount();
    const int round = DreamBattleMng::Instance().GetCurRound();
    if (stage == GuideStage::kSecondRun && fights <= 1 && round <= 1) return {kStrike, kStrike, kGuard, kGuard, kGuard};
    if (stage == GuideStage::kFirstRun && fights == 1 && round <= 0) return {kGuard, kGuard, kGuard};
    if (stage == GuideStage::kFirstRun && fights == 2) return {kDoubleNext, kStrike, kStrike};
    return {};
}

// The player of a teaching battle has no skills, so no shuffle is asked for there and the cards
// keep their order.
bool LeftBAC::GetNeedShuffle() const { return !model->skills.empty(); }

void LeftBAC::AddZhenfaAnim(const Shared<BattleZhenFaCtr>& formation) {
    // Without a screen only the animation is left out; the formation itself is held by triggerCtr.
    if (rootUICtr) rootUICtr->AddZhenFaAnim(formation);
}

Vec2 LeftBAC::GetBBPos(int slot) const { return DreamMapMng::Instance().GetScreen().GetBBPos(true, slot); }

}  // namespace selvarn
