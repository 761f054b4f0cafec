/*
 * Slides two door leaves along their local x between the closed places and a point out of the way,
 * with a looping sparkle on the seal. Init has to run first: it records the places, loads the
 * sound and builds the sparkle that Close plays. Close and Open each stop the running moves of the
 * leaves before they start their own, so one may interrupt the other.
 */
#include "client/store/draw/LibraryDoors.h"

#include "client/assets/KLoad.h"
#include "client/assets/KResourceMng.h"
#include "client/assets/MaterialTool.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/figures/KTexsCtr.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "engine/audio/AudioClip.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kCloseSeconds = 0.2f;
constexpr float kUnlockDistance = 20;
constexpr float kOpenDistance = 700;
/// Of each half of the way.
constexpr float kSlideSeconds = 0.6f;
constexpr int kSparkleFrames = 24;

void Shut(const Ref<Image>& door, float place) {
    // Without this an unfinished slide would go on setting x against the closing move.
    Tweens::KillByTarget(door->GetNode());
    Tweens::MoveLocalX(door->GetNode(), place, kCloseSeconds).SetEase(Ease::Linear);
}

}  // namespace

SELVARN_COMPONENT(LibraryDoors);

void LibraryDoors::Init() {
    // Close and Open derive their targets from these two values and not from where a leaf is at
    // the moment, so interrupted moves cannot add up to a drift.
    infoOld[0] = imgMen1->GetNode()->GetLocalPosition().x;
    infoOld[1] = imgMen2->GetNode()->GetLocalPosition().x;
    OnRectChanged();
    sound = KResourceMng::Instance().LoadSound(eABType::DrawSprite, "library-door");
    InitSparkle();
}

void LibraryDoors::OnRectChanged() { GetNode()->SetLocalScale(KApp::GetSuitScale()); }

void LibraryDoors::InitSparkle() {
    for (int frame = 0; frame < kSparkleFrames; ++frame) {
        // Frames run from drawParticle_00 to drawParticle_23.
        particles.push_back(KLoad::LoadSprite(eABType::DrawSprite, fmt::format("drawParticle_{:02}", frame)));
    }
    const Ref<Node> sparkle = KLoad::GetNoneUIGo("particle1");
    // As a child of the seal, the sparkle disappears with it when Open deactivates that node.
    sparkle->SetParent(goHero->GetNode());
    sparkle->SetLocalScale(1.5f);
    sparkle->SetLocalPosition({0, 20});
    particle2 = sparkle->AddComponent<KTexsCtr>()->SetSave();
    particle2->SetLoop(true);
    particle2->AddImgae();
    particle2->SetMaterial(eCustomMaterial::Addtive);
}

void LibraryDoors::Close(bool sealed) {
    Shut(imgMen1, infoOld[0]);
    Shut(imgMen2, infoOld[1]);
    if (!sealed) return;
    // A fade left over from Open would otherwise pull the alpha back down after it is set to 1.
    Tweens::KillByTarget(goHero);
    goHero->SetAlpha(1);
    goHero->GetNode()->SetActive(true);
    particle2->PlayAnim(particles);
}

void LibraryDoors::Open(Action<> opened) {
    const Action<> hideSeal{this, [this] { goHero->GetNode()->SetActive(false); }};
    Tweens::Fade(goHero, 0, kCloseSeconds).SetEase(Ease::Linear).OnComplete(hideSeal);
    KAudioSingleton::Instance().PlayEffectAudio(sound);
    Slide(imgMen1, infoOld[0], -1, {});
    // The callback hangs on one leaf alone, so it runs once. Both leaves take the same 1.2
    // seconds.
    Slide(imgMen2, infoOld[1], 1, std::move(opened));
}

// Both distances count from the closed place. With from = -300 and direction = -1 the leaf goes to
// -320 and then to -1000, not to -1020.
void LibraryDoors::Slide(const Ref<Image>& door, float from, float direction, Action<> done) {
    const Ref<Node> leaf = door->GetNode();
    Tweens::KillByTarget(leaf);
    // First a little, as if a bolt were drawn, and then out of the way.
    Sequence(leaf)
        .Append(Tweens::MoveLocalX(leaf, from + direction * kUnlockDistance, kSlideSeconds).SetEase(Ease::OutCirc))
        .Append(Tweens::MoveLocalX(leaf, from + direction * kOpenDistance, kSlideSeconds).SetEase(Ease::InCirc))
        .OnComplete(std::move(done));
}

}  // namespace selvarn
