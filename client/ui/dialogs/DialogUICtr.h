#pragma once

#include <string>

#include "client/ui/KUIBase.h"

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
    Ref<Node> goDialog;
    Ref<Text> texInfo;
    Ref<Image> imgUp;
    Ref<Image> imgAnim;
    Ref<TypeWriterEffect> twe;
    Action<> delNext;
};

}  // namespace selvarn
