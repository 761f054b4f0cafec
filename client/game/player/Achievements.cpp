// The VIP level and the achievements in `GamePlayerMng`. Both are worked out from the account by every call.

#include <algorithm>

#include "client/core/KApp.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/game/player/IdLists.h"
#include "client/i18n/I18n.h"
#include "client/net/records/AchieveInfo.h"
#include "client/net/records/JsonCardModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/net/records/StoreRecords.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/heroes/TplWeapon.h"
#include "client/tables/services/RewardRows.h"
#include "client/tables/services/TplAchievement.h"
#include "client/tables/store/VipRows.h"

namespace selvarn {
namespace {

using Achievements = std::vector<Shared<TplAchievement>>;

constexpr std::int64_t kSecondsPerDay = 24 * 60 * 60;

/// The ids of `TplVipExp`. Three of them are the server's statistics counters of these numbers.
enum VipSource { kDays = 1, kCounter21, kHeroes, kMaxedCards, kWeapons, kCounter19, kCounter16 };

// Returns the same row that it was given, so that a caller can make, fill and append an
// achievement in one expression.
Shared<TplAchievement> Reached(int count, Shared<TplAchievement> achievement) {
    achievement->SetCount(count);
    return achievement;
}

// Two rows for a hero, one for his stars and one for his meridians. A hero whom the player lacks
// is listed too, with zero in both.
Achievements HeroAchievements(const GamePlayerMng& player) {
    Achievements list;
    for (const auto& row : TplHero::GetAll()) {
        if (row->id >= TplHero::maxHeroId) continue;
        const Shared<GameHeroModel> hero = player.GetHero(row->id);
        const int points = hero ? hero->GetOpenedMeridianNum() : 0;
        // The count is the number of thresholds reached and not the points: if the thresholds were
        // 5, 10 and 20, then 12 points would give 2.
        const auto steps =
            std::ranges::count_if(TplAchievement::MeridianNums, [&](int need) { return points >= need; });
        list.push_back(
            Reached(hero ? hero->GetStar() : 0, MakeShared<TplAchievement>(eAchieveType::Hero, row->id, "")));
        list.push_back(
            Reached(static_cast<int>(steps), MakeShared<TplAchievement>(eAchieveType::HeroMeridians, row->id, "")));
    }
    return list;
}

Achievements CardAchievements(const GamePlayerMng& player) {
    Achievements list;
    for (const auto& row : TplCard::GetAll()) {
        // Traps and the enemies' cards cannot be collected.
        if (row->id >= TplCard::xianjinMinId && row->id <= TplCard::AICardMaxId) continue;
        // None for a card that the player lacks, which then enters the list with a count of 0.
        const Shared<JsonCardModel> card = player.GetCard(row->id);
        // Everyone starts with the first star of a default card.
        const std::vector<int> stars = row->IsDefaultCard() ? std::vector{2, 3} : std::vector{1, 2, 3};
        list.push_back(
            Reached(card ? card->GetStar() : 0, MakeShared<TplAchievement>(eAchieveType::Card, row->id, "", stars)));
    }
    return list;
}

// Both rows of a dreamland have the same type and id, and differ in their text and steps. The
// first counts the goal for clearing difficulties, the second the points of all finished goals.
Achievements DreamlandAchievements(const GamePlayerMng& player) {
    const std::vector pointSteps = {20, 40, 60, 80, 100};
    Achievements list;
    for (const auto& row : TplDreamland::GetAll()) {
        const std::string clear = I18n::GetText("通关") + row->name + I18n::GetText("[1]难度");
        const std::string score = I18n::GetText("在") + row->name + I18n::GetText("中得到挑战点N点");
        list.push_back(Reached(player.GetDreamlandEventInfoByEvent(row->id, eDreamGoalType::ClearDifficulty),
                               MakeShared<TplAchievement>(eAchieveType::Dreamland, row->id, clear)));
        list.push_back(Reached(player.GetDreamlandEventPoint(row->id),
                               MakeShared<TplAchievement>(eAchieveType::Dreamland, row->id, score, pointSteps)));
    }
    return list;
}

Achievements WeaponAchievements(const GamePlayerMng& player) {
    Achievements list;
    for (const auto& row : TplWeapon::GetAll()) {
        const Shared<JsonWeaponModel> weapon = player.GetWeapon(row->id);
        list.push_back(
            Reached(weapon ? weapon->GetStar() : 0, MakeShared<TplAchievement>(eAchieveType::Weapon, row->id, "")));
    }
    return list;
}

Achievements StatisticsAchievements(const GamePlayerMng& player) {
    // The list holds shared pointers, so the type and the count below are written into the very
    // rows that `GetAll` handed out.
    Achievements list = TplAchievement::GetAll();
    int counter = 0;  // They go by position, whatever the rows' ids.
    for (const auto& row : list) {
        row->SetType(eAchieveType::TongJi);
        // The counter goes up before it is used, so the first row reads counter 1, the lowest that
        // `GetAchievePoint` knows.
        row->SetCount(player.GetAchievePoint(++counter));
    }
    return list;
}

}  // namespace

// The VIP level.

int GamePlayerMng::GetVipExp(int source) const {
    const auto isMaxed = [](const Shared<JsonCardModel>& card) { return card->GetStar() >= TplCard::MaxStar; };
    switch (source) {
        case kDays:
            // Whole days only: 129600 seconds, a day and a half, give 1.
            return static_cast<int>((KApp::GetNowTimeLong() - model->CreateTime) / kSecondsPerDay);
        case kHeroes:
            return GetHaveHeroCount();
        case kMaxedCards:
            return static_cast<int>(std::ranges::count_if(GetCards(), isMaxed));
        case kWeapons:
            return GetWeaponCount();
        // The source's id and the counter's number are different things: source 2 reads counter
        // 21, source 6 counter 19 and source 7 counter 16.
        case kCounter21:
            return GetAchievePoint(21);
        case kCounter19:
            return GetAchievePoint(19);
        case kCounter16:
            return GetAchievePoint(16);
        default:
            // A row of `TplVipExp` with an id unknown here counts as an amount of 0.
            return 0;
    }
}

int GamePlayerMng::GetVipAllExp() const {
    int total = 0;
    // `GetVipExp` gives the raw amount, such as days or heroes, and the row's `GetNum` turns it
    // into its share of the total.
    for (const auto& source : TplVipExp::GetAll()) total += source->GetNum(GetVipExp(source->id));
    return total;
}

Shared<TplVip> GamePlayerMng::GetCurVip() const {
    const auto& levels = TplVip::GetAll();
    // Past this check there is a first level, on which both branches of the return below rely.
    if (levels.empty()) return nullptr;
    const int exp = GetVipAllExp();
    // Finds the first level that is still out of reach; the one before it is the current one. With
    // levels at 0, 100 and 300, an experience of 150 finds 300 and returns the level at 100. Past
    // the last level the search ends at `end()`, and the last one is returned; below the first,
    // the first is. This needs the table in ascending order of `exp`.
    const auto next = std::ranges::find_if(levels, [exp](const Shared<TplVip>& level) { return level->exp > exp; });
    return next == levels.begin() ? *next : *std::prev(next);
}

Shared<TplVip> GamePlayerMng::GetNextVip() const {
    const Shared<TplVip> current = GetCurVip();
    if (!current) return nullptr;
    const auto& levels = TplVip::GetAll();
    // The level number serves as a position in the table. The clamp makes the highest level its
    // own successor: with levels 0 to 4, level 4 asks for 5 and gets 4 again.
    return levels[std::clamp(current->level + 1, 0, static_cast<int>(levels.size()) - 1)];
}

std::vector<int> GamePlayerMng::GetVipState() const {
    if (!model->Vip) return {};
    // This is none only when the table is empty, and then the loop that uses it has no rows to
    // visit.
    const Shared<TplVip> current = GetCurVip();
    std::vector<int> states;
    for (const auto& row : TplVip::GetAll()) {
        // Level 0 has the id 1, and so the first entry of the list.
        const bool isTaken = EntryFor(model->Vip->VipFetch, row->level + 1) == 1;  // Levels count from 0.
        const bool isEarned = !row->gift.empty() && current->level >= row->level;
        // A taken gift is reported as taken whatever the current level is, and a row without a
        // gift never waits.
        states.push_back(isTaken ? kVipGiftTaken : isEarned ? kVipGiftWaits : kNoVipGift);
    }
    return states;
}

// Achievements.

void GamePlayerMng::UpdtaeAchieveInfo(const AchieveInfo& info) {
    // The list of fetched awards is not part of this update and stays as it was.
    model->Achievement = info.Achievement;
    model->AchievePoint = info.AchievePoint;
    UpdateRefreshDreamlandAchieve(info.DreamlandAchieve);
}

void GamePlayerMng::UpdateRefreshDreamlandAchieve(std::vector<std::vector<int>> counters) {
    model->DreamlandAchieve = std::move(counters);
}

// Counters are numbered from 1, and one beyond the account's list reads as 0.
int GamePlayerMng::GetAchievePoint(int counter) const { return EntryFor(model->Achievement, counter); }

std::vector<Shared<TplAchievement>> GamePlayerMng::GetAchievements(eAchieveType type) const {
    Achievements list;
    // A type without a case gives an empty list. That includes `HeroMeridians`, whose rows come
    // with those of `Hero`.
    switch (type) {
        case eAchieveType::Hero:
            list = HeroAchievements(*this);
            break;
        case eAchieveType::Card:
            list = CardAchievements(*this);
            break;
        case eAchieveType::Dreamland:
            list = DreamlandAchievements(*this);
            break;
        case eAchieveType::Weapon:
            list = WeaponAchievements(*this);
            break;
        case eAchieveType::TongJi:
            list = StatisticsAchievements(*this);
            break;
        default:
            break;
    }
    // The highest index comes first. The sort is stable, so rows with equal indexes keep the order
    // in which they were built, such as a hero's stars before his meridians.
    std::ranges::stable_sort(list, std::greater(), [](const Shared<TplAchievement>& row) { return row->GetIndex(); });
    return list;
}

std::vector<Shared<TplAchievementAwards>> GamePlayerMng::GetAchieveInfo() const {
    const std::vector<int>& fetched = model->AchieveFetch;
    // A copy of the table's list, so that cutting and erasing below leave the table alone.
    std::vector<Shared<TplAchievementAwards>> awards = TplAchievementAwards::GetAll();
    // The server's list says how many of the table's awards it has.
    awards.resize(std::min(awards.size(), fetched.size()));
    // An entry of 1 marks an award as fetched. The list was cut by position, but this looks up by
    // id, so an id beyond the fetched list reads 0 and its award stays.
    std::erase_if(awards, [&](const auto& award) { return award->id < 1 || EntryFor(fetched, award->id) == 1; });
    return awards;
}

bool GamePlayerMng::HaveAchieveGet() const {
    // Only awards not yet fetched are asked, so this turns false once the last one within reach
    // has been marked by `SetAchieveState`.
    return std::ranges::any_of(GetAchieveInfo(),
                               [this](const auto& award) { return award->point <= model->AchievePoint; });
}

void GamePlayerMng::SetAchieveState(int awardId) {
    // An id without an entry is ignored, and the list never grows here.
    if (HasEntryFor(model->AchieveFetch, awardId)) model->AchieveFetch[awardId - 1] = 1;
}

}  // namespace selvarn
