/*
 * Walks through a chain of dialogue lines. Each line is typed out, then its answers appear, and
 * the chosen one names the next line or ends the step. The line being shown is kept in `dialog`,
 * which the buttons read only when tapped, so binding them once serves the whole chain.
 */
#include "client/screens/tutorial/GuideFourUICtr.h"

#include "client/tables/tutorial/TutorialRows.h"
#include "client/ui/dialogs/DialogUICtr.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(GuideFourUICtr);

void GuideFourUICtr::RealInit() {
    InitBtnHaveSound("btn1", {this, [this] { Choose(dialog->result1); }});
    InitBtnHaveSound("btn2", {this, [this] { Choose(dialog->result2); }});
    InitBtnHaveSound("btn3", {this, [this] { Choose(dialog->result3); }});
    InitBtnHaveSound("infoShow", {this, &GuideFourUICtr::QuickShow});
    DialogUICtr::AnimateCall(imgUp, imgAnim);
}

void GuideFourUICtr::Show(const Shared<TplTutorial>& step, const Ref<Node>& target) {
    GuideUICommon::Show(step, target);
    UpdateDialog(step->dialogId);
}

void GuideFourUICtr::QuickShow() {
    // During the typing a tap only completes the text. After that it follows `result1`, but only
    // on a line whose first choice is empty; otherwise the player has to pick an answer.
    WantClose({this, [this] {
                   if (dialog->choice1.empty()) Choose(dialog->result1);
               }});
}

void GuideFourUICtr::UpdateDialog(int lineId) {
    // The old answers go before the new line is typed, as a tap on one would now follow the new
    // line's results.
    for (const Ref<Node>& button : {Ref<Node>(btn1), Ref<Node>(btn2), Ref<Node>(btn3)}) button->SetActive(false);
    dialog = TplDialog::GetTpl(lineId);
    if (!dialog) {
        Log::Error("there is no line {} in the guides' dialogues", lineId);
        return Finsh();  // Or the player would be left with a dark screen.
    }
    imgUp->SetEnabled(true);
    Type(texContent, dialog->content, {this, &GuideFourUICtr::ShowChoices});
}

void GuideFourUICtr::ShowChoices() {
    const auto show = [](const Ref<Node>& button, const Ref<Text>& label, const std::string& choice) {
        label->SetText(choice);
        button->SetActive(!choice.empty());
    };
    show(btn1, tex1, dialog->choice1);
    show(btn2, tex2, dialog->choice2);
    show(btn3, tex3, dialog->choice3);
    // It calls for a tap on the speech, which only ends a line without choices.
    imgUp->SetEnabled(dialog->choice1.empty());
}

void GuideFourUICtr::Choose(int result) {
    if (result == 0) return Finsh();
    UpdateDialog(result);
}

}  // namespace selvarn
