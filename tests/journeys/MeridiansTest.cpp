#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/meridians/MeridianMeridianUICtr.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

/// The player's first hero has seven points of his first line open. The eighth takes a pill (1024), which is made of
/// three powders (1014), and each of those of three herbs (1004).
class MeridiansJourneyTest : public PlayTest {
protected:
    static constexpr int kHero = 1, kHerb = 1004;
    static constexpr const char* kOpenMeridians = R"(
        tap btnHero
        wait AllHeroUICtr/btn3
        tap AllHeroUICtr/btn3
        tap @沈听澜
        wait GameHeroInfoUICtr/BtnMai
        tap BtnMai
        )";

    MeridiansJourneyTest() {
        Run("login");
        driver.GetServer()->EditPlayer("player", [](server::Player& player) {
            player.Items[kHerb] = {kHerb, 10};
            player.Heroes[kHero].Meridian = 0x7f;
        });
        Run("restart\n login\n");
    }
};

TEST_F(MeridiansJourneyTest, AMaterialIsCraftedThroughItsRecipesAndOpensAPoint) {
    const auto getAttack = [] {
        return GamePlayerMng::Instance().heroes.GetHero(kHero)->GetPlayerProperty(ePlayerProperty::Atk, false);
    };
    const int attack = getAttack();
    Run(kOpenMeridians);
    // Too early without the pill, and the server says what lacks.
    Run(R"(expect-shown Ren/point8/imgRotate
           expect-hidden Ren/point8/imgRedPoint
           tap Ren/point8
           wait MeridianOpenUICtr/btnSure
           expect 初始攻击+1
           tap MeridianOpenUICtr/btnSure
           expect 行气丹不足)");
    // Down to the powder, of which one pill takes two, and three more herbs.
    Run(R"(tap Meridian/material1
           expect 0/2
           tap Formula/AllMaterial/material1
           expect 合成2个
           expect 10/6
           tap btnAddNum
           expect 10/9
           tap btnCutNum
           tap btnSureFormula
           wait GetNormalRewardUICtr
           expect 行气散
           tap KMask
           wait btnSureFormula
           expect 4/6)");
    // Back up to the pill, and to the point.
    Run(R"(tap formulaItem[1]/btnClick
           expect 2/2
           expect 4/3
           tap btnSureFormula
           wait GetNormalRewardUICtr
           tap KMask
           wait btnSureFormula
           expect 0/2
           tap btnMeridianClick
           expect 1/1
           tap MeridianOpenUICtr/btnSure
           wait-gone MeridianOpenUICtr
           expect 打通经脉成功
           step 1
           expect-shown Ren/point9/imgRotate
           expect-hidden Ren/point8/imgRotate)");
    EXPECT_EQ(getAttack(), attack + 1);
    EXPECT_THAT(TakeRequests("TransmuteReq"), ElementsAre(R"({"FormulaId":4,"Items":[[1004,6]],"Maps":[]})",
                                                          R"({"FormulaId":8,"Items":[[1014,2],[1004,3]],"Maps":[]})"));

    Run("restart\n login");
    EXPECT_EQ(getAttack(), attack + 1);
    Run(kOpenMeridians);
    Run("tap Ren/point8\n wait CommonSureUICtr\n expect 上脘:初始攻击+1");
}

TEST_F(MeridiansJourneyTest, RageIsWorthFourTimesAsMuchInnerEnergy) {
    constexpr int kRanger = 1, kMasterOfEnergy = 43;
    EXPECT_EQ(MeridianMeridianUICtr::MeridianProps(kRanger, eHeroMaiType::Lase, 0), "初始怒气+1");
    EXPECT_EQ(MeridianMeridianUICtr::MeridianProps(kMasterOfEnergy, eHeroMaiType::Lase, 0), "初始真气+4");
}

}  // namespace
}  // namespace selvarn
