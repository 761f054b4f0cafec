#pragma once

#include <string>

#include "client/ui/Child.h"

namespace selvarn {

class RichTextAlphaUpdater;

/// One floating text on its strip.
class NormalMoveInfoItem : public KUIBase {
public:
    void Init();
    /// Rises, stays for most of `timer` seconds, fades as it rises on, and then hides and calls `done`.
    void ShowInfo(const std::string& text, float timer, Action<Ref<NormalMoveInfoItem>> done);

private:
    void Finish();

    Child<Image> image{this, "Image"};
    Child<Text> texInfo{this, "TexInfo"};
    Ref<RichTextAlphaUpdater> texRichDeal;
    Action<Ref<NormalMoveInfoItem>> del;
    Vec2 pos;  // In the world.
};

}  // namespace selvarn
