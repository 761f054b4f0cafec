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

class CharcoalStove : public Stove {
public:
    std::string Describe() const override;
};

}  // namespace selvarn
