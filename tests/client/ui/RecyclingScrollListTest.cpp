/*
 * Checks a scrolling list that shows many entries with a few pooled cells. The cells on the pool's
 * shelf are given a component that reports every message it receives, and the tests scroll or
 * refill the list and compare those reports. A cell that leaves the view goes back to the shelf
 * and is taken again for the next entry, so the order of the reports shows the reuse.
 */
#include "client/core/tools/KTool.h"
#include "client/ui/lists/RecyclingScrollCellPools.h"
#include "client/ui/lists/RecyclingScrollList.h"
#include "client/ui/lists/ScrollCell.h"
#include "engine/bundle/Template.h"
#include "engine/scene/Scene.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

/// Any template will do as a cell.
constexpr const char* kCell = "NoneUIGo";
// Just enough for the default list, which needs a third cell while it stands between two rows.
constexpr int kPoolSize = 3;

// Reports each message as a line of text together with the entry it concerns. The fixture must set
// heard before the list sends anything, because Tell writes through it without a check.
class TellingCell : public ScrollCell {
public:
    void ScrollCellInit(const std::vector<Value>& args) override { Tell(fmt::format("init {}", args[0].As<int>())); }
    // The index is kept as well as reported, since the return and update messages do not carry
    // one.
    void ScrollCellIndex(int index) override { Tell(fmt::format("show {}", entry = index)); }
    void ScrollCellReturn() override {
        Tell(fmt::format("return {}", entry));
        GetNode()->SetActive(false);
    }
    void UpdateItemInfo() override { Tell(fmt::format("update {}", entry)); }

    std::vector<std::string>* heard = nullptr;
    int entry = -1;

private:
    void Tell(std::string line) { heard->push_back(std::move(line)); }
};

/// A list that shows two cells at a time, or three while it is between rows.
class RecyclingScrollListTest : public PanelTest {
protected:
    RecyclingScrollListTest() {
        // The view is 200 high and a cell 100, so two cells fit exactly when the list rests on a
        // row.
        list = Template("list", "<scroll class='RecyclingScrollList' size='100 200' cell='100'/>")
                   .Instantiate(KTool::GetUIParent())
                   ->GetComponent<RecyclingScrollList>();
        list->cellSource.SetInfo(eABType::CommonPrefab, kCell, kPoolSize);
        RecyclingScrollCellPools::InitPool(eABType::CommonPrefab, kCell, kPoolSize);
        // The pool must be filled before this loop, as it equips just the cells already lying on
        // the shelf.
        for (const Ref<Node>& cell : Shelf()->GetChildren()) cell->AddComponent<TellingCell>()->heard = &heard;
        list->SetTotalCount(100);
    }

    // Looked up by name each time, because clearing the pool and refilling the list brings a
    // different shelf.
    static Ref<Node> Shelf() { return Scene::FindByName(std::string(kCell) + "Cells"); }
    std::vector<std::string> Take() { return std::exchange(heard, {}); }

    std::vector<std::string> heard;
    Ref<RecyclingScrollList> list;
};

TEST_F(RecyclingScrollListTest, NewArgumentsReachOnlyTheCellsMadeAfterwards) {
    list->RefillCells();
    EXPECT_THAT(Take(), ElementsAre("init 0", "show 0", "init 0", "show 1"));

    list->ScrollCellInitSendMessage({7});
    // The view now covers 150 to 350, which touches rows 1, 2 and 3. Row 0 is returned before new
    // cells are taken, so the pool of three is enough. Row 1 stays in view and gets no init with
    // the new argument.
    list->ScrollTo({0, 150});
    StepFrames();
    EXPECT_THAT(Take(), ElementsAre("return 0", "init 7", "show 2", "init 7", "show 3"));

    list->UpdateItemInfo();
    EXPECT_THAT(Take(), ElementsAre("update 1", "update 2", "update 3"));
    // The index counts the cells on show and not the entries: after scrolling, the first cell
    // holds entry 1. Three cells are shown, so index 3 is already out of range.
    EXPECT_EQ(list->GetItemByIndex(0)->GetComponent<TellingCell>()->entry, 1);
    EXPECT_EQ(list->GetContent()->GetComponentsInChildren<TellingCell>().size(), 3u) << "all shown, reused ones too";
    EXPECT_THAT([&] { list->GetItemByIndex(3); }, FailsWith("no child 3"));
}

TEST_F(RecyclingScrollListTest, APoolThatRunsOutDoubles) {
    // A height of 400 needs four cells, one more than the pool has. It grows from 3 to 6, which
    // leaves two on the shelf.
    list->GetNode()->SetHeight(400);
    list->RefillCells();

    EXPECT_EQ(list->GetContent()->GetChildCount(), 4);
    EXPECT_EQ(Shelf()->GetChildCount(), 2 * kPoolSize - 4);
}

TEST_F(RecyclingScrollListTest, AListOutlivesItsPoolAndNoCellIsLeftBehind) {
    list->RefillCells();
    const Ref<Node> oldShelf = Shelf();
    const Ref<Node> oldCell = list->GetItemByIndex(0);

    // The list still uses cells of this pool, so clearing must not pull them away: the old shelf
    // and cell are still alive a frame later.
    RecyclingScrollCellPools::ClearPool();
    StepFrames();
    EXPECT_TRUE(oldShelf && oldCell);

    // Refilling moves the list to a new pool. After that nothing uses the old one, and its shelf
    // and cells must be gone after the next frame.
    list->RefillCells();
    StepFrames();
    EXPECT_EQ(list->GetContent()->GetChildCount(), 2);
    EXPECT_FALSE(oldShelf || oldCell);
}

TEST_F(RecyclingScrollListTest, AMissingTemplateIsNamed) {
    // Setting the source does not look for the template. The error comes when the cells are first
    // needed, and it must contain the template's name.
    list->cellSource.SetInfo(eABType::CommonPrefab, "NoSuchCell", 1);
    EXPECT_THAT([&] { list->RefillCells(); }, FailsWith("NoSuchCell"));
}

}  // namespace
}  // namespace selvarn
