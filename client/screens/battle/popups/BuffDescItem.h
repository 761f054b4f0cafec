#pragma once

#include <string>

#include "client/ui/Child.h"

namespace selvarn {

class Buff;

/// One line of the list of a side's statuses, on a ground as wide as its text.
class BuffDescItem : public KUIBase {
public:
    void Init();
    /// `iconName` is a sprite of the dreamland's, or empty for no icon.
    void ShowInfo(const std::string& text, const std::string& iconName);
    /// Gives its width, rounded up.
    int ShowInfo(const Shared<Buff>& buff);
    void ShowOrHide(bool show);
    void Hide();

private:
    float ShowText(const std::string& text, bool withIcon);

    Child<Node> tra{this, "parent"};
    Child<Image> imgIcon{this, "imgIcon"};
    Child<Text> texDesc{this, "texDesc"};
    /// The text's place beside an icon and without one, from its anchor.
    Vec2 haveImagePos;
    Vec2 noImagePos;
};

}  // namespace selvarn
