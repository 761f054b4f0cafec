#pragma once

#include <vector>

#include "client/ui/KUIBase.h"

namespace selvarn {

class MapBattlingUICtr;
class Template;

/// The reshuffle: a few card backs whirl from one pile to the other.
class ShuffleCardCtr : public KUIBase {
public:
    void Init(const Ref<MapBattlingUICtr>& screen);
    /// Clears away what the last battle left in the air.
    void BattleStart();
    /// Does nothing: what is in the air flies on, unseen.
    void BattleEnd();
    /// From the discard pile to the draw pile if `normal`, and else the other way.
    void ShuffleCardAnim(bool normal, int count);

private:
    /// Seconds of the first card's flight.
    static constexpr float timer = 0.5f;

    Routine Scatter(bool normal, int count);
    void Fly(int index, bool normal);

    Ref<MapBattlingUICtr> root;
    Shared<Template> goCardBack;
    std::vector<Ref<Node>> goInfo;
    RoutineHandle cor;
};

}  // namespace selvarn
