/*
 * Works out what one hero's war soul gives to a machine. Rows for the hero, his stars, his skins
 * and his meridians are added into one `WarSoul`, and `Multiply` then raises the sums by the
 * soul's level. It has to come last, or whatever is added after it would miss the factors.
 */
#include "server/robot/WarSoul.h"

#include "client/tables/HeroEnums.h"
#include "server/content/Tables.h"
#include "server/storage/Possessions.h"

namespace selvarn::server {
namespace {

/// The kinds of a meridian point's bonus that a machine has a use for.
enum Bonus { kHealth = 1, kAttack = 6, kDefence = 7, kRage = 8 };

/// What a war-soul level raises.
enum SoulEffect { kSoulAttack = 1, kSoulHealth, kSoulDefence, kSoulSkill };

void AddRow(const Json& row, WarSoul& soul) {
    soul.hp += row.GetOr("hp", 0);
    soul.atk += row.GetOr("atk", 0);
    soul.ap += row.GetOr("ap", 0);
    soul.def += row.GetOr("def", 0);
}

// The column holds a pair of kind and amount. Shorter lists and other kinds add nothing, and rage
// is dropped when `keepsRage` is false.
void AddPoint(const Json& row, int point, bool keepsRage, WarSoul& soul) {
    const auto bonus = row.Get<std::vector<int>>(Hero::GetColumn(point));
    if (bonus.size() < 2) return;
    if (bonus[0] == kHealth) soul.hp += bonus[1];
    if (bonus[0] == kAttack) soul.atk += bonus[1];
    if (bonus[0] == kDefence) soul.def += bonus[1];
    if (bonus[0] == kRage && keepsRage) soul.ap += bonus[1];
}

/// Each line counts up to its first closed point.
void AddMeridians(const Json& row, const Hero& hero, bool keepsRage, WarSoul& soul) {
    // The two lines follow each other in the numbering, and a closed point in the first doesn't
    // stop the second. Open points behind a closed one don't count.
    for (const int first : {0, Hero::kPointsOfLine}) {
        for (int point = first; point < first + Hero::kPointsOfLine && hero.IsOpen(point); ++point) {
            AddPoint(row, point, keepsRage, soul);
        }
    }
    // The last point belongs to neither line and counts whenever it is open.
    if (hero.IsOpen(Hero::kLastPoint)) AddPoint(row, Hero::kLastPoint, keepsRage, soul);
}

void Multiply(const Tables& tables, int soulLevel, WarSoul& soul) {
    // Factors start at 1 and gain 1 for each reached row of their effect, so three attack rows
    // make attack four times as high. `ap` has no factor.
    int hp = 1, atk = 1, def = 1;
    for (const Json& row : tables.GetAll("zhanhun_upgrade")) {
        if (row.GetOr("id", 0) > soulLevel) continue;
        const int effect = row.GetOr("effect", 0);
        hp += effect == kSoulHealth;
        atk += effect == kSoulAttack;
        def += effect == kSoulDefence;
        soul.skillLevel += effect == kSoulSkill;
    }
    soul.hp *= hp;
    soul.atk *= atk;
    soul.def *= def;
}

}  // namespace

WarSoul WorkOutWarSoul(const Tables& tables, const Hero& hero, const std::map<int, Stack>& items) {
    WarSoul soul;
    const Json& row = tables.Get("hero", hero.Tid);
    AddRow(row, soul);
    for (const Json& star : tables.GetAll("star_props")) {
        // Stars add up: a hero with 3 gets the rows of 1, 2 and 3.
        if (star.GetOr("star", 0) <= hero.Star) AddRow(star, soul);
    }
    for (const Json& skin : tables.GetAll("hero_skin")) {
        // Owning the skin's item is enough, and several skins of one hero add up.
        if (skin.GetOr("heroId", 0) == hero.Tid && items.contains(skin.GetOr("itemId", 0))) AddRow(skin, soul);
    }
    if (const Json* points = tables.Find("meridian_props", hero.Tid)) {
        // A master of inner energy turns the rage of his meridians into that.
        AddMeridians(*points, hero, row.GetOr("faction", 0) != ToInt(eHeroFaction::QiZong), soul);
    }
    Multiply(tables, hero.ZhanHunLevel, soul);
    return soul;
}

}  // namespace selvarn::server
