#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Color.h"
#include "engine/input/PointerEvent.h"
#include "engine/scene/Component.h"
#include "engine/scene/Space.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class AnimationState;
class Figure;
class FigureData;
class TrackEntry;
enum class eCustomMaterial;
struct AnimationEvent;
struct Bone;

/// The view of one skeleton; `KSkelMng::GetNormalAnimObj` makes it. It is hidden until its first `PlayAnim`.
/// A view that was given no data ignores whatever needs some.
class KSkelNormalCtr : public Component, public PressHandler {
public:
    using FinishCallback = Action<Ref<KSkelNormalCtr>, Shared<TrackEntry>>;
    using EventCallback = Action<Ref<KSkelNormalCtr>, Shared<TrackEntry>, const AnimationEvent&>;

    /// Builds the figure, or builds it anew from other data; without data it hides the node.
    /// `defaultAnim` is played only by a later rebuild.
    void Init(Shared<FigureData> asset, std::string defaultAnim = {}, bool isLoop = true);
    /// Destroys the node.
    void End();

    /// A loop that is playing is not restarted. A name that the skeleton lacks loops "standby" instead, if it has that.
    /// `clearInfo` starts from the setup pose, without a blend.
    void PlayAnim(std::string_view animName, bool isLoop, bool clearInfo = false);
    bool PlayingAnim(std::string_view animName) const;
    Shared<TrackEntry> GetCurrent() const;
    Shared<AnimationState> GetCurState() const;
    /// Stops playing and goes to the setup pose.
    void ClearPosInfo();
    void SetTimeScale(float factor);
    /// The highest number among the current animation's "combo" events, and at least 1.
    int GetComboCount() const;
    /// The number in the name of a "combo" event; 0 when it has none, nothing for any other event.
    static std::optional<int> GetComboNumber(std::string_view eventName);

    void SetCustonEvent(EventCallback callback);
    /// Runs at the end of an animation, and of every loop.
    void SetCompleteFinsh(FinishCallback callback);
    /// Runs when a touch on the figure is released. Turns hit-testing on.
    void SetClick(Action<> click);
    void SetRaycastTarget(bool value);

    /// Of the figure alone, not of the node and its children. A hidden figure stands still.
    void ShowOrHide(bool show);
    bool GetShowOrHide() const;
    void SetMaterial(eCustomMaterial material);
    void SetColor(Color color);
    /// To that alpha in half a second; or at once, which gives no tween.
    Tween DoFade(float target, bool now);

    float GetWidth() const;
    float GetHeigth() const;
    Shared<const Bone> GetBone(std::string_view name);
    /// In canvas units from the view's origin; zero for a bone that it lacks.
    Vec2 GetBonePos(std::string_view name);

    /// Keeps its place in the world, and goes behind its new siblings when `first`, else in front of them.
    Ref<KSkelNormalCtr> SetParent(const Ref<Node>& parent, bool first);
    Ref<KSkelNormalCtr> SetPos(Vec2 position, Space space);
    Ref<KSkelNormalCtr> SetRotate(float degrees, Space space);
    Ref<KSkelNormalCtr> SetScale(Vec2 scale);
    Vec2 GetSkelPos(Space space) const;
    /// Mirrors a figure that stands on the right side, so that it looks to the left.
    void SetDir(bool isRight);

    void OnPointerUp(const PointerEvent& event) override;

private:
    void CustomEvent(Shared<TrackEntry> entry, const AnimationEvent& event);
    void EventFinsh(Shared<TrackEntry> entry);

    Ref<Figure> anim;
    FinishCallback delFinsh;
    EventCallback delCustom;
    Action<> delClick;
    /// The bones asked for so far, missing ones included.
    std::map<std::string, Shared<const Bone>, std::less<>> dic;
};

}  // namespace selvarn
