/*
 * Changes settings through the singleton and checks what reaches customInfo.txt, what survives a
 * restart and what an odd or damaged file does. Settings() asks for the instance again at each
 * use, so no test holds a reference across Restart(). RestartWith() writes the file before
 * restarting, because a new instance takes its values from what is on disk at that time. The
 * password goes its own way: the file holds null for it, yet it is still known after a restart.
 */
#include "client/core/settings/KGameSetupSingleton.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using testing::HasSubstr;

class KGameSetupSingletonTest : public ClientTest {
protected:
    static KGameSetupSingleton& Settings() { return KGameSetupSingleton::Instance(); }

    void RestartWith(std::string_view content) {
        WriteFile(file, content);
        Restart();
    }

    const std::filesystem::path file = Platform::GetPersistentFolder() / "customInfo.txt";
};

TEST_F(KGameSetupSingletonTest, TheFileHoldsEverythingButThePassword) {
    Settings().SetPlayer("1001");
    // Choosing a player writes nothing. The file first appears with the next change, and by then
    // it holds an entry of defaults for player 1001.
    EXPECT_FALSE(exists(file));
    Settings().SetPreUserName("name", "secret", 3);
    EXPECT_EQ(ReadFile(file),
              R"({"allUserInfo":{"1001":{"preArmyIndex":0,"adRedPointTime":0}},"preUserName":"name","prePwd":null,)"
              R"("preServerId":3,"music":true,"effect":true,"audioPower":0.5,"connectedServerId":[3],)"
              R"("preRobotSpeed":1,"genre":true,"battleSpeedUp":false})");
}

TEST_F(KGameSetupSingletonTest, AFullDiskIsToldOfAndStopsNothing) {
    // This makes customInfo.txt itself a folder, so it can't be written as a file. The new name
    // must still hold in memory, with only a warning logged.
    create_directories(file / "in the way");
    Settings().SetPreUserName("name", "secret", 3);
    EXPECT_EQ(Settings().GetPreUserInfo(), "name");
    EXPECT_THAT(TestLog::Messages(LogLevel::Warning), testing::Contains(HasSubstr("customInfo.txt")));
}

TEST_F(KGameSetupSingletonTest, ChoicesOutlastARestartAndTheTeamIsEachPlayersOwn) {
    // No player is chosen yet, so there is nobody to keep the team for, and the index reads as 0.
    Settings().SetArmyIndex(4);
    EXPECT_EQ(Settings().GetPreArmyIndex(), 0);
    // Server 5 comes twice but is listed once, at its first place, so the ids are 5, 3.
    for (const int server : {5, 3, 5}) Settings().SetPreUserName("name", "secret", server);
    Settings().SetPlayer("1001");
    Settings().SetArmyIndex(2);
    Settings().ChangeAudioSetting(false, true);
    Settings().SetRobotSpeed(3);
    Settings().setGenre(false);
    Settings().setBattleSpeedUp(true);

    Restart();
    EXPECT_FALSE(Settings().GetAudioSetting(true));
    EXPECT_TRUE(Settings().GetAudioSetting(false));
    EXPECT_EQ(Settings().GetRobotSpeed(), 3);
    EXPECT_FALSE(Settings().isGenre());
    EXPECT_TRUE(Settings().isBattleSpeedUp());
    EXPECT_EQ(Settings().GetPrePwdInfo(), "secret");
    EXPECT_THAT(Settings().GetConnectedIds(), testing::ElementsAre(5, 3));
    Settings().SetPlayer("1002");
    EXPECT_EQ(Settings().GetPreArmyIndex(), 0);
    Settings().SetPlayer("1001");
    EXPECT_EQ(Settings().GetPreArmyIndex(), 2);
}

TEST_F(KGameSetupSingletonTest, AnOldFileGivesUpItsPasswordButNeverReplacesARememberedOne) {
    // A speed of 0 is read as 1, the unknown key is ignored, and the null entry of player 7 must
    // not stop a later SetArmyIndex().
    RestartWith(R"({"prePwd":"old","preRobotSpeed":0,"retired":1,"allUserInfo":{"7":null}})");
    EXPECT_EQ(Settings().GetPrePwdInfo(), "old");
    EXPECT_EQ(Settings().GetRobotSpeed(), 1);
    Settings().SetPlayer("7");
    Settings().SetArmyIndex(1);
    EXPECT_THAT(ReadFile(file), testing::AllOf(HasSubstr(R"("prePwd":null)"), HasSubstr(R"("7":{"preArmyIndex":1)")));

    // "old" was remembered outside the file by the first restart, so the password in this file
    // comes too late.
    RestartWith(R"({"prePwd":"older"})");
    EXPECT_EQ(Settings().GetPrePwdInfo(), "old");
}

TEST_F(KGameSetupSingletonTest, ADamagedFileIsReportedAndTheDefaultsHold) {
    // The first text breaks off inside a key, the second is valid JSON with a value of the wrong
    // type. Both turn the music off before the fault, so the checks show that no part of a bad
    // file is applied.
    for (const char* content : {R"({"music":false,"preSer)", R"({"music":false,"preServerId":"three"})"}) {
        RestartWith(content);
        EXPECT_TRUE(TestLog::TakeError("customInfo.txt"));
        EXPECT_TRUE(Settings().GetAudioSetting(true));
        EXPECT_EQ(Settings().GetPreServerId(), -1);
    }
}

}  // namespace
}  // namespace selvarn
