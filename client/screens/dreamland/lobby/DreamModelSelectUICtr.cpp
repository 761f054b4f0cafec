#include "client/screens/dreamland/lobby/DreamModelSelectUICtr.h"

#include "client/core/NotBuiltYet.h"
#include "client/net/records/JsonMapModel.h"

namespace selvarn {

void DreamModelSelectUICtr::ShowInfo(int, bool) { NotBuiltYet("DreamModelSelectUICtr::ShowInfo"); }

int DreamModelSelectUICtr::GetNeedAp(const Shared<JsonMapModel>& map) { return map->Star + 1; }

}  // namespace selvarn
