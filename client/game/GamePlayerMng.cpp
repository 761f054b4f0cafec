#include "client/game/GamePlayerMng.h"

#include "client/assets/SpriteGetTool.h"
#include "client/core/KApp.h"
#include "client/net/KSDKManager.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/HeroEnums.h"
#include "client/tutorial/KGuideManager.h"

namespace selvarn {
namespace {

constexpr int kDefaultHeadId = 1;

}  // namespace

GamePlayerMng::GamePlayerMng() = default;

void GamePlayerMng::Init(Shared<JsonPlayerModel> record) {
    if (!record) throw Error("the player state needs an account record");
    dicHeroModel.Clear();
    model = std::move(record);
    for (const auto& [id, hero] : model->Heroes) UpdateHero(hero);
    UpdateTalent();
    KSDKManager::Instance().SetPlayer(model);

    // After the heroes: where the tutorial resumes depends on them.
    KGuideManager& guide = KGuideManager::Instance();
    guide.Init(model->Guide);
    if (guide.GetCurProgress() >= GuideStage::kFirstBossBeaten) CheckArmyInfo();
    CheckOpenRobot(0);
    if (KApp::IsReviewing() && !guide.GetIsFinshed(eTplType::Tutorial)) guide.FinishInfo();
}

const std::string& GamePlayerMng::GetName() const { return model->Name; }

void GamePlayerMng::SetName(std::string name) { model->Name = std::move(name); }

Shared<Sprite> GamePlayerMng::GetHeadIcon() const { return GetHeadIcon(eHeroIconType::Fang, model->HeadId); }

Shared<Sprite> GamePlayerMng::GetHeadIcon(eHeroIconType type, int headId) {
    return SpriteGetTool::GetHeroIcon(headId == 0 ? kDefaultHeadId : headId, type);
}

void GamePlayerMng::OpGold(int change) { model->Gold += change; }

void GamePlayerMng::OpDammon(int change) { model->Diamond += change; }

bool GamePlayerMng::HaveDammon(int amount) const { return model->Diamond >= amount; }

void GamePlayerMng::SetAp(Shared<JsonApModel> ap) { model->Ap = std::move(ap); }

bool GamePlayerMng::HasLaterContent() {
    if (KApp::IsRegionType(eRegionType::TW)) return KApp::IsGameType(eGameType::Dev);
    return KApp::IsRegionType(eRegionType::CN);
}

}  // namespace selvarn
