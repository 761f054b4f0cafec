#pragma once

#include <string>

#include "client/ui/Child.h"

namespace selvarn {

class TypeWriterEffect;

/// The view of `DialogMng`: types one line out. The first tap completes the line, the next asks for another.
class DialogUICtr : public KUIBase {
public:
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
