#include "client/net/KNetName.h"
#include "server/Routes.h"
#include "server/features/Features.h"
#include "server/rules/Ledger.h"
#include "server/rules/RoleName.h"

namespace selvarn::server {
namespace {

namespace Require = KNetName::Require;
namespace CallBack = KNetName::CallBack;

/// In gold leaves.
constexpr int kRenamePrice = 100;

void Rename(Request& request) {
    Player& player = request.GetPlayer();
    std::string name = ReadRoleName(request.body);
    if (name == player.Name) throw Refusal("新名字与现在的相同");
    player.Name = std::move(name);
    // The client subtracts the price itself, so a push would make it do so twice.
    Ledger(request, player).Charge({{kGoldLeaves, kRenamePrice}});
    request.Send(CallBack::SetNameRes, Json::Object({{"Result", 1}}));
}

/// Any hero's portrait will do, owned or not.
void ChooseHead(Request& request) {
    const int heroId = request.body.Get<int>("HeadId");
    if (!request.tables.Find("hero", heroId)) throw Refusal("没有这个头像");
    request.GetPlayer().HeadId = heroId;
    request.Send(CallBack::SetHeadIdRes, Json::Object({{"Result", 1}}));
}

}  // namespace

void AddSettingsRoutes(Routes& routes) {
    routes.On(Require::SetNameReq, Rename);
    routes.On(Require::SetHeadIdReq, ChooseHead);
}

}  // namespace selvarn::server
