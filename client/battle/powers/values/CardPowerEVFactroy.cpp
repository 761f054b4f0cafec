#include "client/battle/powers/values/CardPowerEVFactroy.h"

#include "client/battle/powers/values/OwnValues.h"
#include "client/core/NotBuiltYet.h"

namespace selvarn {
namespace {

constexpr int kLastValueType = 41;

}  // namespace

Shared<CardPowerEV> CardPowerEVFactroy::CreateEV(int valueType) {
    if (valueType < 0 || valueType > kLastValueType || valueType == ToInt(eEffectValueType::Error)) return nullptr;
    if (valueType == ToInt(eEffectValueType::Normal)) return MakeShared<CardPowerEV0>();
    NotBuiltYet("CardPowerEVFactroy::CreateEV");
    return MakeShared<CardPowerEV>();
}

}  // namespace selvarn
