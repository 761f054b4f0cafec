/*
 * Writes a hero's five properties and chooses which of two energy displays is visible. It also
 * opens the help text beside a button, for the pages built on it.
 */
#include "client/heroes/detail/HeroAttributesPage.h"

#include "client/i18n/I18n.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/heroes/TplHero.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "engine/widgets/Button.h"

namespace selvarn {

void HeroAttributesPage::UpdateProperty(int heroId) const {
    using enum ePlayerProperty;
    const auto values = GetHeroProperties(heroId);
    texHp->SetText(fmt::to_string(values.At(Hp)));
    texAp->SetText(fmt::to_string(values.At(Ap)));
    texAtk->SetText(fmt::to_string(values.At(Atk)));
    texDef->SetText(fmt::to_string(values.At(Def)));
    texMp->SetText(fmt::to_string(values.At(Mp)));

    const Shared<TplHero> row = TplHero::GetTpl(heroId);
    // Both numbers are written above, and only one node is shown: goMp for the QiZong faction,
    // goAp for the others. A hero without a template row falls to goAp.
    const bool paysWithEnergy = row && row->faction == eHeroFaction::QiZong;
    goMp->SetActive(paysWithEnergy);
    goAp->SetActive(!paysWithEnergy);
}

void HeroAttributesPage::ShowHelp(const Ref<Button>& button, std::string_view text) {
    SkillInfoDescUICtr::OpenInfo(I18n::GetText(text), button->GetNode()->GetWorldPosition(), {-100, -10});
}

}  // namespace selvarn
