/*
 * Builds a message view from a built-in template on first use and reuses it afterwards. `ShowInfo`
 * sets the text and returns the manager, so that `SetBtnInfo` can be chained to add a button.
 */
#include "client/ui/dialogs/KCommonViewMng.h"

#include "client/core/tools/KTool.h"
#include "client/ui/KExtend.h"
#include "engine/bundle/Assets.h"
#include "engine/bundle/Template.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {

KCommonViewMng::KCommonViewMng() = default;

void KCommonViewMng::Init() {
    if (go) return;
    go = Assets::LoadBuiltIn<Template>("Prefabs/DownApp")->Instantiate(KTool::GetUIParent());
    texDesc = go->FindRecursive("TexDesc")->GetComponent<Text>();
    btnSure = go->FindRecursive("btnSure")->GetComponent<Button>();
    texBtn = btnSure->GetNode()->Find("texSure")->GetComponent<Text>();
    KExtend::AddEventOnBtnHaveSound(btnSure, {this, &KCommonViewMng::BtnFinshClick});
}

KCommonViewMng& KCommonViewMng::ShowInfo(std::string text) {
    Init();
    texDesc->SetText(std::move(text));
    // Hides the button of an earlier message; `SetBtnInfo` shows it again.
    btnSure->GetNode()->SetActive(false);
    go->SetActive(true);
    go->MoveToFront();
    return *this;
}

void KCommonViewMng::SetBtnInfo(std::string label, Action<> action) {
    texBtn->SetText(std::move(label));
    del = std::move(action);
    btnSure->GetNode()->SetActive(true);
}

void KCommonViewMng::BtnFinshClick() {
    if (!del) return;
    // The action comes last, because a retry that fails at once shows this view again.
    go->SetActive(false);
    // The exchange empties `del` before the action runs. An action that calls `SetBtnInfo` can so
    // store a new one without having it wiped afterwards.
    std::exchange(del, nullptr)();
}

}  // namespace selvarn
