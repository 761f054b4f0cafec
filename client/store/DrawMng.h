#pragma once

#include "client/core/ISceneCtr.h"
#include "client/core/MonoSingleton.h"

namespace selvarn {

/// The Draw scene, where scrolls are opened.
class DrawMng : public MonoSingleton<DrawMng>, public ISceneCtr {
public:
    void Enter(Shared<ISceneData> data) override;
    void Exit() override;

private:
    friend MonoSingleton;
    DrawMng() = default;
};

}  // namespace selvarn
