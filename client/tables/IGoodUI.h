#pragma once

#include <string>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Sprite;

/// What the goods cell asks of anything that it shows: a row, a record or a model.
/// It is no `Object` itself; `Shared::As` leads from a `Shared<IGoodUI>` to the class behind it.
class IGoodUI {
public:
    virtual ~IGoodUI() = default;

    /// None when there is no picture.
    virtual Shared<Sprite> GetIcon() const = 0;
    virtual std::string GetGoodName() const = 0;
    /// The text in the cell's corner, usually a count.
    virtual std::string GetGoodNum() const = 0;
    /// The grade of the frame, on the scale of `eFiveQuationType`.
    virtual int GetBgIndex() const = 0;
};

}  // namespace selvarn
