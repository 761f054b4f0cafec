/*
 * Checks how the tables are loaded over many frames and how their rows are then looked up. Start
 * begins a load whose callbacks fill progress and count in finished, and StepFrames drives it. A
 * test that watches a load calls Prepare first, because TplTool is one shared instance and does
 * not read again what it already holds. The last tests feed rows in directly to show what the
 * reader accepts.
 */
#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/tables/TplTool.h"
#include "client/tables/goods/TplItem.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

// Both the frames to step and the expected progress rest on this, so it changes with the number of
// registered tables.
constexpr int kTableCount = 71;

class TplToolTest : public ClientTest {
protected:
    /// Leaves the bundle loaded and the registry empty.
    void Prepare() {
        LoadTables();
        tool.ClearInfo();
    }

    void Start() {
        // Both callbacks write into the fixture, so it has to outlive the load.
        tool.StartLoading(Unowned([this](float part) { progress.push_back(part); }), Unowned([this] { ++finished; }));
    }

    TplTool& tool = TplTool::Instance();
    std::vector<float> progress;
    int finished = 0;
};

TEST_F(TplToolTest, ReadsOneTableAFrameAndOnlyOnceUntilCleared) {
    // The second round shows that clearing makes a full load possible again.
    for (int login = 1; login <= 2; ++login) {
        Prepare();
        progress.clear();
        finished = 0;
        Start();
        EXPECT_THAT(tool.GetTplDatas(eTplType::Item), IsEmpty());
        for (int frame = 1; frame <= kTableCount; ++frame) {
            EXPECT_EQ(finished, 0);
            StepFrames();
            // This must stop the test, as back needs an entry. Progress is 1/71 after the first
            // frame and exactly 1 after the last.
            ASSERT_THAT(progress, SizeIs(frame));
            EXPECT_EQ(progress.back(), static_cast<float>(frame) / kTableCount);
        }
        EXPECT_EQ(finished, 1);
        EXPECT_THAT(tool.GetTplDatas(eTplType::Item), testing::Not(IsEmpty()));

        const auto gold = TplItem::GetTpl(TplItem::jinyezi);
        // Nothing was cleared, so this load finishes at once, with no frame and no progress, and
        // the row is still the same object.
        Start();
        EXPECT_EQ(finished, 2);
        EXPECT_THAT(progress, SizeIs(kTableCount));
        EXPECT_EQ(TplItem::GetTpl(TplItem::jinyezi), gold);
    }
}

TEST_F(TplToolTest, LookupsFailForAKindThatIsNotRegistered) {
    EXPECT_THAT(tool.GetTplDatas(eTplType::Item), IsEmpty());
    EXPECT_THAT([] { TplItem::GetTpl(1); }, FailsWith("没有加载过: Item 类型的tpl数据"));

    LoadTables();
    EXPECT_THAT([&] { tool.GetTplDatas(eTplType::Tutorial_Robot); }, FailsWith("Tutorial_Robot"));
    EXPECT_EQ(TplTool::GetTplPath(eTplType::Tutorial_Robot), "tpl_");

    const auto held = TplItem::GetTpl(TplItem::jinyezi);
    tool.ClearInfo();
    EXPECT_THAT([&] { tool.GetTplDatas(eTplType::Item); }, FailsWith("Item"));
    // Clearing drops the registry's hold on the rows, but a row that someone still holds lives on.
    EXPECT_EQ(held->id, TplItem::jinyezi);
}

TEST_F(TplToolTest, ClearingEndsALoadWithoutItsCallback) {
    Prepare();
    Start();
    StepFrames(3);
    tool.ClearInfo();
    StepFrames(kTableCount);
    EXPECT_THAT(progress, SizeIs(3));

    // Here the load is cleared from within its own progress callback, which must also keep the end
    // from being reported.
    tool.StartLoading(Unowned([&](float) { tool.ClearInfo(); }), Unowned([&] { ++finished; }));
    StepFrames(kTableCount);
    EXPECT_EQ(finished, 0);

    // The routine that was given up must not take files from the new one.
    Start();
    tool.ClearInfo();
    progress.clear();
    Start();
    StepFrames(kTableCount);
    // Had the old routine gone on, the count would not be exactly one report for each table.
    EXPECT_THAT(progress, SizeIs(kTableCount));
    EXPECT_EQ(progress.back(), 1);
    EXPECT_EQ(finished, 1);
}

TEST_F(TplToolTest, MissingFilesAreNamedAndTheLoadStillEnds) {
    Prepare();
    // Unloading comes after Prepare, which needs the bundle. A file that is not found still takes
    // its turn, so the load ends after the usual number of frames.
    KNormalAssetMng::Instance().Unload(KResourceMng::TranAbToStr(eABType::UnlessLoginTpl));
    Start();
    StepFrames(kTableCount);
    EXPECT_TRUE(TestLog::TakeError("加载:tpl_item错误"));
    EXPECT_TRUE(TestLog::TakeError("加载:tpl_"));
    EXPECT_EQ(finished, 1);
    EXPECT_FALSE(TplItem::GetTpl(TplItem::jinyezi));
}

TEST_F(TplToolTest, ATableThatDoesNotParseIsLoggedAndTheLoadStillEnds) {
    Prepare();
    Start();
    const auto items = tool.GetTplList(eTplType::Item);
    // This adds one more read to the running load, hence the extra frame below. The error counts
    // rows from 0, so [1] is the second; the empty first row is valid.
    tool.LoadInfo("tpl_item", Unowned([&](const std::string&) { items->ReadText(R"([{}, {"price": "dear"}])"); }));
    StepFrames(kTableCount + 1);
    EXPECT_TRUE(TestLog::TakeError("tpl_item错误: [1].price"));
    EXPECT_EQ(finished, 1);
}

TEST_F(TplToolTest, OnlyAListOfObjectsIsATable) {
    SetRows(eTplType::Item, R"([{"id": 7}])");
    for (const char* text : {"", "null", "{}", "[null]", "[[]]", R"([{"id": 1},)"}) {
        EXPECT_THROW(SetRows(eTplType::Item, text), Error) << text;
        // A text that is refused leaves the old rows in place.
        EXPECT_TRUE(TplItem::GetTpl(7)) << text;
    }
}

TEST_F(TplToolTest, TheFirstRowWinsADuplicateId) {
    // Keys are matched without regard to case, and unknown ones are skipped. The second row loses
    // the lookup but stays in the list.
    SetRows(eTplType::Item, R"([{"id": 5, "name": "甲"}, {"ID": 5, "Name": "乙", "unknown": 1}])");
    EXPECT_EQ(TplItem::GetTpl(5)->name, "甲");
    EXPECT_FALSE(TplItem::GetTpl(6));
    ASSERT_THAT(TplItem::GetAll(), SizeIs(2));
    EXPECT_EQ(TplItem::GetAll()[1]->name, "乙");

    AddRows(eTplType::Item, R"([{"id": 6}, {"id": 5, "name": "丙"}])");
    // An added row with a known id takes the place of the row that the lookup finds, at index 0.
    // The new id goes to the end, behind the duplicate at index 1.
    EXPECT_EQ(TplItem::GetAll()[0]->name, "丙");
    EXPECT_EQ(TplItem::GetAll()[2], TplItem::GetTpl(6));
}

TEST_F(TplToolTest, TaiwanReadsTheTraditionalTables) {
    // The region decides which tables are read, so it must be set before they are loaded.
    AppSettings::Current().region = eRegionType::TW;
    LoadTables();
    EXPECT_EQ(TplItem::GetTpl(TplItem::jinyezi)->name, "金葉子");
}

}  // namespace
}  // namespace selvarn
