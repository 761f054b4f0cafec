#pragma once

#include <cstdint>
#include <string>

#include "engine/json/Json.h"

namespace selvarn {

/// The server's broadcast to all players. It shows from `BeginTime` to `EndTime`, both Unix seconds and included.
struct RollingMsgModel {
    std::string Message;
    std::int64_t BeginTime = 0;
    std::int64_t EndTime = 0;
    SELVARN_JSON(Message, BeginTime, EndTime);
};

}  // namespace selvarn
