#pragma once

#include <string>

#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class DreamInfo;
class TplMapAffix;

/// The affixes of the loaded run, by their type in MapAffix.h. Only a run from a treasure map has any, and the daily
/// one.
class RunAffixes {
public:
    /// `run` is none while no run is loaded.
    explicit RunAffixes(const Shared<DreamInfo>& run);

    /// Whether the run is of a kind that has affixes.
    bool HaveMapAffix() const;
    /// Empty for any other run.
    OrderedMap<int, Shared<TplMapAffix>> GetDreamAffix() const;
    /// The sum of the run's affixes of that type; 0 without a run.
    float GetMapAffixValue(int type) const;
    bool HaveMapAffixValue(int type) const;
    std::string GetMapMapAffixDesc() const;

private:
    const Shared<DreamInfo>& run;
};

}  // namespace selvarn
