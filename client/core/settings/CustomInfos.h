#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/json/Json.h"

namespace selvarn {

/// What the device remembers of one player.
struct CustomInfo {
    /// The team that was last taken into a dreamland.
    int preArmyIndex = 0;
    /// The local midnight, in Unix seconds, of the day on which the top-up screen was last opened.
    std::int64_t adRedPointTime = 0;
    SELVARN_JSON(preArmyIndex, adRedPointTime);
};

/// The content of customInfo.txt.
struct CustomInfos {
    /// Makes the server the last one, and one of those that this device has logged in to.
    void LoginServer(int id);
    /// Throws when the player has a record already.
    void AddInfo(const std::string& playerId, Shared<CustomInfo> record);

    OrderedMap<std::string, Shared<CustomInfo>> allUserInfo;
    std::optional<std::string> preUserName;
    /// Only earlier versions kept the password here. It is always written as null.
    std::optional<std::string> prePwd;
    int preServerId = -1;
    bool music = true;
    bool effect = true;
    float audioPower = 0.5f;
    /// In the order of the first login to each.
    std::vector<int> connectedServerId;
    int preRobotSpeed = 1;
    /// Cards show their genre tags.
    bool genre = true;
    bool battleSpeedUp = false;
    SELVARN_JSON(allUserInfo, preUserName, prePwd, preServerId, music, effect, audioPower, connectedServerId,
                 preRobotSpeed, genre, battleSpeedUp);
};

}  // namespace selvarn
