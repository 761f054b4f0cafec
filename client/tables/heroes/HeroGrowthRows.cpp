/*
 * Works out what a hero gains or pays by star, war-soul level and talent level. The totals are
 * added up from the tables at each call, and a star or level without a row counts as nothing.
 * GetGain and Raises tie a property to a column or an effect code; for a property that they do not
 * list the total is 0.
 */
#include "client/tables/heroes/HeroGrowthRows.h"

#include "engine/base/Strings.h"

namespace selvarn {
namespace {

/// A star's rage is worth less inner energy than that of a meridian or a weapon.
constexpr int kMpPerStarAp = 3;

/// A war-soul level's `effect`.
enum SoulEffect { kAttack = 1, kHealth, kDefence, kSkill };

int GetGain(const TplStarProps& row, ePlayerProperty property) {
    switch (property) {
        case ePlayerProperty::Hp:
            return row.hp;
        case ePlayerProperty::Ap:
            return row.ap;
        case ePlayerProperty::Atk:
            return row.atk;
        case ePlayerProperty::Def:
            return row.def;
        case ePlayerProperty::Mp:
            // The row has no column for inner energy, so it follows from rage: 2 rage give 6.
            return row.ap * kMpPerStarAp;
        default:
            return 0;
    }
}

bool Raises(const TplZhanHunUpgrade& row, ePlayerProperty property) {
    switch (property) {
        case ePlayerProperty::Atk:
            return row.effect == kAttack;
        case ePlayerProperty::Hp:
            return row.effect == kHealth;
        case ePlayerProperty::Def:
            return row.effect == kDefence;
        case ePlayerProperty::SkillLevel:
            return row.effect == kSkill;
        default:
            return false;
    }
}

}  // namespace

SELVARN_TABLE(TplUpgradeStar);

int TplUpgradeStar::GetHeroNum(int from, int to) {
    int souls = 0;
    // Both ends count: 3 to 5 adds the rows 3, 4 and 5. A start above the end gives 0.
    for (int each = from; each <= to; ++each) {
        if (const auto row = GetTpl(each)) souls += row->hero;
    }
    return souls;
}

SELVARN_TABLE(TplStarProps);

int TplStarProps::GetProp(ePlayerProperty property, int star) {
    int total = 0;
    for (const auto& row : GetAll()) {
        if (row->star <= star) total += GetGain(*row, property);
    }
    return total;
}

SELVARN_TABLE(TplZhanHunUpgrade);

int TplZhanHunUpgrade::GetInfo(ePlayerProperty property, int level) {
    int count = 0;
    for (int each = 1; each <= level; ++each) {
        if (const auto row = GetTpl(each); row && Raises(*row, property)) ++count;
    }
    return count;
}

SELVARN_TABLE(TplTalent);

std::string TplTalent::GetTplName() const { return "talent"; }

float TplTalent::GetNowNum(int level, bool first) const {
    const std::vector<float>& values = first ? value1 : value2;
    // Level 1 reads entry 0, hence the shift by one.
    return level >= 1 && level <= std::ssize(values) ? values[level - 1] : 0;
}

std::string TplTalent::GetDesc(int level) const {
    const float first = GetNowNum(level, true);
    // 0.25 shows as 25 with a percent sign and 2 stays a plain 2. Zero is kept apart so that it
    // gets no percent sign. The second value is never turned into a percentage.
    const std::string firstText = first < 1 && first != 0 ? FormatFloat(first * 100) + '%' : FormatFloat(first);
    return ReplaceAll(ReplaceAll(desc, "[value1]", firstText), "[value2]", FormatFloat(GetNowNum(level, false)));
}

// Quality 3 gives 5 - 3 + 1 = 3 levels, for the stars 3, 4 and 5.
int TplTalent::GetMaxLevel() const { return TplHero::MaxStar - quality + 1; }

}  // namespace selvarn
