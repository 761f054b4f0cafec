#pragma once

#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "engine/base/lifetime/Event.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

struct CustomInfo;
struct CustomInfos;

/// The player's own settings, in customInfo.txt on the device. Every change is written at once.
/// The remembered password is in the platform's protected storage, never in the file.
class KGameSetupSingleton : public Singleton<KGameSetupSingleton> {
public:
    /// Reads the file. When it is missing or unreadable the defaults hold.
    void Init();
    void SaveInfo();
    /// The disk is full. No setting is worth stopping the game for.
    Event<> onSaveFailed;

    // The last login. Texts that were never set are empty, and the server is -1.

    void SetPreUserName(const std::string& name, const std::string& password, int serverId);
    std::string GetPreUserInfo() const;
    std::string GetPrePwdInfo() const;
    int GetPreServerId() const;
    /// Every server that this device has logged in to.
    const std::vector<int>& GetConnectedIds() const;

    // The record of the player who is logged in.

    /// Makes the record of the player with that id the current one. A new one is written with the next change.
    void SetPlayer(const std::string& id);
    /// None before the first login. Whoever changes it calls `SaveInfo`.
    Shared<CustomInfo> GetPlayerInfo() const;
    int GetPreArmyIndex() const;
    void SetArmyIndex(int index);

    /// Whether the music is on, or else the sound effects. Both are off until `Init`.
    bool GetAudioSetting(bool music) const;
    void ChangeAudioSetting(bool open, bool music);
    float GetAudioPower() const;
    /// The volume is not the player's to set: this changes nothing.
    void ChangeAudioPower(float power);

    /// At least 1; 0 until `Init`.
    int GetRobotSpeed() const;
    void SetRobotSpeed(int speed);
    bool isGenre() const;
    void setGenre(bool shown);
    bool isBattleSpeedUp() const;
    void setBattleSpeedUp(bool fast);

private:
    friend Singleton;
    KGameSetupSingleton() = default;

    Shared<CustomInfos> infos;
    Shared<CustomInfo> info;
};

}  // namespace selvarn
