#include "client/net/records/JsonItemModel.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

JsonItemModel::JsonItemModel(int tid, int num) : Tid(tid), Num(num) {}

std::string JsonItemModel::GetGoodName() const {
    NotBuiltYet("JsonItemModel::GetGoodName");
    return {};
}

}  // namespace selvarn
