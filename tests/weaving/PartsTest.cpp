/*
 * Checks that scripts reach the members of a divided class and of its parts through either one,
 * and that a patch made under the name of the whole acts on the compiled method of the part. The
 * constructor tells the environment which parts belong to which class; the tests then rely on that
 * lookup for calls, fields, patches and error messages.
 */
#include "tests/weaving/WovenTest.h"
#include "tests/weaving/sample/Teahouse.h"

namespace selvarn {
namespace {

class PartsTest : public WovenTest {
protected:
    PartsTest() {
        // The two classes name each other, so the lookup has to cope with a cycle, also when no
        // member is found, as with Burn below.
        env->AddParts("Table", {"Cloth"});
        env->AddParts("Cloth", {"Table"});
        env->AddParts("Teahouse", {"Till", "Kettle"});
        env->AddParts("Brew", {"Till", "Kettle", "Table"});
        table->Lay();
        env->GetGlobals().Set("low", table);
        Run("house = Game.Teahouse.Instance brew = Game.Brew.new() brew.minutes = {2, 3}");
    }

    Shared<Table> table = MakeShared<Table>();
};

TEST_F(PartsTest, MembersOfAPartAreFoundOnTheWhole) {
    // The cases run in order and share state: Stain(2) and Stain(3) leave 5 stains, Lay() brings a
    // fresh cloth with 0, and Take(5) leaves 5 coins, so a brew with two minutes costs 7.
    const std::pair<const char*, const char*> cases[] = {
        {"low:Stain(2), Game.Table.Stain(low, 3), low.stains, low.cloth.stains", "2,5,5,5"},
        {"low:GetSeats(), low:GetSeats(3), low.cloth:Lay(), low.stains", "4,3,nil,0"},
        {"house():Take(5), house():Double(4), Game.Teahouse.Double(4)", "5,8,8"},
        {"brew:GetPrice(), brew:Steep()", "7,5"},
    };
    for (const auto& [expressions, expected] : cases) EXPECT_EQ(Show(expressions), expected) << expressions;
    Run("low.stains = 9");
    EXPECT_EQ(table->cloth->stains, 9);
    EXPECT_THAT(Running("low:Burn()"), FailsWith("Table has no member Burn"));
    EXPECT_THAT(Running("Game.Table.new(1)"), FailsWith("Table.new(): expected 0 arguments"));
    EXPECT_THAT(Running("Patch(Game.Cloth, 'GetSeats', print)"),
                FailsWith(R"("GetSeats(int) const" "GetSeats() const")"));
    stove->GetNode()->Destroy();
    StepFrames();
    EXPECT_THAT(Running("Game.Teahouse.Take(stove, 1)"), FailsWith("expected 1 argument, got 2"));
}

TEST_F(PartsTest, APatchOfAPartsMethodGetsTheWhole) {
    Run(R"(Patch(Game.Table, 'Stain', function(self, spots)
            return Original(Game.Table, 'Stain')(self, spots) * (self == low and 10 or 1) end)
        Patch(Game.Teahouse, 'Take', function(self, coins) return self.till and coins end)
        Patch(Game.Brew, 'GetPrice', function(self) return #self.minutes end)
        Patch(Game.Brew, 'GetSeats', function(seen) return seen == low and 3 end))");
    EXPECT_EQ(table->cloth->Stain(2), 20);
    // This cloth has no table and thus no whole equal to `low`, so the factor is 1.
    EXPECT_EQ(MakeShared<Cloth>(Ref<Table>())->Stain(2), 2);
    EXPECT_EQ(Teahouse::Instance().till.Take(3), 3);
    EXPECT_EQ(Teahouse::Instance().till.GetPrice({.minutes = {1, 2, 3}}), 3);
    EXPECT_EQ(table->GetSeats(), 3);
    Run("Patch(Game.Table, 'Stain', nil)");
    // The patched call above ran the original once, which left 2 stains; 2 more make 4.
    EXPECT_EQ(table->cloth->Stain(2), 4);
}

}  // namespace
}  // namespace selvarn
