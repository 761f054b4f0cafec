/*
 * Adds up the stars of the owned cards, relying on GetCards to leave out empty entries.
 */
#include "client/heroes/GameShiBeiUICtr.h"

#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonCardModel.h"

namespace selvarn {

int GameShiBeiUICtr::GetNowStarNum() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    if (!player.model) return 0;
    int total = 0;
    for (const auto& card : player.GetCards()) total += card->GetStar();
    return total;
}

}  // namespace selvarn
