/*
 * Answers questions about a card row, such as its name, genres and pictures, and keeps a list of
 * card records made from the rows. The list is filled at the first request and emptied when the
 * rows change.
 */
#include "client/tables/cards/TplCard.h"

#include "client/assets/SpriteGetTool.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/cards/DeckRows.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

constexpr int kLastCollectableId = 1000;

}  // namespace

SELVARN_TABLE(TplCard);

std::string TplCard::CardNoSee() { return I18n::GetText("未知武学"); }

std::string TplCard::GetTplName() const { return "card"; }

const std::string& TplCard::GetName() const { return alias.empty() ? name : alias; }

std::vector<int> TplCard::genres() const {
    if (genre.empty()) return {TplGenre::kGeneral};
    std::vector<int> ids;
    for (const std::string_view piece : SplitViews(genre, "|")) {
        // An empty piece, as in "2||3", is no number either and ends in the error below.
        const std::optional<int> genreId = ParseInt(piece);
        if (!genreId) throw Error("tpl_card row {}: the genre \"{}\" is no number", id, piece);
        ids.push_back(*genreId);
    }
    return ids;
}

bool TplCard::IsDefaultCard() const { return origin == 1; }

// One number is compared with three enums, so a value that two of them share matches cards of both
// sorts.
bool TplCard::IsBelongType(int filter) const {
    return filter == 0 || filter == ToInt(type) || filter == ToInt(subType) || filter == ToInt(faction);
}

std::array<Shared<Sprite>, 2> TplCard::GetCardIcon() const { return SpriteGetTool::GetCardInfo(id, ToInt(type)); }

Shared<Sprite> TplCard::GetIcon() const { return GetCardIcon()[0]; }

std::string TplCard::GetGoodName() const { return GetName(); }

std::string TplCard::GetGoodNum() const { return ""; }

int TplCard::GetBgIndex() const { return ToInt(quality) + kFiveQuationAdd; }

const std::vector<Shared<JsonCardModel>>& TplCardList::GetCards() {
    if (!cards.empty()) return cards;
    for (const auto& row : GetList()) {
        if (row->id <= kLastCollectableId) cards.push_back(MakeShared<JsonCardModel>(row->id, 1));
    }
    return cards;
}

void TplCardList::OnRowsChanged() {
    TplListCtr::OnRowsChanged();
    // The records come from the old rows; once emptied, the list is built anew by the next
    // `GetCards`. A reference that a caller kept sees the change too.
    cards.clear();
}

}  // namespace selvarn
