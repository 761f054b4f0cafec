/*
 * Compares the game before each action with what the previous call saw, and counts how long it has
 * stood still in two ways. `Look` updates the place, the stage and both counts, then throws once a
 * count passes its limit. On the way it gathers the battles, requests and panels that `Report`
 * prints.
 */
#include "tools/driver/monkey/Watch.h"

#include <set>
#include <utility>
#include <vector>

#include <fmt/ranges.h>

#include "client/battle/DreamBattleMng.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/net/KNetName.h"
#include "client/tables/BattleEnums.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/Node.h"
#include "server/TemporaryServer.h"
#include "tools/driver/Album.h"
#include "tools/driver/Driver.h"

namespace selvarn {
namespace {

// The monkey prefers what it has tried least, so within these it tries every control many times over.
constexpr int kMostActionsInPlace = 500;
constexpr int kMostActionsWithoutProgress = 2000;
constexpr int kLingering = 25;

std::string DescribeStage() {
    std::string stage(EnumName(KApp::Instance().GetCurSceneType()));
    const DreamBattleMng& battle = DreamBattleMng::Instance();
    // The round is part of the text, so a battle that reaches its next round counts as progress.
    if (battle.IsBattling()) stage += fmt::format(", round {}", battle.GetCurRound());
    return stage;
}

}  // namespace

void Watch::Look() {
    const Ref<KUIPanel> top = KUISingleton::Instance().GetCurTopPanel();
    const std::string now(top ? top->GetNode()->GetName() : EnumName(KApp::Instance().GetCurSceneType()));
    // The exchange stores the new place and yields the old one, so the comparison needs no further
    // variable.
    const bool samePlace = std::exchange(place, now) == now;
    const std::string formerStage = std::exchange(stage, DescribeStage());
    // Called by itself, not inside the condition below, where a changed stage would skip it and
    // leave the requests uncounted.
    const bool asked = CountRequests();
    inPlace = samePlace && stage == formerStage ? inPlace + 1 : 0;
    withoutProgress = stage == formerStage && !asked ? withoutProgress + 1 : 0;

    const bool battling = DreamBattleMng::Instance().IsBattling();
    // Only the step from no battle to a battle counts, not each look during one.
    if (!std::exchange(wasBattling, battling) && battling) ++battles;
    CountPanels();

    // A change sets the count to 0, so the 501st look without one throws.
    if (inPlace > kMostActionsInPlace)
        throw Error("no way on: {} actions have not left {}", kMostActionsInPlace, place);
    if (withoutProgress > kMostActionsWithoutProgress) {
        throw Error("no way on: {} actions have changed nothing in {}", kMostActionsWithoutProgress, stage);
    }
}

bool Watch::IsLingering() const { return std::max(inPlace, withoutProgress) > kLingering; }

std::string Watch::Report() const {
    const auto missed = Album::ListPanelsBut([this](const std::string& name) { return actionsByPanel.contains(name); });
    const auto list = [](const auto& counts) {
        std::vector<std::string> items;
        for (const auto& [name, count] : counts) items.push_back(fmt::format("{} {}", name, count));
        return fmt::to_string(fmt::join(items, ", "));
    };
    return fmt::format("battles: {}\nrequests: {}\nreached {} panels, for so many actions: {}\nmissed {}: {}\n",
                       battles, list(requests), actionsByPanel.size(), list(actionsByPanel), missed.size(),
                       fmt::join(missed, ", "));
}

void Watch::CountPanels() {
    for (const auto& node : KTool::GetUIParent()->ViewChildren()) {
        // Panels beneath the top one count too, so one action can raise several counts.
        if (node->IsActiveSelf() && node->FindComponent<KUIPanel>()) ++actionsByPanel[node->GetName()];
    }
}

bool Watch::CountRequests() {
    bool asked = false;
    for (const Wire::Message& request : driver.GetServer().TakeRequests()) {
        // The clock asks by itself.
        if (request.name == KNetName::Require::GetServerTimeReq) continue;
        ++requests[request.name];
        asked = true;
    }
    return asked;
}

}  // namespace selvarn
