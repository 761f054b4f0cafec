#pragma once

#include <string>

#include "client/tables/TplData.h"
#include "engine/base/Shared.h"

namespace selvarn {

/// A row of the table of buffs.
class TplBuff : public TplData {
public:
    /// The first row of that kind, or none.
    static Shared<TplBuff> GetTplByType(int type);
    std::string GetBuffName() const;

    std::string name;
};

}  // namespace selvarn
