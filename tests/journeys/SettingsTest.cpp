/*
 * Walks from the login to the icon picker, selects each icon it offers by its key, and expects the
 * player model to hold that same id a tenth of a second after the choice.
 */
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/services/settings/SettingChangeIconUICtr.h"
#include "engine/scene/Scene.h"
#include "tests/journeys/PlayTest.h"

namespace selvarn {
namespace {

TEST_F(PlayTest, TheServerAcceptsEveryPortraitThatTheSettingsOffer) {
    Run("login\n tap MainMenuUICtr/imgHead\n wait btnChangeIcon\n tap btnChangeIcon");
    const Ref<SettingChangeIconUICtr> picker = Scene::FindAll<SettingChangeIconUICtr>().at(0);
    for (const int headId : SettingChangeIconUICtr::GetHeroFangIcons().Keys()) {
        picker->BtnSelectHeroIcon(headId);
        Run("step 0.1");
        EXPECT_EQ(GamePlayerMng::Instance().model->HeadId, headId);
    }
}

}  // namespace
}  // namespace selvarn
