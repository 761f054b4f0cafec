/*
 * Drives the cell, the grid and the picker that show goods through their public calls, then reads
 * the scene back by node name, so the checks are on what a player would see. One cell is bound
 * again and again within a test, which makes leftovers of the good before it fail the next check.
 * The grid tests step exact numbers of frames, because new cells are made over several of them.
 * The picker tests record whether the panel was still up at the moment its callback ran.
 */
#include "client/assets/KLoad.h"
#include "client/game/GameHeroModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/TplHero.h"
#include "client/widgets/InventoryUICtr.h"
#include "client/widgets/ItemSelectUICtr.h"
#include "engine/text/Text.h"
#include "engine/widgets/layout/GridLayout.h"
#include "tests/client/widgets/GoodsTest.h"

namespace selvarn {
namespace {

using enum eFiveQuationType;

class GoodCellTest : public GoodsTest {
protected:
    GoodCellTest() { cell->Init(nullptr); }

    // Joins the names it finds in the fixed order of the list, so an expectation has to keep that
    // order: fragments give "goCard imgCardItem TexCount". The frame, imgBg, is left out, which
    // lets an emptied cell read as "".
    static std::string VisibleParts() {
        std::string parts;
        for (const char* part : {"goNormal", "goHero", "goHeroItem", "goCard", "imgCardItem", "goMap", "TexCount"}) {
            if (Find(part)) parts += parts.empty() ? part : std::string(" ") + part;
        }
        return parts;
    }

    // The initialiser runs before the constructor body, so the cell exists by the time Init is
    // called on it.
    const Ref<GoodUICtr> cell = Make<GoodUICtr>(eABType::UnlessLoginPrefab, "GoodUICtr");
};

TEST_F(GoodCellTest, EachKindOfGoodHasItsOwnViewWhateverWasShownBefore) {
    // The order of the rows matters, as one cell shows them in turn: the skin needs "goHero
    // TexCount" and the hero after it just "goHero", so a count left switched on would fail that
    // row.
    const std::pair<Shared<IGoodUI>, const char*> cases[] = {
        {Item(kSouls), "goHero goHeroItem TexCount"},
        {Item(kSkin), "goHero TexCount"},
        {Item(kHero), "goHero"},
        {Item(kFragments), "goCard imgCardItem TexCount"},
        {TplCard::GetTpl(1), "goCard TexCount"},
        {Item(kCard), "goCard"},
        {Map(Blue, 1), "goNormal goMap"},
        {Item(101), "goNormal"},
        {Item(kPotion), "goNormal TexCount"},
        {Item(kRobotPiece), "goNormal"},
        {TplHero::GetTpl(1), "goHero TexCount"},
        {player.heroes.GetHero(1), "goNormal TexCount"},
        {player.weapons.GetWeapon(1), "goNormal TexCount"},
        {Item(999'999), "goNormal"},
    };
    for (const auto& [good, parts] : cases) {
        cell->ShowInfo(good, GoodUICtr::kOwnCount);
        EXPECT_EQ(VisibleParts(), parts) << good->GetGoodName();
    }
}

TEST_F(GoodCellTest, TheCountIsGivenOrTheGoodsOwnAndItsFontFollowsItsText) {
    const auto potions = Item(kPotion, 5);
    // A count that is passed in wins over the five of the record, and zero is printed rather than
    // hidden.
    cell->ShowInfo(potions, 0);
    EXPECT_EQ(TextOf("TexCount"), "0");

    // The flag is what LoadFont gets. Digits with a slash still pass as a number and a letter does
    // not, but the last pair shows that the characters alone don't decide: its eleven of them get
    // the other font.
    const std::pair<const char*, bool> texts[] = {{"12", true}, {"3/10", true}, {"x1", false}, {"99999/99999", false}};
    for (const auto& [text, isNumber] : texts) {
        potions->SetNumStr(text);
        cell->ShowInfo(potions, GoodUICtr::kOwnCount);
        EXPECT_EQ(TextOf("TexCount"), text);
        EXPECT_EQ(Find("TexCount")->GetComponent<Text>()->GetFont(), KLoad::LoadFont(isNumber)) << text;
    }
}

TEST_F(GoodCellTest, AMapShowsItsStarsAndAnEmptiedCellOnlyItsFrame) {
    cell->ShowInfo(Map(Purple, 3), GoodUICtr::kOwnCount);
    // Purple with three stars: star3 carries the sprite of the quality, and star4, the first one
    // past the count, the sprite for none.
    EXPECT_EQ(SpriteOf("imgBg"), "itemBg4");
    EXPECT_EQ(SpriteOf("star3"), "Purple");
    EXPECT_EQ(SpriteOf("star4"), "None");

    // Emptying takes away all seven parts that VisibleParts asks for but leaves the frame, and the
    // slot id falls back to -1.
    cell->RemoveGood(false);
    EXPECT_EQ(VisibleParts(), "");
    EXPECT_TRUE(Find("imgBg"));
    EXPECT_FALSE(cell->HaveGood());
    EXPECT_EQ(cell->GetCurSlotId(), -1);
}

TEST_F(GoodCellTest, EveryNameOfTheSampleFitsTheCell) {
    // Name and level are switched on after each ShowInfo, so the texts are measured with the cell
    // at its fullest.
    const auto expectFit = [&](const Shared<IGoodUI>& good) {
        cell->ShowInfo(good, GoodUICtr::kOwnCount);
        cell->ShowGoodName(true);
        cell->CheckLevel(true);
        for (const auto& text : cell->GetNode()->GetComponentsInChildren<Text>()) {
            EXPECT_TRUE(text->Fits()) << text->GetText();
        }
    };
    // The count of seven digits strains TexCount as well as the name. Rows added to the sample
    // tables are covered without a change here.
    for (const auto& row : TplItem::GetAll()) expectFit(Item(row->id, 9'999'999));
    for (const auto& suit : TplSuit::GetAll()) expectFit(Piece(*suit, 5));
}

TEST_F(GoodCellTest, AScrollListMayBindOneCellToGoodsAndThenToRobotSlots) {
    const auto report = [this](const char* mark) {
        // The inner callback copies mark, because the parameter of report is long gone when a tap
        // calls it.
        return GoodUICtr::Callback(Unowned([=, this](Ref<GoodUICtr>) { notes += mark; }));
    };
    cell->ScrollCellInit({std::vector{Item(kHerb), Item(kPotion, 7)}, report("goods")});
    cell->ScrollCellIndex(1);
    EXPECT_EQ(TextOf("TexCount"), "7");

    // The second binding has to replace list, callback and scale together. Slot 42 leads through
    // the account's SlotList to equipment 5, and the tap must note "slots" alone; "goods" in the
    // notes would mean that the first callback is still attached.
    cell->ScrollCellInit({std::vector{42}, report("slots"), 0.5f});
    cell->ScrollCellIndex(0);
    EXPECT_EQ(cell->GetGood().As<JsonEquipModel>()->EquipId, 5);
    EXPECT_EQ(cell->GetCurSlotId(), 42);
    EXPECT_EQ(cell->GetNode()->GetLocalScale(), Vec2(0.5f));
    Tap("imgBg");
    EXPECT_EQ(notes, "slots");
}

class InventoryTest : public GoodsTest {
protected:
    InventoryTest() {
        holder->AddComponent<GridLayout>()->SetCellSize(Vec2(120));
        grid->Init(nullptr, 4);
    }

    void Fill(int count, Action<> finish) { grid->UpdateGood(InventoryUICtr::Goods(count, Item(kHerb)), finish); }
    // Counts cells that hold a good rather than cells that exist, since surplus ones stay in the
    // grid and are merely switched off.
    int Filled() const {
        return std::ranges::count_if(grid->GetGoodUIs(), [](const auto& cell) { return cell->HaveGood(); });
    }

    // Must be declared before holder, which is created under this grid's node.
    const Ref<InventoryUICtr> grid = KLoad::GetNoneUIGo("grid")->AddComponent<InventoryUICtr>();
    const Ref<Node> holder = Node::Create("Parent", grid->GetNode());
};

TEST_F(InventoryTest, NewCellsComeOneAFrameAndOldOnesAreFilledAtOnce) {
    Fill(10, Note("a"));
    // The height is right at once, before the cells have come: with four to a row, ten goods need
    // 3 rows of 120.
    EXPECT_EQ(holder->GetSize().y, 3 * 120);
    // Nine frames bring nine cells and no callback yet; the tenth frame brings the last cell and
    // the note.
    StepFrames(9);
    EXPECT_EQ(Filled(), 9);
    EXPECT_EQ(notes, "");
    StepFrames();
    EXPECT_EQ(notes, "a");

    // All ten cells exist by now, so three goods are in place without a frame passing, and the
    // callback runs within the call. The cells from index 3 on are kept, but inactive.
    Fill(3, Note("b"));
    EXPECT_EQ(Filled(), 3);
    EXPECT_FALSE(grid->GetGoodUIs()[3]->GetNode()->IsActiveSelf());
    // From here on the grid leaves the holder's size alone: ten goods would need 360, yet the
    // height stays at the 120 of the three before.
    grid->SetNoChangeParent();
    Fill(10, Note("c"));
    EXPECT_EQ(Filled(), 10);
    EXPECT_EQ(holder->GetSize().y, 120);
    EXPECT_EQ(notes, "abc");
}

TEST_F(InventoryTest, EveryKindOfFillStopsTheOneUnderWay) {
    const std::pair<std::function<void()>, int> interruptions[] = {
        {[&] { Fill(2, nullptr); }, 2},
        {[&] { grid->UpdateGood({Item(kPotion)}, std::vector{9}); }, 1},
        {[&] { grid->ClearGood(); }, 0},
    };
    for (const auto& [interrupt, left] : interruptions) {
        // Starting the long fill from the finish callback of an empty one also covers a grid that
        // is refilled while it is still reporting the end of the last fill.
        Fill(0, Unowned([&] { Fill(12, Note("finished")); }));
        StepFrames(2);
        interrupt();
        // Twelve frames are enough for the whole interrupted fill, so one that went on would show
        // in the count and in the notes.
        StepFrames(12);
        EXPECT_EQ(Filled(), left);
    }
    EXPECT_EQ(notes, "");
}

class ItemPickerTest : public GoodsTest {
protected:
    /// Taps the last cell.
    Value Pick() {
        Settle();
        Tap("imgBg");
        // Empties chosen while handing it over, so a later tap that picks nothing can't return the
        // previous good.
        return std::exchange(chosen, {});
    }

    Value chosen;
    const ItemSelectUICtr::Callback choose = Unowned([this](const Value& good) {
        chosen = good;
        // Overwrites instead of appending, so notes tells of the latest pick only: whether the
        // panel's text could still be found while the callback ran.
        notes = Find("TexDesc") ? "open" : "closed";
    });
};

TEST_F(ItemPickerTest, AWeaponClosesItBeforeTheCallbackButAMapLeavesItOpen) {
    ItemSelectUICtr::ShowInfo(player.weapons.GetAllWeapon(), choose);
    EXPECT_EQ(TextOf("TexDesc"), "请选择神兵");
    EXPECT_EQ(Pick().As<Shared<JsonWeaponModel>>(), player.weapons.GetWeapon(1));
    EXPECT_EQ(notes, "closed");

    const ItemSelectUICtr::Maps maps{Map(Green, 1), Map(Orange, 5)};
    ItemSelectUICtr::ShowInfo(maps, choose);
    EXPECT_FALSE(Find("goEmpty"));
    EXPECT_EQ(Pick().As<Shared<JsonMapModel>>(), maps[1]);
    EXPECT_EQ(notes, "open");

    ItemSelectUICtr::ShowInfo(ItemSelectUICtr::Maps(), choose);
    EXPECT_FALSE(Find("imgBg"));
    EXPECT_TRUE(Find("goEmpty"));
}

TEST_F(ItemPickerTest, SkinsFollowTheHeroAndAnUnownedHeroStandsAlone) {
    // Hero 1 and the skin 40001 are both in the sample account. Hero 30 is not, which leaves the
    // good 5030 as the last cell to tap.
    ItemSelectUICtr::ShowHeroSkins(1, choose);
    EXPECT_EQ(Pick().As<Shared<JsonItemModel>>()->Tid, kSkin);
    ItemSelectUICtr::ShowHeroSkins(30, choose);
    EXPECT_EQ(Pick().As<Shared<JsonItemModel>>()->Tid, 5030);
}

}  // namespace
}  // namespace selvarn
