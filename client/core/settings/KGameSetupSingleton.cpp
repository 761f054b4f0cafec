/*
 * Holds the device's settings in memory and writes the whole file after a change. Init creates
 * `infos` and comes before the login calls and SetPlayer. SetPlayer then points `info` at a record
 * that `infos` shares, so a change made through `info` is part of the next save. The password
 * takes its own way, through the platform's secret store.
 */
#include "client/core/settings/KGameSetupSingleton.h"

#include <algorithm>

#include "client/core/settings/CustomInfos.h"
#include "client/core/tools/KIOHelper.h"
#include "client/core/tools/KTool.h"
#include "engine/base/Log.h"
#include "engine/platform/Platform.h"
#include "engine/platform/SecretStore.h"

namespace selvarn {
namespace {

constexpr char kFileName[] = "customInfo.txt";
constexpr char kPasswordEntry[] = "loginPassword";

Shared<CustomInfos> ReadOrDefaults() {
    try {
        // A null result falls through to the defaults without a log entry; an error is logged
        // first.
        if (auto stored = KIOHelper::GetFileData<CustomInfos>(KTool::GetPersistentPath(), kFileName)) return stored;
    } catch (const Error& error) {
        Log::Error("{} cannot be read, so the default settings hold: {}", kFileName, error.what());
    }
    return MakeShared<CustomInfos>();
}

}  // namespace

void KGameSetupSingleton::Init() {
    // The old record belongs to the old `infos`. If it were kept, changes to it would no longer
    // reach the file.
    info = nullptr;
    infos = ReadOrDefaults();

    // Takes the password out of `infos` as well, so the next save writes null in its place.
    const std::string oldPassword = std::exchange(infos->prePwd, std::nullopt).value_or("");
    // A password already in the secret store wins over the one from the file.
    if (!oldPassword.empty() && GetPrePwdInfo().empty()) Platform::GetSecrets().Store(kPasswordEntry, oldPassword);
}

void KGameSetupSingleton::SaveInfo() {
    try {
        KIOHelper::SetFileData(KTool::GetPersistentPath(), kFileName, *infos);
    } catch (const Error& error) {
        // The change stays in force in memory, and the next successful save includes it.
        Log::Warning("the settings are not saved: {}", error.what());
        onSaveFailed.Raise();
    }
}

void KGameSetupSingleton::SetPreUserName(const std::string& name, const std::string& password, int serverId) {
    infos->preUserName = name;
    Platform::GetSecrets().Store(kPasswordEntry, password);
    // Done before SaveInfo, so that the name and the server reach the file in one write.
    infos->LoginServer(serverId);
    SaveInfo();
}

std::string KGameSetupSingleton::GetPreUserInfo() const { return infos->preUserName.value_or(""); }

std::string KGameSetupSingleton::GetPrePwdInfo() const {
    return Platform::GetSecrets().Load(kPasswordEntry).value_or("");
}

int KGameSetupSingleton::GetPreServerId() const { return infos->preServerId; }

const std::vector<int>& KGameSetupSingleton::GetConnectedIds() const { return infos->connectedServerId; }

void KGameSetupSingleton::SetPlayer(const std::string& id) {
    info = infos->allUserInfo.GetOr(id);
    if (info) return;
    infos->allUserInfo.Remove(id);  // The file may hold a null for the player.
    info = MakeShared<CustomInfo>();
    // AddInfo throws for an id that has an entry, even a null one, which is why the removal comes
    // first. `info` is shared, not handed over, so both places see later changes.
    infos->AddInfo(id, info);
}

Shared<CustomInfo> KGameSetupSingleton::GetPlayerInfo() const { return info; }

int KGameSetupSingleton::GetPreArmyIndex() const { return info ? info->preArmyIndex : 0; }

void KGameSetupSingleton::SetArmyIndex(int index) {
    // Before SetPlayer there is no record to hold the index, so it is dropped.
    if (!info) return;
    info->preArmyIndex = index;
    SaveInfo();
}

bool KGameSetupSingleton::GetAudioSetting(bool music) const { return infos && (music ? infos->music : infos->effect); }

void KGameSetupSingleton::ChangeAudioSetting(bool open, bool music) {
    (music ? infos->music : infos->effect) = open;
    SaveInfo();
}

float KGameSetupSingleton::GetAudioPower() const { return infos->audioPower; }

void KGameSetupSingleton::ChangeAudioPower(float) {}

// A stored 0 or -2 is returned as 1, while the stored number itself stays as it is.
int KGameSetupSingleton::GetRobotSpeed() const { return infos ? std::max(infos->preRobotSpeed, 1) : 0; }

void KGameSetupSingleton::SetRobotSpeed(int speed) {
    if (!infos) return;
    infos->preRobotSpeed = speed;
    SaveInfo();
}

bool KGameSetupSingleton::isGenre() const { return infos->genre; }

void KGameSetupSingleton::setGenre(bool shown) {
    if (!infos) return;
    infos->genre = shown;
    SaveInfo();
}

bool KGameSetupSingleton::isBattleSpeedUp() const { return infos->battleSpeedUp; }

void KGameSetupSingleton::setBattleSpeedUp(bool fast) {
    if (!infos) return;
    infos->battleSpeedUp = fast;
    SaveInfo();
}

}  // namespace selvarn
