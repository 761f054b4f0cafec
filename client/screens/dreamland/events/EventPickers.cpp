/*
 * Carries out a chosen option and reports back through `finish`. DealEventEffect applies plain
 * effects on the spot and sends special ones to DealSpecialEventEffect, which opens a picker. A
 * picker's answer may come long after the call has returned, so the callbacks hold their own copy
 * of `finish`; they see to the gain where the picker has not done so itself, and then run it.
 * Callers should put whatever depends on the result into `finish`, not after the call.
 */
#include "client/screens/dreamland/events/EventPickers.h"

#include "client/battle/CardModel.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/floor/MapEventDealMng.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/screens/dreamland/events/SelectEquipUICtr.h"
#include "client/screens/dreamland/pages/BattleFindCardUICtr.h"
#include "client/screens/dreamland/pages/MapCardsPageUICtr.h"

namespace selvarn {
namespace {

using Finish = EventPickers::Finish;

// The pickers' answers belong to the run rather than to the screen that asked, so what is picked is always given.

void OfferCards(bool high, int count, float boost, std::int64_t seed, const Finish& finish) {
    // Runs with no card when nothing was picked; `finish` is called even then, so that the cell
    // can end. It is captured by value because the caller's reference may be gone by the time the
    // player answers.
    const auto take = [finish](const Shared<CardModel>& card) {
        if (card) DreamMapMng::Instance().GetGains().AddCardWithAnim(card);
        if (finish) finish("");
    };
    BattleFindCardUICtr::RealShowCardInfo({&DreamMapMng::Instance(), take}, high, seed, count, boost);
}

void OfferEquipment(eEquipmentType sets, int count, std::int64_t seed, const Finish& finish) {
    const auto take = [finish](const Shared<EquipModel>& piece) {
        if (piece) DreamMapMng::Instance().GetGains().AddEquipWithAnim(piece);
        if (finish) finish("");
    };
    BattleFindCardUICtr::RealShowEquipInfo({&DreamMapMng::Instance(), take}, seed, count, sets);
}

/// For the pickers that do the work themselves, and answer with what they did it to and a text.
template <class Answer>
Answer PassTextOn(const Finish& finish) {
    // The first argument, what the picker worked on, is ignored: the change is already made and
    // only the text is still of use.
    return {&DreamMapMng::Instance(), [finish](const auto&, const std::string& text) {
                if (finish) finish(text);
            }};
}

void OpenDeck(eCardPageType purpose, const Finish& finish) {
    MapCardsPageUICtr::Open(purpose, PassTextOn<MapCardsPageUICtr::Answer>(finish));
}

}  // namespace

void EventPickers::DealEventEffect(const MapEventSelectData& data, GainStyle style, const Finish& finish,
                                   std::int64_t seed, float hight) {
    // `style` plays no part on this path, since DealSpecialEventEffect doesn't take it.
    if (MapEventDealMng::EventTypeIsSpecial(data.EffectType)) {
        DealSpecialEventEffect(data.EffectType, finish, seed, hight);
        return;
    }
    // A copy, because a fatal effect may close the screen that keeps it.
    const Finish done = finish;
    const std::string text = MapEventDealMng::DealEventEffect(data.EffectType, data.EffectIdOrPower, style, seed);
    if (done) done(text);
}

void EventPickers::DealSpecialEventEffect(eMapEventEffectType type, const Finish& finish, std::int64_t seed,
                                          float hight) {
    // The affix lowers both counts alike: a value of 1 leaves 2 - 1 = 1 card and 3 - 1 = 2 pieces.
    // The cast drops any fraction.
    const int fewer = static_cast<int>(DreamMapMng::Instance().GetAffixes().GetMapAffixValue(MapAffix::kFewerChoices));
    const int cards = SelectCardNum - fewer;
    const int pieces = SelectEquipNum - fewer;
    switch (type) {
        using enum eMapEventEffectType;
        case Find3Card:
            return OfferCards(false, cards, hight, seed, finish);
        case FindHightCard:
            // `hight` is not passed on for high cards; their boost is fixed at 0.
            return OfferCards(true, cards, 0, seed, finish);
        case FindCaveCard: {
            // The talent's value does two things: when positive it adds one card, so 2 become 3,
            // and it also takes the place of `hight` as the boost.
            const float talent = GamePlayerMng::Instance().talents.GetEventAddOneRange(eMapEventType::Cave);
            return OfferCards(false, talent > 0 ? cards + 1 : cards, talent, seed, finish);
        }
        case FindEquip:
            return OfferEquipment(eEquipmentType::All, pieces, seed, finish);
        case FindFactionEquip:
            return OfferEquipment(eEquipmentType::Faction, pieces, seed, finish);
        case DisCardInfo:
            return OpenDeck(eCardPageType::RemoveCard, finish);
        case UpgradeCardInfo:
            return OpenDeck(eCardPageType::UpgradeLevel, finish);
        case CopyOneCard:
            return OpenDeck(eCardPageType::CopyCard, finish);
        case ChangeCard:
            return OpenDeck(eCardPageType::ChangeCard, finish);
        case UpgradeEquip:
            return SelectEquipUICtr::UpgeadeEquip(true, PassTextOn<SelectEquipUICtr::Callback>(finish));
        default:
            // `finish` is not run here. A new special effect therefore needs its own case, or a
            // cell that waits for the answer will not end.
            return;
    }
}

}  // namespace selvarn
