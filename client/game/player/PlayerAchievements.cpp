/*
 * Builds the achievement lists anew on every call from the game tables and the account, and keeps
 * the state of the awards in the account's model. Each builder walks one table and looks up what
 * the player has for each row through his heroes, cards, weapons, dreamlands or statistics.
 * `GetAchievements` picks the builder and sorts its result. The setters write into `player.model`,
 * and since nothing is cached, the next call sees the change; the model must exist before any of
 * them is used.
 */
#include "client/game/player/PlayerAchievements.h"

#include <algorithm>

#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/game/player/IdLists.h"
#include "client/i18n/I18n.h"
#include "client/net/records/AchieveInfo.h"
#include "client/net/records/JsonCardModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/heroes/TplWeapon.h"
#include "client/tables/services/RewardRows.h"
#include "client/tables/services/TplAchievement.h"

namespace selvarn {
namespace {

using Achievements = std::vector<Shared<TplAchievement>>;

// Leaves `isOwned` alone, so a builder for which that matters has to set it, as `StarsOf` does.
Shared<TplAchievement> Reached(int count, Shared<TplAchievement> achievement) {
    achievement->SetCount(count);
    return achievement;
}

/// The stars of a hero, a card or a weapon, which is none when the player lacks it.
template <class Model>
Shared<TplAchievement> StarsOf(const Shared<Model>& owned, Shared<TplAchievement> achievement) {
    // The flag keeps a thing that the player lacks apart from one whose count is 0.
    achievement->isOwned = bool(owned);
    return Reached(owned ? owned->GetStar() : 0, std::move(achievement));
}

Achievements HeroAchievements(const GamePlayerMng& player) {
    Achievements list;
    for (const auto& row : TplHero::GetAll()) {
        if (row->id >= TplHero::maxHeroId) continue;
        const Shared<GameHeroModel> hero = player.heroes.GetHero(row->id);
        const int points = hero ? hero->GetOpenedMeridianNum() : 0;
        // Turns points into the number of thresholds reached: if these were 5, 10 and 20, then 12
        // points would give 2.
        const auto steps =
            std::ranges::count_if(TplAchievement::MeridianNums, [&](int need) { return points >= need; });
        list.push_back(StarsOf(hero, MakeShared<TplAchievement>(eAchieveType::Hero, row->id, "")));
        list.push_back(
            Reached(static_cast<int>(steps), MakeShared<TplAchievement>(eAchieveType::HeroMeridians, row->id, "")));
        // `back()` is the meridian row just added. It did not pass through `StarsOf`, so its flag
        // is set here.
        list.back()->isOwned = bool(hero);
    }
    return list;
}

Achievements CardAchievements(const GamePlayerMng& player) {
    Achievements list;
    for (const auto& row : TplCard::GetAll()) {
        // Traps and the enemies' cards cannot be collected.
        if (row->id >= TplCard::xianjinMinId && row->id <= TplCard::AICardMaxId) continue;
        const Shared<JsonCardModel> card = player.cards.GetCard(row->id);
        // Everyone starts with the first star of a default card.
        const std::vector<int> stars = row->IsDefaultCard() ? std::vector{2, 3} : std::vector{1, 2, 3};
        // For a default card the steps start at 2, though its count is still the full number of
        // stars.
        list.push_back(StarsOf(card, MakeShared<TplAchievement>(eAchieveType::Card, row->id, "", stars)));
    }
    return list;
}

Achievements DreamlandAchievements(const GamePlayerMng& player) {
    const std::vector pointSteps = {20, 40, 60, 80, 100};
    Achievements list;
    for (const auto& row : TplDreamland::GetAll()) {
        const std::string clear = I18n::GetText("通关") + row->name + I18n::GetText("[1]难度");
        const std::string score = I18n::GetText("在") + row->name + I18n::GetText("中得到挑战点N点");
        list.push_back(Reached(player.dreamlands.GetDreamlandEventInfoByEvent(row->id, eDreamGoalType::ClearDifficulty),
                               MakeShared<TplAchievement>(eAchieveType::Dreamland, row->id, clear)));
        // The count is the points themselves, such as 45, which lies past the steps 20 and 40. The
        // meridian rows differ, as theirs is already a number of steps.
        list.push_back(Reached(player.dreamlands.GetDreamlandEventPoint(row->id),
                               MakeShared<TplAchievement>(eAchieveType::Dreamland, row->id, score, pointSteps)));
    }
    return list;
}

Achievements WeaponAchievements(const GamePlayerMng& player) {
    Achievements list;
    for (const auto& row : TplWeapon::GetAll()) {
        const Shared<JsonWeaponModel> weapon = player.weapons.GetWeapon(row->id);
        list.push_back(StarsOf(weapon, MakeShared<TplAchievement>(eAchieveType::Weapon, row->id, "")));
    }
    return list;
}

Achievements StatisticsAchievements(const GamePlayerMng& player) {
    Achievements list = TplAchievement::GetAll();
    int counter = 0;  // They go by position, whatever the rows' ids.
    for (const auto& row : list) {
        // The type is set at run time, on the shared rows that `GetAll` handed out.
        row->SetType(eAchieveType::TongJi);
        row->SetCount(player.achievements.GetAchievePoint(++counter));
    }
    return list;
}

}  // namespace

// Reads nothing from the player, who may still be under construction when this runs.
PlayerAchievements::PlayerAchievements(const GamePlayerMng& player) : player(player) {}

void PlayerAchievements::UpdtaeAchieveInfo(const AchieveInfo& info) {
    // Counters, points and dreamland counters are replaced together. `AchieveFetch` is not
    // touched, so awards already marked stay marked.
    player.model->Achievement = info.Achievement;
    player.model->AchievePoint = info.AchievePoint;
    UpdateRefreshDreamlandAchieve(info.DreamlandAchieve);
}

void PlayerAchievements::UpdateRefreshDreamlandAchieve(std::vector<std::vector<int>> counters) {
    // Replaces the counters of all dreamlands at once and merges nothing, so the caller has to
    // pass the full set.
    player.model->DreamlandAchieve = std::move(counters);
}

// The first counter is 1, and a number without an entry gives 0.
int PlayerAchievements::GetAchievePoint(int counter) const { return EntryFor(player.model->Achievement, counter); }

std::vector<Shared<TplAchievement>> PlayerAchievements::GetAchievements(eAchieveType type) const {
    Achievements list;
    switch (type) {
        case eAchieveType::Hero:
            list = HeroAchievements(player);
            break;
        case eAchieveType::Card:
            list = CardAchievements(player);
            break;
        case eAchieveType::Dreamland:
            list = DreamlandAchievements(player);
            break;
        case eAchieveType::Weapon:
            list = WeaponAchievements(player);
            break;
        case eAchieveType::TongJi:
            list = StatisticsAchievements(player);
            break;
        // Types without a builder give an empty list. `HeroMeridians` is one of them, since its
        // rows are part of the `Hero` list.
        default:
            break;
    }
    // `greater` puts the highest index first, and the stable sort keeps rows of equal index in
    // table order.
    std::ranges::stable_sort(list, std::greater(), [](const Shared<TplAchievement>& row) { return row->GetIndex(); });
    return list;
}

std::vector<Shared<TplAchievementAwards>> PlayerAchievements::GetAchieveInfo() const {
    const std::vector<int>& fetched = player.model->AchieveFetch;
    // Works on a copy, as the rows are cut and erased below.
    std::vector<Shared<TplAchievementAwards>> awards = TplAchievementAwards::GetAll();
    // The server's list says how many of the table's awards it has.
    awards.resize(std::min(awards.size(), fetched.size()));
    // Ids below 1 have no entry and are dropped, as are awards marked 1. If the account's list has
    // 3 entries, {1, 0, 0}, and the first three awards have the ids 1 to 3, then 2 and 3 remain.
    std::erase_if(awards, [&](const auto& award) { return award->id < 1 || EntryFor(fetched, award->id) == 1; });
    return awards;
}

bool PlayerAchievements::HaveAchieveGet() const {
    // An award that costs exactly the player's points is within reach.
    return std::ranges::any_of(GetAchieveInfo(),
                               [this](const auto& award) { return award->point <= player.model->AchievePoint; });
}

void PlayerAchievements::SetAchieveState(int awardId) {
    // Award n is kept at position n - 1. Once it is 1, `GetAchieveInfo` no longer lists the award;
    // an id without an entry changes nothing.
    if (HasEntryFor(player.model->AchieveFetch, awardId)) player.model->AchieveFetch[awardId - 1] = 1;
}

}  // namespace selvarn
