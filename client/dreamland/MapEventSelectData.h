#pragma once

#include <string>

#include "client/dreamland/DreamEnums.h"
#include "engine/base/Object.h"

namespace selvarn {

/// One option of a map event.
class MapEventSelectData : public Object {
public:
    /// A text of its own, for the effects that have no generated one.
    std::string TexDesc;
    eMapEventEffectType EffectType = eMapEventEffectType::None;
    /// An amount or an id, as the effect needs it.
    int EffectIdOrPower = 0;
};

}  // namespace selvarn
