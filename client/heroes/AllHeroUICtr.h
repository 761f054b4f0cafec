#pragma once

#include <vector>

#include "client/ui/panels/KUIPanel.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class GameHeroModel;
enum class eHeroFaction;

/// The list of heroes, by faction. It also serves wherever the player picks one.
class AllHeroUICtr : public KUIPanel {
public:
    /// By id.
    using Heroes = OrderedMap<int, Shared<GameHeroModel>>;

    /// Opens it with a tab for each faction. `pick` gets the id of a tapped hero who is not among the `disabled`.
    static Ref<AllHeroUICtr> ShowInfoOne(const Heroes& heroes, Action<int> pick, bool showHeader, bool showRed,
                                         bool closeSelf, const std::vector<int>& disabled = {});
    /// The same for the heroes that may join one faction's team. It closes on the pick.
    static Ref<AllHeroUICtr> ShowInfoTwo(const Heroes& heroes, Action<int> pick, bool showHeader, bool showRed,
                                         eHeroFaction faction, const std::vector<int>& disabled);

    /// Whether any hero of the table has a red dot, and the same for each faction.
    static bool HaveInfo();
    static OrderedMap<eHeroFaction, bool> GetFactionHave();
};

}  // namespace selvarn
