/*
 * Swaps a hero's large figure after a delay: Show works out the model and drops the old figure,
 * InsAnim runs the spinner and restarts the timer, and Make hides the spinner and attaches the new
 * figure. They share preSkelName, which is set before the figure exists, so a repeated request
 * neither restarts the wait nor builds twice.
 */
#include "client/widgets/HeroFigure.h"

#include "client/assets/figures/KTexsCtr.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/heroes/HeroExtraRows.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/dialogs/KWaitSerUIMng.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

constexpr const char* kFigureWaitId = "heroLeftAnim";
constexpr float kSecondsBeforeFigure = 0.5f;
constexpr float kFigureScale = 1.2f;

}  // namespace

SELVARN_COMPONENT(HeroFigure);

void HeroFigure::Show(Shared<TplHero> hero) {
    const Shared<GameHeroModel> owned = GamePlayerMng::Instance().heroes.GetHero(hero->id);
    // A hero that the player does not own is looked up with skin 0.
    const std::string model = TplHeroSkin::GetModel(*hero, owned ? owned->GetSkin() : 0);
    if (model == preSkelName) return;
    preSkelName = model;
    // preAnim is null while a figure is still on its way, so only a finished one is ended here.
    if (preAnim) std::exchange(preAnim, nullptr)->End();
    InsAnim(std::move(hero));
}

void HeroFigure::InsAnim(Shared<TplHero> hero) {
    if (!loadingCtr) {
        loadingCtr = imgLoading->GetNode()->AddComponent<KTexsCtr>()->SetSave();
        loadingCtr->SetLoop(true);
    }
    loadingCtr->ShowOrHide(true);
    loadingCtr->PlayAnim(KWaitSerUIMng::Instance().GetLoadingSpr(), imgLoading);
    // Only its own: another page's figure may be on its way too.
    wait.Kill();
    wait = KTool::WaitTime(kSecondsBeforeFigure, {this, [this, hero = std::move(hero)] { Make(hero); }}, kFigureWaitId);
}

void HeroFigure::Make(const Shared<TplHero>& hero) {
    loadingCtr->ShowOrHide(false);
    preAnim = KSkelMng::Instance().GetPeopleAnimObj(hero, preSkelName, {.shadow = true});
    preAnim->SetParent(traSkel);
    preAnim->SetPos({0, 0}, Space::Self);
    preAnim->GetNode()->SetLocalScale(kFigureScale);
}

}  // namespace selvarn
