#pragma once

#include "client/ui/KUIBase.h"
#include "client/ui/messages/KMoveInfoMng.h"

namespace selvarn {

/// An icon with a signed number: a floating message, or standing over a property of the run.
class IconMoveInfoItem : public KUIBase {
public:
    static constexpr float kIconScale = 0.8f;

    void Init();
    /// Takes the icon of that name. Without one, the icon stays as it was.
    void Init(const std::string& icon);

    void SetSpr(const Shared<Sprite>& spr, float scale, bool hide);
    void UpdateInfo(int num);

    /// Rises, stays for `timer` seconds, fades, and then hides and calls `done`.
    void ShowInfo(const KMoveInfoMng::IconHelpInfo& info, float timer, Action<Ref<IconMoveInfoItem>> done);

private:
    void Finish();

    Ref<Image> imgIcon;
    Ref<Text> texInfo;
    Action<Ref<IconMoveInfoItem>> del;
    Vec2 pos;  // In the world.
};

}  // namespace selvarn
