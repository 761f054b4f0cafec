/*
 * Opens a popup that compares a hero before and after his new star. Show passes the id and the
 * star, Enter looks the hero up, and two helpers write the properties and the talent. The old
 * values are not stored anywhere: they are worked out from the row of the star below.
 */
#include "client/heroes/detail/HeroUpgradeShow.h"

#include <algorithm>

#include "client/assets/SpriteGetTool.h"
#include "client/core/tools/KTool.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// A property before and after the star, without the bonuses of his skins.
void ShowGain(const GameHeroModel& hero, ePlayerProperty property, int star, std::string_view label,
              const Ref<Text>& before, const Ref<Text>& after) {
    // The part that the star does not change, shared by both sides. With a base of 500 and star
    // rows of 100 and 150, the texts show 600 and 650.
    const int base = hero.GetTplHero()->GetPlayerProperty(property) + hero.GetExtraInfo(property);
    before->SetText(fmt::format("{}{}", I18n::GetText(label), base + TplStarProps::GetProp(property, star - 1)));
    after->SetText(fmt::to_string(base + TplStarProps::GetProp(property, star)));
}

}  // namespace

SELVARN_COMPONENT(HeroUpgradeShow);

void HeroUpgradeShow::Show(int heroId, int star) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Game::HeroUpgradeShow, {heroId, star});
}

void HeroUpgradeShow::Init() {
    KUIPanel::Init();
    starInfo = GetGo("StarItem")->GetComponentsInChildren<Image>(Search::All);
    KTool::DoImgRotate(GetImg("imgZhong"));
}

void HeroUpgradeShow::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    const Shared<GameHeroModel> hero = GamePlayerMng::Instance().heroes.GetHero(KTool::TranToInt(args.at(0)));
    if (!hero) return;
    const int star = KTool::TranToInt(args.at(1));
    imgHeadInfo->SetSprite(hero->GetHeroIcon(eHeroIconType::Yuan));
    SpriteGetTool::ShowStarInfo(starInfo, star, hero->GetQuality());
    ShowProperties(*hero, star);
    ShowTalent(*hero);
}

void HeroUpgradeShow::ShowProperties(const GameHeroModel& hero, int star) {
    using enum ePlayerProperty;
    ShowGain(hero, Hp, star, "气血:", texHp, texNextHp);
    const Shared<TplStarProps> gain = TplStarProps::GetTpl(star);
    goAtk->SetActive(gain->atk > 0 || gain->def > 0);
    // Attack and defence share one pair of texts, so only one of them can be shown, and attack
    // goes first. With neither, the whole line is hidden above.
    if (gain->atk > 0) {
        ShowGain(hero, Atk, star, "攻击:", texAtk, texNextAtk);
    } else if (gain->def > 0) {
        ShowGain(hero, Def, star, "防御:", texAtk, texNextAtk);
    }
}

void HeroUpgradeShow::ShowTalent(const GameHeroModel& hero) {
    // The lower bound of 2 keeps the level before from falling under 1. A talent at 5 shows 4 and
    // 5; one at 1 shows 1 and 2.
    const int level = std::max(2, hero.GetTalentLevel());
    const std::string unit = I18n::GetText("级");
    texTalent->SetText(fmt::format("{}{}{}", I18n::GetText("天赋:"), level - 1, unit));
    texNextTalent->SetText(fmt::format("{}{}", level, unit));
    const Shared<TplTalent> talent = hero.GetTalent();
    // The description is that of the higher level, and is empty for a hero without a talent.
    texTalentDesc->SetText(fmt::format("{}{}{}{}", I18n::GetText("天赋("), level, I18n::GetText("级):"),
                                       talent ? talent->GetDesc(level) : ""));
}

}  // namespace selvarn
