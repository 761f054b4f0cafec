#pragma once

#include <string>

#include "engine/base/lifetime/Delegate.h"
#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class MapEventSelectData;
class SeededRandom;

/// An option together with all that carrying it out takes, for a script that wants to do so later.
class DealEventHelp : public Object {
public:
    DealEventHelp(Shared<MapEventSelectData> data, Action<const std::string&> delFinsh);

    void SetRange(Shared<SeededRandom> generator);
    void SetState(int style);

    Shared<MapEventSelectData> data;
    Action<const std::string&> delFinsh;
    Shared<SeededRandom> random;
    int state = 0;
};

}  // namespace selvarn
