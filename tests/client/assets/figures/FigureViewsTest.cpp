/*
 * Plays figures made of skeletons and sprite frames, and checks the states, hits and finish
 * callbacks on which a battle waits. The fixture writes a small hand-made hero bundle to the place
 * for downloads, where it is taken for the model qinshi, so timings and bone positions are known
 * exactly. Make builds a view on it through KSkelMng, Play sends its callbacks into hits and
 * finishes, and stepping time lets the events fire. The last test goes through the packaged heroes
 * instead and holds them to the same rules.
 */
#include <numeric>

#include "client/assets/KNormalAssetMng.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/battle/SkillModel.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/bundle/BundleWriter.h"
#include "engine/platform/Files.h"
#include "engine/render/Image.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/skeleton/Figure.h"
#include "engine/skeleton/FigureReader.h"
#include "tests/client/support/PanelTest.h"
#include "tests/support/TestSound.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// Every animation lasts a second.
constexpr char kBody[] = R"({"size": [80, 200], "bones": {"bone": {"at": [10, 20]}}, "animations": {
    "standby": [{"time": 1}], "attacked": [{"time": 1}], "stun": [{"time": 1}], "dead": [{"time": 1}],
    "move": [{"time": 0, "bone": {"move": [30, 0]}}, {"time": 1, "bone": {"move": [30, 0]}}],
    "attack": [{"time": 0.1, "event": "hit"}, {"time": 0.2, "event": "step"}, {"time": 0.3, "event": "combo2"},
               {"time": 0.4, "event": "shoot"}, {"time": 0.5, "event": "skill"}, {"time": 1}]}})";
// A body of its own for the second skill, deliberately without the bone named 'bone', so tests can
// tell which of the two skeletons is in use.
constexpr char kSecond[] = R"({"size": [1, 1], "bones": {}, "animations": {
    "standby": [{"time": 1}], "skill1": [{"time": 0.5, "event": "skill"}, {"time": 1}]}})";

class FigureViewsTest : public PanelTest {
protected:
    FigureViewsTest() : PanelTest(eSceneType::Dream) {
        // As if an update had brought it. This model is one of those with a second skeleton.
        BundleWriter bundle("heros/qinshi");
        bundle.Add("figures/qinshi_SkeletonData", kBody);
        bundle.Add("figures/sisheng1_SkeletonData", kSecond);
        // Must be in place before the first view is made, because the bundle is read when a view
        // asks for it.
        WriteFile(KNormalAssetMng::Instance().GetBaseUrl() + "heros/qinshi", bundle.Write());
    }

    static Shared<TplHero> Row(const std::string& model) {
        auto hero = MakeShared<TplHero>();
        hero->model = model;
        return hero;
    }

    Ref<KSkelPeopleCtr> Make(const std::string& model = "qinshi") {
        return figures.GetPeopleAnimObj(Row(model), model, KSkelMng::kFighter);
    }

    static Ref<KSkelNormalCtr> Part(const Ref<KSkelPeopleCtr>& view, std::string_view parent, size_t index = 0) {
        // Counts the skeletons below the named part in order, including those not showing at the
        // moment. An index past the last one throws and so fails the test.
        return view->GetGo(parent)->GetComponentsInChildren<KSkelNormalCtr>(Search::All).at(index);
    }

    void Play(const Ref<KSkelPeopleCtr>& view, eAnimState state) {
        // Both members add up over calls. A test that looks at one state alone has to clear them
        // first.
        view->PlayAnim(state, Unowned([this](int hit) { hits.push_back(hit); }), Unowned([this] { ++finishes; }));
    }

    KSkelMng& figures = KSkelMng::Instance();
    std::vector<int> hits;
    int finishes = 0;
};

TEST_F(FigureViewsTest, ABundleStaysForAsLongAsItHasUsers) {
    std::vector<float> progress;
    // Naming a bundle twice makes two users of it, and each one moves the progress by half, but
    // the finish is reported once. All this happens within the call, without a frame being
    // stepped.
    figures.LoadAbs({"heros/qinshi", "heros/qinshi"}, Unowned([&](float done) { progress.push_back(done); }),
                    Unowned([&] { ++finishes; }));
    EXPECT_THAT(progress, ElementsAre(0.5f, 1));
    EXPECT_EQ(finishes, 1);

    const auto view = Make();
    // With the view there are three users. The first End brings that to two and the second must
    // change nothing; otherwise the first Unload below would already drop the bundle. The plain
    // figure made in between does not count as a user, since one more Unload is enough.
    view->End();
    view->End();
    figures.Unload("heros/qinshi");
    EXPECT_TRUE(figures.GetNormalAnimObj(Row("qinshi"), "qinshi", true, {}));
    EXPECT_TRUE(figures.HaveAB("heros/qinshi"));
    figures.Unload("heros/qinshi");
    EXPECT_FALSE(figures.HaveAB("heros/qinshi"));
}

TEST_F(FigureViewsTest, AViewOutlivesItsBundleAndAMissingBundleLeavesAnEmptyOne) {
    const auto view = Make();
    const auto empty = Make("nobody");
    // The callback comes even without a bundle, with null data, and adds the first of the three
    // finishes. The other two come from the played views.
    figures.LoadSkelByName(eSceneType::Dream, "heros/nobody", "x",
                           Unowned([&](Shared<FigureData> data) { finishes += !data; }));
    // Drops the bundle while the view is still alive; the view keeps what it needs to play on.
    figures.ClearScene();
    EXPECT_FALSE(figures.HaveAB("heros/qinshi"));

    Play(view, eAnimState::Attacked);
    Play(empty, eAnimState::Attacked);
    empty->BattlingStart(0, {});
    StepSeconds(1.1f);
    EXPECT_EQ(finishes, 3) << "a battle waits for the empty one too";
    EXPECT_EQ(empty->GetWidth(), 0);
    EXPECT_FALSE(figures.GetPeopleAnimObj({}, "", KSkelMng::kFighter));
}

TEST_F(FigureViewsTest, ADamagedDownloadGivesWayToThePackagedFigure) {
    WriteFile(KNormalAssetMng::Instance().GetBaseUrl() + "heros/tinglan", "damaged");
    EXPECT_GT(Make("tinglan")->GetWidth(), 0);
}

TEST_F(FigureViewsTest, APlainViewKeepsALoopRestartsTheRestAndFallsBackToStandby) {
    const auto view = figures.GetNormalAnimObj(ReadFigure("body", kBody), {}, 2);
    EXPECT_FALSE(view->GetShowOrHide());
    view->PlayAnim("move", true);
    const auto loop = view->GetCurrent();
    view->PlayAnim("move", true);
    EXPECT_EQ(view->GetCurrent(), loop);
    // The bone rests at (10, 20) and the animation shifts it by 30. The result is in the
    // skeleton's own units, without the scale of 2.
    EXPECT_THAT(view->GetBonePos("bone"), IsNear(40, 20));
    view->PlayAnim("move", false);
    EXPECT_NE(view->GetCurrent(), loop);
    // An unknown name falls back to the looping standby, even though no loop was asked for.
    view->PlayAnim("fly", false);
    EXPECT_TRUE(view->PlayingAnim("standby") && view->GetCurrent()->IsLooping());

    view->SetDir(true);
    // The direction is set, not toggled, so the second call must not turn the figure back.
    view->SetDir(true);
    EXPECT_THAT(view->GetNode()->GetLocalScale(), IsNear(-2, 2));
    view->SetClick(Unowned([&] { ++finishes; }));
    // The figure is 80 wide and drawn at twice the size, so it reaches 80 to either side: 70 hits
    // and 90 misses. At its plain size 70 would miss as well.
    TapAt({70, 190});
    TapAt({90, 0});
    EXPECT_EQ(finishes, 1);

    view->Init(ReadFigure("second", kSecond));
    EXPECT_FALSE(view->GetBone("bone")) << "the bones of the old skeleton are forgotten";
}

TEST_F(FigureViewsTest, AnAttackReportsItsHitsAndReturnsToStanding) {
    const auto view = Make();
    Play(view, eAnimState::Attack);
    // No time has passed yet, so the number of hits is known before the first one lands.
    EXPECT_EQ(view->GetComboCount(), 2);
    StepSeconds(1.1f);
    // Of the five events in the animation, three are reported as hits.
    EXPECT_THAT(hits, ElementsAre(1, 2, 1));
    EXPECT_EQ(finishes, 1);
    EXPECT_EQ(view->GetAnimState(), eAnimState::Standby);

    Play(view, eAnimState::Standby);
    StepSeconds(4);
    // At 0.7 a loop of one second takes about 1.43 seconds, so 4 seconds hold two complete loops.
    // Each end of a loop reports a finish, on top of the one from the attack.
    EXPECT_EQ(finishes, 3) << "at the speed 0.7, two loops have ended";
}

TEST_F(FigureViewsTest, AFinishCallbackMayGoOnToAnotherStateOrDestroyTheView) {
    const auto view = Make();
    // The view goes back to standby by itself after an attack. That must not overwrite a state
    // which the callback has just chosen.
    view->PlayAnim(eAnimState::Attack, {}, Unowned([&] { view->PlayAnim(eAnimState::Move); }));
    StepSeconds(1.1f);
    EXPECT_EQ(view->GetAnimState(), eAnimState::Move);
    // The shadow follows the bone, which the move animation holds at 10 + 30.
    EXPECT_NEAR(view->GetGo("imgShader")->GetLocalPosition().x, 40, 1e-3f);

    // The view's node is gone when this callback returns, so nothing after the call may touch the
    // view's parts.
    view->PlayAnim(eAnimState::Attack, {}, Unowned([&] { view->GetNode()->DestroyImmediate(); }));
    StepSeconds(1.1f);
    EXPECT_FALSE(Scene::FindByName("skillBtnAnim"));
}

TEST_F(FigureViewsTest, TheDeadStayDownUntilReset) {
    const auto view = Make();
    Play(view, eAnimState::Dead);
    // Ignored without a hit being reported, as a dead figure takes no new state until it is reset.
    Play(view, eAnimState::Attack);
    StepSeconds(3);
    EXPECT_TRUE(Part(view, "People")->PlayingAnim("dead"));
    EXPECT_THAT(hits, IsEmpty());
    view->ResetAnimState();
    view->PlayAnim(eAnimState::Standby);
    EXPECT_TRUE(Part(view, "People")->PlayingAnim("standby"));
}

TEST_F(FigureViewsTest, AStunBeginsWhenTheBlowHasPassed) {
    const auto view = Make();
    const auto stars = Scene::FindByName("skillBtnAnim")->GetComponent<Image>();
    view->PlayAnim(eAnimState::Attacked);
    // The stun is only noted here, since the blow is still playing. The stars and the state follow
    // when the blow has finished.
    view->PlayeStunAnim();
    EXPECT_FALSE(stars->IsEnabled());
    StepSeconds(5);
    EXPECT_EQ(view->GetAnimState(), eAnimState::Stun);
    EXPECT_TRUE(stars->IsEnabled() && stars->GetSprite()->GetName().starts_with("xuanyun_"));
    view->StopStunAnim();
    EXPECT_FALSE(stars->IsEnabled());
    EXPECT_EQ(view->GetAnimState(), eAnimState::Standby);
}

TEST_F(FigureViewsTest, TheSecondSkeletonStandsInForTheBodyUntilItEndsOrIsCutShort) {
    const auto view = Make();
    const Ref<Node> body = Part(view, "People")->GetNode();
    Play(view, eAnimState::SkillNext);
    // Both skeletons stand in the same place, so the body is hidden while the second one plays.
    EXPECT_FALSE(body->IsActiveSelf());
    StepSeconds(1.1f);
    EXPECT_THAT(hits, ElementsAre(1));
    EXPECT_EQ(finishes, 1);
    EXPECT_TRUE(body->IsActiveSelf());
    EXPECT_EQ(view->GetAnimState(), eAnimState::Standby);

    // Played without callbacks, so the single finish added afterwards belongs to the blow that cut
    // the skill short.
    view->PlayAnim(eAnimState::SkillNext);
    Play(view, eAnimState::Attacked);
    StepSeconds(1.1f);
    EXPECT_EQ(finishes, 2);
}

TEST_F(FigureViewsTest, EveryEffectHasItsSkeletonOrFrames) {
    const auto view = Make();
    // The type hujia has to stay last: it is the one that starts the second skeleton, which each
    // turn expects to be hidden beforehand.
    for (const eBuffType type : {eBuffType::huixue, eBuffType::jianyi, eBuffType::zengyi, eBuffType::hujia}) {
        EXPECT_FALSE(Part(view, "Buff", 1)->GetShowOrHide());
        view->PlayBuff(type);
        EXPECT_TRUE(Part(view, "Buff", 0)->PlayingAnim(EnumName(type)));
    }
    EXPECT_TRUE(Part(view, "Buff", 1)->PlayingAnim("jiadun"));
    view->PlayBuff(eBuffType::pojia);
    EXPECT_TRUE(Part(view, "Buff", 2)->PlayingAnim("pojia"));

    // Indexed by the number of the style, so a new or moved style needs its entry at the same
    // position. Some neighbours share their frames.
    const char* expected[] = {"DaoJian_1", "DaoJian_1", "QuanZang_1", "QuanZang_1", "AnQi_1",
                              "Bing_1",    "Bing_1",    "Huo_1",      "Du_1"};
    for (const eHeroSubFaction style : EnumValues<eHeroSubFaction>()) {
        view->PlayAttackedEffect(style);
        // Read before any time passes, which is why the first frame is expected.
        EXPECT_EQ(view->GetImg("effectImg")->GetSprite()->GetName(), expected[ToInt(style)]);
        StepSeconds(0.6f);
    }
    view->PlayChangeStateAnim();
    EXPECT_EQ(view->GetImg("changeStateTra")->GetSprite()->GetName(), "nuqi_00");
}

TEST_F(FigureViewsTest, TheCooldownStaysPutAndReadableAndGoesWithTheView) {
    const auto view = Make();
    const auto skill = MakeShared<SkillModel>(1, 1);
    skill->SetCurCd(2);
    view->SetDir(true);
    // Called after mirroring and before moving, so the checks below show that neither affects the
    // cooldown: it stays where it was set up, at 200 for the figure's height plus 30, and its
    // digits are not reversed.
    view->BattlingStart(1, skill);
    view->SetPos({300, 0}, Space::Self);

    const Ref<Node> cooldown = Find("imgSkillCd");
    EXPECT_THAT(cooldown->GetLocalPosition(), IsNear(10, 230)) << "30 over a figure without the bone, mirrored";
    EXPECT_THAT(cooldown->GetLocalScale(), IsNear(1, 1));
    EXPECT_EQ(view->GetBtnSkill()->GetName(), "btnSkill1");
    // The skill cannot be used for two more battles, so its button stays hidden and a tap on the
    // cooldown tells how long is left.
    EXPECT_FALSE(view->GetBtnSkill()->IsActiveSelf());
    Tap("imgSkillCd");
    EXPECT_TRUE(Shows("2场战斗后冷却完成"));

    view->End();
    // The cooldown node goes within a frame of End, and the reference to it then turns null.
    StepFrames();
    EXPECT_FALSE(cooldown);
}

TEST_F(FigureViewsTest, APressOnTheFigureIsReportedWithItsRelease) {
    std::vector<bool> presses;
    Make()->SetClick(Unowned([&](Ref<KSkelPeopleCtr>, bool down) { presses.push_back(down); }));
    // Half of the width of 80 is 40, so 30 is inside and 50 outside. One tap gives both reports,
    // the press and then the release.
    TapAt({30, 90});
    TapAt({50, 0});
    EXPECT_THAT(presses, ElementsAre(true, false));
}

// A state without its animation, or without its last hit, would stall a battle.
TEST_F(FigureViewsTest, EveryShippedHeroLandsItsHitsInOrderAndFinishes) {
    int models = 0;
    // Each entry in the packaged heros directory is named after its model, so a newly shipped hero
    // is tested without being listed here.
    for (const auto& file : std::filesystem::directory_iterator(KTool::GetStreamAssetsPath(false) + "/heros")) {
        const std::string model = file.path().filename();
        SCOPED_TRACE(model);
        ++models;
        const auto view = Make(model);
        for (const char* bone : {"bone", "ji", "dandao"}) EXPECT_TRUE(view->GetBone(bone)) << bone;
        for (const eAnimState state : EnumValues<eAnimState>()) {
            if (state == eAnimState::None) continue;
            SCOPED_TRACE(EnumName(state));
            hits.clear();
            finishes = 0;
            // Dead is among the states, and without the reset a figure that has died would ignore
            // the ones after it.
            view->ResetAnimState();
            Play(view, state);
            const bool strikes = state == eAnimState::Attack || state == eAnimState::SkillNormal ||
                                 state == eAnimState::SkillNext || state == eAnimState::Buff;
            // A striking state must report every hit once and in rising order, so three hits give
            // 1, 2, 3. The other states must report none.
            std::vector<int> expected(strikes ? view->GetComboCount() : 0);
            std::iota(expected.begin(), expected.end(), 1);
            if (state == eAnimState::SkillNormal) {
                EXPECT_THAT(TestSound::Playing(), testing::Contains("1_01"));
            }
            engine.Step(3);
            EXPECT_EQ(hits, expected);
            // Looping states finish once per loop, so the exact number depends on the hero's
            // timing.
            EXPECT_GT(finishes, 0);
        }
        view->End();
    }
    // An empty directory would otherwise pass without a single hero being tested.
    EXPECT_GT(models, 0);
}

}  // namespace
}  // namespace selvarn
