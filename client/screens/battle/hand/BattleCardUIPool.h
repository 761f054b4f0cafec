#pragma once

#include <deque>
#include <vector>

#include "engine/scene/Component.h"

namespace selvarn {

class BattleCardUICtr;
class Template;

/// Lends out the battle screen's card views. It makes one when none is free, and never destroys any.
class BattleCardUIPool : public Component {
public:
    void Init();
    /// The view that has been free for longest, shown, under the pool's node.
    Ref<BattleCardUICtr> SpawnCard();
    /// Stops and hides the view. One that is not lent out is logged, and does not join the pool.
    void DisSpawnCard(const Ref<BattleCardUICtr>& view);

    int GetLentCount() const;

private:
    void InitOneCard();

    /// Those that are lent out, and the free ones.
    std::vector<Ref<BattleCardUICtr>> listRemove;
    std::deque<Ref<BattleCardUICtr>> listNow;
    Shared<Template> cardTemplate;
};

}  // namespace selvarn
