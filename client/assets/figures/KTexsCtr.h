#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"
#include "engine/scene/Space.h"

namespace selvarn {

class Image;
class Sprite;
enum class eCustomMaterial;

/// Shows sprites one after another on an image. A run that does not loop holds its last frame twice as long, hides
/// the image and calls the finish action; unless `SetSave` was called, the player then removes the image and itself.
class KTexsCtr : public Component {
public:
    using Frames = std::vector<Shared<Sprite>>;

    /// Plays on `image`, else on the image that it has, else on a new one; in place of a run in progress.
    /// Nothing plays without frames or on a hidden node. A single frame just stays, and never finishes.
    Ref<KTexsCtr> PlayAnim(Frames sprites, const Ref<Image>& image = {}, int startIndex = 0);
    /// Hiding also stops the run, without its finish action.
    void ShowOrHide(bool show);

    // The settings also count for a run that has begun.
    void SetLoop(bool loop);
    /// Seconds for each frame.
    void SetTimer(float seconds);
    /// Above 1, the local scale that every frame gives the image.
    void SetNoNativeSize(float scale);
    /// Whether every frame gives the image the size of its sprite, as it does by default.
    void SetHavaNativeSize(bool value);
    /// Keeps the player and its image after the last frame.
    Ref<KTexsCtr> SetSave();
    void SetFinsh(Action<> finish);

    void SetImage(Ref<Image> image);
    /// Plays from now on on a new image, hidden and not hit, on that node or else on its own.
    void AddImgae(const Ref<Node>& target = {});
    /// Does nothing before it has an image.
    void SetMaterial(eCustomMaterial material);

    /// Keeps its place in the world, or with `change` takes the parent's position, scale and rotation.
    void SetParent(const Ref<Node>& parent, bool change);
    void SetPos(Vec2 position, Space space);
    Vec2 GetPos(Space space) const;

private:
    Routine PlayFrames(Frames sprites, int startIndex);
    void ShowFrame(const Shared<Sprite>& sprite);
    void Finish();

    float timer = 0.06f;
    Ref<Image> imgInfo;
    bool isSave = false;
    bool isLoop = false;
    float nativeSize = 1;
    bool haveNativeSize = true;
    Action<> delFinsh;
    RoutineHandle cor;
};

}  // namespace selvarn
