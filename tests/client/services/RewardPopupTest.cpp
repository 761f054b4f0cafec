/*
 * Checks the reward popup by showing goods in it and reading back the cells that appear. `Show`
 * opens or refills the popup and lets some time pass, `Cells` gathers the cells that are visible,
 * and `ShownIds` and `ShowsCount` read what those hold. The tests call `Show` repeatedly, often
 * without closing the popup in between, because cells are reused and whatever one show leaves on
 * them could turn up in the next. The fixture loads an account without members and begins no run.
 */
#include "client/core/tools/KTool.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/net/records/JsonMapModel.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/services/GetNormalRewardUICtr.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/goods/TplItem.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/text/Text.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

constexpr int kHerb = 1001;
constexpr int kOre = 201;

class RewardPopupTest : public PanelTest {
protected:
    RewardPopupTest() : PanelTest(eSceneType::Dream) { LoadPlayer("{}"); }

    void Show(const GetNormalRewardUICtr::Items& items, const GetNormalRewardUICtr::Maps& maps = {},
              const GetNormalRewardUICtr::Equips& equips = {}) {
        GetNormalRewardUICtr::NormalShowInfo(items, maps, equips);
        // The checks look at the popup 0.6 seconds after the call, not at its first frame.
        StepSeconds(0.6f);
    }

    static Shared<JsonItemModel> Item(int id, int count = 1) { return MakeShared<JsonItemModel>(id, count); }
    static Shared<JsonMapModel> Map(int id) {
        return ParseJson<Shared<JsonMapModel>>(fmt::format(R"({{"Tid": {}, "Num": 1, "Quality": 2, "Star": 1}})", id));
    }
    static Shared<JsonEquipModel> RobotPiece() {
        return ParseJson<Shared<JsonEquipModel>>(R"({"EquipId": 1, "Quality": 2})");
    }

    /// Those that show, from left to right.
    static std::vector<Ref<GoodUICtr>> Cells() {
        // Sorted by position, since the order of the cells under their parent need not be their
        // order on the screen.
        auto cells = Find("GetNormalRewardUICtr/parent")->GetComponentsInChildren<GoodUICtr>();
        std::ranges::sort(cells, {}, [](const auto& cell) { return cell->GetNode()->GetLocalPosition().x; });
        return cells;
    }
    static std::vector<int> ShownIds() {
        std::vector<int> ids;
        for (const Ref<GoodUICtr>& cell : Cells()) ids.push_back(cell->GetGood().As<JsonItemModel>()->Tid);
        return ids;
    }
    static bool ShowsCount(const Ref<GoodUICtr>& cell) { return cell->GetTex("TexCount")->IsActiveAndEnabled(); }
};

TEST_F(RewardPopupTest, ShowsTheFirstFiveGoodsAndReusesItsCells) {
    // Items come first, then maps, then equipment. Three items and two maps fill the five places,
    // so neither robot piece appears.
    Show({Item(1, 50), Item(11), Item(kHerb)}, {Map(101), Map(102)}, {RobotPiece(), RobotPiece()});
    EXPECT_THAT(ShownIds(), ElementsAre(1, 11, kHerb, 101, 102));
    EXPECT_TRUE(Shows("赤芍"));
    EXPECT_TRUE(Shows("50"));
    TapAt({0, -100});
    EXPECT_FALSE(Find("GetNormalRewardUICtr"));

    Show({Item(kOre), Item(12)});
    EXPECT_THAT(ShownIds(), ElementsAre(kOre, 12));
    Show({Item(1), Item(11), Item(12), Item(15)});
    EXPECT_THAT(ShownIds(), ElementsAre(1, 11, 12, 15));
    Show({});
    EXPECT_THAT(ShownIds(), testing::IsEmpty());
    // The empty show hides the cells but keeps them: their parent still has all five children.
    EXPECT_EQ(Find("GetNormalRewardUICtr/parent")->GetChildren().size(), 5u);
}

TEST_F(RewardPopupTest, EquipmentHasNoCountButTheNextGoodsInItsCellDo) {
    Show({Item(kHerb, 3), MakeShared<EquipModel>(TplItem::GetTpl(2001))}, {}, {RobotPiece()});
    EXPECT_TRUE(ShowsCount(Cells().at(0)));
    EXPECT_FALSE(ShowsCount(Cells().at(1)));
    EXPECT_FALSE(ShowsCount(Cells().at(2)));
    Show({Item(kHerb), Item(kOre)});
    // The cell at index 1 held equipment a moment ago, so its count has to be switched on again.
    EXPECT_TRUE(ShowsCount(Cells().at(1)));
}

TEST_F(RewardPopupTest, CellsThatFlewAwayComeBackAndLostOnesAreReplaced) {
    Show({Item(1), Item(11), Item(12)});
    const auto cells = Cells();
    // Imitates a cell that flew off: it hangs under another parent, shrunk to a fifth. The next
    // show has to fetch it back and restore its scale.
    cells[0]->GetNode()->SetParent(KTool::GetUIParent());
    cells[0]->GetNode()->SetLocalScale(Vec2(0.2f));
    cells[1]->GetNode()->DestroyImmediate();

    Show({Item(kHerb), Item(kOre), Item(15)});
    EXPECT_THAT(ShownIds(), ElementsAre(kHerb, kOre, 15));
    EXPECT_THAT(cells[0]->GetNode()->GetLocalScale(), IsNear(1, 1));

    // Moved out again, so that the cell no longer lies below the popup and `ClearAllGo` has to
    // reach it there.
    cells[0]->GetNode()->SetParent(KTool::GetUIParent());
    KUISingleton::Instance().ClearAllGo();
    StepFrames();
    EXPECT_FALSE(cells[0]);
}

TEST_F(RewardPopupTest, EachKindOfGoodsIsExplainedOnceAndNeverOutsideARun) {
    // Without a run, showing a herb must not use up its explanation, which the second half of the
    // test still expects to get.
    Show({Item(kHerb)});
    TapAt({0, -100});
    EXPECT_FALSE(KGuideManager::Instance().GetIsTriggerGuide(eTriggerGuideType::Drug));

    Show({Item(11), Item(kHerb), Item(kHerb + 1), Item(kOre), Item(301)});
    std::vector<bool> explained;
    for (const auto& cell : Cells()) explained.push_back(GetNormalRewardUICtr::CheckHaveGuideTrigger(cell));
    // 11 and 301 bring no explanation. `kHerb + 1` brings none either, because `kHerb` just before
    // it has used up the one for their kind.
    EXPECT_THAT(explained, ElementsAre(false, true, false, true, false));
    EXPECT_TRUE(Find("SystemShowUICtr"));
}

}  // namespace
}  // namespace selvarn
