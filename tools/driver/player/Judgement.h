#pragma once

#include <optional>

#include "client/dreamland/floor/MapItemPos.h"
#include "client/tables/DreamEnums.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonCardModel;
class TplMapEvent;

/// What a sensible beginner makes of the run as it stands. It goes by what the screens tell a player, changes nothing
/// and draws no random number. Worth is counted in the run's coins, and what is worth less than nothing is declined.
namespace Judgement {

/// Of having the card in the deck.
float OfCard(const JsonCardModel& card);
/// Of playing it now, from the hand: the card that is worth most is played first.
float OfPlaying(const Shared<JsonCardModel>& card);

/// `value` is the effect's amount, percentage or id.
float OfEffect(eMapEventEffectType effect, int value);
/// What it costs to pay that price; none when the team cannot.
std::optional<float> OfPrice(eMapEventUseType currency, int price);
/// Of an encounter's choice 1, 2 or 3; none when the team cannot pay for it.
std::optional<float> OfChoice(const TplMapEvent& encounter, int choice);

/// The cell to go to next. It explores while food and health last, and then takes the way to the boss, whose cell is
/// also the way out. `mayReturn` allows a doctor or a merchant who has been seen before.
MapItemPos ChooseCell(bool mayReturn);

}  // namespace Judgement

}  // namespace selvarn
