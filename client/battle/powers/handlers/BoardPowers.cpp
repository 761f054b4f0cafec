/*
 * Words and carries out the powers on formations, summons and rounds. For each handler,
 * getRealDescInfo builds the sentence, and Deal, where there is one, passes the work to the
 * trigger of the side it is given or to the battle itself. Text and effect are written separately,
 * so a change to one has to be matched in the other.
 */
#include "client/battle/powers/handlers/BoardPowers.h"

#include <algorithm>

#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/PowerTexts.h"
#include "client/battle/powers/values/CardPowerEV.h"
#include "client/battle/triggers/BattleZhenFaCtr.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"

namespace selvarn {
namespace {

/// The value type that counts a side's formations. A power on formations takes it to mean all of them.
constexpr eEffectValueType kEveryFormation = eEffectValueType::None;

}  // namespace

std::string DealCardPower22::getRealDescInfo() {
    return DealCardPower::getRealDescInfo() + I18n::GetText("杀生：随机击杀") + getNumDesc() + I18n::GetText("只") +
           getTargetOpDesc(false) + I18n::GetText("的召唤物");
}

void DealCardPower22::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    // The number is read once before the first kill, so the kills cannot change how many follow. A
    // number of 0 or less does nothing.
    for (int left = GetNumInt(); left > 0; --left) side->GetTrigger().RangeKillPet();
}

std::string DealCardPower23::getRealDescInfo() {
    return DealCardPower::getRealDescInfo() + I18n::GetText("破阵：随机摧毁") + getNumDesc() + I18n::GetText("只") +
           getTargetOpDesc(false) + I18n::GetText("的阵法");
}

void DealCardPower23::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    for (int left = GetNumInt(); left > 0; --left) side->GetTrigger().RangeKillZhenFa();
}

std::string DealCardPower24::getRealDescInfo() {
    return DealCardPower::getRealDescInfo() + I18n::GetText("封印：随机封印") + getNumDesc() + I18n::GetText("名") +
           getTargetOpDesc(false) + I18n::GetText("的武侠，被封印的武侠无法使用技能");
}

int DealCardPower31::GetEvType() const { return ev ? ev->GetEvValueType() : 0; }

// With kEveryFormation the base number is a factor: 1 with 4 formations gives 4. With Normal it is
// a plain count, whatever formationCount is, and other value types give 0. The result is not
// capped here; Deal does that.
int DealCardPower31::GetRealNumH(int formationCount) {
    if (GetEvType() == ToInt(kEveryFormation)) return KTool::FloatFloor(GetBaseNumFloat() * formationCount);
    return GetEvType() == ToInt(eEffectValueType::Normal) ? GetBaseNumInt() : 0;
}

std::string DealCardPower31::getRealDescInfo() {
    const std::string which =
        IsValueType(kEveryFormation) ? I18n::GetText("所有的") : std::to_string(GetBaseNumInt()) + I18n::GetText("张");
    return DealCardPower::getRealDescInfo() + I18n::GetText("使") + getTargetOpDesc(false) + which +
           I18n::GetText("阵法卡计数减1");
}

void DealCardPower31::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    const auto formations = side->GetTrigger().GetNewAllZhenFa();
    const int count = static_cast<int>(formations.size());
    // The cap keeps the draw within what is there: with 3 formations and a number of 5, 3 are
    // picked. The picks index the local list, so they stay right even if CutNum changes what the
    // side holds.
    for (const int pick : KTool::RangeIntMore(count, std::min(count, GetRealNumH(count)))) formations[pick]->CutNum();
}

std::string DealCardPower32::getRealDescInfo() {
    return I18n::GetText("使") + getTargetOpDesc(false) + I18n::GetText("的所有召唤物持续回合加1");
}

// The 1 is fixed here and in the sentence above, and does not come from the power's number.
void DealCardPower32::Deal(const Ref<BattleActorCtr>& side, eActorType) { side->GetTrigger().PetAddRound(1); }

std::string DealCardPower39::getRealDescInfo() { return I18n::GetText("进去额外一个回合，初始手牌数量减2"); }

// The extra round belongs to the battle, so the side is not used.
void DealCardPower39::Deal(const Ref<BattleActorCtr>&, eActorType) { DreamBattleMng::Instance().SetExtraRound(); }

std::string DealCardPower54::getRealDescInfo() {
    const std::string limit = I18n::GetText("(被复制的阵法卡不能再被复制)");
    // Deal makes the same test, which keeps the sentence in step with the effect. In this case the
    // power's number plays no part.
    if (IsValueType(kEveryFormation)) return I18n::GetText("复制当前所有激活的阵法") + limit;
    return PowerTexts::Keyword("复制阵法") + ':' + I18n::GetText("随机复制") + std::to_string(GetNumInt()) +
           I18n::GetText("个当前激活的阵法") + limit;
}

void DealCardPower54::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    if (IsValueType(kEveryFormation)) {
        side->GetTrigger().CopyAllZhenFa();
    } else {
        side->GetTrigger().RangeCopyZhenFa(GetNumInt());
    }
}

}  // namespace selvarn
