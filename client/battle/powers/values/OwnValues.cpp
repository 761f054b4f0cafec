#include "client/battle/powers/values/OwnValues.h"

#include "client/battle/powers/PowerTexts.h"
#include "client/i18n/I18n.h"
#include "engine/base/Strings.h"

namespace selvarn {

std::string CardPowerEV0::GetDescEffectValue() {
    const float value = GetBaseInfoFloat();
    return value > 0 && value < 1 ? FormatFloat(value * 100) + '%' : CardPowerEV::GetDescEffectValue();
}

int CardPowerEV0::GetNoBattlingLeftNumInfo() { return GetRealEffectValue(); }

std::string CardPowerEV0::GetCurNumDesc() { return ""; }

std::string CardPowerEV34::GetNumDesc() { return PowerTexts::Keyword("进化:"); }

std::string CardPowerEV34::GetExplainInfoReal() { return GetNumDesc() + I18n::GetText("每次打出此牌后进化"); }

}  // namespace selvarn
