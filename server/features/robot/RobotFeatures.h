#pragma once

#include "server/features/Features.h"

// Robot mode: the machine, and the fights that this server computes and the client replays.

namespace selvarn::server {

/// Stars, war souls and equipment.
void AddMachineRoutes(Routes& routes);
void AddMachineEquipmentRoutes(Routes& routes);
/// The three places where it fights, and the shops that take what it earns there.
void AddExplorationRoutes(Routes& routes);
void AddArenaRoutes(Routes& routes);
void AddExpeditionRoutes(Routes& routes);
void AddMachineShopRoutes(Routes& routes);

/// Adds a handler that finds the machine's numbers up to date.
void OnMachine(Routes& routes, std::string_view name, Routes::Handler handler);

}  // namespace selvarn::server
