/*
 * Fills one line of the VIP panel with the player's amount for an experience source and the
 * experience it yields.
 */
#include "client/store/vip/VipPowerItemUICtr.h"

#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/tables/store/VipRows.h"
#include "client/ui/ColorConst.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(VipPowerItemUICtr);

void VipPowerItemUICtr::UpdateInfo(const Shared<TplVipExp>& source) {
    const int amount = GamePlayerMng::Instance().vip.GetVipExp(source->id);
    texDesc->SetText(source->GetDesc(amount));
    // With an amount of 3 and a rate of 10 the text ends in (3x10), where only the 3 is coloured.
    texNum->SetText(fmt::format("{}{}({}x{})", source->GetNum(amount), I18n::GetText("经验"),
                                KTool::ChangeStrColor(amount, ColorConst::ColorVip), source->rate));
}

}  // namespace selvarn
