/*
 * Checks how a run is built from a request, how the seeds of its floors derive from its own and
 * what a save brings back, then the factor of a dreamland's star.
 */
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

TEST(DreamInfoTest, TheSeedsOfAFloorFollowFromThatOfTheRunAndSurviveSaving) {
    // The final 7 would be lost if saving passed the seed through a double, which moves in steps
    // of 128 at this size.
    constexpr std::int64_t kSeed = 640'000'000'000'000'007;
    const auto request = MakeShared<IDreamData>(IDreamData::kNormalRun, 2, 1, 3, nullptr, true);
    request->extraGold = 30;
    request->nowHeros = {7};
    DreamInfo run(request, 3, kSeed);
    EXPECT_EQ(run.extraGold, 30);
    EXPECT_THAT(run.nowHeros, testing::IsEmpty());
    EXPECT_EQ(run.GetFloorSeed(), kSeed + 2000);
    // The offset joins the floor's 2000 before the product: 2000 - 1 = 1999, and only then times
    // 3.
    EXPECT_EQ(run.GetFloorSeed(-1), (kSeed + 1999) * 3);

    const auto saved = MakeShared<CacheDreamlandMapData>();
    saved->SetMap(run.NextFloor().NextFloor());
    const DreamInfo loaded(saved);
    EXPECT_EQ(loaded.GetFloorSeed(), kSeed + 6000);
    EXPECT_EQ(std::tie(loaded.Id, loaded.TeamIndex, loaded.Star, loaded.ApRatio, loaded.extraGold),
              std::tuple(2, 1, 3, 3, 0));
}

TEST(DreamInfoTest, OnlyTheFirstStarHasAFactorOfItsOwn) {
    EXPECT_EQ(DreamMapMng::GetDreamlandStar(4, 1), 1.2f);
    EXPECT_EQ(DreamMapMng::GetDreamlandStar(1, 2), 2);
    EXPECT_EQ(DreamMapMng::GetDreamlandStar(7, 1), 1);
}

}  // namespace
}  // namespace selvarn
