/*
 * Checks the manager that tracks a player's progress through the tutorial: how its state is read
 * from the account, moved on and saved back. The state travels as a JSON string inside the
 * player's Guide field, so most tests load a player with a chosen string and then look at the
 * step, the stage or the text that was written back. The main line and the smaller triggered
 * tables share one current step in the help info. The manager is a singleton, and the tests drive
 * it through the same calls in the same order as a login would: tables first, then the player.
 */
#include "client/core/KApp.h"
#include "client/core/KEventName.h"
#include "client/core/KEventSingleton.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/tutorial/TutorialGuide.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/json/Json.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

class KGuideManagerTest : public ClientTest {
protected:
    KGuideManagerTest() {
        Json steps = Json::Array();
        // Whole division puts a key step at each ten: step 45 has key 40, and steps 1 to 9 have
        // key 0. Odd steps forbid dragging, step 1 among them.
        for (int id = 1; id <= 60; ++id)
            steps.Add(Json::Object({{"id", id}, {"keyId", id / 10 * 10}, {"noDrag", id % 2}}));
        SetRows(eTplType::Tutorial, steps.Dump());
    }

    // The state goes in as a string, not as nested JSON, so a malformed one still leaves the
    // player itself readable.
    void Load(const std::string& state, std::string_view heroes = "{}") {
        LoadPlayer(Json::Object({{"Guide", state}, {"Heroes", Json::Parse(heroes)}}).Dump());
    }
    int Step() const { return guide.GetHelpInfo()->guideId; }
    /// Whether the account has been given the state since the last call.
    bool TakeSave() const {
        // Emptying the field is what makes the next call meaningful: it stays "" until another
        // save, and the state's text is never empty. A save that differs from the current state
        // counts as none.
        return std::exchange(GamePlayerMng::Instance().model->Guide, "") == guide.GetGuideInfoStr();
    }

    KGuideManager& guide = KGuideManager::Instance();
};

TEST_F(KGuideManagerTest, AFreshStateHasTheStoredForm) {
    // The text is compared whole because stored accounts hold these very keys. Their spelling has
    // to stay as it is, or saved progress would no longer be found.
    EXPECT_EQ(guide.GetGuideInfoStr(),
              R"({"curProgress":0,"finshHuoban":false,"cardIndex":0,"cardCorpseIndex":0,"finshSkillGuide":false,)"
              R"("reviewStatus":0,"openDreamlandId":0,"guideType":38,"guideId":0,"dicGuideInfo":{},"dicSysOpen":{},)"
              R"("seeOblivionCount":0,"getCards":[],"guideHave":{"Drug":false,"Equip":false,"Weapon":false,)"
              R"("HuoBan":false,"Robot4Ji":false,"Robot6Ji":false}})");
}

TEST_F(KGuideManagerTest, MapsAreReadByNameOverTheFreshEntries) {
    Load(
        R"({"dicGuideInfo": {"Tutorial": true, "999": true}, "guideHave": {"Weapon": true}, "getCards": null, "other": 1})");
    EXPECT_TRUE(guide.GetIsFinshed(eTplType::Tutorial));
    EXPECT_TRUE(guide.GetIsTriggerGuide(eTriggerGuideType::Weapon));
    const Json written = Json::Parse(guide.GetGuideInfoStr());
    // A key that names no table is kept as it came, so writing the state back loses nothing.
    EXPECT_EQ(written["dicGuideInfo"].Dump(), R"({"Tutorial":true,"999":true})");
    // One entry was loaded and the other five come from the fresh state.
    EXPECT_EQ(written["guideHave"].GetMembers().size(), 6u);
    EXPECT_FALSE(TakeSave()) << "a finished tutorial sends nothing at a login";
}

TEST_F(KGuideManagerTest, TheMainLineResumesAfterItsKeyStep) {
    Load("");
    EXPECT_EQ(Step(), 1);
    EXPECT_FALSE(TutorialGuide::CardCanDrag());

    Load(R"({"guideId": 45})");
    // Step 45 belongs to key step 40, and play resumes one after it.
    EXPECT_EQ(Step(), 41);
    EXPECT_TRUE(guide.Guiding(41, eTplType::Tutorial));
    EXPECT_FALSE(guide.Guiding(40, eTplType::Tutorial));
    EXPECT_FALSE(guide.Guiding(41, eTplType::Tutorial_Shop));

    // The hero needs a table row as well as an entry in the player. Owning it moves the same saved
    // step on to 57.
    AddRows(eTplType::HeroInfo, R"([{"id": 30}])");
    Load(R"({"guideId": 45})", R"({"30": {"Tid": 30}})");
    EXPECT_EQ(Step(), 57);
}

TEST_F(KGuideManagerTest, AnUnreadableStateEndsTheTutorial) {
    // Four ways to fail: no JSON at all, JSON that is no object, a value of the wrong type, and an
    // unknown name in guideHave. Unlike dicGuideInfo, that map does not accept unknown names.
    for (const char* text : {"not json", "null", R"({"guideId": "x"})", R"({"guideHave": {"Nothing": true}})"}) {
        Load(text);
        const Json saved = Json::Parse(GamePlayerMng::Instance().model->Guide);
        EXPECT_EQ(saved.Get<int>("curProgress"), 4) << text;
        EXPECT_EQ(saved.Get<int>("guideId"), 60);
        EXPECT_EQ(saved["dicGuideInfo"].Dump(), R"({"Tutorial":true})");
        // The ended state lists four entries, not the six of a fresh one.
        EXPECT_EQ(saved["guideHave"].Dump(), R"({"Drug":true,"Equip":true,"Weapon":true,"HuoBan":true})");
    }
}

TEST_F(KGuideManagerTest, AStateThatNamesNoTableOfStepsLosesNothing) {
    // A guideType that leads to no steps must not make the state count as unreadable, which would
    // replace the collected cards with those of an ended tutorial.
    for (const int table : {2, 51, 999}) {
        Load(Json::Object({{"guideType", table}, {"getCards", std::vector{7}}}).Dump());
        EXPECT_THAT(guide.GetGetCards(), ElementsAre(7));
    }
}

TEST_F(KGuideManagerTest, AStoreReviewSkipsTheTutorial) {
    // Set before the load, since that is when the starting stage is settled.
    KApp::SetIsReviewing(true);
    Load("");
    EXPECT_EQ(guide.GetCurProgress(), GuideStage::kOver);
    EXPECT_FALSE(guide.Guiding(60, eTplType::Tutorial));
}

TEST_F(KGuideManagerTest, OnlyANewCardIsSavedAndBoardCardsAreAlwaysKnown) {
    SetRows(
        eTplType::CardInfo,
        R"([{"id": 1, "type": 1}, {"id": 3, "type": 3}, {"id": 4, "type": 4}, {"id": 5, "type": 5}, {"id": 6, "type": 6}])");
    Load("");
    guide.GetCard(1);
    EXPECT_TRUE(TakeSave());
    guide.GetCard(1);
    EXPECT_FALSE(TakeSave());
    // Card 1 was collected; 3, 4 and 6 are known by their type alone. Card 777 has no row and must
    // come out as unknown without failing.
    for (const int known : {1, 3, 4, 6}) EXPECT_TRUE(guide.IsGetCard(known)) << known;
    for (const int unknown : {5, 777}) EXPECT_FALSE(guide.IsGetCard(unknown)) << unknown;
}

TEST_F(KGuideManagerTest, TheFirstRunsScriptedCardsRunOutAndComeBackForAnotherTry) {
    Load(R"({"curProgress": 1})");
    // Reads both scripts before moving them on. An absent list and an empty one both come out as
    // an empty vector here.
    const auto takeBoth = [&] {
        const auto cards =
            std::pair(guide.GetFightingCardIndex().value_or(std::vector<int>()), guide.GetCorpseCardIndex());
        guide.FinshFighttingCardIndex();
        guide.FinshCorpseCardIndex();
        return cards;
    };
    EXPECT_EQ(takeBoth(), std::pair(std::vector{1, 17}, 18));
    EXPECT_EQ(takeBoth(), std::pair(std::vector{1, 304}, 304));
    // Both scripts hold two entries; after them there are no fighting cards, and 0 stands for no
    // corpse card.
    EXPECT_EQ(takeBoth(), std::pair(std::vector<int>(), 0));

    guide.InitGuideInfo();
    // Together with the reset above, this brings the corpse script back to 18, while the fighting
    // script stays empty at this stage.
    guide.SetCurProgress(GuideStage::kFirstBossBeaten);
    EXPECT_EQ(takeBoth(), std::pair(std::vector<int>(), 18));
    guide.InitGuideInfo();
    // From this stage a reset keeps the corpse script's place: 18 was just taken, so 304 is next.
    EXPECT_EQ(guide.GetCorpseCardIndex(), 304);
}

TEST_F(KGuideManagerTest, ATriggeredTableRunsOnceAndAnnouncesEachEnd) {
    SetRows(eTplType::Tutorial_Shop, R"([{"id": 1}, {"id": 2}])");
    Load(R"({"dicGuideInfo": {"Tutorial": true}, "guideId": 60})");
    std::vector<std::vector<int>> ends;
    // Registered before the table is triggered, so that no end is missed.
    KEventSingleton::Instance().AddEvent(
        KEventName::GuideEnd,
        KEventSingleton::ValueListener(Unowned([&](const Value& end) { ends.push_back(end.As<std::vector<int>>()); })));

    // False means the table was not finished yet and has now started; true, further down, means
    // there is nothing to run.
    EXPECT_FALSE(guide.TriggerTutorial(eTplType::Tutorial_Shop));
    guide.SaveProfress();
    guide.SaveProfress();
    // Two steps give three announcements: the last carries 3, one past the final step.
    EXPECT_THAT(ends, ElementsAre(ElementsAre(49, 1), ElementsAre(49, 2), ElementsAre(49, 3)));
    EXPECT_TRUE(TakeSave());
    EXPECT_TRUE(guide.TriggerTutorial(eTplType::Tutorial_Shop));
    EXPECT_FALSE(TakeSave());
}

TEST_F(KGuideManagerTest, ATableNeitherEndsTheMainLineNorSkipsStepsOfItsOwn) {
    SetRows(eTplType::Tutorial_Shop, R"([{"id": 1}, {"id": 2}, {"id": 3}])");
    SetRows(eTplType::Tutorial_Task, R"([{"id": 1}, {"id": 2}, {"id": 3}])");
    Load(R"({"curProgress": 4, "guideId": 45})");
    // With the main line unfinished the table is turned down, which also returns true, and step 41
    // stays current.
    EXPECT_TRUE(guide.TriggerTutorial(eTplType::Tutorial_Shop));
    EXPECT_TRUE(guide.Guiding(41, eTplType::Tutorial));

    Load(R"({"dicGuideInfo": {"Tutorial": true}})");
    EXPECT_FALSE(guide.TriggerTutorial(eTplType::Tutorial_Shop));
    EXPECT_FALSE(guide.TriggerTutorial(eTplType::Tutorial_Shop));
    EXPECT_EQ(Step(), 1) << "asked for twice, it is searched for once";
    // Moves the shop table off its first step, so that the 1 expected below can only come from the
    // new table.
    guide.SaveProfress();
    guide.TriggerTutorial(eTplType::Tutorial_Task);
    EXPECT_EQ(Step(), 1);
}

TEST_F(KGuideManagerTest, ABeatenBossMovesTheStageAndNeverTakesTheLineBack) {
    const struct {
        int stage, step, newStage, newStep;
    } cases[] = {{1, 20, 2, 34}, {1, 40, 2, 40}, {3, 40, 4, 49}, {2, 20, 2, 20}, {4, 20, 4, 20}};
    for (const auto& [stage, step, newStage, newStep] : cases) {
        Load(Json::Object({{"curProgress", stage}}).Dump());
        // Set after the load, because loading would move the step to follow its key step.
        guide.GetHelpInfo()->guideId = step;
        guide.SetBossInfo(stage);
        // The step only ever moves forward: 20 is raised to 34, while 40 is already past it and
        // stays. In stages 2 and 4 neither value changes.
        EXPECT_EQ(guide.GetCurProgress(), newStage);
        EXPECT_EQ(Step(), newStep);
    }
}

TEST_F(KGuideManagerTest, WhoStartsARunUnguidedIsStillTaughtInIt) {
    const struct {
        int stage, step, newStep;
    } cases[] = {{1, 5, 8}, {1, 7, 7}, {3, 43, 46}, {3, 45, 45}};
    for (const auto& [stage, step, newStep] : cases) {
        Load(Json::Object({{"curProgress", stage - 1}}).Dump());
        guide.GetHelpInfo()->guideId = step;
        guide.SetCurProgress(stage);
        // This is not a plain minimum: step 5 jumps to 8, yet step 7 stays at 7 although it is
        // lower. Stage 3 does the same with 43 and 45.
        EXPECT_EQ(Step(), newStep) << "after step " << step;
    }
}

TEST_F(KGuideManagerTest, OblivionEventsAreSavedOnlyUpToTheSixth) {
    LoadPlayer(R"({"Items": {"3004": {"Tid": 3004, "Num": 1}}})");
    for (int seen = 1; seen <= 7; ++seen) {
        guide.SeeOblivion();
        // TakeSave empties the field on each pass, so the seventh call cannot be mistaken for the
        // save of the sixth.
        EXPECT_EQ(TakeSave(), seen <= 6) << seen;
    }
}

}  // namespace
}  // namespace selvarn
