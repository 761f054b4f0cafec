#include "client/core/settings/CustomInfos.h"

#include <algorithm>

namespace selvarn {

void CustomInfos::LoginServer(int id) {
    preServerId = id;
    if (std::ranges::find(connectedServerId, id) == connectedServerId.end()) connectedServerId.push_back(id);
}

void CustomInfos::AddInfo(const std::string& playerId, Shared<CustomInfo> record) {
    allUserInfo.Add(playerId, std::move(record));
}

}  // namespace selvarn
