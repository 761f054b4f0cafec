#pragma once

#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

/// What one scene hands to the next.
class ISceneData : public Object {};

/// The controller of a logical scene. It loads the scene's bundles and opens its window; `KApp` switches between them.
class ISceneCtr {
public:
    virtual ~ISceneCtr() = default;

    /// `data` may be empty.
    virtual void Enter(Shared<ISceneData> data) = 0;
    virtual void Exit() = 0;
};

}  // namespace selvarn
