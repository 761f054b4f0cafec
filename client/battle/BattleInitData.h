#pragma once

#include <string>
#include <vector>

#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class BattleActorModel;
class KSkelPeopleCtr;
class MapItemData;
class Node;

/// All that a battle needs to begin: the argument of the state `InitBattle`. The figures are only lent to it.
class BattleInitData : public Object {
public:
    using Figures = std::vector<Ref<KSkelPeopleCtr>>;

    BattleInitData& SetMapEvent(const Shared<MapItemData>& cell);
    BattleInitData& SetLeftAcotr(const Shared<BattleActorModel>& actor);
    BattleInitData& SetRightActor(const Shared<BattleActorModel>& actor);
    // These three append.
    BattleInitData& SetLeftAnim(const Figures& figures);
    BattleInitData& SetRightAnim(const Ref<KSkelPeopleCtr>& figure);
    BattleInitData& SetRightAnims(const Figures& figures);
    void SetTutor(std::string description, std::string tip);

    Shared<BattleActorModel> LeftActor;
    Shared<BattleActorModel> RightActor;
    /// None for the tutorial's battle.
    Shared<MapItemData> MapEventData;
    /// In team order. A side without figures fights unseen.
    Figures LeftHeroCtr;
    Figures RightHeroCtr;
    /// Where the player's figures return to. Without one they go with the battle.
    Ref<Node> FigureHome;
    std::string titleName;
    std::string tips;
};

}  // namespace selvarn
