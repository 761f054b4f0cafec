#pragma once

#include <string>

#include "engine/base/lifetime/Object.h"

namespace selvarn {

/// Something loaded from a bundle: a sprite, a template, a sound. Assets are held as `Shared`, so unloading a bundle
/// never takes one away from those who still use it.
class Asset : public Object {
public:
    explicit Asset(std::string name) : name(std::move(name)) {}

    const std::string& GetName() const { return name; }

private:
    std::string name;
};

}  // namespace selvarn
