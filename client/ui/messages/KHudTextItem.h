#pragma once

#include <string>
#include <vector>

#include "client/ui/Child.h"
#include "engine/base/Enum.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class Graphic;
class Sprite;

/// How a floating text moves: a high rise, none before it fades, or a low rise.
SELVARN_ENUM(eHudType, None = 0, MoveBig, Fade, MoveSmall);

/// One floating text of `KHudTextMng`. It pops up on its target, rises, fades, and returns to its pool by itself.
class KHudTextItem : public KUIBase {
public:
    /// Told the kind and the target when the rise ends.
    using Callback = Action<eHudType, Ref<Node>>;

    void Init();
    void UpdateWordInfo(eHudType type, const std::string& word, const std::string& num, const std::string& color,
                        const Ref<Node>& target, Vec2 offset, Callback done);
    void UpdateIconInfo(eHudType type, const Shared<Sprite>& spr, const std::string& info, const std::string& color,
                        const Ref<Node>& target, Vec2 offset, Callback done);
    /// The font and the size of the text beside the icon.
    void SetTexIsNum(bool isNum, int size);
    void SetIconScale(float scale);

    /// Jumps up by that many lines, and starts its rise anew.
    void MoveUp(int n);
    /// Ends it early.
    void Dismiss();
    enum class Then { Stay, ReturnToPool };
    /// Fades all its graphics. Without a time that happens at once, and there are no tweens to return.
    std::vector<Tween> RealFade(float alpha, float time, Then then);

private:
    static float GetTarPos(eHudType type);

    void ShowGroup(eHudType kind, const Ref<Node>& group, Callback done);
    void StartMove(const Ref<Node>& target, Vec2 offset);
    void FlyInit();
    void FlyContinue(float lift);
    void AppendRise(Ease ease, float secondsBeforeFade, float lift = 0);
    void AnimFinsh();
    void FadeAway();
    void ReturnToPool();

    Child<Node> goWord{this, "wordInfo"};
    Child<Node> goIcon{this, "iconInfo"};
    Child<Text> texWordStr{this, "wordStrInfo"};
    Child<Text> texWordNum{this, "wordNumInfo"};
    Child<Text> texIconNum{this, "texInfo"};
    Child<Image> imgIcon{this, "imgInfo"};
    std::vector<Ref<Graphic>> listInfo;

    Vec2 xMax;     // The scale of the pop, mirrored over a mirrored target.
    Vec2 xNormal;  // The resting scale, likewise.
    Sequence se;
    std::vector<Tween> fades;
    Callback delFinsh;
    Ref<Node> parent;
    eHudType type = eHudType::None;
};

}  // namespace selvarn
