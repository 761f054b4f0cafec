/*
 * Fills one row of a scrolling list, with the time on the left and the gain on the right.
 * ScrollCellInit stores the whole table and ScrollCellIndex picks a row from it, so a cell can
 * move to another row without new data.
 */
#include "client/store/draw/DropRecordInfoDisplay.h"

#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/tables/goods/TplItem.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// Empty for goods without a colour of their own.
std::string GetColoredName(const Shared<TplItem>& goods) {
    using enum eFiveQuationType;
    const std::map<eFiveQuationType, const char*> colors = {{Green, ColorConst::GreenHigh},
                                                            {Blue, ColorConst::Blue},
                                                            {Purple, ColorConst::Purple},
                                                            {Orange, ColorConst::Orange}};
    // A missing item and a quality outside the map both end at colors.end(). The name is then
    // dropped altogether, so a count of 3 reads "获得*3".
    const auto color = goods ? colors.find(goods->quality) : colors.end();
    return color == colors.end() ? "" : KExtend::ChangeStrColor(goods->GetName(), color->second);
}

}  // namespace

SELVARN_COMPONENT(DropRecordInfoDisplay);

void DropRecordInfoDisplay::ScrollCellInit(const std::vector<Value>& args) {
    // A value of another type becomes an empty table, for which ScrollCellIndex leaves the texts
    // alone.
    list = args.at(0).TryAs<Rows>().value_or(Rows());
}

void DropRecordInfoDisplay::ScrollCellIndex(int index) {
    if (list.empty()) return;
    const std::vector<std::int64_t>& data = list.at(index);
    const LocalTime time = KTool::TranTime(data.at(0));
    // Two digits for each part: the third of May at five past seven gives "05-03 07:05".
    text_L->SetText(fmt::format("{:02}-{:02} {:02}:{:02}", time.month, time.day, time.hour, time.minute));
    text_R->SetText(fmt::format("{}{}*{}", I18n::GetText("获得"),
                                GetColoredName(TplItem::GetTpl(static_cast<int>(data.at(1)))), data.at(2)));
}

}  // namespace selvarn
