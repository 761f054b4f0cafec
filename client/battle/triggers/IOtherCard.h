#pragma once

#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

/// A card that lies on the board of a battle: a formation, a summon or a counter card.
class IOtherCard : public Object {
public:
    virtual int GetTId() const = 0;
    virtual int GetStar() const = 0;
    /// The rounds or uses that it has left.
    virtual int GetNum() const = 0;
    /// Whether it is upgraded.
    virtual bool GetHaveLevel() const = 0;
};

/// What shows such a card.
class IOtherCardView {
public:
    virtual ~IOtherCardView() = default;

    virtual void ShowInfo(const Shared<IOtherCard>& shown) = 0;
};

}  // namespace selvarn
