#pragma once

#include <string>

#include "client/ui/KUIBase.h"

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

    Ref<Image> image;
    Ref<Text> texInfo;
    Ref<RichTextAlphaUpdater> texRichDeal;
    Action<Ref<NormalMoveInfoItem>> del;
    Vec2 pos;  // In the world.
};

}  // namespace selvarn
