#pragma once

#include <string>

#include "client/tables/DreamEnums.h"
#include "client/tables/EffectEnums.h"
#include "engine/base/lifetime/Object.h"

namespace selvarn {

/// One option of a map event. `MapEventDealMng` carries it out.
class MapEventSelectData : public Object {
public:
    MapEventSelectData();
    /// The id is not kept.
    explicit MapEventSelectData(int id);

    MapEventSelectData& SetEffectType(eMapEventEffectType type);
    MapEventSelectData& SetEffectType(eMapEventEffectType type, int value);
    MapEventSelectData& SetEffectArea(ePowerArea area);
    MapEventSelectData& SetUseInfo(eMapEventUseType type, int useCount, int scale);
    MapEventSelectData& SetTexDescInfo(std::string text);
    MapEventSelectData& SetBtnDescInfo(std::string text);

    /// Empty for the screen's own word.
    std::string BtnDesc;
    /// A text of its own, in place of the generated one.
    std::string TexDesc;
    /// The price is `UseCount`, and `UseAddScale` more for each time that the event has been finished.
    eMapEventUseType UseType = eMapEventUseType::None;
    int UseCount = 0;
    int UseAddScale = 0;
    /// Whether a blessing lasts for the floor or for the run.
    ePowerArea EffectArea = ePowerArea::All;
    eMapEventEffectType EffectType = eMapEventEffectType::None;
    /// An amount, a percentage or an id, as the effect needs it.
    int EffectIdOrPower = 0;
    /// A shop's factor on the price of a food; 0 until it is set.
    float scaleInfo = 0;
};

}  // namespace selvarn
