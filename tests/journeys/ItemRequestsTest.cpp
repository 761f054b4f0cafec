#include "client/assets/KLoad.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/goods/TplItem.h"
#include "client/widgets/iteminfo/EquipItemUICtr.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "client/widgets/iteminfo/GameBagLeftUICtr.h"
#include "engine/bundle/Template.h"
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
        if (player.HaveGood(ball)) player.RemoveGood(MakeShared<JsonItemModel>(ball, player.GetGoodNum(ball)));
        int uses = 0;
        EquipItemUIMng::Instance().ShowInfo(MakeShared<JsonItemModel>(ball, 1));
        const Ref<EquipItemUICtr> popup = EquipItemUIMng::Instance().GetUI();
        popup->SetBallSure(Unowned([&] { ++uses; }));

        Run(fmt::format("step 0.5\nexpect 观看\nexpect {}\ntap BtnUseBall\nstep 0.5\nexpect 使用", allowance));
        EXPECT_THAT(TakeRequests("AddsRewardsReq"), ElementsAre(request));
        EXPECT_EQ(uses, 0);

        Run("tap BtnUseBall");
        EXPECT_EQ(uses, 1);
        EXPECT_FALSE(popup->GetNode()->IsActiveSelf());
    }
}

TEST_F(ItemRequestsTest, APotionFromTheBagRestoresStamina) {
    constexpr int kPotion = 12;
    GamePlayerMng& player = GamePlayerMng::Instance();
    const int potions = player.GetGoodNum(kPotion);
    const int stamina = player.model->Ap->Num;
    const auto pane = KLoad::LoadGo(eABType::GamePrefab, "GameBagLeftUICtr")
                          ->Instantiate(KTool::GetUIParent())
                          ->GetComponent<GameBagLeftUICtr>();
    pane->Init();
    pane->ShowInfo(player.GetGood(kPotion));

    Run("tap btnUse\nstep 0.5");
    EXPECT_THAT(TakeRequests("UseItemReq"), ElementsAre(R"({"ItemId":12})"));
    EXPECT_EQ(player.GetGoodNum(kPotion), potions - 1);
    EXPECT_EQ(player.model->Ap->Num, stamina + TplItem::GetTpl(kPotion)->stamina);
}

}  // namespace
}  // namespace selvarn
