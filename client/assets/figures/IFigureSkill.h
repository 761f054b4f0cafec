#pragma once

#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Sprite;

/// What a figure's skill button shows.
class IFigureSkill : public Object {
public:
    virtual Shared<Sprite> GetIcon() const = 0;
    virtual bool GetCanUse() const = 0;
    /// The battles until it can be used again.
    virtual int GetCurCd() const = 0;
};

}  // namespace selvarn
