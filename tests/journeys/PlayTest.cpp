/*
 * Ties the game's driver to a temporary server for the journey tests. Scripts go through the
 * driver, while Push and ActForPlayer work on the server and then step the game so that it takes
 * in the messages.
 */
#include "tests/journeys/PlayTest.h"

#include "client/game/GamePlayerMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "tools/driver/DriverAccount.h"
#include "tools/driver/Script.h"
#include "tools/driver/Sight.h"

namespace selvarn {

PlayTest::PlayTest(server::ServerOptions serverOptions) : driver({}, output, std::move(serverOptions)) {}

void PlayTest::Run(const std::string& script) {
    std::istringstream lines(script);
    RunScript(driver, lines, "script");
}

void PlayTest::Push(std::string_view name, std::string_view body) {
    driver.GetServer()->Broadcast(name, Json::Parse(body));
    driver.Step(0.1f);
}

void PlayTest::ActForPlayer(const std::function<void(server::Request&)>& act) {
    driver.GetServer()->ActFor(DriverAccount::kName, act);
    driver.Step(0.1f);
}

std::vector<std::string> PlayTest::TakeRequests(std::string_view name) {
    // One more frame lets requests that were just made reach the server.
    driver.StepFrame();
    std::vector<std::string> bodies;
    // This takes the requests of all names, so those of another name are lost to later calls.
    for (const Wire::Message& request : driver.GetServer().TakeRequests()) {
        if (request.name == name) bodies.push_back(request.body.Dump());
    }
    return bodies;
}

GamePlayerMng& PlayTest::Account() { return GamePlayerMng::Instance(); }

// Some panel has to be open.
std::string PlayTest::Top() { return KUISingleton::Instance().GetCurTopPanel()->GetNode()->GetName(); }

bool PlayTest::Shows(std::string_view name) { return !Sight().Find(name).empty(); }

}  // namespace selvarn
