/*
 * Creates the calculator for a value type number by indexing a table of creation functions. The
 * position in the table is the number itself, so entries must stay in order and a retired type
 * must leave a nullptr, as 25 does; removing that entry would shift each later type by one.
 */
#include "client/battle/powers/values/CardPowerEVFactroy.h"

#include <iterator>

#include "client/battle/powers/values/HeldValues.h"
#include "client/battle/powers/values/OwnValues.h"
#include "client/battle/powers/values/PlayedValues.h"
#include "client/battle/powers/values/SideValues.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

// Gives every class a function of the same signature, which is what lets them share one table.
template <class T>
Shared<CardPowerEV> Make() {
    return MakeShared<T>();
}

/// By value type.
constexpr Shared<CardPowerEV> (*kMakers[])() = {
    &Make<CardPowerEV0>,  &Make<CardPowerEV1>,
    &Make<CardPowerEV2>,  &Make<CardPowerEV3>,
    &Make<CardPowerEV4>,  &Make<CardPowerEV5>,
    &Make<CardPowerEV6>,  &Make<CardPowerEV7>,
    &Make<CardPowerEV8>,  &Make<CardPowerEV9>,
    &Make<CardPowerEV10>, &Make<CardPowerEV11>,
    &Make<CardPowerEV12>, &Make<CardPowerEV13>,
    &Make<CardPowerEV14>, &Make<CardPowerEV15>,
    &Make<CardPowerEV16>, &Make<CardPowerEV17>,
    &Make<CardPowerEV18>, &Make<CardPowerEV19>,
    &Make<CardPowerEV20>, &Make<CardPowerEV21>,
    &Make<CardPowerEV22>, &Make<CardPowerEV23>,
    &Make<CardPowerEV24>, nullptr,
    &Make<CardPowerEV26>, &Make<CardPowerEV27>,
    &Make<CardPowerEV28>, &Make<CardPowerEV29>,
    &Make<CardPowerEV30>, &Make<CardPowerEV31>,
    &Make<CardPowerEV32>, &Make<CardPowerEV33>,
    &Make<CardPowerEV34>, &Make<CardPowerEV35>,
    &Make<CardPowerEV36>, &Make<CardPowerEV37>,
    &Make<CardPowerEV38>, &Make<CardPowerEV39>,
    &Make<CardPowerEV40>, &Make<CardPowerEV41>,
};

}  // namespace

Shared<CardPowerEV> CardPowerEVFactroy::CreateEV(int valueType) {
    // The index is checked before the entry is read. Type 25 is inside the table but empty, and 42
    // lies past its end; both return null, so callers must test the result before they call Init.
    const bool known = HasIndex(kMakers, valueType) && kMakers[valueType];
    return known ? kMakers[valueType]() : nullptr;
}

}  // namespace selvarn
