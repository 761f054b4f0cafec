#pragma once

#include "client/net/records/JsonItemModel.h"

namespace selvarn {

/// A piece of a run's equipment.
class EquipModel : public JsonItemModel {
public:
};

}  // namespace selvarn
