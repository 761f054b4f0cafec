#pragma once

#include "client/core/ISceneCtr.h"

namespace selvarn {

class TplTutorialEvent;

/// What the scene of a teaching battle is entered with.
class ITutorialData : public ISceneData {
public:
    explicit ITutorialData(Shared<TplTutorialEvent> battle);

    Shared<TplTutorialEvent> eventData;
};

}  // namespace selvarn
