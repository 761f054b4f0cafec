// The heroes and the weapons of `DreamPlayerMng`.

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/battle/SkillModel.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/base/Lists.h"

namespace selvarn {

Shared<DreamHeroModel> DreamPlayerMng::GetHero(int index) const {
    return index >= 0 && index < GetHeroLength() ? listHero[index] : nullptr;
}

std::vector<Shared<DreamHeroModel>>& DreamPlayerMng::GetHeroes() { return listHero; }

int DreamPlayerMng::GetHeroLength() const { return static_cast<int>(listHero.size()); }

std::vector<int> DreamPlayerMng::GetHeroIds() const {
    std::vector<int> ids;
    for (const auto& hero : listHero) ids.push_back(hero->GetId());
    return ids;
}

Shared<DreamHeroModel> DreamPlayerMng::GetHeroById(int heroId) const {
    Shared<DreamHeroModel> last;
    for (const auto& hero : listHero) {
        if (hero->GetId() == heroId) last = hero;
    }
    return last;
}

bool DreamPlayerMng::HaveHeroById(int heroId) const { return bool(GetHeroById(heroId)); }

Shared<GameHeroModel> DreamPlayerMng::AddHero(int heroId) {
    const Shared<GameHeroModel> owned = GamePlayerMng::Instance().heroes.GetHero(heroId);
    if (!owned) return nullptr;
    const auto hero = MakeShared<DreamHeroModel>(owned);
    OpDreamHero(hero);
    ChangeProperty(ePlayerProperty::Gold, hero->GetPlayerProperty(ePlayerProperty::Gold, false));
    ChangeProperty(ePlayerProperty::Food, hero->GetPlayerProperty(ePlayerProperty::Food, false));
    ChangeCharacter(1, hero->GetTplHero()->char1, false);
    ChangeCharacter(2, hero->GetTplHero()->char2, false);
    return owned;
}

void DreamPlayerMng::OpDreamHero(const Shared<DreamHeroModel>& hero) {
    if (!hero) return;
    listHero.push_back(hero);
    KGuideManager& guide = KGuideManager::Instance();
    const Shared<CardModel> card = hero->GetCard(GetIsMpFaction());
    if (card && guide.GetCurProgress() != GuideStage::kFirstRun) guide.GetCard(card->Tid);
}

eHeroFaction DreamPlayerMng::GetHeroFac() const {
    return listHero.empty() ? eHeroFaction::None : listHero.front()->GetTplHero()->faction;
}

bool DreamPlayerMng::GetIsMpFaction() const { return GetHeroFac() == eHeroFaction::QiZong; }

bool DreamPlayerMng::IsMp(const std::vector<int>& heroIds) {
    const Shared<TplHero> mainHero = heroIds.empty() ? nullptr : TplHero::GetTpl(heroIds.front());
    return mainHero && mainHero->faction == eHeroFaction::QiZong;
}

std::string DreamPlayerMng::GetName() const { return playerData ? Numbers().Name : ""; }

std::vector<Shared<SkillModel>> DreamPlayerMng::GetSkills() const {
    std::vector<Shared<SkillModel>> skills;
    for (const auto& hero : listHero) skills.push_back(hero->GetSkill());
    return skills;
}

void DreamPlayerMng::CutSkillCutCd(int battles) {
    for (const auto& skill : GetSkills()) skill->CutCurCd(battles);
}

void DreamPlayerMng::EnterBattle() {
    CutSkillCutCd(1);
    CutWeaponCd();
}

const std::vector<int>& DreamPlayerMng::GetWeapons() const { return listWeapon; }

bool DreamPlayerMng::HaveWeapon(eWeaponType type) const {
    const int id = static_cast<int>(type);
    return playerData && id > 0 && Contains(listWeapon, id);
}

Shared<JsonWeaponModel> DreamPlayerMng::GetWeapon(eWeaponType type) const {
    return HaveWeapon(type) ? GamePlayerMng::Instance().weapons.GetWeapon(static_cast<int>(type)) : nullptr;
}

void DreamPlayerMng::CutWeaponCd(int battles) {
    if (!playerData) return;
    for (const int id : listWeapon) {
        if (id > 0) GamePlayerMng::Instance().weapons.ChangeWeaponCd(id, -battles);
    }
}

}  // namespace selvarn
