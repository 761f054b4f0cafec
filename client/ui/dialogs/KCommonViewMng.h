#pragma once

#include <string>

#include "client/core/MonoSingleton.h"

namespace selvarn {

class Button;
class Text;

/// The message view of the start-up, which needs no bundle: a text and at most one button.
class KCommonViewMng : public MonoSingleton<KCommonViewMng> {
public:
    /// Shows the message without a button.
    KCommonViewMng& ShowInfo(std::string text);
    /// After `ShowInfo`. A tap hides the view and runs the action once.
    void SetBtnInfo(std::string label, Action<> action);

    void BtnFinshClick();

private:
    friend MonoSingleton;
    KCommonViewMng();

    void Init();

    Ref<Node> go;
    Ref<Text> texDesc;
    Ref<Button> btnSure;
    Ref<Text> texBtn;
    Action<> del;
};

}  // namespace selvarn
