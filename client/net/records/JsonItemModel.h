#pragma once

#include <string>

#include "engine/base/Object.h"
#include "engine/json/JsonRecord.h"

namespace selvarn {

/// An amount of goods.
class JsonItemModel : public Object {
public:
    JsonItemModel(int tid = 0, int num = 0);

    /// Empty when the goods have no row.
    std::string GetGoodName() const;

    int Tid = 0;
    int Num = 0;
    SELVARN_JSON(Tid, Num);
};

}  // namespace selvarn
