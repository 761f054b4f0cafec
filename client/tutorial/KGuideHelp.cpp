#include "client/tutorial/KGuideHelp.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

KGuideHelp::KGuideHelp() {}

int KGuideHelp::GuideIdAdd() {
    NotBuiltYet("KGuideHelp::GuideIdAdd");
    return {};
}

bool KGuideHelp::GetIsFinshed(eTplType) const {
    NotBuiltYet("KGuideHelp::GetIsFinshed");
    return {};
}

void KGuideHelp::SetIsFinshed(eTplType, bool) { NotBuiltYet("KGuideHelp::SetIsFinshed"); }

bool KGuideHelp::GetIsOpen(eTplType) const {
    NotBuiltYet("KGuideHelp::GetIsOpen");
    return {};
}

void KGuideHelp::SetIsOpen(eTplType, bool) { NotBuiltYet("KGuideHelp::SetIsOpen"); }

bool KGuideHelp::Guiding(int, eTplType) const {
    NotBuiltYet("KGuideHelp::Guiding");
    return {};
}

void KGuideHelp::SetFinshTutorial() { NotBuiltYet("KGuideHelp::SetFinshTutorial"); }

}  // namespace selvarn
