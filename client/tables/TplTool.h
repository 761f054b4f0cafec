#pragma once

#include "client/core/MonoSingleton.h"

namespace selvarn {

/// The registry of the template tables.
class TplTool : public MonoSingleton<TplTool> {
public:
    /// Forgets every table, so that the next loading reads them again.
    void ClearInfo();

private:
    friend MonoSingleton;
    TplTool() = default;
};

}  // namespace selvarn
