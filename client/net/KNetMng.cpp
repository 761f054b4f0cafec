#include "client/net/KNetMng.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void KNetMng::RequireInfo(const std::string&, const Json&, bool) { NotBuiltYet("KNetMng::RequireInfo"); }

void KNetMng::OpEvent(const std::string&, Action<const Json&>, bool) { NotBuiltYet("KNetMng::OpEvent"); }

void KNetMng::ConnectAgain(Action<bool>) { NotBuiltYet("KNetMng::ConnectAgain"); }

}  // namespace selvarn
