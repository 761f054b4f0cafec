#include "client/game/GameHeroModel.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

GameHeroModel::GameHeroModel() {}

GameHeroModel::GameHeroModel(Shared<TplHero>) {}

GameHeroModel::GameHeroModel(Shared<JsonHeroModel>) {}

void GameHeroModel::Init(Shared<JsonHeroModel>) { NotBuiltYet("GameHeroModel::Init"); }

void GameHeroModel::Init(Shared<TplHero>) { NotBuiltYet("GameHeroModel::Init"); }

Shared<Sprite> GameHeroModel::GetIcon() const {
    NotBuiltYet("GameHeroModel::GetIcon");
    return {};
}

std::string GameHeroModel::GetGoodName() const {
    NotBuiltYet("GameHeroModel::GetGoodName");
    return {};
}

std::string GameHeroModel::GetGoodNum() const {
    NotBuiltYet("GameHeroModel::GetGoodNum");
    return {};
}

int GameHeroModel::GetBgIndex() const {
    NotBuiltYet("GameHeroModel::GetBgIndex");
    return {};
}

Shared<TplHero> GameHeroModel::GetTplHero() const {
    NotBuiltYet("GameHeroModel::GetTplHero");
    return {};
}

Shared<JsonHeroModel> GameHeroModel::GetJosnModel() const {
    NotBuiltYet("GameHeroModel::GetJosnModel");
    return {};
}

int GameHeroModel::GetId() const {
    NotBuiltYet("GameHeroModel::GetId");
    return {};
}

std::string GameHeroModel::GetName() const {
    NotBuiltYet("GameHeroModel::GetName");
    return {};
}

std::string GameHeroModel::GetDesc() const {
    NotBuiltYet("GameHeroModel::GetDesc");
    return {};
}

std::string GameHeroModel::GetSource() const {
    NotBuiltYet("GameHeroModel::GetSource");
    return {};
}

eThreeQuationType GameHeroModel::GetQuality() const {
    NotBuiltYet("GameHeroModel::GetQuality");
    return {};
}

eHeroFaction GameHeroModel::GetFaction() const {
    NotBuiltYet("GameHeroModel::GetFaction");
    return {};
}

bool GameHeroModel::BelongToFaction(eHeroFaction) const {
    NotBuiltYet("GameHeroModel::BelongToFaction");
    return {};
}

bool GameHeroModel::SameFaction(const Shared<GameHeroModel>&) const {
    NotBuiltYet("GameHeroModel::SameFaction");
    return {};
}

Shared<Sprite> GameHeroModel::GetHeroIcon(eHeroIconType) const {
    NotBuiltYet("GameHeroModel::GetHeroIcon");
    return {};
}

Shared<Sprite> GameHeroModel::GetHeroMaskBg() const {
    NotBuiltYet("GameHeroModel::GetHeroMaskBg");
    return {};
}

int GameHeroModel::GetStar() const {
    NotBuiltYet("GameHeroModel::GetStar");
    return {};
}

void GameHeroModel::UpdateStar(int) { NotBuiltYet("GameHeroModel::UpdateStar"); }

int GameHeroModel::GetHunLevel() const {
    NotBuiltYet("GameHeroModel::GetHunLevel");
    return {};
}

void GameHeroModel::UpgradeHun(int) { NotBuiltYet("GameHeroModel::UpgradeHun"); }

int GameHeroModel::GetRobotLevel() const {
    NotBuiltYet("GameHeroModel::GetRobotLevel");
    return {};
}

int GameHeroModel::GetPlayerProperty(ePlayerProperty, bool) const {
    NotBuiltYet("GameHeroModel::GetPlayerProperty");
    return {};
}

int GameHeroModel::GetAddInfo(ePlayerProperty) const {
    NotBuiltYet("GameHeroModel::GetAddInfo");
    return {};
}

std::string GameHeroModel::GetInfoDesc() const {
    NotBuiltYet("GameHeroModel::GetInfoDesc");
    return {};
}

int GameHeroModel::GetTalentId() const {
    NotBuiltYet("GameHeroModel::GetTalentId");
    return {};
}

Shared<TplTalent> GameHeroModel::GetTalent() const {
    NotBuiltYet("GameHeroModel::GetTalent");
    return {};
}

int GameHeroModel::GetTalentLevel() const {
    NotBuiltYet("GameHeroModel::GetTalentLevel");
    return {};
}

float GameHeroModel::GetTalentNum(bool) const {
    NotBuiltYet("GameHeroModel::GetTalentNum");
    return {};
}

Shared<SkillModel> GameHeroModel::GetSkill() {
    NotBuiltYet("GameHeroModel::GetSkill");
    return {};
}

Shared<CardModel> GameHeroModel::GetCard(bool) {
    NotBuiltYet("GameHeroModel::GetCard");
    return {};
}

int GameHeroModel::GetCardStar() const {
    NotBuiltYet("GameHeroModel::GetCardStar");
    return {};
}

bool GameHeroModel::GetMaiState(eHeroMaiType, int) const {
    NotBuiltYet("GameHeroModel::GetMaiState");
    return {};
}

bool GameHeroModel::MaiCanOpen(eHeroMaiType, int) const {
    NotBuiltYet("GameHeroModel::MaiCanOpen");
    return {};
}

std::vector<int> GameHeroModel::GetMaiProp(eHeroMaiType, int) const {
    NotBuiltYet("GameHeroModel::GetMaiProp");
    return {};
}

int GameHeroModel::GetOpenedMeridianNum() const {
    NotBuiltYet("GameHeroModel::GetOpenedMeridianNum");
    return {};
}

int GameHeroModel::GetExtraInfo(ePlayerProperty) const {
    NotBuiltYet("GameHeroModel::GetExtraInfo");
    return {};
}

void GameHeroModel::UpdateMeridianExtraInfo() { NotBuiltYet("GameHeroModel::UpdateMeridianExtraInfo"); }

std::vector<int> GameHeroModel::GetSkins() const {
    NotBuiltYet("GameHeroModel::GetSkins");
    return {};
}

int GameHeroModel::GetSkinProperty(ePlayerProperty) const {
    NotBuiltYet("GameHeroModel::GetSkinProperty");
    return {};
}

int GameHeroModel::GetSkin() const {
    NotBuiltYet("GameHeroModel::GetSkin");
    return {};
}

void GameHeroModel::SetSkin(int) { NotBuiltYet("GameHeroModel::SetSkin"); }

void GameHeroModel::SetStroy(Shared<TplStory>) { NotBuiltYet("GameHeroModel::SetStroy"); }

void GameHeroModel::SetStroy(const std::vector<Shared<TplStory>>&) { NotBuiltYet("GameHeroModel::SetStroy"); }

const std::vector<Shared<TplStory>>& GameHeroModel::GetStroys() const {
    NotBuiltYet("GameHeroModel::GetStroys");
    throw Error("not built yet");
}

void GameHeroModel::UpdateMeridianExtraInfo(eHeroMaiType) { NotBuiltYet("GameHeroModel::UpdateMeridianExtraInfo"); }

void GameHeroModel::OpenExtraInfo(ePlayerProperty, int) { NotBuiltYet("GameHeroModel::OpenExtraInfo"); }

}  // namespace selvarn
