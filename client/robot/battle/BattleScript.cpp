/*
 * Filters a battle's script in place, so that the replay can read an action's numbers and a
 * round's first action without checks of its own.
 */
#include "client/robot/battle/BattleScript.h"

#include "client/net/records/robot/ReplayRecords.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

constexpr std::size_t kNumbers = 11;
constexpr std::size_t kGaugeNumbers = 4;

bool IsDamaged(const Shared<JsonActionModel>& action) {
    return !action || action->Common.size() < kNumbers || action->Progress.size() < kGaugeNumbers ||
           (action->GetSide() != 1 && action->GetSide() != 2);
}

}  // namespace

void LeaveOutDamaged(JsonMachineBattleInfo& script) {
    std::size_t damaged = 0;
    for (auto& round : script.Info) damaged += std::erase_if(round, IsDamaged);
    // Comes after the actions are filtered, since that may be what empties a round: one whose two
    // actions are both damaged goes too.
    std::erase_if(script.Info, [](const auto& round) { return round.empty(); });
    std::erase(script.Awards, nullptr);
    std::erase_if(script.Equips, [](const auto& piece) { return !piece || !piece->Tpl(); });
    if (damaged > 0) Log::Warning("the script of a battle has {} damaged actions", damaged);
}

}  // namespace selvarn
