#pragma once

#include "client/ui/KUIBase.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class GameHeroModel;
enum class ePlayerProperty;

/// The base of the pages that tell of one hero: the tabs of his details, and his war soul in robot mode. An override
/// calls its base, and `Init` does so last.
class GameHeroRightCommonUICtr : public KUIBase {
public:
    /// Once, after the template is made. The page starts hidden.
    virtual void Init();
    /// Once, before the panel is destroyed. What `Hear` listens to needs no end.
    virtual void End();
    /// Shows the page for that hero, owned or not.
    virtual void Enter(int heroId);
    virtual void Exit();

    /// What he brings to a team, without his war soul. For a hero whom the player lacks, the values of his row.
    static OrderedMap<ePlayerProperty, int> GetHeroProperties(int heroId);
    /// The player's own, or a new one from the row.
    static Shared<GameHeroModel> GetGameHeroModel(int heroId);
};

}  // namespace selvarn
