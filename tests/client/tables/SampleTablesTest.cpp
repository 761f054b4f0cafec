// What the game takes for granted about the sample tables, beyond their references.

#include "client/battle/CardModel.h"
#include "client/battle/powers/CardTexts.h"
#include "client/core/settings/AppSettings.h"
#include "client/core/settings/SdkSettings.h"
#include "client/tables/TplTool.h"
#include "client/tables/cards/BoardCardRows.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/dreamland/LevelRows.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/store/StoreRows.h"
#include "engine/base/Lists.h"
#include "tests/client/support/ClientTest.h"
#include "tests/client/tables/References.h"

namespace selvarn {
namespace {

using testing::IsEmpty;
using testing::Not;

class SampleTablesTest : public ClientTest {
protected:
    // The lookups below work on the parsed rows, so the tables have to be loaded first.
    SampleTablesTest() { LoadTables(); }
};

TEST_F(SampleTablesTest, EveryKeyIsAColumnAndEveryIdIsUsedOnce) {
    for (const eTplType type : TplTool::GetTplTypes()) {
        SCOPED_TRACE(TplTool::GetTplPath(type));
        const Shared<ITplList> table = TplTool::Instance().GetTplList(type);
        // When a file repeats an id, the lookup returns the first of those rows. The later one is
        // therefore a different object from what its own id finds, and fails here.
        for (const auto& row : table->GetDatas()) EXPECT_TRUE(table->GetData(row->id) == row) << "two rows " << row->id;

        // The reader skips a misspelt key. Only a real column objects to a value that no column can take.
        std::set<std::string> keys;
        // The keys must come from the file's JSON, since the parsed rows no longer show a key that
        // was skipped. The set makes each key of a table count once, however many rows have it.
        const Json rows = references::ReadTable(type);
        for (const Json& row : rows.GetElements()) {
            for (const Json::Member& cell : row.GetMembers()) keys.insert(cell.key);
        }
        for (const std::string& key : keys) {
            // Doubled braces are literal ones for fmt, so the key price gives [{"price": {}}]. A
            // real column throws at the object; a misspelt key is passed over, nothing is thrown,
            // and the expectation fails.
            EXPECT_THROW(table->ParseRows(fmt::format(R"([{{"{}": {{}}}}])", key)), Error) << key << " is no column";
        }
    }
}

TEST_F(SampleTablesTest, TheRowsThatCodeNamesAreThere) {
    // Where code starts to rely on a fixed id, that id belongs in this list.
    const std::pair<eTplType, std::vector<int>> named[] = {
        {eTplType::Item, {1,    7,    8,    9,    11,   12,   15,   16,    17,    18,    19,    1001,  1002,
                          1004, 3001, 3002, 3003, 3004, 3005, 3101, 30001, 30002, 30003, 30004, 30005, 30006}},
        {eTplType::MapEvent,
         {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 51, 52, 53, 101}},
        {eTplType::Npc, {1, 1011, 2001}},
        {eTplType::NpcProps, {1, 2, 3, 4}},
        {eTplType::EquipProp, {1, 2, 3, 4, 5}},
        {eTplType::Exp, {1, 2, 3, 4, 5, 6, 7, 8, 9, 10}},
        {eTplType::HeroInfo, {1, 10, 18, 29, 30, 50, 53, 501, 502, 3006}},
        {eTplType::CardInfo, {1, 2, 3, 10, 17, 18, 304, 313, 323, 401, 402, 3002, 3007, 3008, 3009, 3013, 3018}},
        {eTplType::Buff, {100, 300, 800, 900, 1000, 1100}},
    };
    for (const auto& [type, ids] : named) {
        // The lookup of an absent id gives an empty pointer, so the loop goes on and one run names
        // every missing row.
        for (const int id : ids) EXPECT_TRUE(TplTool::Instance().GetTplData(type, id)) << EnumName(type) << " " << id;
    }
}

TEST_F(SampleTablesTest, IdsLieWhereTheRulesLookForThem) {
    EXPECT_EQ(TplItem::GetTpl(2001)->type, eGoodType::DreamEquip) << "what a contract asks for by default";
    for (const auto& item : TplItem::GetAll()) {
        const bool repairsAtADiscount = item->id >= 201 && item->id <= 209;
        // Comparing the two conditions checks both directions: no item of this type lies outside
        // 201 to 209, and no item within that range has another type.
        EXPECT_EQ(item->type == eGoodType::Are, repairsAtADiscount) << item->id;
    }
}

TEST_F(SampleTablesTest, TheLibraryHoldsWhomItsPreviewShows) {
    constexpr int kLibrary = 1;
    for (const auto& hero : TplHero::GetAll()) {
        const auto item = TplItem::GetTpl(hero->id + TplHero::HeroAdd);
        // A hero without this item cannot be collected, so the preview has nothing to say about
        // him.
        if (!item) continue;
        const auto souls = TplItem::GetTpl(hero->id + TplHero::HeroItemAdd);
        // Again both directions count: the library is among the origins of the hero's item exactly
        // when the souls have isSpecial 0. A hero who has the one item must have the other as
        // well.
        EXPECT_EQ(Contains(item->origin, kLibrary), souls->isSpecial == 0) << hero->id;
    }
}

TEST_F(SampleTablesTest, EveryStarAndEveryUpgradeChangesACard) {
    const auto describe = [](int id, int star, bool upgraded) {
        const auto card = MakeShared<CardModel>(id);
        card->SetStar(star);
        card->SetHaveLevel(upgraded);
        // Two pairs differ as soon as one part does, so a change may show in the use value alone
        // or in the text alone.
        return std::pair(card->GetUseValueHaveActor({}, card->IsQiZong()),
                         CardTexts::GetCardConDesc(card, {}, nullptr));
    };
    for (const auto& row : TplCard::GetAll()) {
        // Only cards that have an item are held to this rule.
        if (!TplItem::GetTpl(row->id + TplCard::CardItemAdd)) continue;
        SCOPED_TRACE(row->name);
        // Each star is compared with the one below it, so the loop begins at 2.
        for (int star = 2; star <= TplCard::MaxStar; ++star) {
            EXPECT_NE(describe(row->id, star, false), describe(row->id, star - 1, false)) << star;
        }
        // The text of this one tells of both.
        if (row->id == TplCardSummon::wanzi) continue;
        // The upgrade has to show at every star, 1 included. The card left out above has already
        // had its stars checked, because that line stands after the first loop.
        for (int star = 1; star <= TplCard::MaxStar; ++star) {
            EXPECT_NE(describe(row->id, star, true), describe(row->id, star, false)) << star;
        }
    }
}

TEST_F(SampleTablesTest, TaiwansStoreKnowsEveryPackThatCostsMoney) {
    const auto& codes = AppSettings::Current().sdk->twStoreCodes;
    for (const auto& pack : TplGiftPack::GetAll()) {
        // A pack with priceType 1 or the price 0 is not paid for with money and needs no code.
        if (pack->priceType == 1 || pack->price == 0) continue;
        // Product ids count from 1 and the codes from 0, so product 1 has the code at index 0.
        // With at, a list that is too short throws and so fails the test.
        EXPECT_THAT(codes.at(pack->productId - 1), Not(IsEmpty())) << pack->id;
    }
}

TEST_F(SampleTablesTest, EveryDreamlandMakesARun) {
    for (int id = 1; id <= TplDreamland::MaxDreamlandId; ++id) {
        SCOPED_TRACE(id);
        const auto dreamland = TplDreamland::GetTpl(id);
        EXPECT_THAT(dreamland->bosses, Not(IsEmpty()));
        EXPECT_THAT(dreamland->minions, Not(IsEmpty()));
        EXPECT_THAT(dreamland->randHeroes, Not(IsEmpty()));
        for (const int hero : dreamland->heroes) EXPECT_THAT(TplNpc::GetTpl(hero)->events, Not(IsEmpty()));
        // The link between a dreamland and its suits is written down in both tables, and the two
        // must agree.
        EXPECT_EQ(dreamland->suits, TplSuit::GetDreamlandSuits(id));
        EXPECT_THAT(TplMapAffix::GetAffix(id, true), Not(IsEmpty()));

        // The account's list of fetched rewards counts on ten steps in the first dreamland, and eight in each other.
        const int firstStep = id == 1 ? 0 : 2;
        // The rows follow each other without a gap. Dreamland 1 fills rows 1 to 10, dreamland 2
        // starts at 8 * 2 - 5 = 11 with its step 2, and dreamland 3 starts at 19.
        const int firstRow = id == 1 ? 1 : 8 * id - 5;
        for (int step = firstStep; step < TplDreamlandProgress::MaxProgress; ++step) {
            EXPECT_EQ(TplDreamlandProgress::GetTpl(id, step)->id, firstRow + step - firstStep);
        }

        int points = 0;
        for (int index = 1; index <= TplDreamlandEvent::oneDreamLength; ++index) {
            // The goals lie in blocks of equal length, one block for each dreamland, so the id can
            // be worked out: the block of dreamland 2 begins at oneDreamLength + 1.
            const auto goal = TplDreamlandEvent::GetTpl((id - 1) * TplDreamlandEvent::oneDreamLength + index);
            EXPECT_EQ(goal->dreamland, id);
            // Only a goal about a hidden card needs an enemy who has that card; the others pass by
            // the first half.
            EXPECT_TRUE(goal->type != eDreamGoalType::HiddenCard || TplNpc::GetNpcByHiddenCard(goal->value));
            points += goal->point;
        }
        for (int needed = 10; needed <= 100; needed += 10) {
            EXPECT_THAT(TplDreamlandReward::GetTpl(id, needed), testing::Each(testing::IsTrue())) << needed;
            // The points of all the goals together must reach every threshold, and so at least
            // 100, or a reward could not be earned.
            EXPECT_GE(points, needed);
        }
    }
    // This stands outside the loop because it holds for all enemies, also for those that no
    // dreamland names.
    for (const auto& enemy : TplNpc::GetAll()) EXPECT_GE(enemy->GetDeck1().size(), 4u) << enemy->id;
}

TEST_F(SampleTablesTest, TheIdOfAPieceGivesTheRestOfItsSet) {
    for (const auto& suit : TplSuit::GetAll()) {
        std::vector<int> others = suit->GetAllId();
        // This has to stop the test, since front and erase below need at least one piece.
        ASSERT_THAT(others, Not(IsEmpty())) << suit->id;
        const int first = others.front();
        others.erase(others.begin());
        // For a suit of the pieces a, b and c, asking with a must give b and c in that order.
        EXPECT_EQ(TplSuit::GetOtherEquips(first), others) << suit->id;
        EXPECT_EQ(TplItem::GetTpl(first)->type, eGoodType::DreamEquip) << suit->id;
    }
}

}  // namespace
}  // namespace selvarn
