#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace selvarn {

/// Rides on every pooled copy: gives it back when its time is up, and tells the pool when something destroys it.
class PoolGoCtr : public Component {
public:
    void Init(std::string poolName);

    /// In seconds of game time, counted from now.
    void StartAutoHide(float seconds);
    void EndAutoHide();
    void HideMySelf();

protected:
    void OnApplicationQuit() override;
    void OnDestroy() override;

private:
    std::string goName;
    bool quit = false;
};

}  // namespace selvarn
