/*
 * Keeps one side's buffs, passes the battle's timings on to them and answers questions about them.
 * A buff comes in through `AddBuff`, which merges or keeps it, and goes out in two steps: it is
 * first put in `listRemoveBuff`, which hides it from the queries, and is erased from `listBuff`
 * when the outermost `BuffTrigger` ends. Loops that act on buffs run over copies, because a buff
 * may add or end others while it acts. `buffLock` marks a running pass, so a nested one leaves the
 * erasing to the outer.
 */
#include "client/battle/triggers/SideBuffs.h"

#include "client/battle/DreamBattleMng.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/BuffType.h"
#include "client/battle/triggers/TimingInfo.h"
#include "client/battle/triggers/buffs/DamageBuffs.h"
#include "client/battle/triggers/buffs/Debuffs.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/tables/cards/TplBuff.h"
#include "engine/base/Lists.h"

namespace selvarn {

void SideBuffs::DealDrugBuff(int num, const Shared<DealPowerResultModel>& result) {
    // The cast relies on poison being built as `Buff9`.
    for (const Shared<Buff>& poison : GetBuffs(TplBuff::drugType)) poison.As<Buff9>()->DelBuff(num, result);
}

void SideBuffs::BuffTrigger(eTimingType timing, eActorType source, const Value& info) {
    if (listBuff.empty()) return;
    if (buffLock) return OfferToBuffs(timing, source, info);

    buffLock = true;
    try {
        OfferToBuffs(timing, source, info);
    } catch (...) {
        // Without this, an exception would leave later passes thinking that they are nested, and
        // they would erase nothing. The hidden buffs wait in `listRemoveBuff` for the next pass
        // that completes.
        buffLock = false;
        throw;
    }
    buffLock = false;
    for (const auto& removed : listRemoveBuff) std::erase(listBuff, removed);
    listRemoveBuff.clear();
}

void SideBuffs::OfferToBuffs(eTimingType timing, eActorType source, const Value& info) {
    const auto forEach = [this](const auto& step) {
        // A buff that arrives during the pass is not in the copy and waits for the next timing.
        // One that was removed by an earlier step is still in the copy, so `Holds` is asked again
        // before each step.
        for (const auto& buff : std::vector(listBuff)) {
            if (Holds(buff)) step(*buff);
        }
    };
    // A source of `None` counts as this side for `isSelf`, but not for `own`.
    const bool own = source == eActorType::Self;
    const bool isSelf = source != eActorType::Other;

    switch (timing) {
        case eTimingType::RoundStart:
            if (own) forEach([](Buff& buff) { buff.StartRound(); });
            break;
        case eTimingType::RoundEndFont:
            if (own) forEach([](Buff& buff) { buff.EndRound(); });
            break;
        case eTimingType::AddHandCard:
            if (own) forEach([drawn = TimingInfo::CardOf(info)](Buff& buff) { buff.AddHandCard(drawn); });
            break;
        case eTimingType::PlayCardStart:
        case eTimingType::PlayCardEnd:
            forEach([&, played = TimingInfo::CardOf(info)](Buff& buff) {
                buff.PlayCard(played, isSelf, timing == eTimingType::PlayCardStart);
            });
            break;
        case eTimingType::DealTriggerCondition: {
            const auto condition = static_cast<eTriggerCondition>(KTool::TranToInt(info));
            forEach([&](Buff& buff) { buff.DealTriggerCondition(condition, isSelf); });
            break;
        }
        default:
            break;
    }
}

void SideBuffs::ExtraBuffTiming(eTimingType timing, eActorType source, const Value& info) {
    if (timing != eTimingType::GetBuff || source != eActorType::Self) return;
    const int stacks = DreamPlayerMng::Instance().effects.GetExtraBuffStack();
    if (stacks <= 0) return;
    const Shared<Buff> buff = TimingInfo::BuffOf(info);
    if (buff && (buff->GetBuffType() == TplBuff::fireType || buff->GetBuffType() == TplBuff::iceType)) {
        buff->AddStack(stacks);
    }
}

// A refused buff fires no `GetBuff`. The event comes before the search for a partner, so changes
// that it makes to the arriving buff, such as extra stacks, are carried into a merge.
void SideBuffs::AddBuff(const Shared<Buff>& buff, const TriggerChain& chain) {
    if (buff->GetBuffType() == TplBuff::fireType && side->HaveSpecialEffect(eBattleSpecialType::NoFire)) return;
    if (buff->GetBuffType() == TplBuff::iceType && side->HaveSpecialEffect(eBattleSpecialType::NoIce)) return;
    side->Trigger(eTimingType::GetBuff, eActorType::Self, buff, true, chain);
    for (const auto& held : GetBuffs(buff->GetBuffType())) {
        if (!held->CanAdd(buff)) continue;
        held->AddBuff(buff);
        AddTopBuffInfo(buff, false);
        return;
    }
    listBuff.push_back(buff);
    AddTopBuffInfo(buff, true);
}

void SideBuffs::RemoveBuff(const Shared<Buff>& buff) {
    listRemoveBuff.push_back(buff);
    UpdateTopBuffInfo();
}

bool SideBuffs::RemoveBuffByType(int type, int stack) {
    const auto buffs = GetBuffs(type);
    for (const auto& buff : buffs) buff->CutStackCount(stack);
    // True when a buff of the type was found, even if its stacks are unlimited and stay as they
    // are.
    return !buffs.empty();
}

void SideBuffs::DealBuff(int type, int count) {
    for (const auto& buff : GetBuffs(type)) buff->DealBuff(count);
}

void SideBuffs::ClearBuffInfo() {
    listRemoveBuff.insert(listRemoveBuff.end(), listBuff.begin(), listBuff.end());
    listBuff.clear();
    UpdateTopBuffInfo();
}

void SideBuffs::End() {
    listBuff.clear();
    listRemoveBuff.clear();
}

std::vector<Shared<Buff>> SideBuffs::GetBuffs(int type) const {
    std::vector<Shared<Buff>> buffs;
    for (const auto& buff : listBuff) {
        if (IsLive(buff, type)) buffs.push_back(buff);
    }
    return buffs;
}

int SideBuffs::GetBuffStack(int type) const {
    for (const auto& buff : listBuff) {
        // Stacks are not added up: with two live buffs of 3 and then 5 this gives 3.
        if (IsLive(buff, type)) return buff->GetStack(BuffUse::Peek);
    }
    return 0;
}

// An unlimited stack reads as -1, so it counts as held.
bool SideBuffs::IsHaveBuff(int type) const { return GetBuffStack(type) != 0; }

float SideBuffs::GetBuffNowValue(int type, BuffUse mode) {
    float sum = 0;
    for (const auto& buff : GetBuffs(type)) sum += buff->GetNowValue(mode);
    return sum;
}

eHurtType SideBuffs::GetHurtChangeBuff(BuffUse mode) {
    const auto buffs = GetBuffs(BuffType::kHurtChange);
    // The buff added last wins. The cast relies on `kHurtChange` being the type of `Buff5`.
    return buffs.empty() ? eHurtType::None : buffs.back().As<Buff5>()->GetHurtType(mode);
}

void SideBuffs::AddTopBuffInfo(const Shared<Buff>& buff, bool real) {
    DreamBattleMng::Instance().UICtr()->AddTopBuffInfo(side->IsUser(), buff, real);
}

void SideBuffs::UpdateTopBuffInfo() { DreamBattleMng::Instance().UICtr()->UpdateTopBuffInfo(side->IsUser()); }

bool SideBuffs::Holds(const Shared<Buff>& buff) const {
    return Contains(listBuff, buff) && !Contains(listRemoveBuff, buff);
}

bool SideBuffs::IsLive(const Shared<Buff>& buff, int type) const {
    return (type == kAnyBuff || buff->GetBuffType() == type) && buff->GetStack(BuffUse::Peek) != 0 && Holds(buff);
}

}  // namespace selvarn
