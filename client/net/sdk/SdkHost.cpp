/*
 * Keeps the one SDK host in application-wide state; a later Install replaces the earlier host, and
 * GetInstalled shares ownership with its caller.
 */
#include "client/net/sdk/SdkHost.h"

#include "engine/base/lifetime/AppState.h"

namespace selvarn {

SdkHost::~SdkHost() = default;

void SdkHost::Install(Shared<SdkHost> host) { AppState<Shared<SdkHost>>::Get() = std::move(host); }

Shared<SdkHost> SdkHost::GetInstalled() { return AppState<Shared<SdkHost>>::Get(); }

}  // namespace selvarn
