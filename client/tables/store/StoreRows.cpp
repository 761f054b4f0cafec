/*
 * Answers what the store shows and charges, and finds skin and exchange rows by what they offer.
 * ByRegion chooses between a row's plain and SG fields, so an item's price and product id come
 * from the same region.
 */
#include "client/tables/store/StoreRows.h"

#include "client/assets/SpriteGetTool.h"
#include "client/core/KApp.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

// Returns one of its arguments by reference, so both must outlive the result. GetName depends on
// this and passes members.
template <class T>
const T& ByRegion(const T& plain, const T& sg) {
    return KApp::IsRegionType(eRegionType::SG) ? sg : plain;
}

}  // namespace

SELVARN_TABLE(TplTopup);
SELVARN_TABLE(TplGiftPack);
SELVARN_TABLE(TplStoreSpecial);
SELVARN_TABLE(TplStoreSkin);
SELVARN_TABLE(TplShopExChange);

std::string TplTopup::GetPriceTag() {
    // TW shares the dollar sign with SG, but ByRegion still gives it the plain price.
    return KApp::IsRegionType(eRegionType::TW) || KApp::IsRegionType(eRegionType::SG) ? "$" : "¥";
}

std::string TplTopup::GetPriceText(float price) { return GetPriceTag() + FormatFloat(price); }

const std::string& TplTopup::GetName() const { return ByRegion(name, nameSG); }

float TplTopup::GetPrice() const { return ByRegion(price, priceSG); }

int TplTopup::GetDiamond() const { return ByRegion(diamond, diamondSG); }

int TplTopup::GetExtra() const { return ByRegion(extra, extraSG); }

int TplTopup::GetProductId() const { return ByRegion(productId, productIdSG); }

// The pack with kFirstTopUpId doesn't count as unlimited, even when its type is kUnlimited.
bool TplGiftPack::IsUnlimited() const { return type == kUnlimited && id != kFirstTopUpId; }

bool TplGiftPack::IsForDiamonds() const { return priceType == 1; }

float TplGiftPack::GetPrice() const { return ByRegion(price, priceSG); }

int TplGiftPack::GetProductId() const { return ByRegion(productId, productIdSG); }

bool TplStoreSpecial::IsForAdvert() const { return priceType == 0; }

Shared<TplStoreSkin> TplStoreSkin::GetTpl(int goodsId) {
    // Matches itemId and not the row's own id, so the caller passes a goods id.
    return FindFirst([&](const TplStoreSkin& row) { return row.itemId == goodsId; });
}

Shared<Sprite> TplStoreSkin::GetIcon() const { return SpriteGetTool::GetHeroFangIcon(itemId); }

std::vector<Shared<TplShopExChange>> TplShopExChange::GetTpl(int quality) {
    return FindAll([&](const TplShopExChange& row) { return row.dest == quality; });
}

eThreeQuationType TplShopExChange::GetQua() const { return static_cast<eThreeQuationType>(origin - kFiveQuationAdd); }

// A count of 0 or less gives 0 and never reaches the division.
int TplShopExChange::GetNum(int count) const { return count > 0 ? originNum * (destNum / count) : 0; }

}  // namespace selvarn
