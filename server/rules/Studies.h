#pragma once

#include "server/storage/Player.h"

namespace selvarn::server {

struct Context;

/// What one hero's study earns.
inline constexpr int kFragmentsPerHero = 5;

/// Whether the hero may study that row of tpl_card: he is of its faction, and no lesser than it.
bool CanStudy(const Tables& tables, int heroId, const Json& card);

/// A new card for that place of the stele: none that is offered already, and preferably one that can still grow.
SteleSlot OfferStudy(const Context& context, const Player& player, int place);
/// The same for each place that has no card.
void OfferStudies(const Context& context, Player& player);

}  // namespace selvarn::server
