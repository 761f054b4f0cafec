/*
 * Chooses between a store row's plain and SG columns. The region is asked at each call and nothing
 * is cached, so a row carries both sets of columns.
 */
#include "client/tables/StoreRows.h"

#include "client/core/KApp.h"
#include "client/core/NotBuiltYet.h"

namespace selvarn {
namespace {

// Returns a reference to one of its arguments, so the name from `GetName` is valid only as long as
// its row.
template <class T>
const T& ByRegion(const T& plain, const T& sg) {
    return KApp::IsRegionType(eRegionType::SG) ? sg : plain;
}

}  // namespace

Shared<TplTopup> TplTopup::GetTpl(int) {
    NotBuiltYet("TplTopup::GetTpl");
    return {};
}

const std::string& TplTopup::GetName() const { return ByRegion(name, nameSG); }

float TplTopup::GetPrice() const { return ByRegion(price, priceSG); }

int TplTopup::GetProductId() const { return ByRegion(productId, productIdSG); }

Shared<TplGiftPack> TplGiftPack::GetTpl(int) {
    NotBuiltYet("TplGiftPack::GetTpl");
    return {};
}

float TplGiftPack::GetPrice() const { return ByRegion(price, priceSG); }

int TplGiftPack::GetProductId() const { return ByRegion(productId, productIdSG); }

}  // namespace selvarn
