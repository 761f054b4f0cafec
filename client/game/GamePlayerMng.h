#pragma once

#include "client/core/Singleton.h"
#include "engine/base/Shared.h"

namespace selvarn {

class JsonPlayerModel;
struct RollingMsgModel;

/// The state of the player who is logged in.
class GamePlayerMng : public Singleton<GamePlayerMng> {
public:
    /// The server's broadcast, if there is one.
    Shared<RollingMsgModel> GetRollingMsg() const;

    /// The account record; none before the first login.
    Shared<JsonPlayerModel> model;

private:
    friend Singleton;
    GamePlayerMng();
};

}  // namespace selvarn
