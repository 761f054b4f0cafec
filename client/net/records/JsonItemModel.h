#pragma once

#include <string>

#include "client/tables/GoodEnums.h"
#include "client/tables/IGoodUI.h"
#include "client/tables/QualityEnums.h"
#include "engine/base/lifetime/Object.h"
#include "engine/json/Json.h"

namespace selvarn {

class TplCard;
class TplHero;
class TplItem;
class TplRobotEquip;
class TplWeapon;

/// An amount of goods, wherever it is: in the bag, a mail, a reward or an offer. Treasure maps and a run's equipment
/// derive from it, so keep it as a `Shared`. Goods without an item row count as a blue card.
class JsonItemModel : public Object, public IGoodUI {
public:
    JsonItemModel();
    JsonItemModel(int tid, int num);
    /// Takes only the id and the count.
    JsonItemModel(const JsonItemModel& other);
    JsonItemModel& operator=(const JsonItemModel&) = delete;

    Shared<Sprite> GetIcon() const override;
    std::string GetGoodName() const override;
    /// The text of `SetNumStr`, or else the count.
    std::string GetGoodNum() const override;
    int GetBgIndex() const override;

    /// The item row, or none.
    virtual Shared<TplItem> Tpl() const;
    virtual bool Same(const Shared<JsonItemModel>& other) const;
    virtual eGoodType GetGoodType() const;
    virtual eFiveQuationType GetGoodQuality() const;
    /// Throws without an item row.
    virtual std::string GetDesc() const;

    void SetNumStr(std::string text);
    /// Adds to the count, which may fall below 0.
    void OpNum(int change);

    // The row that the goods stand for; none when they are of another kind.

    /// Of a hero or his souls.
    Shared<TplHero> GetTplHero() const;
    /// Of a card or its fragments.
    Shared<TplCard> GetTplCard() const;
    /// Of a drawing.
    Shared<TplWeapon> GetTplWeapon() const;
    Shared<TplRobotEquip> GetTplRobot() const;

    /// The ground behind souls and fragments. Throws without an item row.
    Shared<Sprite> GetHeroBg() const;
    /// Whether the goods exist only inside a run.
    bool IsOnDream() const;

    /// The goods id.
    int Tid = 0;
    int Num = 0;
    SELVARN_JSON(Tid, Num);

protected:
    std::string strNum;
    /// Kept once found.
    mutable Shared<TplItem> tpl;
};

}  // namespace selvarn
