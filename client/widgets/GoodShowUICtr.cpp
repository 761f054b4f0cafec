/*
 * Fills a single goods cell with the reward passed on opening. `Init` binds the cell, so it has to
 * come before `Enter`.
 */
#include "client/widgets/GoodShowUICtr.h"

#include "client/i18n/I18n.h"
#include "client/net/records/JsonItemModel.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {

SELVARN_COMPONENT(GoodShowUICtr);

void GoodShowUICtr::Init() {
    KUIPanel::Init();
    normal = GetGo<GoodUICtr>("GoodUICtr");
    normal->Init(&GoodUICtr::NormalShowInfo);
    GetTex("texInfo")->SetText(I18n::GetText("通关奖励"));
}

void GoodShowUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    normal->ShowInfo(args.at(0).As<Shared<JsonItemModel>>(), GoodUICtr::kOwnCount);
    // Must follow `ShowInfo`, since the name is taken from the good stored there.
    normal->ShowGoodName(true);
}

}  // namespace selvarn
