/*
 * Manages the record that tells a `Ref` whether its object still exists.
 */
#include "engine/base/lifetime/Object.h"

namespace selvarn {

void Lifetime::Free() { delete this; }

Object::~Object() {
    if (!lifetime) return;
    lifetime->alive = false;
    lifetime->Release();
}

void Object::Expire() {
    if (!lifetime) lifetime = new Lifetime;
    lifetime->alive = false;
}

Lifetime* Object::HoldLifetime() const {
    if (!lifetime) lifetime = new Lifetime;
    // The object itself is the first holder, so the first `Ref` makes two.
    ++lifetime->holders;
    return lifetime;
}

}  // namespace selvarn
