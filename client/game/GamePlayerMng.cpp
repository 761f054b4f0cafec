#include "client/game/GamePlayerMng.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

GamePlayerMng::GamePlayerMng() = default;

Shared<RollingMsgModel> GamePlayerMng::GetRollingMsg() const {
    NotBuiltYet("GamePlayerMng::GetRollingMsg");
    return {};
}

}  // namespace selvarn
