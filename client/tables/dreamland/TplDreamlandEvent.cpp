/*
 * Turns goals into progress numbers and display text, and finds the rewards that goal points
 * unlock. GetDesc takes the sentence from DescribeGoal, which words it by goal type and looks up
 * the enemy, hero, card or map event that `value` refers to, and then colours it or adds the
 * progress. A missing row shortens the sentence instead of failing. The reward lookup by points
 * narrows a dreamland's rewards down to one row for each lane.
 */
#include "client/tables/dreamland/TplDreamlandEvent.h"

#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/tables/KLangeage.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/ColorConst.h"

namespace selvarn {
namespace {

constexpr const char* kProgressColor = "#63200CFF";

/// Empty without an enemy or a figure.
std::string FigureNameOf(const Shared<TplNpc>& enemy) {
    const auto figure = enemy ? enemy->Tpl() : nullptr;
    return figure ? figure->GetName() : "";
}

}  // namespace

SELVARN_TABLE(TplDreamlandEvent);
SELVARN_TABLE(TplDreamlandReward);

// Reaching the target exactly is enough, and a goal whose `num` is 0 is finished from the start.
bool TplDreamlandEvent::IsFinished(int count) const { return count >= num; }

std::array<int, 2> TplDreamlandEvent::GetProgress(int now) const {
    // Here `num` is a difficulty and not an amount, so the goal shows as one step. With `num` 3, a
    // `now` of 2 gives 0 of 1, and 3 gives 1 of 1.
    if (type == eDreamGoalType::ClearDifficulty) return {IsFinished(now) ? 1 : 0, 1};
    return {now, num};
}

std::string TplDreamlandEvent::GetDesc(int now, bool showProgress) const {
    const std::string goal = DescribeGoal();
    if (!showProgress) return goal;
    // Tested before the counter is built, so a count beyond the target never shows as "(7/5)".
    if (IsFinished(now)) return KTool::ChangeStrColor(goal, ColorConst::GreenHigh);
    const auto [reached, target] = GetProgress(now);
    return goal + KTool::ChangeStrColor(fmt::format("({}/{})", reached, target), kProgressColor);
}

std::string TplDreamlandEvent::DescribeGoal() const {
    using enum eDreamGoalType;
    const std::string count = std::to_string(num);
    const std::string times = count + I18n::GetText("次");
    switch (type) {
        case DefeatEnemy:
            return I18n::GetText("击败") + FigureNameOf(TplNpc::GetTpl(value)) + times;
        case ClearFloor:
            return I18n::GetText("通关幻境第") + count + I18n::GetText("层");
        case DefeatBoss:
            return I18n::GetText("击败带头大哥") + times;
        case HiddenHero: {
            // `value` is a hero's id here, while the enemy goals hold the id of an enemy, whose
            // figure gives the name.
            const auto hero = TplHero::GetTpl(value);
            return I18n::GetText("获得隐藏武侠") +
                   (hero ? KTool::ChangeStrColor(hero->GetName(), ColorConst::GreenHigh) : "");
        }
        case HiddenCard:
            // `value` is a card id, and the enemy is found through the hidden reward that it
            // holds.
            return I18n::GetText("从") + FigureNameOf(TplNpc::GetNpcByHiddenCard(value)) +
                   I18n::GetText("获得隐藏秘籍");
        case GainCard: {
            const auto card = TplCard::GetTpl(value);
            // Without the card's row the text leaves out the amount too.
            if (!card) return I18n::GetText("获得卡牌");
            return I18n::GetText("获得") + count + I18n::GetText("张") + card->GetName() + I18n::GetText("卡");
        }
        case GainGold:
            return I18n::GetText("获得") + count + KLangeage::GetStr(KLangeage::Common_Gold);
        case GainFood:
            return I18n::GetText("获得") + count + KLangeage::GetStr(KLangeage::Common_Food);
        case MeetEnemy: {
            const auto enemy = TplNpc::GetTpl(value);
            return I18n::GetText("触发") + times + (enemy ? FigureNameOf(enemy) + I18n::GetText("事件") : "");
        }
        case OpenTreasureBox:
            return I18n::GetText("打开宝箱") + times;
        case SearchCorpse:
            return I18n::GetText("搜索伤者") + times;
        case ClearDifficulty:
            return I18n::GetText("通关") + KLangeage::GetHartInfo(num) + I18n::GetText("难度");
        case GainBlessing:
            return I18n::GetText("获得某祭坛祝福") + times;
        case MeetEvent: {
            const auto event = TplMapEvent::GetTpl(value);
            return I18n::GetText("触发") + times + (event ? event->name + I18n::GetText("事件") : "");
        }
        // Goals of type `None` and types without a case get an empty text.
        default:
            return "";
    }
}

std::vector<Shared<TplDreamlandReward>> TplDreamlandReward::GetTpl(int dreamland) {
    return FindAll([&](const auto& row) { return row.dreamland == dreamland; });
}

std::array<Shared<TplDreamlandReward>, 2> TplDreamlandReward::GetTpl(int dreamland, int point) {
    std::array<Shared<TplDreamlandReward>, 2> lanes;
    int taken = 0;
    for (const auto& row : GetTpl(dreamland)) {
        // The test of `type` also guards the index below, since any other value would reach
        // outside the two lanes.
        if (row->point != point || (row->type != kNormalLane && row->type != kSpecialLane)) continue;
        // The normal lane, 1, goes to index 0, and the special lane, 2, to index 1.
        lanes[row->type - kNormalLane] = row;
        // Counts rows and not lanes, so the table must hold at most one row for each lane at the
        // same points.
        if (++taken == std::ssize(lanes)) break;
    }
    return lanes;
}

}  // namespace selvarn
