#pragma once

#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonServerInfo;

/// The game servers that the web service has listed, and the one of the last login.
class ServerList : public Singleton<ServerList> {
public:
    /// By id, in the order of the list.
    using Servers = OrderedMap<int, Shared<JsonServerInfo>>;

    void Clear();
    void Add(const std::vector<Shared<JsonServerInfo>>& servers);
    void Choose(Shared<JsonServerInfo> server);

    const Servers& GetAllServer() const;
    /// None when it is not listed.
    Shared<JsonServerInfo> GetServerInfo(int id) const;
    /// The newest server is the last of the list, whatever its id. 0 until a list has arrived.
    int GetMaxNewServerId() const;
    /// Those of the chosen server, or else of the newest. With neither, the name is one blank.
    int GetServerId() const;
    std::string GetServerName() const;

private:
    friend Singleton;
    ServerList();

    Servers dicAllServer;
    int maxNewServerId = 0;
    /// None before the first login.
    Shared<JsonServerInfo> serverInfo;
};

}  // namespace selvarn
