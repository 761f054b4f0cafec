#pragma once

#include "client/core/ISceneCtr.h"
#include "client/core/MonoSingleton.h"

namespace selvarn {

/// The Dream scene: one dreamland run.
class DreamMapMng : public MonoSingleton<DreamMapMng>, public ISceneCtr {
public:
    void Enter(Shared<ISceneData> data) override;
    void Exit() override;

private:
    friend MonoSingleton;
    DreamMapMng() = default;
};

}  // namespace selvarn
