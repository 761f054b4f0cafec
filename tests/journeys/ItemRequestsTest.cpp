/*
 * Plays item use through the real widgets and checks both sides of it: the requests that reach the
 * server and the state that the client ends up with. Short scripts passed to Run do the tapping,
 * GamePlayerMng supplies the bag and the stamina, and TakeRequests hands over what was sent. Steps
 * between taps give the answer time to arrive, so the order inside a script matters.
 */
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/goods/TplItem.h"
#include "client/widgets/iteminfo/EquipItemUICtr.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "tests/journeys/PlayTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

class ItemRequestsTest : public PlayTest {
protected:
    void SetUp() override { Run("login"); }
};

TEST_F(ItemRequestsTest, AnAdvertEarnsTheBallThatTheSameButtonThenUses) {
    const struct {
        int ball;
        const char* allowance;
        const char* request;
    } cases[] = {
        {TplItem::taskBall, "每日2次(2/2)", R"({"AddsType":1})"},
        {TplItem::shibeiBall, "每日1次(1/1)", R"({"AddsType":2})"},
    };
    for (const auto& [ball, allowance, request] : cases) {
        GamePlayerMng& player = GamePlayerMng::Instance();
        // The popup offers an advert only to a player without the ball, so what the account
        // already holds is removed on the client first.
        if (player.bag.HaveGood(ball))
            player.bag.RemoveGood(MakeShared<JsonItemModel>(ball, player.bag.GetGoodNum(ball)));
        int uses = 0;
        EquipItemUIMng::Instance().ShowInfo(MakeShared<JsonItemModel>(ball, 1));
        const Ref<EquipItemUICtr> popup = EquipItemUIMng::Instance().GetUI();
        popup->SetBallSure(Unowned([&] { ++uses; }));

        // The first tap only watches the advert. The button turns from 观看 to 使用 once the reward is
        // there, while the callback has still not run.
        Run(fmt::format("step 0.5\nexpect 观看\nexpect {}\ntap BtnUseBall\nstep 0.5\nexpect 使用", allowance));
        EXPECT_THAT(TakeRequests("AddsRewardsReq"), ElementsAre(request));
        EXPECT_EQ(uses, 0);

        Run("tap BtnUseBall");
        EXPECT_EQ(uses, 1);
        EXPECT_FALSE(popup->GetNode()->IsActiveSelf());
    }
}

TEST_F(ItemRequestsTest, PotionsFromTheBagRestoreStaminaUntilTheLastIsGone) {
    constexpr int kPotion = 12;
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const int potions = player.bag.GetGoodNum(kPotion);
    const int stamina = player.model->Ap->Num;
    // btnUse stays hidden until a good is picked, which is why it is checked between the wait and
    // the tap.
    Run(R"(tap btnBag
           wait GamePageUICtr/GoodUICtr[4]
           expect-hidden btnUse
           tap GamePageUICtr/list/GoodUICtr[4]
           expect-shown Left/@小瓶体力药水)");
    // The pane stays with the potions, wherever their falling count sorts them.
    for (int used = 0; used < potions; ++used) Run("tap btnUse\n step 0.5");
    Run("expect-not 小瓶体力药水\n expect-hidden btnUse");
    EXPECT_THAT(TakeRequests("UseItemReq"), testing::Each(R"({"ItemId":12})"));

    // A restart makes the client load the account again, so these checks read what the server
    // stored and not what the client counted. For example, 3 potions worth 10 each on top of 60
    // must give 90.
    Run("restart\n login");
    const GamePlayerMng& later = GamePlayerMng::Instance();
    EXPECT_FALSE(later.bag.HaveGood(kPotion));
    EXPECT_EQ(later.model->Ap->Num, stamina + potions * TplItem::GetTpl(kPotion)->stamina);
}

TEST_F(ItemRequestsTest, TheBagStaysOnItsTabWhenItsGoodsChange) {
    Run("tap btnBag\n wait GamePageUICtr/GoodUICtr[4]\n tap BtnDrug\n step 0.5\n expect-shown Left/@赤芍");
    // The answer carries no goods, yet it refreshes the bag. A refresh that went back to the first
    // tab would lose 赤芍 from the pane.
    Push("UseItemRes", R"({"Result": 1})");
    Run("expect-shown Left/@赤芍");
}

}  // namespace
}  // namespace selvarn
