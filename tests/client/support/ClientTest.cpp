#include "tests/client/support/ClientTest.h"

#include "client/core/KGameSetupSingleton.h"

namespace selvarn {

ClientTest::ClientTest(const EngineOptions& options) : EngineTest(options) { Restart(); }

void ClientTest::Restart() {
    application.emplace(AppSettings::Load(AppSettings::GetShippedPath()));
    application->BuildMainScene();
    KGameSetupSingleton::Instance().Init();
}

}  // namespace selvarn
