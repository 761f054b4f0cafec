#include "server/rules/TutorialGifts.h"

#include <algorithm>

#include "client/tutorial/GuideEnums.h"
#include "server/storage/Player.h"

namespace selvarn::server {
namespace {

constexpr Stack kHerbGift = {1001, 10};
constexpr std::array<Stack, 2> kEndGifts = {{{1002, 10}, {1004, 10}}};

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
    return GetStage(player) == GuideStage::kFirstRun ? Goods{kHerbGift} : Goods();
}

Goods GetTutorialEndGift(const Player& player) {
    return GetStage(player) <= GuideStage::kFirstBossBeaten ? Goods(kEndGifts.begin(), kEndGifts.end()) : Goods();
}

}  // namespace selvarn::server
