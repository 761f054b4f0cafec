/*
 * Shows a gained hero in a popup: `Enter` loads his figure, `IeReveal` plays the light and then
 * his attack, and `Finsh` keeps alternating idle and attack. The static calls share one `Reveal`
 * record, which tells them whether a popup is open and which hero's draw is still awaited. For a
 * draw, `AwaitDraw` comes first and `ShowDraw` later. The figure, its bundle and the timers are
 * given up together in `ReleaseHero`.
 */
#include "client/heroes/list/HeroShowUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/MaterialTool.h"
#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/assets/figures/KTexsCtr.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/i18n/I18n.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/lifetime/AppState.h"
#include "engine/render/Image.h"
#include "engine/render/canvas/CanvasGroup.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/skeleton/AnimationState.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr const char* kIdle = "standby";
constexpr const char* kAttack = "attack";
/// Of the wait between two attacks.
constexpr const char* idInfo = "peopleWaitId";
constexpr float kPauseSeconds = 5;
constexpr float kLightSeconds = 0.4f;
constexpr float kFrameSeconds = 0.02f;
// Both ends count, so 3 to 25 makes at most 23 frames for each quality.
constexpr int kFirstFrame = 3;
constexpr int kLastFrame = 25;

// Kept outside the panel because a draw can be awaited before any panel exists.
struct Reveal {
    /// The open reveal; empty once it has closed, or has gone with its scene.
    Ref<HeroShowUICtr> uiCtr;
    // `ShowNormal` skips this id; `ShowDraw` and `End` set it back to 0.
    int awaitedHero = 0;
};

Ref<HeroShowUICtr>& OpenReveal() { return AppState<Reveal>::Get().uiCtr; }

}  // namespace

SELVARN_COMPONENT(HeroShowUICtr);

void HeroShowUICtr::AwaitDraw(int heroId) { AppState<Reveal>::Get().awaitedHero = heroId; }

// While hero 12 is awaited, a call for 12 does nothing, but one for 15 still opens.
void HeroShowUICtr::ShowNormal(int heroId) {
    if (heroId == AppState<Reveal>::Get().awaitedHero) return;
    OpenReveal() = KUISingleton::Instance()
                       .OpenPopup(KUIName_DreamAndGame::HeroShowUICtr, ePopupType::None, {Value(heroId)})
                       .As<HeroShowUICtr>();
}

void HeroShowUICtr::ShowDraw(int heroId, bool isItem, Action<> finish) {
    // Must come first, or `ShowNormal` would return early for this hero and leave no popup for
    // `SetDraw`.
    AwaitDraw(0);
    if (!OpenReveal()) ShowNormal(heroId);
    // Follows the opening, because `Enter` clears the finish action and hides the soul text. A
    // popup that is already open keeps its hero and only receives these two.
    OpenReveal()->SetDraw(isItem, std::move(finish));
}

void HeroShowUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnSure", {this, &HeroShowUICtr::BtnSureClick});

    effectAnimCtr = GetGo("effect")->AddComponent<KTexsCtr>()->SetSave();
    effectAnimCtr->SetTimer(kFrameSeconds);
    LoadLightFrames();

    KSkelMng& figures = KSkelMng::Instance();
    effect = figures.GetNormalAnimObj(eABType::DreamAndGameSkelCommon, "wx_sx_SkeletonData", GetGo("skelEffectPoint"));
    bg = figures.GetNormalAnimObj(eABType::DreamAndGameSkelCommon, "xinwuxia_SkeletonData", GetGo("skelBg"));
    bg->PlayAnim("animation", true);

    const Ref<Image> halo = GetImg("imgGuang");
    halo->SetMaterial(MaterialTool::GetMaterial(eCustomMaterial::Addtive));
    KTool::DoImgRotate(halo);
}

void HeroShowUICtr::LoadLightFrames() {
    using enum eThreeQuationType;
    for (const eThreeQuationType quality : {Blue, Purple, Orange}) {
        for (int frame = kFirstFrame; frame <= kLastFrame; ++frame) {
            // The number is padded to two digits, so frame 3 is looked up as 03.
            const std::string name = fmt::format("{}_{:02}", EnumName(quality), frame);
            const Shared<Sprite> sprite = KLoad::LoadSprite(eABType::DreamAndGameSpriteHeroShow, name);
            // A missing picture is skipped, and the frames after it move up without a gap.
            if (sprite) dicSpr[quality].push_back(sprite);
        }
    }
}

void HeroShowUICtr::End() {
    KUIPanel::End();
    ReleaseHero();
    // A draw that its scene has not outlasted is awaited no longer, or the next account's reveal would be left out.
    AppState<Reveal>::Get() = {};
}

void HeroShowUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    FadeIn();
    // An action left from an earlier opening is dropped without being run.
    delFinsh = nullptr;
    if (args.empty()) return;

    // The former hero must go before `bundleName` is overwritten, or his bundle could no longer be
    // unloaded.
    ReleaseHero();
    hero = TplHero::GetTpl(KTool::TranToInt(args[0]));
    texAutoChange->GetNode()->SetActive(false);
    texName->SetText(hero ? hero->GetName() : "");
    // An id without a row leaves the popup open with no name and no figure.
    if (!hero) return;

    // Stored before the load begins, so that `ReleaseHero` can give the bundle back even if the
    // figure has not arrived.
    bundleName = hero->GetABName();
    const auto reveal = [this](Shared<FigureData> figure) { cor = StartRoutine(IeReveal(std::move(figure))); };
    KSkelMng::Instance().LoadSkelByName(eSceneType::Game, bundleName, TplHero::GetAsset1Name(hero->model),
                                        {this, reveal});
}

void HeroShowUICtr::FadeIn() {
    const Ref<CanvasGroup> group = GetNode()->GetComponent<CanvasGroup>();
    // Ends a fade that is still running, so that two do not drive the same alpha.
    Tweens::KillByTarget(group);
    group->SetAlpha(0);
    Tweens::FadeGroup(group, 1, kLightSeconds).SetEase(Ease::InQuad);
}

Routine HeroShowUICtr::IeReveal(Shared<FigureData> figure) {
    people = KSkelMng::Instance().GetNormalAnimObj(std::move(figure), peoplePoint, 1);
    // Set before the first attack starts, since the end of that attack is what begins the cycle in
    // `Finsh`.
    people->SetCompleteFinsh({this, &HeroShowUICtr::Finsh});
    effect->ShowOrHide(false);
    effectAnimCtr->PlayAnim(dicSpr.GetOr(hero->GetQuality()));
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::common_addhero);
    // `ReleaseHero` stops the routine during this wait, so the lines below do not touch a figure
    // that has gone.
    co_await Seconds(kLightSeconds);

    effect->ShowOrHide(true);
    effect->PlayAnim("sx", /*isLoop=*/false, /*clearInfo=*/true);
    people->PlayAnim(kAttack, false);
}

void HeroShowUICtr::Finsh(Ref<KSkelNormalCtr> view, Shared<TrackEntry> track) {
    // The looping idle can report its ends here too; without this test each of them would queue
    // another attack.
    if (track->GetName() != kAttack) return;
    view->PlayAnim(kIdle, true);
    // The id lets `ReleaseHero` cancel the wait.
    KTool::WaitTime(kPauseSeconds, {view, [view] { view->PlayAnim(kAttack, false); }}, idInfo);
}

// The action is stored in either case; the text appears only for a hero turned into souls who has
// a table row.
void HeroShowUICtr::SetDraw(bool becameSouls, Action<> finish) {
    delFinsh = std::move(finish);
    if (!becameSouls || !hero) return;
    // The number depends on his quality alone, not on the stars he has now.
    const int souls = TplUpgradeStar::GetHeroNum(1, ToInt(hero->GetQuality()));
    texAutoChange->GetNode()->SetActive(true);
    texAutoChange->SetText(I18n::GetText("自动转化为") + KExtend::ChangeStrColor(souls, ColorConst::GreenHigh) +
                           I18n::GetText("武魂"));
}

void HeroShowUICtr::BtnSureClick() { CloseSelf(); }

void HeroShowUICtr::Exit() {
    ReleaseHero();
    // Emptied before the finish action runs, so that a `ShowDraw` from inside it opens a new popup
    // instead of using this closing one.
    OpenReveal() = nullptr;
    KUIPanel::Exit();
    // Last, so that it can go on to reveal the next hero.
    std::exchange(delFinsh, nullptr)();
}

// `Enter`, `Exit` and `End` all come here, so it must bear repeating: the exchanges leave nothing
// to free twice. The routine and timer stop first, as they use the figure, and the figure ends
// before its bundle is unloaded.
void HeroShowUICtr::ReleaseHero() {
    cor.Stop();
    Tweens::KillById(idInfo);
    if (people) std::exchange(people, nullptr)->End();
    if (!bundleName.empty()) KSkelMng::Instance().Unload(std::exchange(bundleName, {}));
}

}  // namespace selvarn
