/*
 * Steps through a list of story lines. `ShowInfo` creates the view when needed and shows the first
 * line; the view calls `BtnNext` for each further one. After the last line the view is hidden, the
 * finish action runs and the state is cleared.
 */
#include "client/ui/dialogs/DialogMng.h"

#include "client/assets/KLoad.h"
#include "client/core/tools/KTool.h"
#include "client/ui/dialogs/DialogUICtr.h"
#include "engine/base/Log.h"
#include "engine/bundle/Template.h"

namespace selvarn {

DialogMng::DialogMng() = default;

void DialogMng::Init() {
    if (dialogui) return;
    const Shared<Template> prefab = KLoad::LoadGo(eABType::UnlessLoginPrefab, "DialogUICtr");
    dialogui = prefab->Instantiate(KTool::GetUIParent())->GetComponent<DialogUICtr>();
    dialogui->Init({this, &DialogMng::BtnNext});
    ResetInfo();
}

void DialogMng::ShowInfo(std::vector<std::string> lines, Action<> finish) {
    Init();
    delFinsh = std::move(finish);
    if (!info.empty() || lines.empty()) return;
    info = std::move(lines);
    curIndex = 0;
    dialogui->Show(info.front());
}

void DialogMng::ShowInfo(std::string line, Action<> finish) {
    ShowInfo(std::vector{std::move(line)}, std::move(finish));
}

bool DialogMng::IsTelling() const { return !info.empty(); }

void DialogMng::BtnNext() {
    // With two lines, the first call moves `curIndex` to 1 and shows that line; the second moves
    // it to 2 and ends the dialog.
    if (++curIndex < info.size()) return dialogui->Show(info[curIndex]);
    dialogui->Hide();
    Guarded(delFinsh);
    ResetInfo();
}

void DialogMng::HideInfo() {
    if (!dialogui) return;
    dialogui->Hide();
    // Inside the finish action `curIndex` already equals the size, so this only hides the view and
    // leaves the reset to `BtnNext`.
    if (curIndex < info.size()) ResetInfo();
}

void DialogMng::ClearUI() {
    if (dialogui) dialogui->GetNode()->Destroy();
    dialogui = nullptr;
    ResetInfo();
}

void DialogMng::ResetInfo() {
    info.clear();
    curIndex = 0;
    delFinsh = nullptr;
}

}  // namespace selvarn
