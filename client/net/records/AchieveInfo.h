#pragma once

#include <vector>

#include "engine/base/lifetime/Object.h"
#include "engine/json/JsonRecord.h"

namespace selvarn {

/// The body of "GetAchieveRes": the present values of the account's members of the same names.
class AchieveInfo : public Object {
public:
    std::vector<int> Achievement;
    std::vector<std::vector<int>> DreamlandAchieve;
    int AchievePoint = 0;
    SELVARN_JSON(Achievement, DreamlandAchieve, AchievePoint);
};

}  // namespace selvarn
