/*
 * Goods rows are read for names, kinds and sources, and recipe rows for their materials, product
 * and picture. The plain cases work on table values, while the last one runs in a scene because it
 * asks for icons. A recipe's numbers mean different things depending on the type column beside
 * them, so the rows pair the same ids with different types.
 */
#include "client/net/records/JsonItemModel.h"
#include "client/tables/KLangeage.h"
#include "client/tables/goods/TplFormula.h"
#include "client/tables/goods/TplItem.h"
#include "engine/render/pictures/Sprite.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

using GoodsRowsTest = ClientTest;

TEST_F(GoodsRowsTest, AnAliasNeedsTwoCharacters) {
    // The length has to be counted in characters: the single one in the first alias already takes
    // three bytes in UTF-8.
    SetRows(eTplType::Item,
            R"([{"id": 1, "name": "本名", "alias": "别"}, {"id": 2, "name": "本名", "alias": "别名"}])");
    EXPECT_EQ(TplItem::GetTpl(1)->GetName(), "本名");
    EXPECT_EQ(TplItem::GetTpl(2)->GetName(), "别名");
}

TEST_F(GoodsRowsTest, TheRowDecidesTheKindAndGoodsWithoutOneAreBlueCards) {
    SetRows(eTplType::Item, R"([{"id": 20001, "type": 2, "quality": 1}])");
    EXPECT_EQ(JsonItemModel(20001, 1).GetGoodType(), eGoodType::Are);
    EXPECT_EQ(JsonItemModel(20001, 1).GetGoodQuality(), eFiveQuationType::White);
    EXPECT_EQ(JsonItemModel(4001, 1).GetGoodType(), eGoodType::Card);
    EXPECT_EQ(JsonItemModel(4001, 1).GetGoodQuality(), eFiveQuationType::Blue);
}

TEST_F(GoodsRowsTest, EverySourceHasALineEvenWhenItIsUnknown) {
    SetRows(eTplType::Dreamland, R"([{"id": 1, "name": "古刹"}])");
    TplItem item;
    EXPECT_EQ(item.GetSourceDesc(), "");
    item.origin = {1, 9, 101, 51, 60, 100};
    // Six origins give six lines joined by five breaks, unknown ones being left empty. 101 and 51
    // both lead to dreamland 1, by offsets of 100 and 50; 60 would need dreamland 10, which has no
    // row.
    EXPECT_EQ(item.GetSourceDesc(), "图书馆\r\n\r\n古刹掉落\r\n古刹英雄令奖励\r\n\r\n");
}

TEST_F(GoodsRowsTest, ARecipeNamesAndCountsItsMaterials) {
    SetRows(eTplType::Item, R"([{"id": 204, "name": "甘草"}])");
    SetRows(eTplType::Formula, R"([
        {"id": 1, "type": 1, "productType": 2, "product": [7, 5, 1], "materialType1": 2, "material1": [4, 3, 2],
         "materialType2": 3, "material2": [11, 2, 0, 6], "materialType2_1": 3, "material3": [11, 0, 3, 1]},
        {"id": 2, "type": 4, "productType": 1, "product": [7, 1], "materialType1": 1, "material1": [204, 2],
         "materialType2_1": 1, "material3": [205, 3]},
        {"id": 3, "productType": 1, "materialType1": 2, "material1": [4]}])");
    const std::string blue = KLangeage::TranInfoToStr(eFiveQuationType::Blue);

    const auto loose = TplFormula::GetTpl(1);
    EXPECT_FALSE(loose->IsSure());
    EXPECT_EQ(loose->GetMaterialNum(), 3);
    EXPECT_EQ(loose->GetMaterialStr(0), blue + "丹药");
    EXPECT_EQ(loose->GetMaterialStr(1), "2星藏宝图");
    // Index -1 reaches the alternative in material3. Its quality of 3 gives the blue name, whereas
    // material2 at index 1 has 2 stars and is named by those.
    EXPECT_EQ(loose->GetMaterialStr(-1), blue + "藏宝图");
    // Recipe 1 asks for kinds of goods, so 11 matches no single material and the count of the
    // first one is given, not the 6 or 1 beside the 11s.
    EXPECT_EQ(loose->GetNumByMaterialId(11), 2);

    const auto sure = TplFormula::GetTpl(2);
    EXPECT_TRUE(sure->IsSure());
    EXPECT_EQ(sure->GetMaterialNum(), 2);
    EXPECT_EQ(sure->GetMaterialStr(0), "甘草");
    EXPECT_EQ(sure->GetMaterialStr(1), "");
    EXPECT_EQ(sure->GetNumByMaterialId(205), 3);
    // An id that the recipe does not use also falls back on the first material's count.
    EXPECT_EQ(sure->GetNumByMaterialId(206), 2);

    // Recipe 1 starts its product with 7 too, but its productType is 2, so that 7 is no goods id.
    EXPECT_EQ(TplFormula::GetList().GetCanFormula(7), sure);
    EXPECT_FALSE(TplFormula::GetList().GetCanFormula(8));
    // Its material is too short for type 2. The row loads all the same and fails once its text is
    // asked for.
    EXPECT_THAT([] { TplFormula::GetTpl(3)->GetMaterialStr(0); }, FailsWith("recipe 3"));
}

class RecipeLookTest : public PanelTest {
protected:
    RecipeLookTest() : PanelTest(eSceneType::Game) {}
};

TEST_F(RecipeLookTest, ARecipeShowsItsProduct) {
    SetRows(eTplType::Formula, R"([{"id": 1, "productType": 1, "product": [1031, 1]},
        {"id": 2, "productType": 2, "product": [7, 5, 1]}, {"id": 3, "productType": 2, "product": [10, 3, 1]},
        {"id": 4, "productType": 3, "product": [0, 1, 1]}, {"id": 5, "productType": 2, "product": [4, 3, 1]}])");
    const std::pair<const char*, int> looks[] = {
        {"1031", 5}, {"FormulaHero", 4}, {"FormulaCard", 2}, {"FormulaMap", 1}};
    // The recipes are numbered like the entries of looks, so id moves on with the loop.
    for (int id = 1; const auto& [icon, frame] : looks) {
        const auto recipe = TplFormula::GetTpl(id++);
        EXPECT_EQ(recipe->GetIcon()->GetName(), icon);
        EXPECT_EQ(recipe->GetBgIndex(), frame) << icon;
    }
    // Under productType 2 the first number chooses the icon: 7 and 10 have one, 4 has none.
    EXPECT_FALSE(TplFormula::GetTpl(5)->GetIcon());
}

}  // namespace
}  // namespace selvarn
