#include "client/tutorial/KGuideManager.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

int KGuideManager::GetCurProgress() const {
    NotBuiltYet("KGuideManager::GetCurProgress");
    return 4;
}

bool KGuideManager::GetSkillGuide() const {
    NotBuiltYet("KGuideManager::GetSkillGuide");
    return true;
}

void KGuideManager::ClearScene() { NotBuiltYet("KGuideManager::ClearScene"); }

}  // namespace selvarn
