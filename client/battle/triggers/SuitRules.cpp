// The bonuses of the sets: their conditions, their effects, and at the end the table that joins them.
// "The value" is that of the set's row.

#include "client/battle/triggers/SuitRules.h"

#include <algorithm>
#include <array>
#include <optional>

#include "client/battle/BattleActions.h"
#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/SideCards.h"
#include "client/battle/powers/handlers/HandPicker.h"
#include "client/battle/powers/handlers/HandPowers.h"
#include "client/battle/triggers/BattleSuitEffectCtr.h"
#include "client/battle/triggers/Buff.h"
#include "client/battle/triggers/BuffTool.h"
#include "client/battle/triggers/TimingInfo.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/tables/cards/TplBuff.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

using Suit = BattleSuitEffectCtr;

// Set 80 tops up the hand from this many cards on: 30 are enough, 29 are not.
constexpr int kLargeDeck = 30;
/// The attack or defence that a battle starts with, and what each round takes back.
constexpr int kOpeningBoost = 40;
// Set 71 takes this from defence and set 77 from attack at each `RoundEndFont`, so the opening 40
// stands at 30, 20, 10 and 0 after the first four.
constexpr int kBoostFade = 10;
// Both `HasDebuff` and `EaseDebuffs` go through this list, so a type added here is tested for and
// eased alike.
constexpr std::array kDebuffTypes = {TplBuff::drugType, TplBuff::fireType, TplBuff::iceType};

/// Without damage for a timing that carries no hit.
AttackInfo HitOf(const Value& info) { return info.TryAs<AttackInfo>().value_or(AttackInfo()); }

// Numbers and cards that both conditions and effects need.

/// The value as a share of `whole`, rounded up.
int ShareOf(const Suit& suit, int whole) { return KTool::FloatCelling(suit.valueFloat * static_cast<float>(whole)); }

/// As many different cards as the value, or all of them.
CardList Pick(const Suit& suit, const CardList& cards) { return HandPicker::Pick(cards, suit.valueInt); }

// `cards` is a copy, so the erasing leaves the hand itself alone. The condition `HoldsFrozen` and
// the effect `KeepFrozenCards` each build the list anew.
CardList FrozenCards(const Suit& suit) {
    CardList cards = suit.GetCur()->Cards().GetListHand();
    std::erase_if(cards, [](const auto& card) { return !card->HaveBattleSpeicalEffect(eCardSpeicalType::Ice); });
    return cards;
}

// The filter is that of `DealCardPower45`, and cards being played are left out. `HoldsUpgradable`
// and `UpgradeHeldCard` share it, so the effect finds a card when the condition has just held.
CardList UpgradableCards(const Suit& suit) {
    return DealCardPower45::GetCanCard(suit.GetCur()->Cards().GetListHandNotPlaying());
}

/// The first card that this round has seen as often as the value.
std::optional<int> RepeatedCardId(const Suit& suit) {
    const std::vector<int>& played = suit.GetCur()->Plays().GetPlayCards(ePowerArea::Cur);
    for (const int id : played) {
        // First in the order of play, not the first to get there: with a value of 2 and plays 7,
        // 4, 4, 7 the answer is 7. `>=` keeps the answer standing for later plays in the round.
        if (std::count(played.begin(), played.end(), id) >= suit.valueInt) return id;
    }
    return std::nullopt;
}

int Discards(const Suit& suit) { return suit.GetCur()->Cards().GetPoolCardCount(eCardPoolType::Giveup); }

void GainArmour(Suit& suit, int amount) {
    suit.GetCur()->Health().AddExtraHp(amount, Reactions::Fire, suit.GetChain());
}

void Heal(Suit& suit, int amount) { suit.GetCur()->Health().AddCurHp(amount, Shown::Now, suit.GetChain()); }

// Conditions on what the timing carries.

bool Hurts(Suit&, const Value& info) { return HitOf(info).damage > 0; }

bool HurtsOpponent(Suit& suit, const Value& info) {
    return Hurts(suit, info) && HitOf(info).target != eActorType::Self;
}

// `IceCard` carries the number of cards frozen. With 0 the effects that multiply by it would gain
// nothing.
bool AnyFrozen(Suit&, const Value& info) { return KTool::TranToInt(info) > 0; }

// A template, so each type gives a plain function that fits the table. It is also what vouches for
// the buff: `AddStacks` and `Mirror` use the one that the timing carries without a null test.
template <int kType>
bool BuffIs(Suit&, const Value& info) {
    const Shared<Buff> buff = TimingInfo::BuffOf(info);
    return buff && buff->GetBuffType() == kType;
}

// A timing without a card fails here, so `ProlongSummon` needs no test of its own.
template <eCardType kType>
bool CardIs(Suit& suit, const Value& info) {
    const Shared<CardModel> card = TimingInfo::CardOf(info);
    return card && card->GetCardType() == kType && !suit.HaveIsRemove();
}

bool CardIsNeutral(Suit& suit, const Value& info) {
    const Shared<CardModel> card = TimingInfo::CardOf(info);
    return card && card->GetFaction() == eCardFaction::ZhongLi && !suit.HaveIsRemove();
}

/// No trap, and not one that has been "removed" after it had reached the discard pile.
bool CardCanBeRescued(Suit& suit, const Value& info) {
    const Shared<CardModel> card = TimingInfo::CardOf(info);
    if (!card || card->GetCardType() == eCardType::XianJin) return false;
    // A card that already lies in the discard pile would be put there a second time by
    // `RescueCard`.
    const CardPile& discards = suit.GetCur()->Model()->GetPoolCard(eCardPoolType::Giveup);
    return !Contains(discards, card);
}

// Set 46 uses this at two timings, when a card is found and when one reaches the hand.
// `CardCanEcho` builds on it, and may use the card unchecked because this has ruled out null.
bool CardIsConjured(Suit&, const Value& info) {
    const Shared<CardModel> card = TimingInfo::CardOf(info);
    return card && card->HaveBattleSpeicalEffect(eCardSpeicalType::BoningUp);
}

/// A conjured card, but not the copy that this bonus plays.
bool CardCanEcho(Suit& suit, const Value& info) {
    return CardIsConjured(suit, info) &&
           !TimingInfo::CardOf(info)->HaveBattleSpeicalEffect(eCardSpeicalType::NeedRemove);
}

bool CardEvolves(Suit&, const Value& info) {
    const Shared<CardModel> card = TimingInfo::CardOf(info);
    return card && card->HaveNumType(ToInt(eEffectValueType::Jinhua));
}

bool ArmourWillClear(Suit& suit, const Value& info) {
    // Say 20 armour is to be cleared and the value is 0.5: the share is 10, and the bonus applies
    // while the side holds less than 40. A timing that clears nothing reads as 0 and fails the
    // first test.
    const int armour = TimingInfo::ClearedArmourOf(info).value_or(0);
    return armour >= 1 && ShareOf(suit, armour) >= 1 && suit.GetCur()->Health().GetExtraHp() < 2 * armour;
}

// Conditions on the wearer's side.

bool BelowHalfHealth(Suit& suit, const Value&) { return suit.GetCur()->Model()->CurHpLesstham(0.5f); }

bool Poisoned(Suit& suit, const Value&) { return suit.GetCur()->Buffs().IsHaveBuff(TplBuff::drugType); }

bool HasDebuff(Suit& suit, const Value&) {
    return std::any_of(kDebuffTypes.begin(), kDebuffTypes.end(),
                       [&](int type) { return suit.GetCur()->Buffs().IsHaveBuff(type); });
}

// Equality, so with a value of 3 the third play passes and the fourth does not; the flag is not
// given again for later plays.
bool PlayedExactly(Suit& suit, const Value&) {
    return suit.GetCur()->Plays().GetPlayCountByType(ePowerArea::Cur, 0) == suit.valueInt;
}

// Must stay in front of `FindRepeatedCard`, which takes the id out of the same search unchecked.
bool PlayedRepeatedly(Suit& suit, const Value&) { return RepeatedCardId(suit).has_value(); }

// Tested after each card played: with a value of 5 it holds while the count of draws stands at 5,
// and misses if a single play takes the count from 4 to 6.
bool DrewExactly(Suit& suit, const Value&) { return suit.GetCur()->Cards().GetDrawCardNum() == suit.valueInt; }

bool HandIsEmpty(Suit& suit, const Value&) { return suit.GetCur()->Cards().GetListHandCount() == 0; }

// The same count drives `ArmourByHand`, so a hand that passes here would be worth no armour there.
bool HoldsNoRealCard(Suit& suit, const Value&) { return suit.GetCur()->Cards().GetListHaneCountNOZero() == 0; }

// Cards being played do not count, since the effects behind this test pick from the same list.
bool HoldsFreeCard(Suit& suit, const Value&) { return !suit.GetCur()->Cards().GetListHandNotPlaying().empty(); }

// The second test asks for a card that `MakeCardsFree` can pick.
bool HoldsNoPair(Suit& suit, const Value& info) {
    return suit.GetCur()->Conditions().CheckHandIsOnlyOne() && HoldsFreeCard(suit, info);
}

bool HoldsTrap(Suit& suit, const Value&) {
    return suit.GetCur()->Cards().GetHandTypeCardCount(ToInt(eCardType::XianJin)) > 0;
}

bool HoldsFrozen(Suit& suit, const Value&) { return !FrozenCards(suit).empty(); }

// Guards `UpgradeHeldCard`, which uses the picked card without a null test.
bool HoldsUpgradable(Suit& suit, const Value&) { return !UpgradableCards(suit).empty(); }

bool HasDiscards(Suit& suit, const Value&) { return Discards(suit) > 0; }

bool HasCards(Suit& suit, const Value&) { return suit.GetCur()->Cards().GetAllCardsCount() > 0; }

// The second test is needed because a full hand leaves `FillHand` nothing to draw.
bool LargeDeckAndRoom(Suit& suit, const Value&) {
    const Ref<BattleActorCtr> side = suit.GetCur();
    return side->Cards().GetAllCardsCount() >= kLargeDeck &&
           side->Cards().GetListHandCount() < BattleActorModel::MaxHandCard;
}

// Effects on cards.

void Draw(Suit& suit, const Value&) { suit.GetCur()->Cards().AddHandCardByCount(suit.valueInt); }

void FillHand(Suit& suit, const Value&) {
    suit.GetCur()->Cards().AddHandCardByCount(BattleActorModel::MaxHandCard -
                                              suit.GetCur()->Cards().GetListHandCount());
}

// The freeze comes first, while the two drawn cards are not yet in the hand and so cannot be hit
// by it. Both numbers are fixed and do not follow the value.
void FreezeAndDrawTwo(Suit& suit, const Value&) {
    suit.GetCur()->Cards().IceCard(1);
    suit.GetCur()->Cards().AddHandCardByCount(2);
}

void OfferRedraw(Suit&, const Value&) {
    DreamBattleMng::Instance().PlayerStartSelectCard(eSelectCardType::GiveUpAndAdd, 0);
}

void FindRandomCards(Suit& suit, const Value&) {
    for (int found = 0; found < suit.valueInt; ++found) suit.GetCur()->Cards().FindOneCardRange();
}

void FindNeedles(Suit& suit, const Value&) {
    suit.GetCur()->Cards().FindHandCardById(TplCard::xiuhuaZhen, suit.valueInt);
}

void FindRepeatedCard(Suit& suit, const Value&) {
    // The value serves twice: three equal plays at a value of 3 also ask for 3 copies. The
    // optional is read unchecked, since the condition has just found it.
    suit.GetCur()->Cards().FindHandCardById(*RepeatedCardId(suit), suit.valueInt);
}

void FindFactionCard(Suit& suit, const Value&) {
    const eCardFaction faction = KTool::TranFaction(suit.GetCur()->GetFac());
    suit.GetCur()->Cards().FindOneCardByType(ToInt(faction), eCardSpeicalType::None);
}

void EchoCard(Suit& suit, const Value& info) {
    const Shared<JsonCardModel> copy = CardLoadMng::Instance().CopyOneCard(TimingInfo::CardOf(info));
    if (!copy) return;
    // `CardCanEcho` refuses a card with this mark. Without it the copy would pass the test at the
    // end of its own play and be echoed again.
    copy->OpBattlingSpeicalEffect(eCardSpeicalType::NeedRemove, false);
    BattleActions::PlayCard(suit.GetCur(), copy, PlayKind::Queued);
}

void EvolveCard(Suit&, const Value& info) { TimingInfo::CardOf(info)->PlayCard(false, 1); }

void ProlongSummon(Suit& suit, const Value& info) { TimingInfo::CardOf(info)->OpZhaoHuanRound(suit.valueInt); }

void UpgradeCard(Suit&, const Value& info) { TimingInfo::CardOf(info)->UpgradeLevel(); }

void UpgradeHeldCard(Suit& suit, const Value&) { HandPicker::PickOne(UpgradableCards(suit))->UpgradeLevel(); }

void RescueCard(Suit& suit, const Value& info) {
    suit.GetCur()->Cards().AddCardsOnModel(eCardPoolType::Giveup, TimingInfo::CardOf(info));
}

void GrantOverdraft(Suit& suit, const Value&) {
    for (const auto& card : Pick(suit, suit.GetCur()->Cards().GetListHand())) {
        card->AddPower(CardModel::GetShiBeiEffect(eCardSpecialPower::TouZhi));
    }
}

void MakeCardsFree(Suit& suit, const Value&) {
    for (const auto& card : Pick(suit, suit.GetCur()->Cards().GetListHandNotPlaying())) {
        card->OpBattlingSpeicalEffect(eCardSpeicalType::NoUse, false);
    }
}

void KeepFrozenCards(Suit& suit, const Value&) {
    // When `IsMp` holds, the value is multiplied by `MpIsApPower`; otherwise it counts as it is,
    // and a value of 1 gives `OpExtraUse(-1)`.
    const int discount = suit.valueInt * (suit.IsMp() ? TplHero::MpIsApPower : 1);
    for (const auto& card : FrozenCards(suit)) {
        suit.GetCur()->Cards().EndRoundSaveHand(card);
        // The clearing comes before the discount is set, so it cannot take the new discount with
        // it.
        card->SaveCardClearInfo();
        card->OpExtraUse(-discount);
    }
}

// The value is a limit: at a value of 3 with two free cards, two go and attack rises by 2.
void TradeCardsForAttack(Suit& suit, const Value&) {
    int removed = 0;
    for (const auto& card : Pick(suit, suit.GetCur()->Cards().GetListHandNotPlaying())) {
        // Removing one card can set off reactions that take another picked card out of the hand.
        // That one is passed over and earns no attack.
        if (!suit.GetCur()->Cards().Holds(card)) continue;
        suit.GetCur()->Cards().RemoveHandCard(card, {.mayEmptyHand = true, .leavesBattle = true});
        ++removed;
    }
    suit.OpAtk(removed);
}

// Effects on armour and health.

void Armour(Suit& suit, const Value&) { GainArmour(suit, suit.valueInt); }

void FreezeAndArmour(Suit& suit, const Value&) {
    suit.GetCur()->Cards().IceCard(1);
    GainArmour(suit, suit.valueInt);
}

void ArmourByDamage(Suit& suit, const Value& info) {
    // Rounded down, unlike `ShareOf`: 7 damage at a value of 0.5 gives 3 armour, and 1 damage
    // gives none.
    GainArmour(suit, KTool::FloatFloor(suit.valueFloat * static_cast<float>(HitOf(info).damage)));
}

/// The round's start then takes only the old armour away.
void KeepArmour(Suit& suit, const Value& info) {
    // With 20 armour and a value of 0.5, 10 is added first, the round's start takes the old 20,
    // and 10 remains.
    GainArmour(suit, ShareOf(suit, TimingInfo::ClearedArmourOf(info).value_or(0)));
}

void ArmourByHealth(Suit& suit, const Value&) { GainArmour(suit, ShareOf(suit, suit.GetCur()->Health().GetMaxHp())); }

// Four such cards at a value of 3 give 12; the count is the one that `HoldsNoRealCard` tests.
void ArmourByHand(Suit& suit, const Value&) {
    GainArmour(suit, suit.GetCur()->Cards().GetListHaneCountNOZero() * suit.valueInt);
}

void ArmourByDiscards(Suit& suit, const Value&) { GainArmour(suit, Discards(suit) * suit.valueInt); }

// The value is not used here, in contrast to `ArmourByDiscards`: 12 discards give 12 armour.
void OneArmourPerDiscard(Suit& suit, const Value&) { GainArmour(suit, Discards(suit)); }

void ArmourByDeck(Suit& suit, const Value&) {
    GainArmour(suit, suit.GetCur()->Cards().GetAllCardsCount() * suit.valueInt);
}

// A share of full health, not of what is missing: a maximum of 85 at a value of 0.1 gives 8.5 and
// so 9.
void HealByHealth(Suit& suit, const Value&) { Heal(suit, ShareOf(suit, suit.GetCur()->Health().GetMaxHp())); }

void HealByDeck(Suit& suit, const Value&) { Heal(suit, suit.GetCur()->Cards().GetAllCardsCount()); }

/// Outside the chain.
void HealByDamage(Suit& suit, const Value& info) {
    // Rounded up, so 7 damage at a value of 0.5 heals 4, and a hit of 1 still heals 1.
    suit.GetCur()->Health().AddCurHp(ShareOf(suit, HitOf(info).damage));
}

// Effects on buffs and flags.

template <int kBuffId>
void Gain(Suit& suit, const Value&) {
    // Stacks are scaled, not set: a row with 2 stacks and a value of 3 gives 6.
    BuffTool::AddBuffPower(kBuffId, suit.isLeft, suit.valueInt, suit.GetChain());
}

template <int kBuffId>
void Inflict(Suit& suit, const Value&) {
    BuffTool::AddBuffPower(kBuffId, !suit.isLeft, suit.valueInt, suit.GetChain());
}

/// With the stacks of the buff that is landing.
template <int kBuffId>
void Mirror(Suit& suit, const Value& info) {
    // Peeked at, so nothing is spent. `GetBuff` fires before the merge, so this counts what is
    // arriving and not what the other side already has. The mirrored buff fires `GetBuff` in its
    // turn and can meet the opposite rule, so the chain goes along.
    BuffTool::AddBuffPower(kBuffId, !suit.isLeft, TimingInfo::BuffOf(info)->GetStack(BuffUse::Peek), suit.GetChain());
}

// Two cards frozen at a value of 3 ask for 6 times the row's stacks.
void DoublePerFrozen(Suit& suit, const Value& info) {
    BuffTool::AddBuffPower(TplBuff::DoublePlaye, suit.isLeft, KTool::TranToInt(info) * suit.valueInt, suit.GetChain());
}

// Changes the arriving buff itself: `GetBuff` fires before the merge, so the extra stacks are
// merged along with it. Unlimited buffs stay as they are.
void AddStacks(Suit& suit, const Value& info) { TimingInfo::BuffOf(info)->AddStack(suit.valueInt); }

void EasePoison(Suit& suit, const Value&) { suit.GetCur()->Buffs().RemoveBuffByType(TplBuff::drugType, suit.valueInt); }

void EaseDebuffs(Suit& suit, const Value&) {
    // Each type loses the value separately: at 2, a poison of 5 falls to 3 and a burn of 1 ends.
    // Types that the side lacks are passed over.
    for (const int type : kDebuffTypes) suit.GetCur()->Buffs().RemoveBuffByType(type, suit.valueInt);
}

// The flag is a template argument, so that each gets a function with the table's signature; the
// value of the row is not used.
template <eBattleSpecialType kFlag>
void Flag(Suit& suit, const Value&) {
    suit.GetCur()->OpSpecialEffect(kFlag, false);
}

// Effects on energy, attack and defence.

void Energy(Suit& suit, const Value&) { suit.OpLan(1); }

void EnergyPerFrozen(Suit& suit, const Value& info) { suit.OpLan(KTool::TranToInt(info)); }

void ExactEnergy(Suit& suit, const Value&) { suit.OpLanConNum(suit.valueInt); }

void DoubleEnergy(Suit& suit, const Value&) { suit.OpLanConNum(suit.GetCur()->Energy().GetLan()); }

void Attack(Suit& suit, const Value&) { suit.OpAtk(suit.valueInt); }

template <int kChange>
void AttackBy(Suit& suit, const Value&) {
    suit.OpAtk(kChange);
}

/// No number floats.
void FadeAttack(Suit& suit, const Value&) { suit.GetCur()->Damage().OpAtk(-kBoostFade); }

// Also used with a negative number: set 71 gives 40 at the start of the battle and takes 10 back
// through the same function.
template <int kChange>
void DefenceBy(Suit& suit, const Value&) {
    suit.OpDef(kChange);
}

using enum SuitRule::Fires;
using At = eTimingType;
using Special = eBattleSpecialType;
// Seen from the wearer: in the table, `kFoe` on `GetBuff` is a buff that lands on the other side.
// `kAny` is `None`, which `Hears` takes as a wildcard.
constexpr eActorType kOwn = eActorType::Self;
constexpr eActorType kFoe = eActorType::Other;
constexpr eActorType kAny = eActorType::None;
// Gives the last column a name in place of a bare `true`; rows that leave it out get the field's
// default.
constexpr bool kRefresh = true;

// In the order of the ids.
// clang-format off
constexpr SuitRule kRules[] = {
    { 1, At::RemoveCard,    kOwn, nullptr,                     FindRandomCards,             First},
    { 2, At::NoHandCard,    kOwn, nullptr,                     Draw,                        First},
    { 3, At::GetDamage,     kOwn, Hurts,                       Draw,                        First},
    { 4, At::None,          kAny, nullptr,                     Flag<Special::SaveHandCard>, Never},
    { 5, At::GetDamage,     kOwn, Hurts,                       ArmourByDamage,              First, kRefresh},
    { 6, At::RoundStart,    kOwn, ArmourWillClear,             KeepArmour,                  First, kRefresh},
    { 7, At::BattleStart,   kOwn, nullptr,                     OfferRedraw,                 First},
    { 8, At::BattleStart,   kOwn, nullptr,                     Gain<TplBuff::DoublePlaye>,  First},
    { 9, At::BattleStart,   kOwn, nullptr,                     Draw,                        First},
    {10, At::BattleWin,     kOwn, nullptr,                     HealByHealth,                First},
    {11, At::BattleStart,   kOwn, nullptr,                     Inflict<TplBuff::Fire>,      First},
    {12, At::GiveupCard,    kOwn, nullptr,                     Armour,                      First, kRefresh},
    {13, At::PlayCardEnd,   kAny, PlayedExactly,               Flag<Special::NextNoUse>,    First},
    {14, At::BattleStart,   kOwn, nullptr,                     ArmourByHealth,              First, kRefresh},
    {15, At::GetDamage,     kFoe, HurtsOpponent,               HealByDamage,                First},
    {16, At::GetBuff,       kFoe, BuffIs<TplBuff::drugType>,   AddStacks,                   First},
    {17, At::RoundStart,    kOwn, nullptr,                     Draw,                        First},
    {18, At::RoundEndFont,  kOwn, HoldsNoRealCard,             Attack,                      Always},
    {19, At::GetBuff,       kFoe, BuffIs<TplBuff::iceType>,    AddStacks,                   First},
    {20, At::BattleStart,   kOwn, nullptr,                     FindNeedles,                 First},
    {21, At::GetBuff,       kFoe, BuffIs<TplBuff::fireType>,   AddStacks,                   First},
    {22, At::PlayCardEnd,   kOwn, CardCanEcho,                 EchoCard,                    First},
    {23, At::RoundStart,    kOwn, HoldsTrap,                   Gain<TplBuff::DoublePlaye>,  First},
    {24, At::PlayDamage,    kOwn, nullptr,                     Inflict<TplBuff::Drug>,      First},
    {25, At::BattleStart,   kOwn, nullptr,                     Gain<TplBuff::Dodge>,        First},
    {26, At::Shuffle,       kOwn, nullptr,                     Energy,                      First},
    {27, At::BattleStart,   kOwn, nullptr,                     Inflict<TplBuff::Ice>,       First},
    {28, At::RoundEndFont,  kOwn, nullptr,                     ArmourByHand,                Always},
    {29, At::GetBuff,       kFoe, BuffIs<TplBuff::fireType>,   Mirror<TplBuff::Ice>,        First},
    {30, At::Shuffle,       kOwn, nullptr,                     ArmourByDiscards,            First, kRefresh},
    {32, At::GetBuff,       kFoe, BuffIs<TplBuff::iceType>,    Mirror<TplBuff::Fire>,       First},
    {33, At::RoundStart,    kOwn, nullptr,                     GrantOverdraft,              After},
    {34, At::PlayCardEnd,   kOwn, PlayedRepeatedly,            FindRepeatedCard,            First},
    {35, At::PlayCardEnd,   kOwn, CardEvolves,                 EvolveCard,                  First},
    {36, At::PlayCardEnd,   kAny, DrewExactly,                 Flag<Special::NextNoUse>,    First},
    {37, At::PlayCardStart, kOwn, CardIs<eCardType::ZhaoHuan>, ProlongSummon,               First},
    {38, At::RoundStart,    kOwn, BelowHalfHealth,             Energy,                      First},
    {39, At::GiveupCard,    kOwn, nullptr,                     Draw,                        First},
    {40, At::BattleWin,     kOwn, BelowHalfHealth,             HealByHealth,                First},
    {41, At::BattleStart,   kOwn, nullptr,                     Flag<Special::NoIce>,        First},
    {42, At::PlayCardEnd,   kOwn, CardIs<eCardType::ZhaoHuan>, Draw,                        First},
    {43, At::RoundStart,    kOwn, HasDebuff,                   EaseDebuffs,                 After},
    {44, At::BattleStart,   kOwn, nullptr,                     Gain<TplBuff::NoDamge>,      First},
    {45, At::BattleStart,   kOwn, nullptr,                     Flag<Special::NoFire>,       First},
    {46, At::FindOneCard,   kOwn, CardIsConjured,              UpgradeCard,                 First},
    {46, At::AddHandCard,   kOwn, CardIsConjured,              UpgradeCard,                 First},
    {47, At::PlayCardEnd,   kOwn, Poisoned,                    EasePoison,                  After},
    {48, At::BattleStart,   kOwn, nullptr,                     Flag<Special::NextNoUse>,    First},
    {49, At::PlayDamage,    kOwn, nullptr,                     Inflict<TplBuff::Ice>,       First},
    {50, At::RoundStart,    kOwn, nullptr,                     FreezeAndDrawTwo,            First},
    {51, At::RoundEndFont,  kOwn, HoldsFrozen,                 KeepFrozenCards,             After},
    {52, At::RoundStart,    kOwn, nullptr,                     FreezeAndArmour,             First, kRefresh},
    {53, At::IceCard,       kOwn, AnyFrozen,                   DoublePerFrozen,             First},
    {54, At::IceCard,       kOwn, AnyFrozen,                   EnergyPerFrozen,             First, kRefresh},
    {55, At::PlayDamage,    kOwn, nullptr,                     Inflict<TplBuff::Fire>,      First},
    {56, At::RemoveCard,    kOwn, nullptr,                     Draw,                        First},
    {57, At::RemoveCard,    kOwn, CardCanBeRescued,            RescueCard,                  First},
    {58, At::RemoveCard,    kOwn, nullptr,                     Energy,                      First, kRefresh},
    {59, At::RoundStart,    kOwn, HoldsFreeCard,               TradeCardsForAttack,         First, kRefresh},
    {60, At::GetDamage,     kOwn, Hurts,                       FindRandomCards,             First},
    {65, At::AddMp,         kOwn, nullptr,                     Inflict<TplBuff::Drug>,      First},
    {66, At::LanZero,       kOwn, nullptr,                     ExactEnergy,                 First},
    {67, At::PlayCardStart, kOwn, CardIs<eCardType::ZhenFa>,   Draw,                        First},
    {68, At::GetBuff,       kFoe, BuffIs<TplBuff::iceType>,    AttackBy<1>,                 First},
    {69, At::RoundStart,    kOwn, HoldsNoPair,                 MakeCardsFree,               After, kRefresh},
    {70, At::GetBuff,       kFoe, BuffIs<TplBuff::fireType>,   DefenceBy<1>,                First},
    {71, At::BattleStart,   kOwn, nullptr,                     DefenceBy<kOpeningBoost>,    After},
    {71, At::RoundEndFont,  kOwn, nullptr,                     DefenceBy<-kBoostFade>,      After},
    {72, At::RoundEndFont,  kOwn, HandIsEmpty,                 DefenceBy<1>,                After},
    {73, At::BattleStart,   kOwn, nullptr,                     DoubleEnergy,                After},
    {74, At::RoundEndFont,  kOwn, HasDiscards,                 OneArmourPerDiscard,         After},
    {75, At::BattleStart,   kOwn, HasCards,                    HealByDeck,                  After},
    {76, At::GetDamage,     kOwn, HoldsUpgradable,             UpgradeHeldCard,             After},
    {77, At::BattleStart,   kOwn, nullptr,                     AttackBy<kOpeningBoost>,     After},
    {77, At::RoundEndFont,  kOwn, nullptr,                     FadeAttack,                  After},
    {78, At::PlayCardEnd,   kOwn, CardIsNeutral,               FindFactionCard,             After},
    {79, At::BattleStart,   kOwn, HasCards,                    ArmourByDeck,                After},
    {80, At::RoundStart,    kOwn, LargeDeckAndRoom,            FillHand,                    After},
};
// clang-format on

}  // namespace

// Relies on the rows of a set standing next to each other, as the order by id ensures. Sets 46, 71
// and 77 have two rows and come back with both, in table order; an id without a row, such as 31,
// gives an empty list.
std::vector<SuitRule> SuitRule::Of(int suitId) {
    const auto first =
        std::find_if(std::begin(kRules), std::end(kRules), [&](const SuitRule& rule) { return rule.suitId == suitId; });
    // Starts from `first`, so when nothing was found both are the end of the table and the range
    // is empty. A row of the same id placed after another set's would be cut off here.
    const auto last =
        std::find_if(first, std::end(kRules), [&](const SuitRule& rule) { return rule.suitId != suitId; });
    return {first, last};
}

// `None` in the rule matches anything, but a `None` that is passed in matches just such a rule:
// set 13 hears both sides' plays, while set 12 turns down a source other than `Self`.
bool SuitRule::Hears(eTimingType heard, eActorType from) const {
    return (timing == eTimingType::None || timing == heard) && (source == eActorType::None || source == from);
}

}  // namespace selvarn
