/*
 * Tracks the progress of one achievement and words the goal of a step. SetCount compares the count
 * with number, so the thresholds must be filled in first, and a later change to them needs another
 * SetCount. GetDesc then joins the goal, the count and the target. The wording depends on type and
 * isOwned, neither of which is read from the table.
 */
#include "client/tables/services/TplAchievement.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/tables/KLangeage.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/heroes/TplWeapon.h"
#include "client/ui/ColorConst.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

std::string Green(const std::string& name) { return KTool::ChangeStrColor(name, ColorConst::GreenHigh); }

/// To own something, and then to raise it to so many stars.
std::string CollectionGoal(const std::string& name, bool owned, int stars) {
    if (!owned) return I18n::GetText("拥有") + Green(name);
    return Green(name) + I18n::GetText("到达") + std::to_string(stars) + I18n::GetText("星");
}

std::string FillInTarget(const std::string& goal, int target) {
    // Just one placeholder is filled in: a text with "[1]" keeps any "N" as it is. Otherwise every
    // "N" is replaced, so such a text can't use the letter for anything else.
    if (!Contains(goal, "[1]")) return ReplaceAll(goal, "N", std::to_string(target));
    return ReplaceAll(goal, "[1]", KTool::ChangeStrColor(KLangeage::GetHartInfo(target), ColorConst::Red));
}

/// Some statistics share the picture of another.
int PictureOf(int id) {
    if (id >= 17 && id <= 19) return 16;
    return id == 21 ? 20 : id;
}

/// A step beyond either end counts as the one at that end.
template <class List>
int AtStep(const List& list, int step) {
    // The empty check must come first, as std::clamp is undefined when its upper bound, here -1,
    // lies below the lower one.
    return list.empty() ? 0 : list[std::clamp(step, 0, static_cast<int>(list.size()) - 1)];
}

}  // namespace

SELVARN_TABLE(TplAchievement);

TplAchievement::TplAchievement() = default;

// Only omitted thresholds become 1 to 5. An empty list that is passed stays empty, and AtStep then
// gives 0.
TplAchievement::TplAchievement(eAchieveType kind, int id, std::string goal, std::optional<std::vector<int>> thresholds)
    : desc(std::move(goal)), number(std::move(thresholds).value_or(std::vector{1, 2, 3, 4, 5})), type(kind) {
    this->id = id;
}

std::string TplAchievement::GetTplName() const { return "achievement"; }

Shared<Sprite> TplAchievement::GetIcon() const {
    return KLoad::LoadSprite(eABType::GameSprite, "achieve" + std::to_string(PictureOf(id)));
}

std::string TplAchievement::GetGoodName() const { return name; }

std::string TplAchievement::GetGoodNum() const { return {}; }

int TplAchievement::GetBgIndex() const { return 1; }

void TplAchievement::SetType(eAchieveType kind) { type = kind; }

eAchieveType TplAchievement::GetAchieveType() const { return type; }

void TplAchievement::SetCount(int count) {
    curCount = count;
    // With thresholds of 10, 20 and 50, a count of 25 gives 2, which is also the position of the
    // next step. Once all are reached it is one past the last step, and GetDesc brings that back
    // into range.
    index = static_cast<int>(std::ranges::count_if(number, [&](int threshold) { return count >= threshold; }));
}

int TplAchievement::GetIndex() const { return index; }

std::string TplAchievement::GetDesc(int step) const {
    step = std::min(step, static_cast<int>(number.size()) - 1);
    return fmt::format("{}({}/{})", GetGoal(step), curCount, GetTarget(step));
}

// An owned card ignores the step and aims at its next star: a count of 2 gives 3, as long as
// MaxStar allows it.
int TplAchievement::GetTarget(int step) const {
    // A card that is owned counts its stars.
    if (type == eAchieveType::Card && isOwned) return std::min(curCount + 1, TplCard::MaxStar);
    return AtStep(number, step);
}

std::string TplAchievement::GetGoal(int step) const {
    const int target = GetTarget(step);
    switch (type) {
        case eAchieveType::Hero:
            return CollectionGoal(TplHero::GetTpl(id)->GetName(), isOwned, target);
        case eAchieveType::Card:
            return CollectionGoal(TplCard::GetTpl(id)->GetName(), isOwned, target);
        case eAchieveType::Weapon:
            return CollectionGoal(TplWeapon::GetTpl(id)->name, isOwned, target);
        case eAchieveType::HeroMeridians:
            if (!isOwned) return desc;
            // The points named here come from MeridianNums, 5 for step 0 and 21 for step 4, while
            // the target in GetDesc's parentheses comes from number.
            return Green(TplHero::GetTpl(id)->GetName()) + I18n::GetText("打通经脉穴位") +
                   std::to_string(AtStep(MeridianNums, step)) + I18n::GetText("个");
        case eAchieveType::Dreamland:
        case eAchieveType::TongJi:
            return FillInTarget(desc, target);
        default:
            return desc;
    }
}

}  // namespace selvarn
