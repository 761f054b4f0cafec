/*
 * Opens a panel with a hint and a callback, and hands the typed text to the callback. The submit
 * event of the field and the confirm button both end in `ConfirmBtnClick`.
 */
#include "client/ui/dialogs/InputPanelCtr.h"

#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"

namespace selvarn {

SELVARN_COMPONENT(InputPanelCtr);

void InputPanelCtr::Show(std::string placeholder, Callback callback) {
    KUISingleton::Instance().OpenPopupEnterAnim(KUIName_Common::InputPanelCtr, {placeholder, callback});
}

void InputPanelCtr::Init() {
    KUIPanel::Init();
    input = GetInput("input");
    input->onSubmit.Add({this, &InputPanelCtr::ConfirmBtnClick});
    InitBtnHaveSound("confirmBtn", {this, &InputPanelCtr::ConfirmBtnClick});
}

void InputPanelCtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // The arguments come in the order in which `Show` lists them: the hint, then the callback.
    placeholder->SetText(args.at(0).TryAs<std::string>().value_or(""));
    callback = args.at(1).TryAs<Callback>().value_or(nullptr);
}

void InputPanelCtr::ConfirmBtnClick() {
    const std::string typed = input->GetText();
    if (typed.empty()) {
        // Empty input never reaches the callback; the hint is shown as a message instead, and the
        // panel stays open.
        KMoveInfoMng::Instance().ShowInfo(placeholder->GetText());
        return;
    }
    callback(typed);
}

}  // namespace selvarn
