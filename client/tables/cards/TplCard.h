#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/tables/CardEnums.h"
#include "client/tables/IGoodUI.h"
#include "client/tables/QualityEnums.h"
#include "client/tables/TplRow.h"

namespace selvarn {

class JsonCardModel;
class TplCardList;

/// What a card is and costs. What it does is in the row of the same id in the table for its type: `TplCardSummon`,
/// `TplCardFormation`, `TplCardCounter`, or else `TplGeneralCard`.
class TplCard : public TplRow<TplCard, eTplType::CardInfo>, public IGoodUI {
public:
    using List = TplCardList;

    static constexpr int MaxStar = 3;
    static constexpr int MaxQua = 3;
    // What a card's id is raised by to give the goods id of its fragments, and of the card itself.
    static constexpr int CardItemAdd = 10000;
    static constexpr int CardAdd = 20000;
    /// Traps start here, and no card from here on is ever offered.
    static constexpr int xianjinMinId = 4000;
    /// The enemies' cards have the ids strictly between these.
    static constexpr int AICardMinId = EnemyCardIds::kMin;
    static constexpr int AICardMaxId = EnemyCardIds::kMax;
    /// The thrown needle, with which a skill fills the hand.
    static constexpr int xiuhuaZhen = 10;
    /// The keywords that a stele on the map can give to a card.
    static constexpr std::array<int, 5> cardSpecialIds = {47, 41, 40, 29, 26};
    /// The animations of the effect that plays over an upgraded card.
    static constexpr std::array<const char*, 2> SkelAnims = {"shengji", "sihui"};

    /// Stands for the name of a card that the player has not met.
    static std::string CardNoSee();

    std::string GetTplName() const override;
    /// The alias, if there is one.
    const std::string& GetName() const;
    /// The ids that `genre` lists; genre 1 when it is empty. Throws when it holds anything but numbers.
    std::vector<int> genres() const;
    /// Whether a new account owns it.
    bool IsDefaultCard() const;
    /// Whether `filter` is its type, sub-type or faction, or 0 for any card.
    bool IsBelongType(int filter) const;
    /// Its picture, and the ground behind that.
    std::array<Shared<Sprite>, 2> GetCardIcon() const;

    Shared<Sprite> GetIcon() const override;
    std::string GetGoodName() const override;
    std::string GetGoodNum() const override;
    int GetBgIndex() const override;

    std::string name;
    std::string alias;
    eCardType type = eCardType::None;
    eCardSubType subType = eCardSubType::None;
    eCardFaction faction = eCardFaction::None;
    eThreeQuationType quality = eThreeQuationType::Default;
    int price = 0;
    /// The cost in rage, for a card of any faction but QiZong.
    int ap = 0;
    /// The cost in inner energy, for a QiZong card.
    int mp = 0;
    int origin = 0;
    /// Takes the place of the text that its powers would make; see `JsonCardModel::GetSpecialDesc`.
    std::string desc;
    /// Genre ids with "|" between them.
    std::string genre;
    SELVARN_JSON(id, name, alias, type, subType, faction, quality, price, ap, mp, origin, desc, genre);
};

class TplCardList : public TplListCtr<TplCard> {
public:
    /// A record of one star for every card with an id up to 1000, in file order. Always the same records.
    const std::vector<Shared<JsonCardModel>>& GetCards();

protected:
    void OnRowsChanged() override;

private:
    std::vector<Shared<JsonCardModel>> cards;
};

}  // namespace selvarn
