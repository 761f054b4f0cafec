/*
 * Steps an `Image` through a list of sprites with a coroutine. `PlayAnim` settles which image to
 * use, shows the first frame at once and starts `PlayFrames`, which waits `timer` seconds after
 * each frame and ends in `Finish`. `cor` holds the one run in progress and is stopped before
 * another begins, so two runs never compete for the image.
 */
#include "client/assets/figures/KTexsCtr.h"

#include "client/assets/MaterialTool.h"
#include "engine/base/Lists.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Node.h"

namespace selvarn {

SELVARN_COMPONENT(KTexsCtr);

Ref<KTexsCtr> KTexsCtr::PlayAnim(Frames sprites, const Ref<Image>& image, int startIndex) {
    if (image) imgInfo = image;
    if (!imgInfo) AddImgae();
    // A call that ends here has already taken over `image`, and it leaves a run in progress going.
    if (sprites.empty() || !GetNode()->IsActiveInHierarchy()) return this;

    cor.Stop();
    // With a start index outside the list, a looping call ends here with the old run stopped, as
    // it would have no frame to return to. Without a loop, a list of several sprites still starts
    // the routine, which shows nothing, waits once and finishes.
    if (HasIndex(sprites, startIndex)) {
        imgInfo->SetEnabled(true);
        ShowFrame(sprites[startIndex]);
    } else if (isLoop) {
        return this;
    }
    if (sprites.size() > 1) cor = StartRoutine(PlayFrames(std::move(sprites), startIndex));
    return this;
}

void KTexsCtr::ShowOrHide(bool show) {
    if (imgInfo) imgInfo->SetEnabled(show);
    if (!show) cor.Stop();
}

void KTexsCtr::SetLoop(bool loop) { isLoop = loop; }

void KTexsCtr::SetTimer(float seconds) { timer = seconds; }

void KTexsCtr::SetNoNativeSize(float scale) { nativeSize = scale; }

void KTexsCtr::SetHavaNativeSize(bool value) { haveNativeSize = value; }

Ref<KTexsCtr> KTexsCtr::SetSave() {
    isSave = true;
    return this;
}

void KTexsCtr::SetFinsh(Action<> finish) { delFinsh = std::move(finish); }

void KTexsCtr::SetImage(Ref<Image> image) { imgInfo = std::move(image); }

void KTexsCtr::AddImgae(const Ref<Node>& target) {
    imgInfo = (target ? target.Get() : GetNode())->AddComponent<Image>();
    imgInfo->SetEnabled(false);
    imgInfo->SetHitTarget(false);
}

void KTexsCtr::SetMaterial(eCustomMaterial material) {
    if (imgInfo) imgInfo->SetMaterial(MaterialTool::GetMaterial(material));
}

void KTexsCtr::SetParent(const Ref<Node>& parent, bool change) {
    GetNode()->SetParent(parent, Keep::World);
    if (!change) return;
    GetNode()->SetLocalPosition({0, 0});
    GetNode()->SetLocalScale(1);
    GetNode()->SetLocalRotation(0);
}

void KTexsCtr::SetPos(Vec2 position, Space space) { SetPosition(*GetNode(), position, space); }

Vec2 KTexsCtr::GetPos(Space space) const { return GetPosition(*GetNode(), space); }

Routine KTexsCtr::PlayFrames(Frames sprites, int startIndex) {
    // A loop returns to `startIndex` and not to 0: three frames started at 1 run 1, 2, 1, 2.
    // Without a loop, three frames from 0 at 0.06 seconds each reach `Finish` after 0.24 seconds,
    // counting the extra wait at the end.
    for (int index = startIndex; HasIndex(sprites, index);) {
        // An image that has gone during a wait ends the run without the finish action.
        if (!imgInfo) co_return;
        ShowFrame(sprites[index]);
        if (nativeSize > 1) imgInfo->GetNode()->SetLocalScale(nativeSize);
        co_await Seconds(timer);
        if (++index == std::ssize(sprites) && isLoop) index = startIndex;
    }
    co_await Seconds(timer);
    Finish();
}

void KTexsCtr::ShowFrame(const Shared<Sprite>& sprite) {
    imgInfo->SetSprite(sprite);
    if (haveNativeSize) imgInfo->SetNativeSize();
}

void KTexsCtr::Finish() {
    // The routine itself is calling this as its last step, so its handle is dropped and not
    // stopped.
    cor = {};
    if (imgInfo) imgInfo->SetEnabled(false);
    if (!isSave) {
        if (imgInfo) imgInfo->Destroy();
        Destroy();
    }
    // The action comes last so that it can start a new run on a player that is kept; hiding the
    // image after it would hide that run.
    delFinsh();
}

}  // namespace selvarn
