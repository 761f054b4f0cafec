#pragma once

#include <string>

#include "client/ui/Child.h"

namespace selvarn {

class TypeWriterEffect;

/// The view of `DialogMng`: types one line out. The first tap completes the line, the next asks for another.
class DialogUICtr : public KUIBase {
public:
    /// The bobbing arrow and the pulsing glow with which a line asks for a tap.
    static void AnimateCall(const Ref<Image>& arrow, const Ref<Image>& glow);

    void Init(Action<> next);
    void Show(std::string line);
    void Hide();

    void BtnOtherClick();

private:
    Child<Node> goDialog{this, "btnOneClick"};
    Child<Text> texInfo{this, "texContent"};
    Child<Image> imgUp{this, "imgUp"};
    Child<Image> imgAnim{this, "imgAnim"};
    Ref<TypeWriterEffect> twe;
    Action<> delNext;
};

}  // namespace selvarn
