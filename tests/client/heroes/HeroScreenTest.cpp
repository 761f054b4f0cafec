/*
 * Drives the hero detail screen and the star upgrade display as a player would, with taps and
 * simulated time. A test loads an account, opens a hero, advances the clock so that delayed work
 * can run, and then reads texts, buttons or figures from the scene. The waits are part of what is
 * tested, since figures appear some time after a tap.
 */
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/GameHeroInfoUICtr.h"
#include "client/heroes/detail/HeroUpgradeShow.h"
#include "client/heroes/list/HeroOrder.h"
#include "client/net/records/HeroRecords.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/scene/Scene.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

class HeroScreenTest : public PanelTest {
protected:
    HeroScreenTest() : PanelTest(eSceneType::Game) {}

    void Show(int heroId, bool canMai = true) {
        GameHeroInfoUICtr::ShowHero(heroId, canMai);
        StepSeconds(0.4f);
    }

    /// The heroes whose figures stand on the screen.
    static std::vector<int> Figures() {
        std::vector<int> ids;
        for (const Ref<KSkelPeopleCtr>& view : Scene::FindAll<KSkelPeopleCtr>()) ids.push_back(view->Model->id);
        return ids;
    }
};

TEST_F(HeroScreenTest, LeafingGoesThroughHisFactionAndMakesOnlyTheLastFigure) {
    LoadPlayer(R"({"Heroes": {"1": {"Tid": 1, "Star": 1}, "21": {"Tid": 21, "Star": 2}, "30": {"Tid": 30, "Star": 1},
                              "7": {"Tid": 7, "Star": 1}}})");
    const std::vector<int> order = HeroOrder::GetHaveHeros(eHeroFaction::YouXia);
    ASSERT_EQ(order.size(), 3u);
    Show(order[0]);
    EXPECT_FALSE(Find("GameHeroInfoUICtr/Left/btnPre"));
    // No time passes between the two taps, so the hero in the middle is left before his figure is
    // due.
    Tap("Left/btnNext");
    Tap("Left/btnNext");
    EXPECT_FALSE(Find("Left/btnNext"));
    StepSeconds(0.3f);
    // After 0.3 seconds the first figure is gone and the new one is not there yet. After 0.7
    // seconds only the last hero's figure stands.
    EXPECT_THAT(Figures(), testing::IsEmpty());
    StepSeconds(0.4f);
    EXPECT_THAT(Figures(), testing::ElementsAre(order[2]));

    // Whoever joins later is among them too.
    GamePlayerMng::Instance().heroes.UpdateHero(ParseJson<Shared<JsonHeroModel>>(R"({"Tid": 22, "Star": 3})"));
    Show(22);
    // Where hero 22 lands depends on the sort order, so either button proves that he has
    // neighbours.
    EXPECT_TRUE(Find("Left/btnPre") || Find("Left/btnNext"));
}

TEST_F(HeroScreenTest, AHeroWhomThePlayerLacksShowsHisRowAndGainsNoStar) {
    // There are plenty of goods for the upgrade, so the refusal below can only come from not
    // owning the hero.
    LoadPlayer(R"({"Items": {"4041": {"Tid": 4041, "Num": 999}}})");
    Show(41, /*canMai=*/false);
    EXPECT_FALSE(Find("BtnMai") || Find("BtnStory"));
    EXPECT_TRUE(Find("goMp"));
    EXPECT_FALSE(Find("goAp"));
    EXPECT_EQ(TextOf("TexHp"), "30");
    EXPECT_EQ(TextOf("TexSkillLevel"), "一级");
    Tap("imgBigInfo");
    StepSeconds(0.4f);
    Tap("HeroUpgradeUICtr/btnUpgrade");
    StepSeconds(0.2f);
    EXPECT_TRUE(Shows("未拥有武侠"));
}

TEST_F(HeroScreenTest, ACompanionsTalentIsASecretUntilHisFirstStar) {
    for (const int star : {1, 2}) {
        LoadPlayer(fmt::format(R"({{"Heroes": {{"501": {{"Tid": 501, "Star": {}}}}}}})", star));
        Show(501);
        // Comparing with star == 1 checks both ways: the placeholder must show at star 1 and must
        // be gone at star 2.
        EXPECT_EQ(TextOf("texTalentDesc") == "未知天赋", star == 1);
    }
}

TEST_F(HeroScreenTest, AStarThatRaisesNeitherAttackNorDefenceShowsNoEarlierLine) {
    LoadPlayer(R"({"Heroes": {"1": {"Tid": 1, "Star": 4}}})");
    HeroUpgradeShow::Show(1, 4);
    EXPECT_EQ(TextOf("texAtk"), "攻击:0");
    EXPECT_EQ(TextOf("texNextAtk"), "1");
    // Defence uses the same text object as attack, with another label.
    HeroUpgradeShow::Show(1, 5);
    EXPECT_EQ(TextOf("texAtk"), "防御:0");
    // Star 3 comes last on purpose: the attack and defence lines of the earlier calls must not
    // linger when only health rises, here from 35 to 39.
    HeroUpgradeShow::Show(1, 3);
    EXPECT_FALSE(Find("texAtk") || Find("texNextAtk"));
    EXPECT_EQ(TextOf("texHp"), "气血:35");
    EXPECT_EQ(TextOf("texNextHp"), "39");
}

}  // namespace
}  // namespace selvarn
