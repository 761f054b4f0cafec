// The cards that fly outside the hand, and the tutorial's rescue.

#include <glm/geometric.hpp>

#include "client/assets/audio/KAudioSingleton.h"
#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunGains.h"
#include "client/dreamland/run/RunTeam.h"
#include "client/net/records/HeroRecords.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "client/screens/battle/hand/AddTrapCardHelp.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/dreamland/map/DreamlandUICtr.h"
#include "client/tables/eTplType.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kGrowSeconds = 0.2f;
/// A card stands still that long, so that it can be read.
constexpr float kShowSeconds = 0.7f;
/// World units a second.
constexpr float kTrapSpeed = 240;
// A third of kTrapSpeed: 240 units take a trap card one second and such a card three.
constexpr float kCounterSpeed = 80;
constexpr float kTrapTurn = 310;
// Marks the pause of a card held up to be read, so that the next card can find it and cut it
// short.
constexpr char kCounterWaitId[] = "waitTimeMoveCardId";

Ref<KSkelPeopleCtr> MakeFigure(const Shared<TplHero>& hero) {
    return KSkelMng::Instance().GetPeopleAnimObj(hero, hero->model, KSkelMng::kFighter);
}

}  // namespace

// A view from the pool may still have the place, turn and scale of its last use, so each is set
// anew before it grows from 0 to 1. The caller has to see that it goes back to the pool.
Ref<BattleCardUICtr> MapBattlingUICtr::PresentCard(const Shared<JsonCardModel>& card, bool isLeft, Vec2 position) {
    const Ref<BattleCardUICtr> view = PoolSpawn();
    view->ShowInfo(card, DreamBattleMng::Instance().GetActorCtr(isLeft));
    view->SetDragInfo(BattleCardUICtr::kInert);
    const Ref<Node> node = view->GetNode();
    node->MoveToFront();
    node->SetWorldPosition(position);
    node->SetWorldRotation(0);
    node->SetLocalScale(0);
    Tweens::Scale(node, 1, kGrowSeconds);
    return view;
}

void MapBattlingUICtr::MoveTrapCard(const Shared<JsonCardModel>& card) {
    queTrapCard.push_back(card);
    // One routine serves the whole queue. A card added while it runs is picked up by its loop, and
    // a second routine would show two cards on the same spot.
    if (!corTrap.IsRunning()) corTrap = StartRoutine(IeAnimTrapInfo());
}

Routine MapBattlingUICtr::IeAnimTrapInfo() {
    // Nothing is shown in the frame of the call, so cards added together are queued before the
    // first is taken.
    co_await NextFrame();
    while (!queTrapCard.empty()) {
        KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_addhandcard);
        const Vec2 start = traRightCardPoint->GetWorldPosition();
        const Ref<BattleCardUICtr> view = PresentCard(queTrapCard.front(), true, start);
        queTrapCard.pop_front();
        const Action<const Ref<BattleCardUICtr>&> giveBack{this, &MapBattlingUICtr::PoolDisSpawn};
        // The flight carries the way back to the pool, so that landing and breaking off can both
        // go through its Kill.
        const auto flight = MakeShared<AddTrapCardHelp>(curTrapCardId++, giveBack);
        flight->SetUICtr(view);
        queTrapCardInfo.push_back(flight);
        // Waits for the reading time alone and not for the flight, so the next card can appear
        // while this one is still in the air.
        co_await Seconds(kShowSeconds);

        const Ref<Node> node = view->GetNode();
        const Vec2 pile = GetCardStartPoint(Space::World);
        // The speed is fixed and the time follows from the way: 480 units take 2 seconds, and the
        // turn below is done after 1.
        const float seconds = glm::distance(start, pile) / kTrapSpeed;
        const Sequence path(node);
        path.Append(Tweens::Scale(node, 0, seconds).SetEase(Ease::OutCirc))
            .Join(Tweens::Rotate(node, kTrapTurn, seconds / 2).SetEase(Ease::Linear))
            .Join(Tweens::MoveWorld(node, pile, seconds).SetEase(Ease::Linear))
            .OnComplete({this, &MapBattlingUICtr::LandTrapCard});
        // The flight gets its path only now; during the pause above it holds just the view.
        flight->SetSeq(path);
    }
}

// Takes the front without being told which card has landed. That holds as long as all share one
// start, one goal and one speed and set out one after another; a speed of its own for some card
// would give back the wrong view.
void MapBattlingUICtr::LandTrapCard() {
    queTrapCardInfo.front()->Kill();
    queTrapCardInfo.pop_front();
    UpdatePoolCount();
    UpdateTopBuffCard(true);
}

void MapBattlingUICtr::MoveCardFanZhiNormal(bool isLeft, const Shared<JsonCardModel>& card, Vec2 startPos,
                                            Vec2 endPos) {
    // A card that is still being held up makes room.
    Tweens::KillById(kCounterWaitId, Completion::Run);
    const Ref<BattleCardUICtr> view = PresentCard(card, isLeft, startPos);
    const auto land = [this, view, isLeft] {
        PoolDisSpawn(view);
        UpdateTopBuffCard(isLeft);
    };
    // Over 160 units the flight takes 2 seconds but the shrinking is timed for 4, so the card is
    // still visible when it lands.
    const auto fly = [this, view, land, endPos, seconds = glm::distance(startPos, endPos) / kCounterSpeed] {
        const Ref<Node> node = view->GetNode();
        // When the next card cuts the pause short, this one may still be growing, and that tween
        // would work against the shrinking.
        Tweens::KillByTarget(node);
        Tweens::Scale(node, 0, 2 * seconds).SetEase(Ease::OutCirc);
        Tweens::MoveWorld(node, endPos, seconds).SetEase(Ease::Linear).OnComplete({this, land});
    };
    Tweens::Wait(view, kShowSeconds, {this, fly}).SetId(kCounterWaitId);
}

void MapBattlingUICtr::SaveHuoBanPlayAnim() {
    // The round's further cards call for the same rescuer.
    if (saveCtr) return;
    // Holding the figure is also the sign that the rescue is under way: it bars the end of the
    // round, and GuideEndInfo acts only while it is set.
    saveCtr = MakeFigure(TplHero::GetTpl(KGuideManager::DefaultHero));
    saveCtr->SetPos(RunScreen::Instance().DreamlandUICtr->GetSaveHuoBan(), Space::World);
    saveCtr->PlaySpecialSkillInfo();

    const auto fall = [this] {
        // Plays the fall on figure 0 and does not touch the side's health, which FinishRescue
        // reads later.
        leftCtr()->Figures().PlayAnim(0, eAnimState::Dead);
        TellOfRescue();
    };
    // The handle lets ClearWaitCor call off the fall if the battle is left within the 0.7 seconds.
    corInfo = CallAfter(waitTimer1, {this, fall});
}

void MapBattlingUICtr::TellOfRescue() {
    // The id is set before the guide moves on, so that it continues from the rescue's step, also
    // when a reconnection has taken it elsewhere.
    KGuideManager::Instance().GetHelpInfo()->guideId = KGuideManager::firstHuoBanId;
    KGuideManager::Instance().NextMainGuide();
}

bool MapBattlingUICtr::CanEndRound() const { return !saveCtr; }

void MapBattlingUICtr::GuideEndInfo(const Value& info) {
    // The table and the id must both match, as the event also reports the ends of other steps.
    const std::vector<int> lastStep{ToInt(eTplType::Tutorial), KGuideManager::cardEquipId};
    if (saveCtr && info.As<std::vector<int>>() == lastStep) FinishRescue();
}

void MapBattlingUICtr::FinishRescue() {
    DreamMapMng& run = DreamMapMng::Instance();
    DreamPlayerMng& team = DreamPlayerMng::Instance();
    CardLoadMng& cards = CardLoadMng::Instance();
    run.GetGains().AddCardWithAnim(cards.SpawnCard(KGuideManager::firsFinshAddCardId));
    // Starts at 1 because the card above counts as the first: of a length of 3, one is added with
    // its animation and two go quietly into the deck.
    for (int i = 1; i < KGuideManager::firsFinshAddCardLength; ++i)
        team.deck.AddCard(cards.SpawnCard(KGuideManager::firsFinshAddCardId));

    const Shared<TplHero> companion = TplHero::GetTpl(JsonTeamModel::huobanId.front());
    run.GetTeam().ClearSkel();
    // Hands the figure over to the team and empties saveCtr in one step, which also ends the
    // rescue for CanEndRound.
    run.GetTeam().AddSkel(std::exchange(saveCtr, {}));
    run.GetTeam().AddSkel(MakeFigure(companion));
    run.GetGains().ChangeCurHpWithAnim(companion->hp, GainStyle::FlyToMap);
    // Builds on the health left in the battle: 12 left and a companion with 30 make 42.
    team.numbers.SetCurHp(leftCtr()->Health().GetCurHp() + companion->hp);

    // Comes after the health has been read, because leftCtr gives none outside a battle.
    DreamBattleMng::Instance().ChangeGameState(eBattleState::ExitBattle);
    RunScreen::Instance().CancelMapEvent();
    KMoveInfoMng::Instance().ShowInfo(RunTeam::GetAddHuoBanInfo());
    KGuideManager::Instance().TriggerGuide(eTriggerGuideType::HuoBan);
}

}  // namespace selvarn
