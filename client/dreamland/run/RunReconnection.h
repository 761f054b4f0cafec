#pragma once

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonPlayerModel;

/// How a run goes on after a broken connection, from the server's record. That shows what became of the requests that
/// were under way.
class RunReconnection {
public:
    RunReconnection() = delete;

    static void Reconnected(const Shared<JsonPlayerModel>& record);

private:
    static void ReconnectedWithoutRun(const Shared<JsonPlayerModel>& record);
    static void ReconnectedAfterEnd(const Shared<JsonPlayerModel>& record);
};

}  // namespace selvarn
