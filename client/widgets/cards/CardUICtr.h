#pragma once

#include <span>
#include <string>
#include <vector>

#include "client/ui/Child.h"

namespace selvarn {

class BattleActorCtr;
class CardRightItemUICtr;
class JsonCardModel;
class KSkelNormalCtr;
class Outline;
class Sprite;
class Template;

/// The face of one card, wherever a card is shown. A tap opens the card's detail unless the owner takes it.
class CardUICtr : public KUIBase {
public:
    using ClickHandler = Action<Ref<CardUICtr>>;

    /// The scale that a face returns to on `Exit`.
    static constexpr float NomralScale = 0.7f;

    /// Whether the player has met the card, so that it need not be hidden.
    static bool HaveGetCard(int cardId, bool getCard);

    /// The figure of the flash with which a card changes for the better, over that face.
    static Ref<KSkelNormalCtr> MakeFlash(const Ref<Node>& face);

    /// Once, after the template is made.
    virtual void Init();
    /// Forgets the card and the click handler.
    virtual void Exit();
    /// `side` is empty outside a battle. `UpdateUse` and `UpdateLeftInfo` run before anything else is drawn.
    virtual void ShowInfo(const Shared<JsonCardModel>& shown, const Ref<BattleActorCtr>& side);
    /// A subclass's way to redraw what a battle has changed. Nothing here.
    virtual void UpdateUIInfo();
    /// Redraws the rows of numbers that the card's powers produce.
    virtual void UpdateLeftInfo();
    /// Redraws the cost and its currency, and gives the cost.
    virtual int UpdateUse();

    /// Whether it is a face with which a battle is played.
    virtual bool IsBattleCard() const;
    const Ref<BattleActorCtr>& Actor() const;
    const Shared<JsonCardModel>& Card() const;

    void SetClickInfo(ClickHandler handler);
    void SetPriceColor(const std::string& color);
    void SetNoNoGetCard(bool owned);
    void HideInfo();

    /// The upper and the lower frame.
    void UpdateGuang(std::span<const Shared<Sprite>> frames);
    /// The picture and its ground. Also shows the face.
    void UpdateCardBg(std::span<const Shared<Sprite>> pictures);
    /// Stars fill from the last slot.
    void UpdateQuaStar(int quality, int star);
    /// The type line, the name and the mark of an upgrade.
    void UpdateType(const Shared<JsonCardModel>& shown);
    void UpdateGenre();
    /// Empty for an index other than 0, 1 and 2.
    Ref<Image> GetStarImage(int index) const;

    void BtnClick();

protected:
    Child<Image> imgPrice{this, "ImgPrice"};
    Child<Image> imgTop{this, "ImgTop"};
    Child<Image> imgBottom{this, "ImgBottom"};
    Child<Text> texPrice{this, "TexPrice"};
    Child<Text> texType{this, "TexType"};
    Child<Text> texName{this, "TexName"};
    Child<Image> imgStar1{this, "imgStar1"};
    Child<Image> imgStar2{this, "imgStar2"};
    Child<Image> imgStar3{this, "imgStar3"};
    Ref<BattleActorCtr> actor;
    ClickHandler delClick;
    Shared<JsonCardModel> card;
    Child<Image> imgBg{this, "btnInfo"};
    Child<Image> imgInfo{this, "Img_icon"};
    Ref<Image> imgHaveLevel;  // Optional.
    Child<Node> rightParent{this, "right"};
    Shared<Template> rightPrefab;
    std::vector<Ref<CardRightItemUICtr>> rightItemList;
    Ref<Outline> outLine;      // Of the cost.
    Ref<Node> position_genre;  // Optional.
    bool have = false;

private:
    std::string GetTypeLine(const JsonCardModel& shown) const;
};

}  // namespace selvarn
