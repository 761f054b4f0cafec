#pragma once

#include <string>

#include "client/ui/KUIBase.h"

namespace selvarn {

class Buff;

/// One line of the list of a side's statuses, on a ground as wide as its text.
class BuffDescItem : public KUIBase {
public:
    void Init();
    /// Without an icon.
    void ShowInfo(const std::string& text);
    /// Gives its width, rounded up.
    int ShowInfo(const Shared<Buff>& buff);

private:
    float ShowText(const std::string& text, bool withIcon);

    Ref<Node> tra;
    Ref<Image> imgIcon;
    Ref<Text> texDesc;
    /// The text's place beside an icon and without one, from its anchor.
    Vec2 haveImagePos;
    Vec2 noImagePos;
};

}  // namespace selvarn
