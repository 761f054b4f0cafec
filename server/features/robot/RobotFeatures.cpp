/*
 * Gathers the routes of robot mode and wraps handlers so that they start from renewed numbers.
 */
#include "server/features/robot/RobotFeatures.h"

#include "server/rules/MachineUpkeep.h"

namespace selvarn::server {

void OnMachine(Routes& routes, std::string_view name, Routes::Handler handler) {
    routes.On(name, [handler = std::move(handler)](Request& request) {
        // A handler that changes the machine itself must renew them again before it replies, as
        // RaiseStar does.
        RenewNumbers(request);
        handler(request);
    });
}

void AddRobotRoutes(Routes& routes) {
    AddMachineRoutes(routes);
    AddMachineEquipmentRoutes(routes);
    AddExplorationRoutes(routes);
    AddArenaRoutes(routes);
    AddExpeditionRoutes(routes);
    AddMachineShopRoutes(routes);
}

}  // namespace selvarn::server
