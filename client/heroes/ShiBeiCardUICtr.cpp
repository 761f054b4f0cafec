/*
 * Gathers cards from two sources, the owned ones and those known only by fragments in the bag, and
 * then asks the records whether a star can rise. `HaveInfo` goes the same way with type 0, so it
 * looks at all factions.
 */
#include "client/heroes/ShiBeiCardUICtr.h"

#include <algorithm>

#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonCardModel.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/cards/TplCard.h"

namespace selvarn {

std::vector<Shared<JsonCardModel>> ShiBeiCardUICtr::GetNoOrderCards(int type) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    std::vector<Shared<JsonCardModel>> cards = player.GetCards();
    std::erase_if(cards, [&](const Shared<JsonCardModel>& card) { return !card->IsBelongType(type); });
    for (const Shared<JsonItemModel>& fragments : player.GetGoods(eGoodType::CardItem)) {
        // A fragment's goods id is its card's id plus `CardItemAdd`, so subtracting that gives the
        // card.
        const int cardId = fragments->Tid - TplCard::CardItemAdd;
        const Shared<TplCard> row = TplCard::GetTpl(cardId);
        // Goods without a card row are skipped, and an owned card is not listed a second time.
        if (row && row->IsBelongType(type) && !player.IsHaveCard(cardId))
            cards.push_back(MakeShared<JsonCardModel>(cardId, 0));
    }
    return cards;
}

bool ShiBeiCardUICtr::ShiBeiCardCanUpgrade(int type) {
    return std::ranges::any_of(GetNoOrderCards(type),
                               [](const Shared<JsonCardModel>& card) { return card->CanUpgradeStar(); });
}

bool ShiBeiCardUICtr::HaveInfo() { return ShiBeiCardCanUpgrade(0); }

}  // namespace selvarn
