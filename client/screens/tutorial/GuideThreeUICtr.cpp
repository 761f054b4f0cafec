/*
 * Sizes and places a text box before typing into it, and offers the leave button only once the
 * typing is done. Without a text the box stays hidden, which is how `QuickShow` knows that a tap
 * may end the step.
 */
#include "client/screens/tutorial/GuideThreeUICtr.h"

#include "client/tables/tutorial/TutorialRows.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(GuideThreeUICtr);

void GuideThreeUICtr::RealInit() {
    InitBtnHaveSound("btnLeave", {this, &GuideThreeUICtr::Finsh});
    // Taken before a step has moved the box, or a later step would inherit the place of an earlier
    // one.
    restingPlace = rectParent->GetLocalPosition();
}

void GuideThreeUICtr::Show(const Shared<TplTutorial>& step, const Ref<Node>& target) {
    GuideUICommon::Show(step, target);
    goImage->SetActive(step->showTex == 1);
    btnLeave->SetActive(false);
    rectParent->SetActive(!step->content.empty());
    if (step->content.empty()) return;

    FillBox(rectParent, texContent, step->content);
    PlaceBox(rectParent, *step, target, restingPlace);
    Type(texContent, step->content, {this, [this, step] { btnLeave->SetActive(step->maskCanClick == 1); }});
}

void GuideThreeUICtr::QuickShow() {
    if (Playing()) return GuideUICommon::QuickShow();
    if (!rectParent->IsActiveSelf()) Finsh();
}

}  // namespace selvarn
