/*
 * Gives an item's shown name and turns its numeric source codes into lines of text, with fixed
 * places from a small table and dreamlands found by the id that is left after an offset.
 */
#include "client/tables/goods/TplItem.h"

#include "client/i18n/I18n.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "engine/base/Utf8.h"

namespace selvarn {
namespace {

constexpr int kSpecialLaneAdd = 50;
constexpr int kDropAdd = 100;

struct FixedSource {
    int code;
    const char* text;
};

constexpr FixedSource kFixedSources[] = {
    {1, "图书馆"},   {2, "商城购买"}, {3, "武魂商店购买"}, {4, "秘籍商店购买"},  {5, "神秘商店购买"},
    {6, "石碑参悟"}, {7, "丹药合成"}, {8, "特殊途径获得"}, {10, "任意幻境掉落"},
};

std::string DescribeInDreamland(int dreamlandId, std::string_view how) {
    const auto dreamland = TplDreamland::GetTpl(dreamlandId);
    return dreamland ? dreamland->name + I18n::GetText(how) : "";
}

std::string DescribeSource(int code) {
    // The larger offset must be tested first, since a code above 100 is also above 50. 103 means
    // the drops of dreamland 3, 53 its special lane.
    if (code > kDropAdd) return DescribeInDreamland(code - kDropAdd, "掉落");
    if (code > kSpecialLaneAdd) return DescribeInDreamland(code - kSpecialLaneAdd, "英雄令奖励");
    for (const FixedSource& source : kFixedSources) {
        if (source.code == code) return I18n::GetText(source.text);
    }
    return "";
}

}  // namespace

SELVARN_TABLE(TplItem);

TplItem::TplItem() {}

TplItem::TplItem(int id, std::string name, std::string desc, eGoodType type, eFiveQuationType quality)
    : type(type), name(std::move(name)), quality(quality), desc(std::move(desc)) {
    // The id belongs to a base class, so it cannot stand in the initializer list.
    this->id = id;
}

std::string TplItem::GetTplName() const { return "item"; }

const std::string& TplItem::GetName() const { return Utf8::Length(alias) >= 2 ? alias : name; }

bool TplItem::IsHeroReel() const { return id == heroReelId; }

std::string TplItem::GetSourceDesc() const {
    std::string lines;
    const char* separator = "";
    // The exchange hands out the old separator and leaves a line break for the next round, so only
    // the first entry goes without one. A code without a text still takes up an empty line.
    for (const int code : origin) lines += std::exchange(separator, "\r\n") + DescribeSource(code);
    return lines;
}

}  // namespace selvarn
