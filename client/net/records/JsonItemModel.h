#pragma once

#include <string>

#include "engine/base/Object.h"

namespace selvarn {

/// An amount of goods.
class JsonItemModel : public Object {
public:
    /// Empty when the goods have no row.
    std::string GetGoodName() const;
};

}  // namespace selvarn
