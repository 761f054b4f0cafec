#pragma once

#include "engine/base/Object.h"
#include "engine/json/Json.h"

namespace selvarn {

/// The time-limited events that the server runs. None of its keys is read yet.
class EventsModel : public Object {
public:
    SELVARN_JSON();
};

}  // namespace selvarn
