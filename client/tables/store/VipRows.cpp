/*
 * Binds the VIP rows to their tables, and turns an amount of some source into its text and its
 * experience.
 */
#include "client/tables/store/VipRows.h"

#include "client/core/tools/KTool.h"
#include "client/ui/ColorConst.h"
#include "engine/base/Strings.h"

namespace selvarn {

SELVARN_TABLE(TplVip);
SELVARN_TABLE(TplVipExp);

const std::string& TplVip::GetDesc1() const { return desc; }

std::string TplVip::GetDesc2() const { return {}; }

std::string TplVip::GetNoLookDesc() const { return "？？？？？？？？？？？？？？？？？？？？？？？？？？？？？"; }

std::string TplVipExp::GetDesc(int amount) const {
    return ReplaceAll(desc, "[1]", KTool::ChangeStrColor(amount, ColorConst::ColorVip));
}

// At a rate of 0.5, an amount of 5 makes 2.5, which counts as 2.
int TplVipExp::GetNum(int amount) const { return KTool::FloatFloor(rate * static_cast<float>(amount)); }

}  // namespace selvarn
