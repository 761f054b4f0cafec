/*
 * Gathers what a side's status bar shows, and supplies the icon and texts of the entries that
 * stand for states of the run. GetBuffAddSpecial reads those states from the dreamland singletons
 * and wraps each in a DreamBuff, whose `curType` alone then selects the icon's name, the
 * description and the count text. The entries are built anew on each call, so they can't be told
 * apart or matched by pointer between two calls.
 */
#include "client/screens/battle/fighters/DreamBuff.h"

#include "client/assets/KLoad.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/i18n/I18n.h"
#include "client/screens/dreamland/map/MapSelectUICtr.h"
#include "client/tables/dreamland/TplDreamland.h"

namespace selvarn {
namespace {

std::string DescribeExtraStacks() {
    // Read when the description is asked for, so the text follows the current number of stacks.
    // With 2 stacks the number 2 stands between the two translated parts; with none the text is
    // empty.
    const int stacks = DreamPlayerMng::Instance().effects.GetExtraBuffStack();
    if (stacks <= 0) return {};
    return I18n::GetText("冰火莲：敌我双方获得灼烧或冰冻时，额外获得") + std::to_string(stacks) + I18n::GetText("层");
}

/// The status that stands for the rule of the run's dreamland.
eDreamBuffType GetClimate() {
    switch (DreamMapMng::Instance().GetDreamId()) {
        case TplDreamland::HuaShan:
            return eDreamBuffType::HuaShan;
        case TplDreamland::DaMo:
            return eDreamBuffType::DaMo;
        case TplDreamland::BingHuoDao:
            // This dreamland shows its status only from one extra stack on, which is also when
            // DescribeExtraStacks has something to say.
            return DreamPlayerMng::Instance().effects.GetExtraBuffStack() >= 1 ? eDreamBuffType::BingHuoDao
                                                                               : eDreamBuffType::None;
        case TplDreamland::ZhuLin:
            return eDreamBuffType::ZhuLin;
        default:
            return eDreamBuffType::None;
    }
}

}  // namespace

DreamBuff::DreamBuff(eDreamBuffType type) : curType(type) {}

// At most three states of the run precede the side's own buffs, in the order affix, climate, food.
// The enemy's list has the side's own buffs alone.
std::vector<Shared<Buff>> DreamBuff::GetBuffAddSpecial(const BattleActorCtr& side, bool haveAffix) {
    std::vector<Shared<Buff>> shown;
    if (side.IsUser()) {
        const auto show = [&](eDreamBuffType status) { shown.push_back(MakeShared<DreamBuff>(status)); };
        // `haveAffix` lets a caller leave out the affix entry; the other two states don't depend
        // on it.
        if (haveAffix && DreamMapMng::Instance().GetAffixes().HaveMapAffix()) show(eDreamBuffType::Affix);
        if (const eDreamBuffType climate = GetClimate(); climate != eDreamBuffType::None) show(climate);
        if (DreamPlayerMng::Instance().supplies.GetFoodState() != 0) show(eDreamBuffType::FoodZero);
    }
    for (Shared<Buff>& buff : side.Buffs().GetBuffs(SideBuffs::kAnyBuff)) shown.push_back(std::move(buff));
    return shown;
}

std::string DreamBuff::GetDesc() const {
    switch (curType) {
        case eDreamBuffType::FoodZero:
            return MapSelectUICtr::GetFoodZeroDesc();
        case eDreamBuffType::HuaShan:
            return I18n::GetText("严寒状态：每个回合开始时，随机冻结一张手牌。");
        case eDreamBuffType::DaMo:
            return I18n::GetText("酷暑状态：每场战斗开始时，燃烧（移除）2张手牌。");
        case eDreamBuffType::BingHuoDao:
            return DescribeExtraStacks();
        case eDreamBuffType::ZhuLin:
            return I18n::GetText("收藏家：获得卡牌时，无法放弃");
        // Affix ends here too, so its entry has an icon but no description.
        default:
            return {};
    }
}

std::string DreamBuff::GetBuffCountInfo() const {
    // Only these two types get four blanks; the others get one.
    return curType == eDreamBuffType::HuaShan || curType == eDreamBuffType::DaMo ? "    " : " ";
}

Shared<Sprite> DreamBuff::GetIcon() const { return KLoad::LoadSprite(eABType::DreamSprite, GetIconStr()); }

std::string DreamBuff::GetIconStr() const {
    switch (curType) {
        case eDreamBuffType::FoodZero:
            return "ZeroFood";
        case eDreamBuffType::Affix:
            return "buffcizhui";
        case eDreamBuffType::HuaShan:
            return "ZeroIce";
        case eDreamBuffType::DaMo:
            return "ZeroWater";
        case eDreamBuffType::BingHuoDao:
            return "BuffBinghuo";
        case eDreamBuffType::ZhuLin:
            return "BuffZhulin";
        default:
            return {};
    }
}

}  // namespace selvarn
