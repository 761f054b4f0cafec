/*
 * Adds a hero's card to the attributes page. `Enter` fills the attributes, finds the card through
 * the owned hero or else through his row, and gives it to `UpdateCardInfo`. That fills the card
 * face, its text and the background, or hides the three together.
 */
#include "client/heroes/detail/GameHeroRightCardUICtr.h"

#include "client/battle/CardModel.h"
#include "client/battle/powers/CardTexts.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/heroes/TplHero.h"
#include "client/widgets/cards/BattleCardInfoUICtr.h"
#include "client/widgets/cards/CardUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

// Added once to the text's height, so it covers the space above and below together.
constexpr float kTextMargins = 25;

Shared<CardModel> GetHeroCard(int heroId) {
    const Shared<GameHeroModel> owned = GamePlayerMng::Instance().heroes.GetHero(heroId);
    // An owned hero answers for his own card, while the row's card has to be loaded through
    // `CardLoadMng`.
    if (owned) return owned->GetCard(/*isMp=*/false);
    return CardLoadMng::Instance().GetCard(TplHero::GetTpl(heroId)->GetCard(/*isMp=*/false));
}

}  // namespace

SELVARN_COMPONENT(GameHeroRightCardUICtr);

void GameHeroRightCardUICtr::Init() {
    cardUI = GetGo<CardUICtr>("cardItem");
    cardUI->Init();
    cardUI->SetNoNoGetCard(true);
    cardUI->SetClickInfo({this, &GameHeroRightCardUICtr::BtnCardUIClick});
    btnHelp = InitBtnHaveSound("btnHelpCard", {this, &GameHeroRightCardUICtr::BtnHelpClick});
    HeroAttributesPage::Init();
}

void GameHeroRightCardUICtr::Enter(int heroId) {
    // The base runs first here, to show the page, but last in `Init`, which leaves the page
    // hidden.
    HeroAttributesPage::Enter(heroId);
    UpdateProperty(heroId);
    UpdateCardInfo(GetHeroCard(heroId));
}

void GameHeroRightCardUICtr::UpdateCardInfo(const Shared<JsonCardModel>& card) {
    // A null card and one whose id is 0 or less both count as no card.
    const bool isReal = card && card->GetTid() > 0;
    ShowOrHideCard(isReal);
    if (!isReal) return;
    texDesInfo->SetText(CardTexts::GetCardDesc(card, {}));
    // The height depends on the text, so it is read after `SetText`. A text 80 high gets a
    // background of 105.
    imgDesBg->GetNode()->SetHeight(texDesInfo->GetPreferredHeight() + kTextMargins);
    cardUI->ShowInfo(card, {});
}

void GameHeroRightCardUICtr::ShowOrHideCard(bool show) {
    for (Node* part : {cardUI->GetNode(), texDesInfo->GetNode(), imgDesBg->GetNode()}) part->SetActive(show);
}

void GameHeroRightCardUICtr::BtnHelpClick() {
    ShowHelp(btnHelp, "少年进入幻境的初始卡组会加入1张武侠的独有武学卡牌。");
}

void GameHeroRightCardUICtr::BtnCardUIClick(Ref<CardUICtr> face) {
    BattleCardInfoUICtr::ShowInfo(face, {.have = true});
}

}  // namespace selvarn
