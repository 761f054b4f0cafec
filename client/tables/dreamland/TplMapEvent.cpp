/*
 * Supplies the stories of map events with their bracketed parts coloured, tells which event types
 * are fights, and selects the affixes that a dreamland may draw. The text fields keep their raw
 * brackets; the getters pass them through TranInfoStr.
 */
#include "client/tables/dreamland/TplMapEvent.h"

#include "client/ui/ColorConst.h"
#include "engine/base/Lists.h"
#include "engine/base/Strings.h"

namespace selvarn {

SELVARN_TABLE(TplMapEvent);
SELVARN_TABLE(TplMapAffix);

TplMapEvent::TplMapEvent() {}

TplMapEvent::TplMapEvent(int id, std::string name, eMapEventType type) : name(std::move(name)), type(type) {
    // `id` belongs to the base class, so the initializer list cannot set it.
    this->id = id;
}

std::string TplMapEvent::TranInfoStr(std::string_view text, std::string_view color) {
    // The second replacement also runs over the inserted tags, so `color` must not contain "]".
    return ReplaceAll(ReplaceAll(text, "[", fmt::format("<color={}>", color)), "]", "</color>");
}

bool TplMapEvent::IsFighting(eMapEventType kind) {
    using enum eMapEventType;
    return kind == Fighting || kind == RangeHero || kind == MainHero || kind == SaveHuoBan || kind == Boss;
}

bool TplMapEvent::IsFighting(int kind) { return IsFighting(static_cast<eMapEventType>(kind)); }

std::string TplMapEvent::GetTplName() const { return "event"; }

std::string TplMapEvent::GetDesc1() const { return TranInfoStr(desc1, ColorConst::GreenLow); }

std::string TplMapEvent::GetDesc2() const { return TranInfoStr(desc2, ColorConst::GreenLow); }

std::vector<std::string> TplMapEvent::GetDescs() const {
    // The first story is added even when it is empty, so the list has at least one entry.
    std::vector<std::string> descs{GetDesc1()};
    if (!desc2.empty()) descs.push_back(GetDesc2());
    for (const std::string& desc : moreDescs) descs.push_back(TranInfoStr(desc, ColorConst::GreenLow));
    return descs;
}

std::vector<Shared<TplMapAffix>> TplMapAffix::GetAffix(int dreamId, bool isBuff) {
    return FindAll(
        [&](const auto& affix) { return (affix.isBuff == 1) == isBuff && !Contains(affix.dreamland, dreamId); });
}

}  // namespace selvarn
