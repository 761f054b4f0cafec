/*
 * Puts goods into the item popup, the bag pane and the tooltip and reads back which sections,
 * texts and buttons come up. The popup is a single instance that tests fill repeatedly without
 * closing it, so each ShowInfo has to clear what the one before it set, buttons and countdown
 * included. Popup tests let it settle before they tap, whereas texts are often read straight after
 * the call. The tooltip tests work out where the body must lie from the size of its words.
 */
#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/KLangeage.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/ui/KExtend.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/GoodUICtr.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "client/widgets/iteminfo/EquipItemUICtr.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "client/widgets/iteminfo/GameBagLeftUICtr.h"
#include "engine/scene/Screen.h"
#include "engine/text/Text.h"
#include "tests/client/widgets/GoodsTest.h"

namespace selvarn {
namespace {

using testing::HasSubstr;
using testing::StartsWith;
using enum eFiveQuationType;

class ItemPopupTest : public GoodsTest {
protected:
    // The names are joined without a separator, so a single name proves that one section alone is
    // up; two at once would read "OneTwo".
    static std::string VisibleSections() {
        std::string sections;
        for (const char* name : {"One", "Two", "Three", "Four", "Six", "Seven", "Daily"}) {
            if (Find(name)) sections += name;
        }
        return sections;
    }

    EquipItemUIMng& popup = EquipItemUIMng::Instance();
};

TEST_F(ItemPopupTest, ATappedGoodGetsTheSectionAndTheButtonOfItsKind) {
    const struct {
        Shared<IGoodUI> good;
        const char* section;
        const char* button;
    } cases[] = {
        {Item(kSouls), "Two", "武侠详情"},
        {Item(kHerb), "Two", ""},
        {Item(kCard), "Two", "卡牌详情"},
        {Item(kDrawing), "Two", "神兵详情"},
        {Item(kDrawing + 1), "Two", ""},
        {Item(kSkin), "One", ""},
        {Piece(*TplSuit::GetTpl(1), 1), "Three", ""},
        {Item(2001), "One", ""},
        {Map(Blue, 1), "Four", ""},
        {Item(102), "One", ""},
        {player.weapons.GetWeapon(1), "Six", ""},
        {Item(kRobotPiece), "Seven", ""},
    };
    for (const auto& [good, section, button] : cases) {
        SCOPED_TRACE(good->GetGoodName());
        GoodUICtr::NormalShowInfoByItem(good);
        EXPECT_EQ(VisibleSections(), section);
        // An empty label in the table stands for a button that must be absent, not for one with a
        // blank text.
        EXPECT_EQ(Find("BtnOne") ? TextOf("BtnOne/TexOne") : "", button);
        // Of the twelve goods only the souls in the first row may show the score button. The
        // std::string makes this a comparison of characters; two plain pointers would be compared
        // by address.
        EXPECT_EQ(bool(Find("btnScore")), button == std::string("武侠详情"));
    }
}

TEST_F(ItemPopupTest, AHeroWhoIsNotOfferedYetAnswersWithAMessageOverTheOpenPopup) {
    // Both rows go in before the good is made and shown, so the popup finds them in the tables.
    AddRows(eTplType::HeroInfo, R"([{"id": 1001, "name": "无名客", "quality": 2, "faction": 1}])");
    AddRows(eTplType::Item, R"([{"id": 5001, "type": 7, "name": "无名客武魂", "quality": 4}])");
    GoodUICtr::NormalShowInfoByItem(Item(5001));
    Settle();
    EXPECT_THAT(TextOf("Two/node/TexTwo"), StartsWith("品质:<color=#E029FDFF>"));
    EXPECT_THAT(TextOf("texFaction"), StartsWith("阵营:"));
    EXPECT_EQ(Find("BtnOne")->GetLocalPosition().x, 5.5f);
    Tap("BtnOne");
    // With nothing to open, the tap must leave the popup as it was, hence the look at its section
    // after the message.
    EXPECT_TRUE(Shows("暂未开放,敬请期待"));
    EXPECT_EQ(VisibleSections(), "Two");
}

TEST_F(ItemPopupTest, AClosingButtonClosesItBeforeItsActionWhichMayOpenItAgain) {
    // Runs inside the tap on BtnTwo. No visible section at that moment proves that the popup
    // closed first. It then opens the popup again, which a close coming after the action would
    // undo.
    const auto reopen = [this] {
        notes += VisibleSections().empty() ? " closed" : " open";
        popup.ShowInfo(Item(kPotion));
    };
    // The false behind Note("stay") keeps the popup open after the first button. The second button
    // leaves the flag out and gets the default, which closes.
    popup.ShowInfo(player.weapons.GetWeapon(1), false)
        .SetClickInfo({"更换", Note("stay"), false}, {"卸下", Unowned(reopen)});
    Settle();
    EXPECT_THAT(TextOf("texName"), testing::EndsWith(" Lv.3"));
    Tap("BtnOne");
    Tap("BtnTwo");
    EXPECT_EQ(notes, "stay closed");
    // The popup opened by the callback shows the potion's section, and neither of the weapon's
    // buttons may have been carried over.
    EXPECT_EQ(VisibleSections(), "One");
    EXPECT_FALSE(Find("BtnOne") || Find("BtnTwo"));
}

TEST_F(ItemPopupTest, ABallThatIsNeitherOwnedNorOfferedCannotBeUsed) {
    // The button is offered although the account holds no such ball. The stock is checked on the
    // tap, which must answer with the message and leave the callback uncalled.
    popup.ShowInfo(Item(TplItem::shibeiBall)).GetUI()->SetBallSure(Note("used"));
    Settle();
    EXPECT_EQ(TextOf("texBall"), "使用");
    Tap("BtnUseBall");
    EXPECT_TRUE(Shows(TplItem::GetTpl(TplItem::shibeiBall)->name + "不足，无法使用"));
    EXPECT_EQ(notes, "");

    // No SetBallSure follows this time, and the button of the ball before must be gone.
    popup.ShowInfo(Item(TplItem::taskBall));
    EXPECT_FALSE(Find("BtnUseBall"));
}

TEST_F(ItemPopupTest, AMapsQualityAndStarGiveItsDifficultyAndDrops) {
    // The last column is the quality the record holds afterwards, because showing a map can
    // rewrite it: white with one star and orange with none both end up green, while blue with
    // three and orange with five keep theirs.
    const struct {
        eFiveQuationType quality;
        int star;
        const char* text;
        eFiveQuationType qualityAfter;
    } cases[] = {
        {Blue, 3, "幻境难度:困难\r\n道具掉落：+150%", Blue},
        {Orange, 5, "幻境难度:地狱\r\n道具掉落：+300%", Orange},
        {White, 1, "幻境难度:简单\r\n道具掉落：+25%", Green},
        {Orange, 0, "幻境难度:普通\r\n道具掉落：+25%", Green},
    };
    for (const auto& [quality, star, text, qualityAfter] : cases) {
        const auto map = Map(quality, star);
        popup.ShowInfo(map);
        EXPECT_EQ(TextOf("texDiff"), text);
        // The text is one more than the star, so five stars give 6 and none gives 1.
        EXPECT_EQ(TextOf("TexThree"), std::to_string(star + 1));
        EXPECT_EQ(map->Quality, qualityAfter);
        // Each round but the first finds the button switched on by SetMapEnter of the round
        // before, and ShowInfo has to take it away.
        EXPECT_FALSE(Find("BtnMapEnter"));
        popup.GetUI()->SetMapEnter(Note("enter"));
    }
    Settle();
    Tap("BtnMapEnter");
    // Four rounds each set a callback, and a single "enter" shows that they replace one another
    // instead of piling up.
    EXPECT_EQ(notes, "enter");
}

TEST_F(ItemPopupTest, TheCountdownBelongsToTheMapThatIsShownAndEndsEmpty) {
    // Hours are not turned into days: 125 * 3600 seconds stay 125 hours, and the other 309 are 5
    // minutes and 9 seconds.
    popup.ShowInfo(Map(Blue, 1, 125 * 3600 + 309));
    StepFrames(2);
    EXPECT_EQ(TextOf("TexFour"), "125:05:09后消失");
    Settle();

    popup.ShowInfo(Map(Blue, 1, 2));
    // Until the new countdown first ticks the text is empty, so nothing of the 125 hours may
    // linger.
    EXPECT_EQ(TextOf("TexFour"), "");
    // Each round lasts one second in all. The looks fall at 0.8, 1.8 and 2.8 seconds, clear of the
    // full seconds at which the text changes.
    for (const char* text : {"00:00:02后消失", "00:00:01后消失", ""}) {
        StepSeconds(0.8f);
        EXPECT_EQ(TextOf("TexFour"), text);
        StepSeconds(0.2f);
    }
}

TEST_F(ItemPopupTest, APieceOfEquipmentNamesTheScopeOfItsSet) {
    // A dreamland outranks the faction given beside it, one faction alone gives its own name, and
    // two give the word for general use.
    const std::pair<const char*, std::string> cases[] = {
        {R"("dreamland": 2, "faction": "1")", TplDreamland::GetTpl(2)->name},
        {R"("faction": "1")", KLangeage::TranHeroFactionToStr(eHeroFaction{1})},
        {R"("faction": "1|2")", "通用"},
    };
    for (const auto& [limits, scope] : cases) {
        // Reusing id 1 replaces the set of the round before, so the row must be in place before
        // GetTpl reads it. The doubled braces are fmt's way of writing literal ones; the single
        // pair takes the limits.
        AddRows(eTplType::Suit,
                fmt::format(R"([{{"id": 1, "name": "灯", "slot1": 2001, "slot2": 2002, {}}}])", limits));
        popup.ShowInfo(Piece(*TplSuit::GetTpl(1), 3));
        EXPECT_THAT(TextOf("Three/node/TexTwo"), StartsWith("套装:灯(" + scope + ")\r\n部位:"));
    }
    EXPECT_EQ(TextOf("texLevel"), "属性 Lv.3");
    // The 2 counts the slots of the row, 2001 and 2002. Merely showing a piece adds nothing to the
    // 0.
    EXPECT_EQ(TextOf("texFourName"), "灯(0/2)");
}

TEST_F(ItemPopupTest, TheDailyDreamlandStandsAloneAndHandsOnItsRecord) {
    const auto daily = MakeShared<DailyDreamlandModel>();
    daily->Seed = 7;
    Shared<DailyDreamlandModel> handed;
    // Status 1 leaves no try for today and status 0 leaves one. With 0 last, the tap after the
    // loop meets a popup that has a try left.
    for (const int status : {1, 0}) {
        daily->Status = status;
        // The potion in between makes the popup switch both ways: the daily section has to
        // displace another one, and in the second round has to give way itself.
        popup.ShowInfo(Item(kPotion));
        EXPECT_EQ(VisibleSections(), "One");
        popup.ShowDaily(1, daily, Unowned([&](Shared<DailyDreamlandModel> record) { handed = record; }));
        EXPECT_EQ(VisibleSections(), "Daily");
        EXPECT_EQ(TextOf("texDesc"), status == 0 ? "今日剩余次数：1" : "今日剩余次数：0");
    }
    // The record's seed of 7 is also the one that Map sets, so both must yield the same
    // description, that of a purple map.
    EXPECT_EQ(TextOf("TexTwo"), Map(Purple, 1)->GetDesc());
    Settle();
    Tap("BtnDailyEnter");
    EXPECT_EQ(handed, daily);
}

TEST_F(ItemPopupTest, TheLongestTextsOfTheSampleFitTheScreen) {
    const auto expectFit = [](const std::string& name) {
        const Ref<Node> panel = Find("EquipItemCommonUICtr");
        // No frame passes between ShowInfo and the measuring, so the layout is rebuilt by hand;
        // otherwise the size might still belong to the good before.
        KExtend::ForceRebuildLayoutImmediate(panel);
        EXPECT_LE(panel->GetSize().y, 740) << name;
        for (const auto& text : panel->GetComponentsInChildren<Text>()) EXPECT_TRUE(text->Fits()) << text->GetText();
    };
    for (const auto& row : TplItem::GetAll()) {
        popup.ShowInfo(Item(row->id));
        expectFit(row->name);
    }
    for (const auto& suit : TplSuit::GetAll()) {
        popup.ShowInfo(Piece(*suit, 5));
        expectFit(suit->name);
    }
    // Sixty seeds spread over six ids give each id ten: seeds 0, 6, 12 and so on all use id 1.
    // Both fields are set before ShowInfo, which draws the description from them.
    for (int seed = 0; seed < 60; ++seed) {
        const auto map = Map(Orange, 5);
        map->Tid = 1 + seed % 6;
        map->Seed = seed;
        popup.ShowInfo(map).GetUI()->SetMapEnter(nullptr);
        expectFit(map->GetDesc());
    }
}

TEST_F(ItemPopupTest, TheRewardPanelNamesItsGoodAndExplainsItOnATap) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_DreamAndGame::GoodShowUICtr, {Item(kPotion, 2)});
    Settle();
    EXPECT_EQ(TextOf("texGoodName"), "小瓶体力药水");
    Tap("imgBg");
    EXPECT_TRUE(Shows(TplItem::GetTpl(kPotion)->desc));
}

using BagPaneTest = GoodsTest;

TEST_F(BagPaneTest, OnlyUsableGoodsOfferTheButtonAndGoodsWithoutARowStillShow) {
    const auto pane = Make<GameBagLeftUICtr>(eABType::GamePrefab, "GameBagLeftUICtr");
    // The pane is made straight from its prefab, so the test itself calls Init before the first
    // ShowInfo and End after the last.
    pane->Init();
    pane->ShowInfo(Item(kPotion, 5));
    EXPECT_TRUE(Find("btnUse"));
    EXPECT_EQ(TextOf("TexCount"), "5");

    // An id without a row in the tables: the potion's button has to go, yet the line with the
    // quality is still written.
    pane->ShowInfo(Item(999'999));
    EXPECT_FALSE(Find("btnUse"));
    EXPECT_TRUE(Shows("品质:"));
    pane->ShowInfo(Item(kCard));
    EXPECT_EQ(TextOf("TexOne"), Item(kCard)->GetTplCard()->name);

    pane->ShowInfo(Item(TplItem::heroReelId));
    EXPECT_FALSE(Find("btnUse") || Find("TexCount"));
    pane->End();
}

class TooltipTest : public GoodsTest {
protected:
    /// In the canvas's units, from the middle of the screen.
    static Rect Body() {
        const Ref<Node> body = Find("SkillInfoDescUICtr/parent");
        // The rect is relative to the node's own origin, so the position is added to both corners.
        // Scale is not taken into account.
        return {body->GetLocalPosition() + body->GetRect().min, body->GetLocalPosition() + body->GetRect().max};
    }
    static Ref<Text> Words() { return Find("parent/texDesc")->GetComponent<Text>(); }
};

TEST_F(TooltipTest, ATextHangsBelowItsPointInABodyOfItsSizeUntilATapElsewhere) {
    SkillInfoDescUICtr::OpenInfo("1", {}, {30, -20});
    EXPECT_EQ(Words()->GetText(), "1");
    EXPECT_EQ(Words()->GetAlign(), TextAlign::Center);
    // The body is 50 wider than its words and centred on the point, so its right edge lies half
    // that width beyond 30. Its top edge is the point's own height, -20.
    EXPECT_NEAR(Body().max.x, 30 + (Words()->GetPreferredWidth() + 50) / 2, 0.01f);
    EXPECT_NEAR(Body().max.y, -20, 0.01f);

    SkillInfoDescUICtr::OpenInfo("队伍的气血是三位侠客之和，再加上神兵与天赋的加成。", {}, {});
    EXPECT_EQ(Words()->GetAlign(), TextAlign::Left);
    EXPECT_EQ(Words()->GetLineCount(), 2);
    // A long text is wrapped instead of widening the body further: at 370 wide and centred on 0,
    // it ends at 185.
    EXPECT_NEAR(Body().max.x, 185, 0.01f);
    // The top lies at 0, so the bottom is the negative height, which is that of the words plus 78.
    EXPECT_NEAR(Body().min.y, -(Words()->GetPreferredHeight() + 78), 0.01f);
    EXPECT_FALSE(Find("btnUse"));

    TapAt({500, 200});
    EXPECT_FALSE(Find("SkillInfoDescUICtr"));
}

TEST_F(TooltipTest, ItStaysOnTheScreenAlsoWhenItIsWidened) {
    // The point lies by the lower right corner, where the canvas ends at 667 and -375. Widened to
    // 370, the body must be pushed back until its right edge meets 667, which puts the left one at
    // 297.
    SkillInfoDescUICtr::OpenInfo("角落", Screen::ScreenToWorld({1330, 4}), {})->SetMapDescExtra();
    EXPECT_NEAR(Body().min.x, 667 - 370, 0.5f);
    EXPECT_NEAR(Body().min.y, -375, 0.5f);
}

TEST_F(TooltipTest, AWeaponCanBeUsedOnlyWhileItIsOwnedAndReady) {
    // Looks for the button while the callback runs; "closed" means that the tooltip went away
    // first.
    SkillInfoDescUICtr::OpenInfo(1, {}, Unowned([this] { notes += Find("btnUse") ? "open" : "closed"; }));
    EXPECT_NEAR(Body().min.y, 70, 0.01f);
    Tap("btnUse");
    EXPECT_EQ(notes, "closed");

    player.weapons.GetWeapon(1)->curCdCool = 2;
    SkillInfoDescUICtr::OpenInfo(1, {}, Note("used"));
    EXPECT_THAT(Words()->GetText(), HasSubstr("\r\n冷却时间:2场战斗"));
    // With the cooldown line added and the button gone, the body reaches down to 10 instead of the
    // 70 of the ready weapon.
    EXPECT_NEAR(Body().min.y, 10, 0.01f);
    EXPECT_FALSE(Find("btnUse"));

    // The account has no weapon 2, so there is neither a text nor a button, even though a callback
    // is passed.
    SkillInfoDescUICtr::OpenInfo(2, {}, Note("used"));
    EXPECT_EQ(Words()->GetText(), "");
    EXPECT_FALSE(Find("btnUse"));
}

}  // namespace
}  // namespace selvarn
