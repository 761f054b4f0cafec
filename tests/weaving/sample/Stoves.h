/*
 * Declares a component with a virtual method and a routine, and a derived one that also implements
 * a separate interface.
 */
#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace selvarn {

class Stove : public Component {
public:
    virtual std::string Describe() const;
    Routine Heat(std::string fuel, int frames);

    std::string diary;

protected:
    void Update() override;
};

/// An interface, which is no `Object` itself.
class IFire {
public:
    virtual ~IFire() = default;
    virtual int GetHeat() const = 0;
};

// Inherits Heat without overriding it, so a patch of Heat belongs to Stove.
class CharcoalStove : public Stove, public IFire {
public:
    std::string Describe() const override;
    int GetHeat() const override;
};

}  // namespace selvarn
