/*
 * Adds optional texts and a score button to the base section. Init looks the parts up once, and
 * the update methods pass over a part that was not found, so callers can chain them without
 * knowing the template.
 */
#include "client/widgets/iteminfo/EquipTwoUICtr.h"

#include "client/tables/heroes/TplHero.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(EquipTwoUICtr);

void EquipTwoUICtr::Init() {
    EquipOneUICtr::Init();
    texThree = GetOptionalTex("TexThree");
    texFour = GetOptionalTex("TexFour");
    texFaction = GetOptionalTex("texFaction");
    btnScore = InitOptionalBtn("btnScore", {this, &EquipTwoUICtr::BtnScoreClick});
    SetCaption("fromText", "出处");
}

EquipTwoUICtr& EquipTwoUICtr::UpdateThree(std::string text) {
    if (texThree) texThree->SetText(std::move(text));
    return *this;
}

EquipTwoUICtr& EquipTwoUICtr::UpdateFour(std::string text) {
    if (texFour) texFour->SetText(std::move(text));
    return *this;
}

EquipTwoUICtr& EquipTwoUICtr::UpdateFaction(std::string text) {
    if (texFaction) texFaction->SetText(std::move(text));
    return *this;
}

void EquipTwoUICtr::setScoreButtonHero(Shared<TplHero> row) {
    // The hero is kept for BtnScoreClick, which opens the popup with its id; passing null also
    // drops the earlier hero, so a click then does nothing.
    hero = std::move(row);
    if (btnScore) btnScore->GetNode()->SetActive(hero != nullptr);
}

void EquipTwoUICtr::BtnScoreClick() {
    if (hero) KUISingleton::Instance().OpenPopupNormal(KUIName_DreamAndGame::ScoreUICtr, {hero->id, /*card=*/0});
}

}  // namespace selvarn
