#pragma once

#include <vector>

#include "client/heroes/detail/GameHeroRightCommonUICtr.h"

namespace selvarn {

class StroyItemUICtr;

/// The tab with a hero's stories. Each is a goal that the server counts, and ends with a reward.
class GameHeroRightStoryUICtr : public GameHeroRightCommonUICtr {
public:
    void Init() override;
    void Enter(int heroId) override;

    /// Asks for a story's reward. The panel gets the answer.
    void GetHeroStroyReq(Ref<StroyItemUICtr> row, int storyId);
    /// The reward that was asked for last is taken.
    void FetchFinsh();

private:
    /// The template's, as many as a hero can have stories.
    std::vector<Ref<StroyItemUICtr>> arrayStroy;
    Ref<StroyItemUICtr> requre;
};

}  // namespace selvarn
