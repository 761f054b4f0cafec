#pragma once

#include <string>

#include "engine/base/Object.h"

namespace selvarn {

/// The account record.
class JsonPlayerModel : public Object {
public:
    std::string Id;
    int ServerId = 0;
    std::string Name;
};

}  // namespace selvarn
