/*
 * Acts as the battle's screen without drawing: it mirrors both sides' health, keeps a record of
 * plays, banners and choices, and gives the replies that the battle waits for. A call that needs a
 * reply queues an action in answers, and Update runs it later, so a reply does not run inside the
 * call that asked for it. Choices pass through Ask, which records and queues them, then Choose,
 * which picks the cards, then Apply, which carries the choice out on the player's side.
 * InitBattleInfo starts a fresh record for each battle.
 */
#include "tests/client/battle/support/UnseenScreen.h"

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/SideCards.h"
#include "client/battle/triggers/BattleSuitEffectCtr.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/tables/cards/BoardCardRows.h"
#include "engine/scene/Node.h"

namespace selvarn {
namespace {

DreamBattleMng& Manager() { return DreamBattleMng::Instance(); }

void Apply(eSelectCardType type, const Shared<JsonCardModel>& card, const Shared<BattleEffectModel>& power) {
    const Ref<BattleActorCtr> player = Manager().Left();
    using enum eSelectCardType;
    switch (type) {
        case GiveUp:
        // The cards that this kind adds are drawn in Choose, once and by count, after all picked
        // cards have been given up.
        case GiveUpAndAdd:
            player->Cards().GiveUpCard(card);
            break;
        case Save:
            player->Cards().EndRoundSaveHand(card);
            break;
        case Copy:
            if (const Shared<JsonCardModel> copy = CardLoadMng::Instance().CopyOneCard(card)) {
                copy->SetHaveLevel(card->GetHaveLevel());
                player->Cards().AddHandConCard(copy, SideCards::Arrival::Drawn);
            }
            break;
        case AddPower:
            // Only AddPower comes with a power; the other kinds pass null, so no other case may
            // read it.
            card->AddPower(power);
            if (power->EffectType == ToInt(eCardSpecialPower::GongMing)) card->OpExtraUse(-1);
            break;
        case Upgrade:
            card->UpgradeLevel();
            break;
        case PlayCount:
            BattleSuitEffectCtr::CardJinHua(player, card, true);
            break;
        case RemoveCard:
        case EndRoundRemoveCard:
        case Burn2Cards:
            player->Cards().RemoveHandCard(card, {.mayEmptyHand = true, .leavesBattle = true});
            break;
        case None:
            break;
    }
}

}  // namespace

Ref<UnseenScreen> UnseenScreen::Install() {
    const Ref<UnseenScreen> screen = Node::Create("UnseenScreen", KTool::GetUIParent())->AddComponent<UnseenScreen>();
    // The end-of-round choice arrives as an event and not through IBattleScreen, so it needs a
    // listener of its own.
    KEventSingleton::Instance().AddEvent(KEventName::endRoundSelectEquip,
                                         KEventSingleton::ValueListener(screen, &UnseenScreen::OnEndRoundChoice));
    Manager().UseScreen(screen);
    return screen;
}

void UnseenScreen::Update() {
    // What an answer asks in turn waits for the next frame.
    for (size_t due = answers.size(); due > 0 && !answers.empty(); --due) {
        // The action leaves the queue before it runs, because it may queue more or clear the
        // queue. If two are due and the first queues a third, two run now and the third stays.
        const Action<> answer = std::move(answers.front());
        answers.pop_front();
        answer();
    }
}

void UnseenScreen::InitBattleInfo(const Shared<BattleInitData>&) {
    leftHealth = {};
    rightHealth = {};
    choices.clear();
    banners.clear();
    plays.clear();
    // Fills the shown health that was just emptied. The lists of changes stay empty, since a
    // change of 0 is not recorded.
    UpdateAllUIInfo(BarMove::Jump);
    answers.emplace_back([] { Manager().RealStart(); });
}

void UnseenScreen::LeftStartRound(bool isFirst) {
    if (isFirst) UpdateAllUIInfo(BarMove::Slide);
}

void UnseenScreen::StartRoundAnim(bool isLeft, Action<> finish) {
    banners.push_back(isLeft);
    answers.push_back(std::move(finish));
}

void UnseenScreen::OpUserHp(int hp, bool isLeft, BarMove) {
    const Ref<BattleActorCtr> side = Manager().GetActorCtr(isLeft);
    Health& health = isLeft ? leftHealth : rightHealth;
    if (hp != 0) health.changes.push_back(hp);
    health.shown = std::clamp(health.shown + hp, 0, side->Health().GetMaxHp());
    // The shown health runs apart from the model's, so a death is reported only once both have
    // reached 0.
    if (health.shown == 0 && side->Health().GetCurHp() < 1) Manager().ActorDead(isLeft);
}

void UnseenScreen::UpdateAllUIInfo(BarMove move) {
    leftHealth.shown = Manager().Left()->Health().GetCurHp();
    rightHealth.shown = Manager().Right()->Health().GetCurHp();
    // A change of 0 alters nothing by itself, but it runs the clamp and the death check on the
    // values just read.
    OpUserHp(0, false, move);
    OpUserHp(0, true, move);
}

void UnseenScreen::StartPlayCard(const Ref<BattleActorCtr>&, const Shared<JsonCardModel>& card, const Ref<ICardView>&,
                                 bool, bool) {
    plays.push_back(card->GetTid());
}

void UnseenScreen::PlayerStartSelectCard(eSelectCardType type, int cardType) { Ask(type, cardType, nullptr); }

void UnseenScreen::PlayerSelectCardAddPower(int cardType, const Shared<BattleEffectModel>& power) {
    Ask(eSelectCardType::AddPower, cardType, power);
}

void UnseenScreen::OnEndRoundChoice(const Value& kind) {
    Ask(kind.As<int>() == 1 ? eSelectCardType::Save : eSelectCardType::EndRoundRemoveCard, 0, nullptr);
}

void UnseenScreen::Ask(eSelectCardType type, int cardType, const Shared<BattleEffectModel>& power) {
    choices.push_back(type);
    answers.emplace_back(this, [this, type, cardType, power] { Choose(type, cardType, power); });
}

void UnseenScreen::Choose(eSelectCardType type, int cardType, const Shared<BattleEffectModel>& power) {
    const Ref<BattleActorCtr> player = Manager().Left();
    // Only cards of the asked type that are not being played are on offer. If there are none,
    // nothing is applied, yet the steps that may end the round still follow.
    CardList picked = player->Cards().GetListHandNotPlaying();
    std::erase_if(picked, [&](const Shared<JsonCardModel>& card) { return !card->IsBelongType(cardType); });
    if (pickCards && !picked.empty()) {
        picked = pickCards(type, picked);
    } else {
        // The minimum keeps resize from growing the list with null cards: one card offered to
        // Burn2Cards stays one.
        picked.resize(std::min<size_t>(picked.size(), type == eSelectCardType::Burn2Cards ? 2 : 1));
    }
    for (const Shared<JsonCardModel>& card : picked) Apply(type, card, power);
    if (type == eSelectCardType::GiveUpAndAdd) player->Cards().AddHandCardByCount(static_cast<int>(picked.size()));

    // Outside the player's round either of these would end the enemy's.
    if (!Manager().IsGameState(eBattleState::LeftCtr) && !Manager().IsGameState(eBattleState::LeftStartRound)) return;
    // These two are what the end-of-round event asks, so their answer carries on with ending the
    // round; other choices only have it checked.
    if (type == eSelectCardType::Save || type == eSelectCardType::EndRoundRemoveCard) {
        player->WantEndRound(false);
    } else {
        player->CheckEndRoundNow();
    }
}

void UnseenScreen::OpenZhenFa(const Shared<CardModel>& card, const Ref<BattleActorCtr>& side) {
    answers.emplace_back(this, [this, card, side] {
        const Shared<TplCardFormation> row = TplCardFormation::GetTpl(card->GetTid());
        const bool upgraded = card->GetHaveLevel();
        // A row from 2 to 6 in steps of 2 gives 4 for one step; three steps would give 8, which is
        // capped at 6.
        const int count = row->GetMin(upgraded) + formationSteps * row->GetInterval();
        side->GetTrigger().AddZhenFa(card, row, std::min(count, row->GetMax(upgraded)));
    });
}

}  // namespace selvarn
