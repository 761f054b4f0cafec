#pragma once

#include "engine/base/Object.h"

namespace selvarn {

/// A row of a template table.
class TplData : public Object {
public:
    int id = 0;
};

}  // namespace selvarn
