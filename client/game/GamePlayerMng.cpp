#include "client/game/GamePlayerMng.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void GamePlayerMng::Init(Shared<JsonPlayerModel>) { NotBuiltYet("GamePlayerMng::Init"); }

const std::string& GamePlayerMng::GetName() const {
    NotBuiltYet("GamePlayerMng::GetName");
    throw Error("not built yet");
}

void GamePlayerMng::SetName(std::string) { NotBuiltYet("GamePlayerMng::SetName"); }

Shared<Sprite> GamePlayerMng::GetHeadIcon() const {
    NotBuiltYet("GamePlayerMng::GetHeadIcon");
    return {};
}

Shared<Sprite> GamePlayerMng::GetHeadIcon(eHeroIconType, int) {
    NotBuiltYet("GamePlayerMng::GetHeadIcon");
    return {};
}

void GamePlayerMng::OpGold(int) { NotBuiltYet("GamePlayerMng::OpGold"); }

void GamePlayerMng::OpDammon(int) { NotBuiltYet("GamePlayerMng::OpDammon"); }

bool GamePlayerMng::HaveDammon(int) const {
    NotBuiltYet("GamePlayerMng::HaveDammon");
    return {};
}

void GamePlayerMng::SetAp(Shared<JsonApModel>) { NotBuiltYet("GamePlayerMng::SetAp"); }

void GamePlayerMng::AddGood(const Goods&) { NotBuiltYet("GamePlayerMng::AddGood"); }

void GamePlayerMng::RemoveGood(const Goods&) { NotBuiltYet("GamePlayerMng::RemoveGood"); }

void GamePlayerMng::RemoveGood(const Shared<JsonItemModel>&) { NotBuiltYet("GamePlayerMng::RemoveGood"); }

Shared<JsonItemModel> GamePlayerMng::GetGood(int) const {
    NotBuiltYet("GamePlayerMng::GetGood");
    return {};
}

int GamePlayerMng::GetGoodNum(int) const {
    NotBuiltYet("GamePlayerMng::GetGoodNum");
    return {};
}

bool GamePlayerMng::HaveGood(int) const {
    NotBuiltYet("GamePlayerMng::HaveGood");
    return {};
}

Shared<JsonItemModel> GamePlayerMng::GetHeroItem(int) const {
    NotBuiltYet("GamePlayerMng::GetHeroItem");
    return {};
}

Shared<JsonItemModel> GamePlayerMng::GetCardItem(int) const {
    NotBuiltYet("GamePlayerMng::GetCardItem");
    return {};
}

Shared<JsonItemModel> GamePlayerMng::GetWeaponItem(int) const {
    NotBuiltYet("GamePlayerMng::GetWeaponItem");
    return {};
}

bool GamePlayerMng::HaveHeroItem(int) const {
    NotBuiltYet("GamePlayerMng::HaveHeroItem");
    return {};
}

GamePlayerMng::Goods GamePlayerMng::GetGoods(eGoodType, int) const {
    NotBuiltYet("GamePlayerMng::GetGoods");
    return {};
}

GamePlayerMng::Goods GamePlayerMng::GetGoods(const std::vector<int>&) const {
    NotBuiltYet("GamePlayerMng::GetGoods");
    return {};
}

GamePlayerMng::Goods GamePlayerMng::GetGoods(eBagType) const {
    NotBuiltYet("GamePlayerMng::GetGoods");
    return {};
}

bool GamePlayerMng::GetHaveBagGood() const {
    NotBuiltYet("GamePlayerMng::GetHaveBagGood");
    return {};
}

int GamePlayerMng::CardItemIsEnough(int) const {
    NotBuiltYet("GamePlayerMng::CardItemIsEnough");
    return {};
}

int GamePlayerMng::HeroItemIsEnough(int) const {
    NotBuiltYet("GamePlayerMng::HeroItemIsEnough");
    return {};
}

GamePlayerMng::Goods GamePlayerMng::GetItems(eThreeQuationType, bool, int, int) const {
    NotBuiltYet("GamePlayerMng::GetItems");
    return {};
}

void GamePlayerMng::AddCard(Shared<JsonCardModel>) { NotBuiltYet("GamePlayerMng::AddCard"); }

bool GamePlayerMng::IsHaveCard(int) const {
    NotBuiltYet("GamePlayerMng::IsHaveCard");
    return {};
}

Shared<JsonCardModel> GamePlayerMng::GetCard(int) const {
    NotBuiltYet("GamePlayerMng::GetCard");
    return {};
}

std::vector<Shared<JsonCardModel>> GamePlayerMng::GetCards() const {
    NotBuiltYet("GamePlayerMng::GetCards");
    return {};
}

void GamePlayerMng::SetWeapon(Shared<JsonWeaponModel>) { NotBuiltYet("GamePlayerMng::SetWeapon"); }

void GamePlayerMng::ChangeWeaponCd(int, int, bool) { NotBuiltYet("GamePlayerMng::ChangeWeaponCd"); }

bool GamePlayerMng::IsHaveWeapon(int) const {
    NotBuiltYet("GamePlayerMng::IsHaveWeapon");
    return {};
}

Shared<JsonWeaponModel> GamePlayerMng::GetWeapon(int) const {
    NotBuiltYet("GamePlayerMng::GetWeapon");
    return {};
}

GamePlayerMng::Weapons& GamePlayerMng::GetAllWeapon() const {
    NotBuiltYet("GamePlayerMng::GetAllWeapon");
    throw Error("not built yet");
}

int GamePlayerMng::GetWeaponCount() const {
    NotBuiltYet("GamePlayerMng::GetWeaponCount");
    return {};
}

GamePlayerMng::Weapons GamePlayerMng::GetAllCanEquipWeapon(const std::vector<int>&) const {
    NotBuiltYet("GamePlayerMng::GetAllCanEquipWeapon");
    return {};
}

std::vector<int> GamePlayerMng::GetAllWeaponItemId() const {
    NotBuiltYet("GamePlayerMng::GetAllWeaponItemId");
    return {};
}

bool GamePlayerMng::IsWeaponMaxStar(int) const {
    NotBuiltYet("GamePlayerMng::IsWeaponMaxStar");
    return {};
}

void GamePlayerMng::OpMap(Maps, bool) { NotBuiltYet("GamePlayerMng::OpMap"); }

GamePlayerMng::Maps GamePlayerMng::GetAllMaps() const {
    NotBuiltYet("GamePlayerMng::GetAllMaps");
    return {};
}

GamePlayerMng::Maps GamePlayerMng::GetConDreamMaps(int) const {
    NotBuiltYet("GamePlayerMng::GetConDreamMaps");
    return {};
}

bool GamePlayerMng::HaveDreamMap(int) const {
    NotBuiltYet("GamePlayerMng::HaveDreamMap");
    return {};
}

int GamePlayerMng::GetMapIndex(const Shared<JsonMapModel>&) const {
    NotBuiltYet("GamePlayerMng::GetMapIndex");
    return {};
}

void GamePlayerMng::UpdateHero(Shared<JsonHeroModel>) { NotBuiltYet("GamePlayerMng::UpdateHero"); }

void GamePlayerMng::HeroUpgradeStar(int, int) { NotBuiltYet("GamePlayerMng::HeroUpgradeStar"); }

void GamePlayerMng::HeroUpgradeHun(int, int) { NotBuiltYet("GamePlayerMng::HeroUpgradeHun"); }

Shared<GameHeroModel> GamePlayerMng::GetHero(int) const {
    NotBuiltYet("GamePlayerMng::GetHero");
    return {};
}

bool GamePlayerMng::HaveHero(int) const {
    NotBuiltYet("GamePlayerMng::HaveHero");
    return {};
}

int GamePlayerMng::GetHeroStar(int) const {
    NotBuiltYet("GamePlayerMng::GetHeroStar");
    return {};
}

int GamePlayerMng::GetHaveHeroCount() const {
    NotBuiltYet("GamePlayerMng::GetHaveHeroCount");
    return {};
}

const GamePlayerMng::Heroes& GamePlayerMng::GetHeros() const {
    NotBuiltYet("GamePlayerMng::GetHeros");
    throw Error("not built yet");
}

GamePlayerMng::Heroes GamePlayerMng::GetHeros(eHeroFaction, eThreeQuationType, bool) const {
    NotBuiltYet("GamePlayerMng::GetHeros");
    return {};
}

GamePlayerMng::Heroes GamePlayerMng::GetHerosUnLess(eHeroFaction) const {
    NotBuiltYet("GamePlayerMng::GetHerosUnLess");
    return {};
}

std::vector<int> GamePlayerMng::GetHaveHeros(eHeroFaction) const {
    NotBuiltYet("GamePlayerMng::GetHaveHeros");
    return {};
}

std::vector<int> GamePlayerMng::GetAllHeros(eHeroFaction, bool, const Heroes&, int&) const {
    NotBuiltYet("GamePlayerMng::GetAllHeros");
    return {};
}

std::vector<int> GamePlayerMng::SortHero(const std::vector<int>&) const {
    NotBuiltYet("GamePlayerMng::SortHero");
    return {};
}

bool GamePlayerMng::DoesFactionOpened(eHeroFaction) const {
    NotBuiltYet("GamePlayerMng::DoesFactionOpened");
    return {};
}

bool GamePlayerMng::DoesSkinOpened() const {
    NotBuiltYet("GamePlayerMng::DoesSkinOpened");
    return {};
}

void GamePlayerMng::UpdateArmyHero(std::vector<Shared<JsonTeamModel>>) { NotBuiltYet("GamePlayerMng::UpdateArmyHero"); }

void GamePlayerMng::CheckArmyInfo() { NotBuiltYet("GamePlayerMng::CheckArmyInfo"); }

Shared<JsonTeamModel> GamePlayerMng::GetTeam(int) const {
    NotBuiltYet("GamePlayerMng::GetTeam");
    return {};
}

std::vector<int> GamePlayerMng::GetArmyHeros(int) const {
    NotBuiltYet("GamePlayerMng::GetArmyHeros");
    return {};
}

std::vector<int> GamePlayerMng::GetArmyHeroIds() const {
    NotBuiltYet("GamePlayerMng::GetArmyHeroIds");
    return {};
}

std::string GamePlayerMng::strWarming() {
    NotBuiltYet("GamePlayerMng::strWarming");
    return {};
}

void GamePlayerMng::UpdateStroy(OrderedMap<int, Shared<JsonStoryModel>>) { NotBuiltYet("GamePlayerMng::UpdateStroy"); }

void GamePlayerMng::FetchStoryStroy(int) { NotBuiltYet("GamePlayerMng::FetchStoryStroy"); }

Shared<JsonStoryModel> GamePlayerMng::GetStroyModel(int) const {
    NotBuiltYet("GamePlayerMng::GetStroyModel");
    return {};
}

int GamePlayerMng::GetStroyStatus(int) const {
    NotBuiltYet("GamePlayerMng::GetStroyStatus");
    return {};
}

int GamePlayerMng::GetHeroFinshStoryCount() const {
    NotBuiltYet("GamePlayerMng::GetHeroFinshStoryCount");
    return {};
}

void GamePlayerMng::UpdateTalent() { NotBuiltYet("GamePlayerMng::UpdateTalent"); }

int GamePlayerMng::GetTalentSelfInfo(eHeroFaction, ePlayerProperty) const {
    NotBuiltYet("GamePlayerMng::GetTalentSelfInfo");
    return {};
}

int GamePlayerMng::GetPlayerExtraInfo(eHeroFaction, ePlayerProperty) const {
    NotBuiltYet("GamePlayerMng::GetPlayerExtraInfo");
    return {};
}

int GamePlayerMng::GetCardRealPrice(const Shared<JsonCardModel>&, int) const {
    NotBuiltYet("GamePlayerMng::GetCardRealPrice");
    return {};
}

float GamePlayerMng::GetCardExtraRange(eHeroFaction) const {
    NotBuiltYet("GamePlayerMng::GetCardExtraRange");
    return {};
}

float GamePlayerMng::GetEventAddOneRange(eMapEventType) const {
    NotBuiltYet("GamePlayerMng::GetEventAddOneRange");
    return {};
}

int GamePlayerMng::GetAltarEffectNum(eMapEventEffectType) const {
    NotBuiltYet("GamePlayerMng::GetAltarEffectNum");
    return {};
}

int GamePlayerMng::GetMaxDreamlandId() const {
    NotBuiltYet("GamePlayerMng::GetMaxDreamlandId");
    return {};
}

int GamePlayerMng::GetDreamlandProgress(int) const {
    NotBuiltYet("GamePlayerMng::GetDreamlandProgress");
    return {};
}

bool GamePlayerMng::GetIsOpenDream(int) const {
    NotBuiltYet("GamePlayerMng::GetIsOpenDream");
    return {};
}

int GamePlayerMng::GetDreamlandMaxOpenId() const {
    NotBuiltYet("GamePlayerMng::GetDreamlandMaxOpenId");
    return {};
}

int GamePlayerMng::GetDreamlandMaxFloor(int) const {
    NotBuiltYet("GamePlayerMng::GetDreamlandMaxFloor");
    return {};
}

Shared<JsonDreamlandModel> GamePlayerMng::GetDreamlandModel(int) const {
    NotBuiltYet("GamePlayerMng::GetDreamlandModel");
    return {};
}

std::vector<int> GamePlayerMng::GetDreamlandAwardFetch(int) const {
    NotBuiltYet("GamePlayerMng::GetDreamlandAwardFetch");
    return {};
}

void GamePlayerMng::SetDreamlandAwardFetch(int, std::vector<int>) {
    NotBuiltYet("GamePlayerMng::SetDreamlandAwardFetch");
}

int GamePlayerMng::GetDreamlandEventIndex(const TplDreamlandEvent&) {
    NotBuiltYet("GamePlayerMng::GetDreamlandEventIndex");
    return {};
}

int GamePlayerMng::GetDreamlandEventInfo(int, int) const {
    NotBuiltYet("GamePlayerMng::GetDreamlandEventInfo");
    return {};
}

int GamePlayerMng::GetDreamlandEventInfoByEvent(const TplDreamlandEvent&) const {
    NotBuiltYet("GamePlayerMng::GetDreamlandEventInfoByEvent");
    return {};
}

int GamePlayerMng::GetDreamlandEventInfoByEvent(int, eDreamGoalType) const {
    NotBuiltYet("GamePlayerMng::GetDreamlandEventInfoByEvent");
    return {};
}

int GamePlayerMng::GetDreamlandEventPoint(int) const {
    NotBuiltYet("GamePlayerMng::GetDreamlandEventPoint");
    return {};
}

int GamePlayerMng::GetEnterDreamCount(int) const {
    NotBuiltYet("GamePlayerMng::GetEnterDreamCount");
    return {};
}

bool GamePlayerMng::GetDreamlandEventState(const TplDreamlandReward&) const {
    NotBuiltYet("GamePlayerMng::GetDreamlandEventState");
    return {};
}

void GamePlayerMng::SetDreamlandEventState(int) { NotBuiltYet("GamePlayerMng::SetDreamlandEventState"); }

Shared<DailyDreamlandModel> GamePlayerMng::GetDailyDreamland() const {
    NotBuiltYet("GamePlayerMng::GetDailyDreamland");
    return {};
}

void GamePlayerMng::SetDreamDaily(Shared<DailyDreamlandModel>) { NotBuiltYet("GamePlayerMng::SetDreamDaily"); }

int GamePlayerMng::DreamlandGetTutorialProgress(int) const {
    NotBuiltYet("GamePlayerMng::DreamlandGetTutorialProgress");
    return {};
}

bool GamePlayerMng::DreamlandHaveTutorial(int) const {
    NotBuiltYet("GamePlayerMng::DreamlandHaveTutorial");
    return {};
}

void GamePlayerMng::SetDreamlandMap(std::string) { NotBuiltYet("GamePlayerMng::SetDreamlandMap"); }

void GamePlayerMng::SetDreamlandPlayer(std::string) { NotBuiltYet("GamePlayerMng::SetDreamlandPlayer"); }

Shared<CacheDreamlandMapData> GamePlayerMng::GetDreamlandMap() const {
    NotBuiltYet("GamePlayerMng::GetDreamlandMap");
    return {};
}

Shared<CacheDreamlandMapData> GamePlayerMng::TranMapInfo(std::string_view) const {
    NotBuiltYet("GamePlayerMng::TranMapInfo");
    return {};
}

Shared<CacheDreamlandPlayerData> GamePlayerMng::GetDreamlandPlayer() const {
    NotBuiltYet("GamePlayerMng::GetDreamlandPlayer");
    return {};
}

int GamePlayerMng::GetVipExp(int) const {
    NotBuiltYet("GamePlayerMng::GetVipExp");
    return {};
}

int GamePlayerMng::GetVipAllExp() const {
    NotBuiltYet("GamePlayerMng::GetVipAllExp");
    return {};
}

Shared<TplVip> GamePlayerMng::GetCurVip() const {
    NotBuiltYet("GamePlayerMng::GetCurVip");
    return {};
}

Shared<TplVip> GamePlayerMng::GetNextVip() const {
    NotBuiltYet("GamePlayerMng::GetNextVip");
    return {};
}

std::vector<int> GamePlayerMng::GetVipState() const {
    NotBuiltYet("GamePlayerMng::GetVipState");
    return {};
}

void GamePlayerMng::UpdtaeAchieveInfo(const AchieveInfo&) { NotBuiltYet("GamePlayerMng::UpdtaeAchieveInfo"); }

void GamePlayerMng::UpdateRefreshDreamlandAchieve(std::vector<std::vector<int>>) {
    NotBuiltYet("GamePlayerMng::UpdateRefreshDreamlandAchieve");
}

int GamePlayerMng::GetAchievePoint(int) const {
    NotBuiltYet("GamePlayerMng::GetAchievePoint");
    return {};
}

std::vector<Shared<TplAchievement>> GamePlayerMng::GetAchievements(eAchieveType) const {
    NotBuiltYet("GamePlayerMng::GetAchievements");
    return {};
}

std::vector<Shared<TplAchievementAwards>> GamePlayerMng::GetAchieveInfo() const {
    NotBuiltYet("GamePlayerMng::GetAchieveInfo");
    return {};
}

bool GamePlayerMng::HaveAchieveGet() const {
    NotBuiltYet("GamePlayerMng::HaveAchieveGet");
    return {};
}

void GamePlayerMng::SetAchieveState(int) { NotBuiltYet("GamePlayerMng::SetAchieveState"); }

void GamePlayerMng::CheckOpenRobot(int) { NotBuiltYet("GamePlayerMng::CheckOpenRobot"); }

Shared<JsonMachineModel> GamePlayerMng::GetMachine() const {
    NotBuiltYet("GamePlayerMng::GetMachine");
    return {};
}

void GamePlayerMng::UpdateMachine(Shared<JsonMachineModel>) { NotBuiltYet("GamePlayerMng::UpdateMachine"); }

Shared<JsonArenaInfoModel> GamePlayerMng::GetArenaInfo() const {
    NotBuiltYet("GamePlayerMng::GetArenaInfo");
    return {};
}

void GamePlayerMng::UpdateArenaInfo(Shared<JsonArenaInfoModel>) { NotBuiltYet("GamePlayerMng::UpdateArenaInfo"); }

void GamePlayerMng::UpdateReplay(std::vector<Shared<JsonReplayModel>>) { NotBuiltYet("GamePlayerMng::UpdateReplay"); }

void GamePlayerMng::UpdateRobotEquip(OrderedMap<int, Shared<JsonEquipModel>>) {
    NotBuiltYet("GamePlayerMng::UpdateRobotEquip");
}

Shared<JsonEquipModel> GamePlayerMng::GetRobotEquipBySlotId(int) const {
    NotBuiltYet("GamePlayerMng::GetRobotEquipBySlotId");
    return {};
}

std::vector<int> GamePlayerMng::GetRobotPageEquips(int) const {
    NotBuiltYet("GamePlayerMng::GetRobotPageEquips");
    return {};
}

std::vector<int> GamePlayerMng::GetRobotAllPageEquips(const std::vector<int>&) const {
    NotBuiltYet("GamePlayerMng::GetRobotAllPageEquips");
    return {};
}

float GamePlayerMng::GetTopUpCount() const {
    NotBuiltYet("GamePlayerMng::GetTopUpCount");
    return {};
}

bool GamePlayerMng::IsFirstTopUp(int) const {
    NotBuiltYet("GamePlayerMng::IsFirstTopUp");
    return {};
}

bool GamePlayerMng::IsFirstTopUpFetched() const {
    NotBuiltYet("GamePlayerMng::IsFirstTopUpFetched");
    return {};
}

bool GamePlayerMng::DoesFirstTopUpHeroOpened() const {
    NotBuiltYet("GamePlayerMng::DoesFirstTopUpHeroOpened");
    return {};
}

int GamePlayerMng::GetGiftPackNum(int) const {
    NotBuiltYet("GamePlayerMng::GetGiftPackNum");
    return {};
}

int GamePlayerMng::GetGiftPackLeftDay(int) const {
    NotBuiltYet("GamePlayerMng::GetGiftPackLeftDay");
    return {};
}

bool GamePlayerMng::IsGiftPackInvalid(int) const {
    NotBuiltYet("GamePlayerMng::IsGiftPackInvalid");
    return {};
}

int GamePlayerMng::GetSpecialStoreWatchNum(int) const {
    NotBuiltYet("GamePlayerMng::GetSpecialStoreWatchNum");
    return {};
}

int GamePlayerMng::GetBallAdsCount(int) const {
    NotBuiltYet("GamePlayerMng::GetBallAdsCount");
    return {};
}

void GamePlayerMng::UpdateTaskInfo(Shared<JsonTaskModel>) { NotBuiltYet("GamePlayerMng::UpdateTaskInfo"); }

bool GamePlayerMng::GetTaskStates() const {
    NotBuiltYet("GamePlayerMng::GetTaskStates");
    return {};
}

std::vector<Shared<JsonMailModel>> GamePlayerMng::GetEmails() const {
    NotBuiltYet("GamePlayerMng::GetEmails");
    return {};
}

bool GamePlayerMng::HaveEmailGet() const {
    NotBuiltYet("GamePlayerMng::HaveEmailGet");
    return {};
}

std::vector<Shared<EventModel>> GamePlayerMng::GetEvents() const {
    NotBuiltYet("GamePlayerMng::GetEvents");
    return {};
}

bool GamePlayerMng::DoesEventExist(eEventType) const {
    NotBuiltYet("GamePlayerMng::DoesEventExist");
    return {};
}

Shared<RollingMsgModel> GamePlayerMng::GetRollingMsg() const {
    NotBuiltYet("GamePlayerMng::GetRollingMsg");
    return {};
}

void GamePlayerMng::SetRollingMsg(Shared<RollingMsgModel>) { NotBuiltYet("GamePlayerMng::SetRollingMsg"); }

void GamePlayerMng::UpdateSteleInfo(OrderedMap<int, Shared<JsonSteleModel>>, int) {
    NotBuiltYet("GamePlayerMng::UpdateSteleInfo");
}

GamePlayerMng::GamePlayerMng() {}

void GamePlayerMng::AddTalent(int, float, float) { NotBuiltYet("GamePlayerMng::AddTalent"); }

void GamePlayerMng::AddFactionTalent(int, float, float) { NotBuiltYet("GamePlayerMng::AddFactionTalent"); }

void GamePlayerMng::OpTalentSlefInfo(eHeroFaction, ePlayerProperty, int) {
    NotBuiltYet("GamePlayerMng::OpTalentSlefInfo");
}

void GamePlayerMng::OpTalentCardPrice(eCardFaction, int) { NotBuiltYet("GamePlayerMng::OpTalentCardPrice"); }

void GamePlayerMng::OpTalentCardRange(eHeroFaction, float) { NotBuiltYet("GamePlayerMng::OpTalentCardRange"); }

void GamePlayerMng::OpTalentEventSelectRange(eMapEventType, float) {
    NotBuiltYet("GamePlayerMng::OpTalentEventSelectRange");
}

void GamePlayerMng::OpTalentAltarNumInFo(eMapEventEffectType, int) {
    NotBuiltYet("GamePlayerMng::OpTalentAltarNumInFo");
}

Shared<GiftPackModel> GamePlayerMng::GetGiftPack(int) const {
    NotBuiltYet("GamePlayerMng::GetGiftPack");
    return {};
}

}  // namespace selvarn
