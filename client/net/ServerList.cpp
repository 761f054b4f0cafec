/*
 * Keeps the listed servers by id, and beside them the newest id and the chosen server. Add fills
 * the map, and the getters for the current id and name prefer the chosen server and fall back on
 * the newest.
 */
#include "client/net/ServerList.h"

#include "client/net/records/ServerRecords.h"

namespace selvarn {

ServerList::ServerList() = default;

// The newest id and the chosen server outlive this call.
void ServerList::Clear() { dicAllServer.Clear(); }

void ServerList::Add(const std::vector<Shared<JsonServerInfo>>& servers) {
    for (const auto& server : servers) {
        dicAllServer[server->Id] = server;
        // Each pass overwrites it, so the ids 3, 9, 5 leave 5, and an empty list leaves the
        // earlier value.
        maxNewServerId = server->Id;
    }
}

void ServerList::Choose(Shared<JsonServerInfo> server) { serverInfo = std::move(server); }

const ServerList::Servers& ServerList::GetAllServer() const { return dicAllServer; }

Shared<JsonServerInfo> ServerList::GetServerInfo(int id) const { return dicAllServer.GetOr(id); }

int ServerList::GetMaxNewServerId() const { return maxNewServerId; }

int ServerList::GetServerId() const { return serverInfo ? serverInfo->Id : maxNewServerId; }

std::string ServerList::GetServerName() const {
    const Shared<JsonServerInfo> server = serverInfo ? serverInfo : GetServerInfo(maxNewServerId);
    return server ? server->Name : " ";
}

}  // namespace selvarn
