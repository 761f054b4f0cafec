/*
 * Fills the attributes, skill and talent of one hero. `UpdateInfo` takes the owned model or a new
 * one from the row, so missing skills and talents and levels below 1 need substitutes for display.
 * A star reply stores the new star and then runs through `UpdateInfo` again.
 */
#include "client/heroes/detail/GameHeroRightInfoUICtr.h"

#include <algorithm>

#include "client/assets/SpriteGetTool.h"
#include "client/battle/SkillModel.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetName.h"
#include "client/net/records/HeroRecords.h"
#include "client/tables/KLangeage.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/tables/heroes/TplSkill.h"
#include "engine/base/Lists.h"
#include "engine/json/Json.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

std::string NameLevel(int level, int highest) {
    // Levels count from 1 and the list of numerals from 0, so `level` must be at least 1 here.
    // With a highest level of 5, level 3 takes the numeral at index 2, and level 5 reads as the
    // full level.
    return level < highest ? KLangeage::ChinaNum().at(level - 1) + I18n::GetText("级") : I18n::GetText("满级");
}

/// What a companion will do stays a secret until his first star.
bool IsTalentSecret(const GameHeroModel& hero) {
    // This reads the hero's real level, not the one raised to 1 for display, so both 0 and 1 keep
    // the secret.
    return Contains(JsonTeamModel::huobanId, hero.GetId()) && hero.GetTalentLevel() < 2;
}

}  // namespace

SELVARN_COMPONENT(GameHeroRightInfoUICtr);

void GameHeroRightInfoUICtr::Init() {
    btnHelp = InitBtnHaveSound("btnHelpInfo", {this, &GameHeroRightInfoUICtr::BtnHelpClick});
    Hear(KNetName::CallBack::UpgradeHeroStarRes, {this, &GameHeroRightInfoUICtr::UpgradeHeroStarRes});
    HeroAttributesPage::Init();
}

void GameHeroRightInfoUICtr::Enter(int shownId) {
    HeroAttributesPage::Enter(shownId);
    UpdateInfo(shownId);
}

void GameHeroRightInfoUICtr::UpdateInfo(int shownId) {
    heroId = shownId;
    const Shared<GameHeroModel> hero = GetGameHeroModel(heroId);
    UpdateProperty(heroId);
    UpdateSkillDes(hero->GetSkill());
    UpdataTalentInfo(*hero);
}

void GameHeroRightInfoUICtr::UpdateSkillDes(const Shared<SkillModel>& skill) {
    // Without a skill, the page shows the icon for id 0, the first level and a general text.
    imgSkill->SetSprite(SpriteGetTool::GetSkillSpr(skill ? skill->id : 0));
    texSkillLevel->SetText(NameLevel(skill ? std::max(1, skill->GetLevel()) : 1, TplSkill::skillMaxLevel));
    texSkillDesc->SetText(skill ? skill->GetNormalSkillDescHaveCd(/*isMp=*/false, /*haveColor=*/false)
                                : I18n::GetText("技能描述信息"));
}

void GameHeroRightInfoUICtr::UpdataTalentInfo(const GameHeroModel& hero) {
    const Shared<TplTalent> talent = hero.GetTalent();
    // A level of 0 would make `NameLevel` ask for index -1, so it is shown as 1.
    const int level = std::max(1, hero.GetTalentLevel());
    // Without a talent there is no highest level to ask for, and `MaxStar` takes its place.
    texTalentLevel->SetText(talent ? NameLevel(level, talent->GetMaxLevel()) : NameLevel(1, TplHero::MaxStar));
    if (!talent) return texTalentDesc->SetText(I18n::GetText("天赋描述信息"));
    // Only the description is hidden for a secret talent; its level is still shown.
    texTalentDesc->SetText(IsTalentSecret(hero) ? I18n::GetText("未知天赋") : talent->GetDesc(level));
}

void GameHeroRightInfoUICtr::BtnHelpClick() { ShowHelp(btnHelp, "少年的初始属性为3名武侠的属性之和。"); }

void GameHeroRightInfoUICtr::UpgradeHeroStarRes(const Json& body) {
    GamePlayerMng& player = GamePlayerMng::Instance();
    // A hidden page can ignore the reply, because `Enter` reads the hero again when it is shown.
    if (!GetNode()->IsActiveInHierarchy() || body.Get<int>("HeroId") != heroId || !player.heroes.HaveHero(heroId))
        return;
    // Stored before the redraw, which reads the skill and talent from the player's model.
    player.HeroUpgradeStar(heroId, body.Get<int>("Star"));
    UpdateInfo(heroId);
}

}  // namespace selvarn
