#pragma once

#include "client/core/ISceneCtr.h"
#include "client/core/MonoSingleton.h"

namespace selvarn {

/// The Draw scene: the library, in which scrolls find heroes.
class DrawMng : public MonoSingleton<DrawMng>, public ISceneCtr {
public:
    /// Needs no data.
    void Enter(Shared<ISceneData> data) override;
    void Exit() override;

private:
    friend MonoSingleton;
    DrawMng() = default;

    void MakePanels();
    void OpenScreen();
};

}  // namespace selvarn
