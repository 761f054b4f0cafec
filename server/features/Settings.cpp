#include <algorithm>

#include "server/features/Features.h"
#include "server/rules/Ledger.h"
#include "server/rules/RoleName.h"

namespace selvarn::server {
namespace {

/// In gold leaves.
constexpr int kRenamePrice = 100;

void Rename(Request& request) {
    Player& player = request.GetPlayer();
    std::string name = ReadRoleName(request.body);
    if (name == player.Name) throw Refusal("新名字与现在的相同");
    player.Name = std::move(name);
    // The client subtracts the price itself, so a push would make it do so twice.
    Ledger(request, player).Charge({{kGoldLeaves, kRenamePrice}});
    request.Confirm(CallBack::SetNameRes);
}

/// A hero's goes by his id, and a skin's by its goods id.
bool IsPortrait(const Tables& tables, int id) {
    const auto isThatSkin = [id](const Json& skin) { return skin.GetOr("itemId", 0) == id; };
    return tables.Find("hero", id) || std::ranges::any_of(tables.GetAll("hero_skin"), isThatSkin);
}

/// Any portrait will do, owned or not.
void ChooseHead(Request& request) {
    const int headId = request.body.Get<int>("HeadId");
    if (!IsPortrait(request.tables, headId)) throw Refusal("没有这个头像");
    request.GetPlayer().HeadId = headId;
    request.Confirm(CallBack::SetHeadIdRes);
}

}  // namespace

void AddSettingsRoutes(Routes& routes) {
    routes.On(Require::SetNameReq, Rename);
    routes.On(Require::SetHeadIdReq, ChooseHead);
}

}  // namespace selvarn::server
