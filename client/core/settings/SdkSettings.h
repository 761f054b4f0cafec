#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "engine/json/Json.h"

namespace selvarn {

/// What the stores, the advert networks and the analytics service know the game by: the entry "Sdk" of the settings.
struct SdkSettings {
    std::string cnProductPrefix;
    std::string twProductPrefix;
    std::string sgProductPrefix;
    /// By product number - 1.
    std::array<std::string, 12> twStoreCodes;

    std::string cnAdvertPrefix;
    /// By advert type - 1.
    std::array<std::string, 9> twAdvertIds;
    std::array<std::int64_t, 9> sgAdvertIds{};

    /// By the member names of `StandardEventType` and `CustomEventType`.
    OrderedMap<std::string, std::string> eventTokens;

    /// Web pages: for help and for inviting friends in SG, and the community's in TW.
    std::string sgSocialPage;
    std::string sgInvitePage;
    std::string twCommunityPage;
    /// Where a player in TW is asked to review the game.
    std::string twAndroidStorePage;
    std::string twIosStorePage;

    SELVARN_JSON(cnProductPrefix, twProductPrefix, sgProductPrefix, twStoreCodes, cnAdvertPrefix, twAdvertIds,
                 sgAdvertIds, eventTokens, sgSocialPage, sgInvitePage, twCommunityPage, twAndroidStorePage,
                 twIosStorePage);
};

}  // namespace selvarn
