#include "client/net/records/JsonItemModel.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

std::string JsonItemModel::GetGoodName() const {
    NotBuiltYet("JsonItemModel::GetGoodName");
    return {};
}

}  // namespace selvarn
