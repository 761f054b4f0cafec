/*
 * Supplies the empty table name that row classes such as `TplCardSummon` override.
 */
#include "client/tables/TplData.h"

namespace selvarn {

std::string TplData::GetTplName() const { return ""; }

}  // namespace selvarn
