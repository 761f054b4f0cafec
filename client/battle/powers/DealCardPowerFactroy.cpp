#include "client/battle/powers/DealCardPowerFactroy.h"

#include <fmt/format.h>

#include "client/core/NotBuiltYet.h"
#include "client/ui/KExtend.h"

namespace selvarn {
namespace {

constexpr int kParagraphBreakSize = 10;

}  // namespace

Shared<DealCardPower> DealCardPowerFactroy::GetDeal(int) {
    NotBuiltYet("DealCardPowerFactroy::GetDeal");
    return {};
}

std::vector<std::string> DealCardPowerFactroy::GetDescInfo(const Shared<JsonCardModel>&, const Ref<BattleActorCtr>&,
                                                           const Shared<BattleZhenFaCtr>&) {
    NotBuiltYet("DealCardPowerFactroy::GetDescInfo");
    return {};
}

std::vector<std::string> DealCardPowerFactroy::GetExplainInfo(const Shared<JsonCardModel>&,
                                                              const Ref<BattleActorCtr>&) {
    NotBuiltYet("DealCardPowerFactroy::GetExplainInfo");
    return {};
}

std::string DealCardPowerFactroy::GetBattleEffectModelDesc(const Ref<BattleActorCtr>&,
                                                           const Shared<BattleEffectModel>&) {
    NotBuiltYet("DealCardPowerFactroy::GetBattleEffectModelDesc");
    return {};
}

std::string DealCardPowerFactroy::GetBattleEffectExplainInfo(const Ref<BattleActorCtr>&,
                                                             const Shared<BattleEffectModel>&) {
    NotBuiltYet("DealCardPowerFactroy::GetBattleEffectExplainInfo");
    return {};
}

std::vector<std::string> DealCardPowerFactroy::GetPowersDescInfo(const PowerList&, const Ref<BattleActorCtr>&) {
    NotBuiltYet("DealCardPowerFactroy::GetPowersDescInfo");
    return {};
}

std::string DealCardPowerFactroy::GetDescInfoByPowers(const PowerList&, const Ref<BattleActorCtr>&) {
    NotBuiltYet("DealCardPowerFactroy::GetDescInfoByPowers");
    return {};
}

int DealCardPowerFactroy::GetCardLeftInfo(const PowerList&, const Ref<BattleActorCtr>&, eCardRightType) {
    NotBuiltYet("DealCardPowerFactroy::GetCardLeftInfo");
    return 0;
}

std::string DealCardPowerFactroy::CheckLan(const std::string& text, bool) {
    NotBuiltYet("DealCardPowerFactroy::CheckLan");
    return text;
}

std::string DealCardPowerFactroy::TranConToDesc(const std::vector<std::string>& lines) {
    return lines.empty() ? "" : fmt::format("\r\n{}\r\n", fmt::join(lines, GetParagraphBreak()));
}

std::string DealCardPowerFactroy::GetParagraphBreak() { return KExtend::ChangeSize("\r\n\r\n", kParagraphBreakSize); }

}  // namespace selvarn
