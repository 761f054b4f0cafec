#pragma once

#include <string_view>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Value;

/// The platform's SDK, as `KSDKManager` calls it. The desktop has none. A port to a phone installs one before the game
/// starts, and hands the SDK's answers on the main thread to the node "KSDKManager", through `Node::Send`.
class SdkHost {
public:
    virtual ~SdkHost();

    /// It lasts as long as the application.
    static void Install(Shared<SdkHost> host);
    static Shared<SdkHost> GetInstalled();

    /// The argument is a text, an int or none. Throws when the call cannot be made.
    virtual void Call(std::string_view method, const Value& argument) = 0;
};

}  // namespace selvarn
