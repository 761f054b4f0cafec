#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/tables/DreamEnums.h"
#include "client/ui/Child.h"
#include "engine/input/PointerEvent.h"

namespace selvarn {

class CardModel;
class CardUICtr;
class JsonItemModel;
class MapEventSelectData;
class Sprite;

/// One choice of an event or a reward: a card, or an icon with a text, above a button with a word or a price. It
/// decides nothing. A press on anything but the button opens the detail of what it shows.
class MapSelectItemUICtr : public KUIBase, public PressHandler {
public:
    using Option = Shared<MapEventSelectData>;
    using PriceFunction = Delegate<int(Option)>;

    /// The most that stand in a row.
    static constexpr int maxShow = 4;

    /// The x at which a row of that many items is centred on the screen.
    static float GetRowX(int count);
    /// A new item below `parent`, initialised.
    static Ref<MapSelectItemUICtr> Create(const Ref<Node>& parent);

    void Init();

    /// `seed` rolls the numbers of a piece of equipment. Without `getPrice` the option is free.
    void ShowInfo(std::int64_t seed, const Option& option, const PriceFunction& getPrice = {});
    /// For a shop, which gets `tab` back with the click.
    void ShowInfo(std::int64_t seed, eMapEventEffectType tab, const Option& option, const PriceFunction& getPrice);
    void ShowInfo(const Shared<JsonItemModel>& goods);
    /// The first of a day's rewards, each of which is an item id and a count. The button hands `slot` to `chosen`.
    void ShowSevenInfo(int slot, const std::vector<std::vector<int>>& rewards, Action<int> chosen);
    void HideInfo();
    /// The option that it was last given; none if it has only shown goods.
    const Option& GetOption() const;

    // Both show the button. A callback stays until it is replaced.
    void SetBottomClickinfoNormal(Action<Option> chosen);
    void SetBottomClickinfoShop(Action<eMapEventEffectType, Option> chosen);
    void ShowOrHideBottom(bool show);
    /// Gives the button a word of the screen's own, and an icon unless that is none.
    void SetBottom(const std::string& word, bool enabled, const Shared<Sprite>& icon);

    /// Marks a discount, in tenths of the full price, until the next `ShowInfo`.
    void ShowPriceInfo(int tenths);
    /// The button of a contract: grey unless the run holds what it asks for, but always clickable.
    void SetHeTongNoClick(bool have);

    void BtnUseClick();
    void BtnLockClick();
    void OnPointerDown(const PointerEvent& event) override;

private:
    /// What the item shows in place of a card.
    struct Look {
        Shared<Sprite> icon;
        std::string desc;
        int quality = 1;
    };

    void Reset();
    void ShowCard(int cardId);
    void ShowEffect(std::int64_t seed);
    void DescribeFood(Look& look);
    void DescribePiece(Look& look, std::int64_t seed);
    void ShowLook(const Look& look);
    void ShowFangBg(bool square);
    void ShowSelectInfo();
    void ShowUseInfo(const PriceFunction& getPrice, eMapEventUseType useType);
    void isNewCard(const Shared<CardModel>& card);
    void showGenre(const Shared<CardModel>& card);
    void hideGenre();

    eMapEventEffectType type = eMapEventEffectType::None;
    int index = 0;
    Ref<Image> imgYuan;  // The round frame.
    Ref<Image> imgFang;  // The square frame.
    Child<Image> imgInfo{this, "ImgInfo"};
    Child<Image> imgPrice{this, "imgUsePrice"};
    Child<Image> imgBgIndex{this, "imgBgIndex"};
    Child<Image> imgEquipHave{this, "imgEquipHave"};
    Child<Text> texEquipHave{this, "texEquipHave"};
    Child<Text> texDesc{this, "TexDesc"};
    Child<Text> texPrice{this, "TexUsePrice"};
    Child<Node> goOther{this, "Other"};
    Ref<CardUICtr> goCard;
    Ref<Button> btnBottom;
    Child<Text> texPriceNum{this, "texPriceNum"};
    Child<Node> goPriceInfo{this, "imgPriceInfo"};
    Child<Node> goIfNew{this, "IfNewDisplay"};
    Child<Node> position_genre{this, "position_genre"};
    Action<Option> delSure;
    Action<eMapEventEffectType, Option> delShopSure;
    Action<int> delSeven;
    Option data;
    /// What a press explains: a card, a piece or goods.
    Shared<Object> info;
};

}  // namespace selvarn
