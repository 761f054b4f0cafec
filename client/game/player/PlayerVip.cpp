/*
 * Derives the player's VIP level and gift states from progress made elsewhere, such as days,
 * heroes, cards and achievement counters. `GetVipExp` measures one source, `GetVipAllExp` converts
 * and adds them, and `GetCurVip` finds the level that the sum reaches. Nothing is stored, so each
 * call runs through the sources again and needs the player's record to be present.
 */
#include "client/game/player/PlayerVip.h"

#include <algorithm>

#include "client/core/KApp.h"
#include "client/game/GamePlayerMng.h"
#include "client/game/player/IdLists.h"
#include "client/net/records/JsonCardModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/StoreRecords.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/store/VipRows.h"

namespace selvarn {
namespace {

constexpr std::int64_t kSecondsPerDay = 24 * 60 * 60;

/// The ids of `TplVipExp`. Three of them are the server's statistics counters of these numbers.
enum VipSource { kDays = 1, kCounter21, kHeroes, kMaxedCards, kWeapons, kCounter19, kCounter16 };

}  // namespace

PlayerVip::PlayerVip(const GamePlayerMng& player) : player(player) {}

int PlayerVip::GetVipExp(int source) const {
    const auto isMaxed = [](const Shared<JsonCardModel>& card) { return card->GetStar() >= TplCard::MaxStar; };
    switch (source) {
        case kDays:
            // Only full days count: 36 hours after creation gives 1. `CreateTime` has to be in
            // seconds, like the clock.
            return static_cast<int>((KApp::GetNowTimeLong() - player.model->CreateTime) / kSecondsPerDay);
        case kHeroes:
            return player.heroes.GetHaveHeroCount();
        case kMaxedCards:
            return static_cast<int>(std::ranges::count_if(player.cards.GetCards(), isMaxed));
        case kWeapons:
            return player.weapons.GetWeaponCount();
        case kCounter21:
            return player.achievements.GetAchievePoint(21);
        case kCounter19:
            return player.achievements.GetAchievePoint(19);
        case kCounter16:
            return player.achievements.GetAchievePoint(16);
        default:
            return 0;
    }
}

int PlayerVip::GetVipAllExp() const {
    int total = 0;
    // Each row turns its raw measure into experience by its own `GetNum`. A row whose id has no
    // case above is given 0 as its measure.
    for (const auto& source : TplVipExp::GetAll()) total += source->GetNum(GetVipExp(source->id));
    return total;
}

Shared<TplVip> PlayerVip::GetCurVip() const {
    const auto& levels = TplVip::GetAll();
    if (levels.empty()) return nullptr;
    const int exp = GetVipAllExp();
    // The levels must be in rising order of `exp`. With thresholds 0, 100 and 300, an experience
    // of 150 stops at 300 and the level before it is current; 500 finds none and gives the last.
    // Below the first threshold the first level is still returned, as nothing precedes it.
    const auto next = std::ranges::find_if(levels, [exp](const Shared<TplVip>& level) { return level->exp > exp; });
    return next == levels.begin() ? *next : *std::prev(next);
}

Shared<TplVip> PlayerVip::GetNextVip() const {
    const Shared<TplVip> current = GetCurVip();
    if (!current) return nullptr;
    const auto& levels = TplVip::GetAll();
    // The level serves as an index, so rows must lie in order from level 0. At the top the clamp
    // returns the current level again: of 3 levels, 2 + 1 becomes 2.
    return levels[std::clamp(current->level + 1, 0, static_cast<int>(levels.size()) - 1)];
}

std::vector<int> PlayerVip::GetVipState() const {
    if (!player.model->Vip) return {};
    const Shared<TplVip> current = GetCurVip();
    std::vector<int> states;
    for (const auto& row : TplVip::GetAll()) {
        const bool isTaken = EntryFor(player.model->Vip->VipFetch, row->level + 1) == 1;  // Levels count from 0.
        // `current` is null only when the table is empty, and then this loop does not run.
        const bool isEarned = !row->gift.empty() && current->level >= row->level;
        // A taken gift is reported as taken first, even though its level is still earned.
        states.push_back(isTaken ? kVipGiftTaken : isEarned ? kVipGiftWaits : kNoVipGift);
    }
    return states;
}

}  // namespace selvarn
