/*
 * Updates what the device remembers of servers and players.
 */
#include "client/core/settings/CustomInfos.h"

#include "engine/base/Lists.h"

namespace selvarn {

void CustomInfos::LoginServer(int id) {
    preServerId = id;
    // A repeated login keeps the server's place, so the list stays in first-login order.
    if (!Contains(connectedServerId, id)) connectedServerId.push_back(id);
}

void CustomInfos::AddInfo(const std::string& playerId, Shared<CustomInfo> record) {
    allUserInfo.Add(playerId, std::move(record));
}

}  // namespace selvarn
