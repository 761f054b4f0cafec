/*
 * Fills the panel for one hero's soul and leads on to its upgrade. Enter stores the hero's id and
 * UpdateInfo redraws from the models in GamePlayerMng, so a reply has to change the model before
 * the redraw. IsHunOk and HaveFinsh are static and take an id, so they also work for a hero who
 * isn't on show.
 */
#include "client/robot/machine/GameHeroRightRobotCtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/figures/KTexsCtr.h"
#include "client/core/tools/KTool.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/HeroLevelUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetName.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/robot/RobotRows.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "engine/json/Json.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

// Looks up the translation itself, so callers pass the plain source text.
void Explain(const Ref<Button>& button, std::string_view text) {
    SkillInfoDescUICtr::OpenInfo(I18n::GetText(text), button->GetNode()->GetWorldPosition(), {-100, 0});
}

}  // namespace

SELVARN_COMPONENT(GameHeroRightRobotCtr);

bool GameHeroRightRobotCtr::IsHunOk(int heroId) {
    const Shared<GameHeroModel> hero = GamePlayerMng::Instance().heroes.GetHero(heroId);
    // A hero without a model counts as not upgradable, just like one at the highest level.
    return hero && hero->GetHunLevel() < TplZhanHunUpgrade::MaxLevel;
}

bool GameHeroRightRobotCtr::HaveFinsh(int heroId) {
    const SoulCount souls = GamePlayerMng::Instance().heroes.GetZhanUpgradeInfo(heroId);
    return IsHunOk(heroId) && souls.owned >= souls.needed;
}

void GameHeroRightRobotCtr::Init() {
    InitBtnHaveSound("btnUpgradeHun", {this, &GameHeroRightRobotCtr::BtnUpgrade});
    btnMain = InitBtnHaveSound("btnMain", {this, &GameHeroRightRobotCtr::BtnMainClick});
    btnMair = InitBtnHaveSound("btnMair", {this, &GameHeroRightRobotCtr::BtnMairClick});
    texCtr = imgProgress->GetNode()->AddComponent<KTexsCtr>()->SetSave();
    texCtr->SetLoop(true);
    KTool::DoImgRedPoint(imgHunRedPoint, false);
    Hear(KNetName::CallBack::UpgradeZhanHunLevelRes, {this, &GameHeroRightRobotCtr::UpgradeZhanHunStarRes});
    GameHeroRightCommonUICtr::Init();
}

void GameHeroRightRobotCtr::Enter(int shownId) {
    GameHeroRightCommonUICtr::Enter(shownId);
    heroId = shownId;
    UpdateInfo();
}

void GameHeroRightRobotCtr::UpdateInfo() {
    const Shared<GameHeroModel> hero = GamePlayerMng::Instance().heroes.GetHero(heroId);
    const Shared<TplHero> row = hero ? hero->GetTplHero() : nullptr;
    const Shared<TplRobotSkill> skill = row ? TplRobotSkill::GetTpl(row->robotSkill) : nullptr;
    // A missing hero, row or skill each end up as a null skill, and the panel then keeps what it
    // showed before.
    if (!skill) return;
    const int soulLevel = hero->GetHunLevel();
    imgHeadInfo->SetSprite(row->GetHeroIcon(eHeroIconType::Yuan));
    // The closing bracket belongs to the translated word, so level 5 is built from "(5" and "级)".
    texName->SetText(row->GetName() + I18n::GetText("战魂") +
                     KExtend::ChangeStrColor(fmt::format("({}{}", soulLevel, I18n::GetText("级)")), ColorConst::White));

    const int skillLevel = hero->GetRobotLevel();
    imgSkillInfo->SetSprite(row->GetRobotIcon());
    texSkillName->SetText(skill->GetName());
    texSkillType->SetText(skill->GetSkillType());
    texSkillLevel->SetText(fmt::format("Lv{}", skillLevel));
    texSkillDesc->SetText(skill->GetDesc(soulLevel));
    // The range text is asked for from 0, so level 1 passes 0, while the description above goes by
    // the soul's level instead.
    texSkillRangeDesc->SetText(skill->GetRangeStrInfo(skillLevel - 1));
    ShowAttributes(*hero);
    ShowSouls();
}

void GameHeroRightRobotCtr::ShowAttributes(const GameHeroModel& hero) {
    using enum ePlayerProperty;
    for (const auto& [text, property] :
         {std::pair<Ref<Text>, ePlayerProperty>{texHp, Hp}, {texAtk, Atk}, {texPower, Ap}, {texDef, Def}}) {
        text->SetText(fmt::format("+{}", hero.GetPlayerProperty(property, /*withHun=*/true)));
    }
}

void GameHeroRightRobotCtr::ShowSouls() {
    const SoulCount souls = GamePlayerMng::Instance().heroes.GetZhanUpgradeInfo(heroId);
    // Divided as floats, since 3 of 10 in whole numbers would give 0 and not 0.3.
    imgProgress->SetFillAmount(static_cast<float>(souls.owned) / static_cast<float>(souls.needed));
    imgHunRedPoint->GetNode()->SetActive(HaveFinsh(heroId));
    if (souls.owned > 0) texCtr->PlayAnim(KLoad::LoadDengSprites(eThreeQuationType::Blue), imgProgress);
}

void GameHeroRightRobotCtr::BtnUpgrade() {
    const SoulCount souls = GamePlayerMng::Instance().heroes.GetZhanUpgradeInfo(heroId);
    // This check comes first, so the message about the highest level appears only when enough
    // souls are owned. An id below 1 means that no hero has been entered yet.
    if (heroId < 1 || souls.owned < souls.needed) return;
    if (!IsHunOk(heroId)) return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("已经满级"));
    HeroLevelUICtr::OpenInfo(heroId, souls.owned, souls.needed);
}

void GameHeroRightRobotCtr::BtnMainClick() {
    Explain(btnMain, "将战魂置入机关甲的任意位置，可为机关甲提供属性。战魂的属性与武侠的幻境初始属性相关。");
}

void GameHeroRightRobotCtr::BtnMairClick() { Explain(btnMair, "将战魂置入机关甲的主战位置，可为机关甲提供战斗技能。"); }

void GameHeroRightRobotCtr::UpgradeZhanHunStarRes(const Json& body) {
    // A hidden panel leaves the reply alone, model included. The reply names its own hero, who
    // need not be the one on show.
    if (!GetNode()->IsActiveInHierarchy()) return;
    GamePlayerMng::Instance().heroes.HeroUpgradeHun(body.Get<int>("HeroId"), body.Get<int>("HeroLevel"));
    UpdateInfo();
}

}  // namespace selvarn
