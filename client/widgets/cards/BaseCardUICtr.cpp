/*
 * Draws the face of a board card from an IOtherCard. Init finds the parts and hides the face;
 * ShowInfo takes the number from the board object and spawns a CardModel with its id, level and
 * star, from which the pictures come. That model stays in card for the tap, which opens the detail
 * popup, and a formation also gets a reference back to this face.
 */
#include "client/widgets/cards/BaseCardUICtr.h"

#include "client/assets/SpriteGetTool.h"
#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/triggers/BattleZhenFaCtr.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/i18n/I18n.h"
#include "client/tables/cards/TplCard.h"
#include "client/ui/NativeSize.h"
#include "client/widgets/cards/BattleCardInfoUICtr.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(BaseCardUICtr);

void BaseCardUICtr::Init() {
    texLin = GetTex("texLin");
    btnInfo = InitBtnHaveSound("imgBg", {this, &BaseCardUICtr::BtnInfoClick});
    texLin->SetText(I18n::GetText("临"));
    HideInfo();
}

void BaseCardUICtr::ShowInfo(const Shared<IOtherCard>& shown) {
    GetNode()->SetActive(true);
    other = shown;
    // A number below 1 leaves the text blank.
    texNum->SetText(other->GetNum() < 1 ? "" : std::to_string(other->GetNum()));

    card = CardLoadMng::Instance().SpawnCard(other->GetTId());
    card->SetHaveLevel(other->GetHaveLevel());
    card->SetStar(other->GetStar());
    btnInfo->GetNode()->GetComponent<Image>()->SetSprite(SpriteGetTool::GetFiveQuaBgSpr(card->Tpl()->GetBgIndex()));
    const auto [picture, ground] = card->Tpl()->GetCardIcon();
    ShowAtNativeSize(imgInfo, picture);
    ShowAtNativeSize(imgBgInfo, ground);

    const Shared<BattleZhenFaCtr> formation = GetZhenFa();
    // Set on each showing, because the face may have shown a copy before; other kinds of card give
    // a null formation here.
    texLin->GetNode()->SetActive(formation && formation->IsCopy());
    if (formation) formation->SetUI(Ref<BaseCardUICtr>(this));
}

Shared<BattleZhenFaCtr> BaseCardUICtr::GetZhenFa() const { return other.As<BattleZhenFaCtr>(); }

void BaseCardUICtr::HideInfo() { GetNode()->SetActive(false); }

void BaseCardUICtr::BtnInfoClick() {
    // There is no card to explain until ShowInfo has run once.
    if (!card) return;
    BattleCardInfoUICtr::ShowInfoNormal(
        card, {.actor = DreamBattleMng::Instance().Left(), .have = true, .formation = GetZhenFa()});
}

}  // namespace selvarn
