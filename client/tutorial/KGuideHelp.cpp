/*
 * Reads and changes the tutorial's progress in memory only; whoever calls a setter has to save
 * afterwards.
 */
#include "client/tutorial/KGuideHelp.h"

namespace selvarn {

KGuideHelp::KGuideHelp() {
    using enum eTriggerGuideType;
    for (const eTriggerGuideType guide : {Drug, Equip, Weapon, HuoBan, Robot4Ji, Robot6Ji}) guideHave.Add(guide, false);
}

int KGuideHelp::GuideIdAdd() { return ++guideId; }

bool KGuideHelp::GetIsFinshed(eTplType table) const { return dicGuideInfo.GetOr(table); }

void KGuideHelp::SetIsFinshed(eTplType table, bool finished) { dicGuideInfo.Set(table, finished); }

bool KGuideHelp::GetIsOpen(eTplType system) const { return dicSysOpen.GetOr(system); }

void KGuideHelp::SetIsOpen(eTplType system, bool open) { dicSysOpen.Set(system, open); }

// With `guideId` at 5 in the running table, steps 5 and 6 give true and step 4 false.
bool KGuideHelp::Guiding(int stepId, eTplType table) const {
    return !GetIsFinshed(table) && guideType == table && stepId >= guideId;
}

void KGuideHelp::SetFinshTutorial() {
    using enum eTriggerGuideType;
    curProgress = GuideStage::kOver;
    // Replaces the whole map, so the entries of the two robot guides drop out.
    guideHave = {{Drug, true}, {Equip, true}, {Weapon, true}, {HuoBan, true}};
}

}  // namespace selvarn
