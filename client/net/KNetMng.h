#pragma once

#include <string>

#include "client/core/MonoSingleton.h"
#include "engine/json/JsonTree.h"

namespace selvarn {

/// The connection to the game server.
class KNetMng : public MonoSingleton<KNetMng> {
public:
    /// Sends a request. A null body goes out as an empty object.
    void RequireInfo(const std::string& name, const Json& body, bool showWait);
    /// Registers a handler of a message, after the name's other handlers or in their place.
    void OpEvent(const std::string& name, Action<const Json&> handler, bool replace);
    /// Connects to the last address again, behind the wait overlay, and reports whether that worked.
    void ConnectAgain(Action<bool> callback);

private:
    friend MonoSingleton;
    KNetMng() = default;
};

}  // namespace selvarn
