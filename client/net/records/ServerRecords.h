#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/net/records/EventsModel.h"
#include "client/net/records/RollingMsgModel.h"
#include "engine/base/lifetime/Object.h"
#include "engine/json/Json.h"

// The server list, and what the server tells about itself inside the account record.

namespace selvarn {

/// One game server of the list.
class JsonServerInfo : public Object {
public:
    /// 0 when `TcpPort` is not a number.
    int GetPort() const;
    std::string ToString() const;

    int Id = 0;
    std::string Ip;
    /// The host name to connect to.
    std::string DoMain;
    std::string TcpPort;
    std::string Name;
    /// Chooses the badge in the server list, which changes at 1001.
    int Status = 0;
    std::string IOSReview;
    SELVARN_JSON(Id, Ip, DoMain, TcpPort, Name, Status, IOSReview);
};

class JsonVersionConfig : public Object {
public:
    std::string Platform;
    /// The asset version that the iOS store is reviewing.
    std::string Review;
    SELVARN_JSON(Platform, Review);
};

class ConfigModel : public Object {
public:
    std::int64_t ResetTopUpTime = 0;
    Shared<RollingMsgModel> RollingMsg;
    Shared<EventsModel> Events;
    SELVARN_JSON(ResetTopUpTime, RollingMsg, Events);
};

/// The player's statistics.
class StatModel : public Object {
public:
    /// In seconds, over all logins.
    std::int64_t OnlineTime = 0;
    /// 1 once the hero of the first top-up has been claimed.
    int FirstTopUpHero = 0;
    std::vector<std::vector<int>> DrawHero;
    SELVARN_JSON(OnlineTime, FirstTopUpHero, DrawHero);
};

}  // namespace selvarn
