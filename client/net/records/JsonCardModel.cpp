#include "client/net/records/JsonCardModel.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

std::string JsonCardModel::GetName() const {
    NotBuiltYet("JsonCardModel::GetName");
    return {};
}

}  // namespace selvarn
