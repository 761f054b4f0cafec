#pragma once

#include <vector>

#include "client/ui/Child.h"

namespace selvarn {

class Outline;
enum class eCardRightType;

/// One number on a card's face, such as its damage, with the icon of its kind.
class CardRightItemUICtr : public KUIBase {
public:
    void Init();
    /// Shows the first number, or "?" without `getCard`. Damage turns red below the second, the card's own, and green
    /// above it.
    void ShowInfo(eCardRightType kind, const std::vector<int>& numbers, bool getCard);
    void HideInfo();

private:
    void SetColors(const char* text, const char* edge);

    Child<Image> imgInfo{this, "imgInfo"};
    Child<Text> texNum{this, "texNum"};
    Ref<Outline> outline;  // Optional.
};

}  // namespace selvarn
