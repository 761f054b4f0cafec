/*
 * Fills one set of texts from either a weapon or a hero, so both overloads of ShowInfo write every
 * field and nothing of the last thing shown stays behind. Init must run first, because it fetches
 * the goods widget that both overloads use and sets the two fixed captions.
 */
#include "client/widgets/iteminfo/EquipSixUICtr.h"

#include "client/battle/SkillModel.h"
#include "client/game/GameHeroModel.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/widgets/DarkGround.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {

SELVARN_COMPONENT(EquipSixUICtr);

void EquipSixUICtr::Init() {
    goodCtr = GetGo<GoodUICtr>("GoodUICtr");
    goodCtr->Init(nullptr);
    GetTex("texOneName")->SetText(I18n::GetText("属性"));
    GetTex("texTwoName")->SetText(I18n::GetText("技能"));
}

void EquipSixUICtr::ShowOrHide(bool show) { GetNode()->SetActive(show); }

void EquipSixUICtr::ShowInfo(const Shared<JsonWeaponModel>& weapon, bool isMp) {
    goodCtr->ShowInfo(weapon, GoodUICtr::kOwnCount);
    texName->SetText(fmt::format("{} Lv.{}", weapon->GetName(), weapon->GetStar()));
    texOneInfo->SetText(weapon->GetInfoDesc(isMp));
    texTwoInfo->SetText(ForDarkGround(weapon->GetBattingDesc()));
}

void EquipSixUICtr::ShowInfo(const Shared<GameHeroModel>& hero, bool isMp) {
    goodCtr->ShowInfo(hero, GoodUICtr::kOwnCount);
    texName->SetText(hero->GetName());
    texOneInfo->SetText(hero->GetInfoDesc());
    const auto skill = hero->GetSkill();
    // A hero without a skill clears the text, or the skill of the hero or weapon shown before
    // would remain.
    texTwoInfo->SetText(skill ? skill->GetNormalSkillDescHaveCd(isMp, true) : "");
}

}  // namespace selvarn
