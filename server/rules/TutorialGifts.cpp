#include "server/rules/TutorialGifts.h"

#include <algorithm>

#include "client/tables/GuideEnums.h"
#include "server/storage/Player.h"

namespace selvarn::server {
namespace {

constexpr Stack kHerbGift = {1001, 10};
constexpr std::array<Stack, 2> kEndGifts = {{{1002, 10}, {1004, 10}}};
/// A beaten player gets up again in the first run, so hardly anybody makes it twice.
constexpr int kMostFirstRuns = 3;

/// As the client reads it: a state that cannot be read ends the tutorial.
int GetSavedStage(const Player& player) {
    if (player.Guide.empty()) return GuideStage::kNotBegun;
    try {
        const Json state = Json::Parse(player.Guide);
        return state.IsObject() ? state.GetOr("curProgress", GuideStage::kNotBegun) : GuideStage::kOver;
    } catch (const JsonError&) {
        return GuideStage::kOver;
    }
}

int GetStage(const Player& player) { return std::max(player.TutorialStage, GetSavedStage(player)); }

}  // namespace

void NoteTutorialStage(Player& player) { player.TutorialStage = GetStage(player); }

Goods GetTutorialHerbGift(const Player& player) {
    const bool isFirstRun = GetStage(player) == GuideStage::kFirstRun && player.FirstRuns < kMostFirstRuns;
    return isFirstRun ? Goods{kHerbGift} : Goods();
}

Goods TakeTutorialEndGift(Player& player) {
    if (GetStage(player) > GuideStage::kFirstBossBeaten || player.FirstRuns >= kMostFirstRuns) return {};
    ++player.FirstRuns;
    return {kEndGifts.begin(), kEndGifts.end()};
}

}  // namespace selvarn::server
