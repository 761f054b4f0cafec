#pragma once

#include <string>

#include "client/core/MonoSingleton.h"

namespace selvarn {

/// The HTTP service of the region, for what must work before login or apart from the game server.
class KHttpMng : public MonoSingleton<KHttpMng> {
public:
    using Callback = Action<const std::string&>;

    /// Takes the region's base address. It comes before the first request.
    void Init();

    /// GETs the path below the base address. On a later frame the callback receives the answer, or the empty text after
    /// a failure. Requests run side by side. A segment that the player typed must have gone through `PercentEncode`.
    void RequreInfo(const std::string& path, Callback callback);
    /// The same for a whole address.
    void Fetch(std::string url, Callback callback);

    /// Whether the answer's "code" is 0. An empty or unreadable answer is a failure too.
    static bool IsSuccess(const std::string& answer);

private:
    friend MonoSingleton;
    KHttpMng();

    std::string strPath;
};

/// One request of `KHttpMng`. It destroys itself once it has answered.
class KHttpHelp : public Component {
public:
    void Request(std::string url, KHttpMng::Callback callback);

private:
    Routine Transfer(std::string url, KHttpMng::Callback callback);
};

}  // namespace selvarn
