/*
 * On a pad, places the two bars beyond the design area's edges and shows them; on other screens
 * Start only hides them.
 */
#include "client/ui/effects/SuitUICtr.h"

#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "engine/render/canvas/CanvasScaler.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Screen.h"

namespace selvarn {

SELVARN_COMPONENT(SuitUICtr);

void SuitUICtr::Start() {
    Deal();
    ShowSuit(KApp::IsPad());
}

void SuitUICtr::Deal() {
    if (!KApp::IsPad()) return;
    // The bars sit half the reference height from the middle: a height of 1080 gives 540 and -540.
    const float edge = KTool::GetRootScaler()->GetReferenceResolution().y / 2;
    traTop->SetAnchoredPosition({0, edge});
    traBottom->SetAnchoredPosition({0, -edge});
    traTop->SetHeight(Screen::Size().y);
    traBottom->SetHeight(Screen::Size().y);
}

void SuitUICtr::ShowSuit(bool show) {
    traTop->SetActive(show);
    traBottom->SetActive(show);
}

}  // namespace selvarn
