/*
 * A buff row answers for its name from its own column, without consulting another table.
 */
#include "client/tables/TplBuff.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

Shared<TplBuff> TplBuff::GetTplByType(int) {
    NotBuiltYet("TplBuff::GetTplByType");
    return {};
}

std::string TplBuff::GetBuffName() const { return name; }

}  // namespace selvarn
