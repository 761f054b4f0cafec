#include "client/tables/TplTool.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void TplTool::ClearInfo() { NotBuiltYet("TplTool::ClearInfo"); }

}  // namespace selvarn
