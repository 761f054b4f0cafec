#pragma once

#include "client/core/ISceneCtr.h"
#include "client/tables/AppEnums.h"

namespace selvarn {

class JsonPlayerModel;

/// What the Game scene is entered with.
class GameData : public ISceneData {
public:
    /// The dreamland whose selection the main menu opens; -1 for none.
    int dreamid = -1;
    /// When present, the player state is built anew from it.
    Shared<JsonPlayerModel> play;
    /// The scene that is being left.
    eSceneType preType = eSceneType::None;
};

}  // namespace selvarn
