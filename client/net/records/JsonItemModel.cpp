/*
 * Turns a goods id and a count into what the screens show: icon, frame, name, count text and
 * description. `Tpl` finds the item row from `Tid` and keeps it, and `GetGoodType` reads the kind
 * from that row; the kind then decides which table the icon and frame come from. Heroes, cards,
 * weapon drawings and robot equipment have rows of their own, found by taking a fixed offset off
 * `Tid`. The item row is reached through the virtual `Tpl`, so a subclass that overrides it
 * changes the type and name as well.
 */
#include "client/net/records/JsonItemModel.h"

#include "client/assets/SpriteGetTool.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/heroes/TplWeapon.h"
#include "client/tables/robot/RobotEquipRows.h"
#include "client/tables/store/StoreRows.h"

namespace selvarn {
namespace {

constexpr int kPlainFrame = static_cast<int>(eFiveQuationType::White);

template <class Row>
Shared<Sprite> IconOf(const Shared<Row>& row) {
    return row ? row->GetIcon() : nullptr;
}

template <class Row>
int FrameOf(const Shared<Row>& row) {
    // A hero or card that its table lacks still gets a frame, the white one.
    return row ? row->GetBgIndex() : kPlainFrame;
}

}  // namespace

JsonItemModel::JsonItemModel() = default;

JsonItemModel::JsonItemModel(int tid, int num) : Tid(tid), Num(num) {}

// The text of `SetNumStr` and the found row stay behind, so a copy shows its count and looks its
// row up again.
JsonItemModel::JsonItemModel(const JsonItemModel& other) : JsonItemModel(other.Tid, other.Num) {}

Shared<Sprite> JsonItemModel::GetIcon() const {
    switch (GetGoodType()) {
        case eGoodType::HeroItem:
        case eGoodType::Hero:
            return IconOf(GetTplHero());
        case eGoodType::CardItem:
        case eGoodType::Card:
            return IconOf(GetTplCard());
        case eGoodType::HeroSkin:
            return IconOf(TplStoreSkin::GetTpl(Tpl()->id));
        // Goods without an item row do not get here, since `GetGoodType` gives Card for them and
        // the case above takes them.
        default:
            return SpriteGetTool::GetItemSpr(Tpl()->id);
    }
}

std::string JsonItemModel::GetGoodName() const {
    const auto row = Tpl();
    return row ? row->GetName() : std::string();
}

std::string JsonItemModel::GetGoodNum() const { return strNum.empty() ? std::to_string(Num) : strNum; }

int JsonItemModel::GetBgIndex() const {
    switch (GetGoodType()) {
        case eGoodType::HeroItem:
        case eGoodType::Hero:
            return FrameOf(GetTplHero());
        case eGoodType::CardItem:
        case eGoodType::Card:
            return FrameOf(GetTplCard());
        default:
            return static_cast<int>(Tpl()->quality);
    }
}

Shared<TplItem> JsonItemModel::Tpl() const {
    // Only a found row is kept, so an unknown id is looked up at each call, and a change of `Tid`
    // after a hit does not reach the row.
    if (!tpl) tpl = TplItem::GetTpl(Tid);
    return tpl;
}

bool JsonItemModel::Same(const Shared<JsonItemModel>& other) const { return other && other->Tid == Tid; }

eGoodType JsonItemModel::GetGoodType() const {
    const auto row = Tpl();
    return row ? row->type : eGoodType::Card;
}

eFiveQuationType JsonItemModel::GetGoodQuality() const {
    const auto row = Tpl();
    return row ? row->quality : eFiveQuationType::Blue;
}

std::string JsonItemModel::GetDesc() const { return Tpl()->desc; }

void JsonItemModel::SetNumStr(std::string text) { strNum = std::move(text); }

void JsonItemModel::OpNum(int change) { Num += change; }

Shared<TplHero> JsonItemModel::GetTplHero() const {
    switch (GetGoodType()) {
        case eGoodType::HeroItem:
            // Souls and heroes each have their own offset, so the kind must be known before the id
            // can be turned back.
            return TplHero::GetTpl(Tid - TplHero::HeroItemAdd);
        case eGoodType::Hero:
            return TplHero::GetTpl(Tid - TplHero::HeroAdd);
        default:
            return nullptr;
    }
}

Shared<TplCard> JsonItemModel::GetTplCard() const {
    switch (GetGoodType()) {
        case eGoodType::CardItem:
            return TplCard::GetTpl(Tid - TplCard::CardItemAdd);
        case eGoodType::Card:
            // Goods without an item row land here too, so their id is read as a card's id plus
            // `CardAdd`.
            return TplCard::GetTpl(Tid - TplCard::CardAdd);
        default:
            return nullptr;
    }
}

Shared<TplWeapon> JsonItemModel::GetTplWeapon() const {
    return GetGoodType() == eGoodType::WeaponItem ? TplWeapon::GetTpl(Tid - TplWeapon::WeaponItemAdd) : nullptr;
}

Shared<TplRobotEquip> JsonItemModel::GetTplRobot() const {
    return GetGoodType() == eGoodType::RobotEquip ? TplRobotEquip::GetTpl(Tid - TplRobotEquip::ItemAdd) : nullptr;
}

Shared<Sprite> JsonItemModel::GetHeroBg() const {
    return SpriteGetTool::GetStarMaskBgSpr(static_cast<int>(Tpl()->quality));
}

bool JsonItemModel::IsOnDream() const {
    const auto row = Tpl();
    return row && (row->type == eGoodType::DreamEquip || row->type == eGoodType::DreamItem);
}

}  // namespace selvarn
