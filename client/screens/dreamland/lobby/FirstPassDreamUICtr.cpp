/*
 * Carries a good and a callback through one showing of the popup. Show packs them as arguments 0
 * and 1, Enter unpacks them in that order, and Exit consumes the callback.
 */
#include "client/screens/dreamland/lobby/FirstPassDreamUICtr.h"

#include "client/assets/MaterialTool.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/net/records/JsonItemModel.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(FirstPassDreamUICtr);

void FirstPassDreamUICtr::Show(Shared<JsonItemModel> item, Action<> finish) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Dream::FirstPassDreamUICtr, {std::move(item), std::move(finish)});
}

void FirstPassDreamUICtr::Init() {
    KUIPanel::Init();
    imgGuang->SetMaterial(MaterialTool::GetMaterial(eCustomMaterial::Addtive));
    KTool::DoImgRotate(imgGuang);
    goodui = GetGo<GoodUICtr>("GoodUICtr");
    goodui->Init(&GoodUICtr::NormalShowInfo);
}

void FirstPassDreamUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // Opened without arguments, the popup leaves the good and the callback as they are.
    if (args.empty()) return;
    delFinsh = args.size() > 1 ? args[1].TryAs<Action<>>().value_or(nullptr) : nullptr;
    if (const auto item = args[0].TryAs<Shared<JsonItemModel>>().value_or(nullptr)) {
        goodui->ShowInfo(item, GoodUICtr::kOwnCount);
    } else {
        goodui->RemoveGood(false);
    }
    goodui->ShowGoodName(false);
}

void FirstPassDreamUICtr::Exit() {
    KUIPanel::Exit();
    // The callback leaves the member before it runs, so it cannot run twice, and a callback that
    // opens this popup again does not have its successor wiped. Outside a run it is dropped here
    // uncalled.
    const Action<> finish = std::exchange(delFinsh, nullptr);
    if (DreamMapMng::Instance().OnDreaming()) finish();
}

}  // namespace selvarn
