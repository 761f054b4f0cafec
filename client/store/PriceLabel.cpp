/*
 * Font, size and text are set together, so a label that is reused for a price after a claim, or
 * the other way round, keeps nothing of its former look.
 */
#include "client/store/PriceLabel.h"

#include "client/assets/KLoad.h"
#include "client/i18n/I18n.h"
#include "client/tables/store/StoreRows.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

constexpr int kPriceSize = 25;
constexpr int kClaimSize = 30;

}  // namespace

void PriceLabel::ShowMoney(const Ref<Text>& label, float price) {
    label->SetFont(KLoad::LoadFont(/*isNum=*/true));
    label->SetFontSize(kPriceSize);
    label->SetText(TplTopup::GetPriceText(price));
}

void PriceLabel::ShowClaim(const Ref<Text>& label) {
    label->SetFont(KLoad::LoadFont(/*isNum=*/false));
    label->SetFontSize(kClaimSize);
    label->SetText(I18n::GetText("领取"));
}

}  // namespace selvarn
