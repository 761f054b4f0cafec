#pragma once

#include "client/core/Singleton.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class Node;

/// Shakes the interface, or one node. A new shake first ends the running one, so the node always comes back to rest.
class ShakeMng : public Singleton<ShakeMng> {
public:
    /// The whole interface, for a moment.
    void StartShake(int power);
    void StartShake(const Ref<Node>& target, int power, float time);

private:
    friend Singleton;
    ShakeMng();
};

}  // namespace selvarn
