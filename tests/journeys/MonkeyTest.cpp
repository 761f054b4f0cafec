/*
 * Stages states in which a random player must give up, and checks the text it gives up with.
 * PlayUntilFailure runs it with the fixed seed 77, so that a run can be repeated, and turns its
 * exception into a string.
 */
#include <gmock/gmock.h>

#include "client/core/tools/KTool.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "engine/base/Log.h"
#include "engine/scene/Node.h"
#include "tests/journeys/PlayTest.h"
#include "tests/support/TestLog.h"
#include "tools/driver/monkey/Monkey.h"

namespace selvarn {
namespace {

using testing::HasSubstr;

class MonkeyTest : public PlayTest {
protected:
    // Something touchable has to be on the screen before the play begins.
    MonkeyTest() { Run("wait LoginUICtr/btnEnter"); }

    std::string PlayUntilFailure() {
        try {
            Monkey(driver, 77).Play(1000);
        } catch (const std::exception& failure) {
            return failure.what();
        }
        // Contains none of the expected texts, so a play without a failure fails the test.
        return "no failure";
    }

    // Confirming the dialog opens the same one again, so its button leads nowhere else.
    static void AskForEver() {
        CommonSureUICtr::ShowInfo("?", "!", Unowned([] { AskForEver(); }))->SetNoClick();
    }
};

TEST_F(MonkeyTest, TellsTheSeedAndTheActionThatLoggedAnError) {
    CommonSureUICtr::ShowInfo("?", "!", Unowned([] { Log::Error("planted"); }))->SetNoClick();
    EXPECT_THAT(PlayUntilFailure(), AllOf(HasSubstr("planted"), HasSubstr("seed 77"), HasSubstr("CommonSureUICtr/")));
    EXPECT_TRUE(TestLog::TakeError("planted"));
}

TEST_F(MonkeyTest, FailsOnADialogThatNoButtonLeaves) {
    AskForEver();
    EXPECT_THAT(PlayUntilFailure(), HasSubstr("have not left CommonSureUICtr"));
}

TEST_F(MonkeyTest, FailsWhenNothingCanBeTouched) {
    KTool::GetUIParent()->SetActive(false);
    EXPECT_THAT(PlayUntilFailure(), HasSubstr("nothing could be touched"));
}

}  // namespace
}  // namespace selvarn
