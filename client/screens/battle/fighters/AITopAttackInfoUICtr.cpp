/*
 * Shows the enemy's hand as rows of intents above its figure. BattleStart picks the actor and the
 * resting place; from then on UpdateCardInfo rereads the hand, refills the pooled entries and
 * shifts the block to fit its rows. PlayCard also sets the first entry's leaving animation going,
 * which later refreshes leave alone.
 */
#include "client/screens/battle/fighters/AITopAttackInfoUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/net/records/JsonCardModel.h"
#include "client/screens/battle/fighters/AttackInfoItem.h"
#include "client/ui/KeepWidgets.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

constexpr int kEntriesPerRow = 3;
constexpr float kIntentRowHeight = 50;
/// How far the health bar and the buffs reach down from the screen's top.
constexpr float kPlateDepth = 120;

}  // namespace

SELVARN_COMPONENT(AITopAttackInfoUICtr);

std::vector<Intent> AITopAttackInfoUICtr::GetListAtk(const Ref<BattleActorCtr>& side) {
    std::vector<Intent> intents;
    if (!side || !side->Model()) return intents;
    for (const Shared<JsonCardModel>& card : side->Cards().GetListHand()) {
        // Cards whose id is 0 or less are skipped, so the intents can be fewer than the cards in
        // hand.
        if (card->GetTid() > 0) intents.push_back(Intent::Of(card, side));
    }
    return intents;
}

void AITopAttackInfoUICtr::Init() { itemTemplate = KLoad::LoadGo(eABType::DreamPrefab, "AttackInfoItem"); }

void AITopAttackInfoUICtr::SetParent(const Ref<Node>& parent) { GetNode()->SetParent(parent); }

void AITopAttackInfoUICtr::BattleStart() {
    ctr = DreamBattleMng::Instance().Right();
    const Ref<KSkelPeopleCtr> figure = ctr->Figures().GetFirstOne();
    // Without a figure or its skill button the block stays where it is, and that place becomes the
    // resting one.
    if (figure && figure->GetBtnSkill()) GetNode()->SetWorldPosition(figure->GetBtnSkill()->GetWorldPosition());
    // Read only after the move, because SetHeight measures every rise from here.
    oldPos = GetNode()->GetLocalPosition();
    EndRound();
}

void AITopAttackInfoUICtr::BattleEnd() {
    ctr = nullptr;
    // Without an actor the list comes out empty, so the entries are hidden, while the height keeps
    // its last value.
    UpdateCardInfo();
}

void AITopAttackInfoUICtr::EndRound() { UpdateCardInfo(); }

void AITopAttackInfoUICtr::UpdateCardInfo() {
    UpdateInfo();
    SetHeight(static_cast<int>(atkList.size()));
}

void AITopAttackInfoUICtr::UpdateInfo() {
    atkList = GetListAtk(ctr);
    KeepWidgets(listUI, atkList.size(), itemTemplate, GetNode());
    for (std::size_t i = 0; i < atkList.size(); ++i) {
        // An entry that is still leaving keeps its old icon and number; the others are reset and
        // refilled.
        if (!listUI[i]->ResetState()) listUI[i]->UpdateInfo(atkList[i]);
        listUI[i]->ShowOrHide(true);
    }
}

void AITopAttackInfoUICtr::PlayCard() {
    UpdateCardInfo();
    // The refresh above made the front entry that of the first card. The pool may hold hidden
    // entries as well, so this asks only whether there is one at all.
    if (!listUI.empty()) listUI.front()->HideAnim();
}

int AITopAttackInfoUICtr::GetActionHeight() const { return height; }

void AITopAttackInfoUICtr::SetHeight(int count) {
    if (count < 1) return;
    // Rounds up: 3 intents make (3 + 2) / 3 = 1 row, and 4 make 6 / 3 = 2.
    height = (count + kEntriesPerRow - 1) / kEntriesPerRow;
    // Where there is no room above, the rows come down over the enemy's head instead.
    const Ref<Node> screen = KTool::GetUIParent();
    const Vec2 ceiling = screen->LocalToWorld({0, screen->GetRect().max.y - kPlateDepth});
    // The limit is converted to the parent's space, since it is compared with a local position.
    // With a resting y of 200 and a limit of 230, two rows would want 250 and get 230.
    const float highest = GetNode()->GetParent()->WorldToLocal(ceiling).y;
    GetNode()->SetLocalPosition(
        {oldPos.x, std::min(oldPos.y + kIntentRowHeight * static_cast<float>(height - 1), highest)});
}

}  // namespace selvarn
