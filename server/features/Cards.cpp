/*
 * Raises a card by one star in exchange for its fragments, where learning a card counts as
 * reaching star 1.
 */
#include "server/features/Features.h"
#include "server/rules/Ledger.h"

namespace selvarn::server {
namespace {

/// Teaches a card that the player lacks, and gives any other its next star.
void UpgradeCardStar(Request& request) {
    const int cardId = request.body.Get<int>("CardId");
    if (!request.tables.Find("card", cardId)) throw Refusal("没有这门武学");

    auto& cards = request.GetPlayer().Cards;
    const int star = cards.contains(cardId) ? cards.at(cardId).Star + 1 : 1;
    if (star > Card::kHighestStar) throw Refusal("已达最高星级");
    // The row is that of the star to be reached: going from 2 to 3 costs what row 3 says.
    const int fragments = request.tables.Get("upgrade_star", star).GetOr("card", 0);
    // The fragments of card 7 are goods 10007. The charge precedes the change, so a throw leaves
    // the card as it was.
    Ledger(request).Charge({{.Tid = cardId + kFragmentOffset, .Num = fragments}});
    cards[cardId] = {.Tid = cardId, .Star = star};
    request.Send(CallBack::UpgradeCardStarRes, Json::Object({{"CardId", cardId}, {"Star", star}}));
}

}  // namespace

void AddCardRoutes(Routes& routes) { routes.On(Require::UpgradeCardSraeReq, UpgradeCardStar); }

}  // namespace selvarn::server
