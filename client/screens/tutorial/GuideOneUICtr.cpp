/*
 * Types out one line of text; a tap on the button or the mask completes it, and the next one ends
 * the step.
 */
#include "client/screens/tutorial/GuideOneUICtr.h"

#include "client/tables/tutorial/TutorialRows.h"
#include "client/ui/dialogs/DialogUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(GuideOneUICtr);

void GuideOneUICtr::RealInit() {
    InitBtnHaveSound("btnOneClick", {this, &GuideOneUICtr::Finsh});
    DialogUICtr::AnimateCall(imgUp, imgAnim);
}

void GuideOneUICtr::Show(const Shared<TplTutorial>& step, const Ref<Node>& target) {
    GuideUICommon::Show(step, target);
    // With nothing being typed, `Finsh` ends the step inside this very call.
    if (step->content.empty()) return Finsh();
    Type(texContent, step->content, nullptr);
}

void GuideOneUICtr::QuickShow() { Finsh(); }

}  // namespace selvarn
