#include "client/tutorial/KGuideManager.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void KGuideManager::Init(std::string_view) { NotBuiltYet("KGuideManager::Init"); }

Shared<KGuideHelp> KGuideManager::GetHelpInfo() const {
    NotBuiltYet("KGuideManager::GetHelpInfo");
    return {};
}

std::string KGuideManager::GetGuideInfoStr() const {
    NotBuiltYet("KGuideManager::GetGuideInfoStr");
    return {};
}

void KGuideManager::RequireSaveGuideInfo(Shared<KGuideHelp>) { NotBuiltYet("KGuideManager::RequireSaveGuideInfo"); }

int KGuideManager::GetCurProgress() const {
    NotBuiltYet("KGuideManager::GetCurProgress");
    return 4;
}

void KGuideManager::SetCurProgress(int) { NotBuiltYet("KGuideManager::SetCurProgress"); }

bool KGuideManager::GetIsFinshed(eTplType) const {
    NotBuiltYet("KGuideManager::GetIsFinshed");
    return {};
}

bool KGuideManager::Guiding(int, eTplType) const {
    NotBuiltYet("KGuideManager::Guiding");
    return {};
}

bool KGuideManager::IsOpenedGameSys(eTplType) const {
    NotBuiltYet("KGuideManager::IsOpenedGameSys");
    return {};
}

void KGuideManager::OpenGameSysInfo(eTplType) { NotBuiltYet("KGuideManager::OpenGameSysInfo"); }

bool KGuideManager::GetIsTriggerGuide(eTriggerGuideType) const {
    NotBuiltYet("KGuideManager::GetIsTriggerGuide");
    return {};
}

void KGuideManager::TriggerGuide(eTriggerGuideType) { NotBuiltYet("KGuideManager::TriggerGuide"); }

void KGuideManager::GetGuideReward(int) { NotBuiltYet("KGuideManager::GetGuideReward"); }

void KGuideManager::GetCard(int) { NotBuiltYet("KGuideManager::GetCard"); }

bool KGuideManager::IsGetCard(int) const {
    NotBuiltYet("KGuideManager::IsGetCard");
    return {};
}

const std::vector<int>& KGuideManager::GetGetCards() const {
    NotBuiltYet("KGuideManager::GetGetCards");
    throw Error("not built yet");
}

int KGuideManager::GetReviewStatus() const {
    NotBuiltYet("KGuideManager::GetReviewStatus");
    return {};
}

void KGuideManager::SetReviewStatus(int) { NotBuiltYet("KGuideManager::SetReviewStatus"); }

int KGuideManager::GetOpenDreamlandId() const {
    NotBuiltYet("KGuideManager::GetOpenDreamlandId");
    return {};
}

void KGuideManager::SetOpenDreamlandId(int) { NotBuiltYet("KGuideManager::SetOpenDreamlandId"); }

void KGuideManager::InitGuideInfo() { NotBuiltYet("KGuideManager::InitGuideInfo"); }

bool KGuideManager::GetHuoBanState() const {
    NotBuiltYet("KGuideManager::GetHuoBanState");
    return {};
}

void KGuideManager::SetHuoban() { NotBuiltYet("KGuideManager::SetHuoban"); }

std::optional<std::vector<int>> KGuideManager::GetFightingCardIndex() const {
    NotBuiltYet("KGuideManager::GetFightingCardIndex");
    return {};
}

void KGuideManager::FinshFighttingCardIndex() { NotBuiltYet("KGuideManager::FinshFighttingCardIndex"); }

int KGuideManager::GetCorpseCardIndex() const {
    NotBuiltYet("KGuideManager::GetCorpseCardIndex");
    return {};
}

void KGuideManager::FinshCorpseCardIndex() { NotBuiltYet("KGuideManager::FinshCorpseCardIndex"); }

bool KGuideManager::GetSkillGuide() const {
    NotBuiltYet("KGuideManager::GetSkillGuide");
    return true;
}

void KGuideManager::FinshSkillGuide() { NotBuiltYet("KGuideManager::FinshSkillGuide"); }

void KGuideManager::Next() { NotBuiltYet("KGuideManager::Next"); }

void KGuideManager::NextMainGuide() { NotBuiltYet("KGuideManager::NextMainGuide"); }

void KGuideManager::NextTriggerGuide() { NotBuiltYet("KGuideManager::NextTriggerGuide"); }

bool KGuideManager::TriggerTutorial(eTplType) {
    NotBuiltYet("KGuideManager::TriggerTutorial");
    return {};
}

void KGuideManager::SaveProfress() { NotBuiltYet("KGuideManager::SaveProfress"); }

std::vector<Shared<TplTutorial>> KGuideManager::GetNowDatas() const {
    NotBuiltYet("KGuideManager::GetNowDatas");
    return {};
}

int KGuideManager::GetMaxTutorialId() const {
    NotBuiltYet("KGuideManager::GetMaxTutorialId");
    return {};
}

Shared<TplTutorial> KGuideManager::GetTutorial(int) const {
    NotBuiltYet("KGuideManager::GetTutorial");
    return {};
}

bool KGuideManager::CardCanDrag() const {
    NotBuiltYet("KGuideManager::CardCanDrag");
    return {};
}

bool KGuideManager::CheckIsLastPanel(std::string_view) {
    NotBuiltYet("KGuideManager::CheckIsLastPanel");
    return {};
}

void KGuideManager::SetBossInfo(int) { NotBuiltYet("KGuideManager::SetBossInfo"); }

void KGuideManager::SeeOblivion() { NotBuiltYet("KGuideManager::SeeOblivion"); }

int KGuideManager::GetSeeFinshOblivionCount() const {
    NotBuiltYet("KGuideManager::GetSeeFinshOblivionCount");
    return {};
}

void KGuideManager::FinishInfo() { NotBuiltYet("KGuideManager::FinishInfo"); }

void KGuideManager::ClearInfo() { NotBuiltYet("KGuideManager::ClearInfo"); }

void KGuideManager::ClearScene() { NotBuiltYet("KGuideManager::ClearScene"); }

KGuideManager::KGuideManager() {}

void KGuideManager::Load(std::string_view) { NotBuiltYet("KGuideManager::Load"); }

void KGuideManager::Advance(eTplType) { NotBuiltYet("KGuideManager::Advance"); }

void KGuideManager::FindUI(const Shared<TplTutorial>&) { NotBuiltYet("KGuideManager::FindUI"); }

}  // namespace selvarn
