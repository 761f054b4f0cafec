// The map, its cells and corners, the stage and the equipment page, in a real run.

#include "client/assets/KLoad.h"
#include "client/assets/KNormalAssetMng.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/battle/SkillModel.h"
#include "client/core/KEventName.h"
#include "client/core/KEventSingleton.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/dreamland/map/DreamlandUICtr.h"
#include "client/screens/dreamland/map/MapHeroMoreInfo.h"
#include "client/screens/dreamland/map/MapItemUICtr.h"
#include "client/screens/dreamland/map/MapSelectUICtr.h"
#include "client/screens/dreamland/map/WeaponItemUICtr.h"
#include "client/tables/KLangeage.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/goods/TplItem.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/panels/KUIName.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/render/Image.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/scene/Time.h"
#include "engine/text/Text.h"
#include "tests/journeys/RunTest.h"

namespace selvarn {
namespace {

using Kind = eMapEventType;
using State = eMapEventState;

// The helpers look up the map's widgets afresh on each call, so they follow a redraw. They need
// the map panel to be open, which is why each test starts a run first.
class MapViewTest : public RunTest {
protected:
    static Ref<MapSelectUICtr> View() {
        return KUISingleton::Instance().TryGetUI(KUIName_Dream::MapSelectUICtr).As<MapSelectUICtr>();
    }
    static Ref<MapItemUICtr> WidgetOf(const Shared<MapItemData>& cell) { return View()->GetItemUIByPos(cell->Pos); }
    // Figures hang under a parent of their own and are found by name. The result is empty if the
    // cell has no figure, and the tests use that as a check.
    static Ref<Node> FigureOf(const Shared<MapItemData>& cell) {
        return View()->GetPeopleParent()->Find("figure_" + cell->Pos.ToString());
    }
    /// Empty while it is hidden.
    static std::string SpriteOf(const Ref<Image>& image) {
        return image->IsActiveAndEnabled() ? image->GetSprite()->GetName() : "";
    }
    static std::string IconOf(const Shared<MapItemData>& cell) {
        return SpriteOf(WidgetOf(cell)->GetImg("btnEventType"));
    }
    // Light is the absence of the mask: a cell counts as lit when its widget gives nothing for
    // "mask".
    static bool IsLit(const Shared<MapItemData>& cell) { return !WidgetOf(cell)->GetOptionalGo("mask"); }

    // Sets the state without playing the event. The redraw has to follow, because the checks read
    // the widgets and not the cell's data.
    static void SetState(const Shared<MapItemData>& cell, State state) {
        cell->SetEventState(state);
        RunScreen::Instance().UpdateUIInfo();
    }
    /// Uses a new weapon of that kind, and tells whether it has begun to cool down.
    static bool Use(eWeaponType weapon) {
        // A new model is set for each use, so that a cooldown from earlier does not spoil the
        // answer. The third weapon widget is borrowed for whichever kind is tested.
        GamePlayerMng::Instance().weapons.SetWeapon(MakeShared<JsonWeaponModel>(ToInt(weapon), 1, 10));
        const auto widget = View()->GetGo<WeaponItemUICtr>("weapon3");
        widget->UpdateInfo(ToInt(weapon));
        widget->useWeapon();
        // Asked right after the use. A weapon that first needs a choice from the player answers
        // false here and cools down later.
        return GamePlayerMng::Instance().weapons.GetWeapon(ToInt(weapon))->HaveCd();
    }
    void TapCell(const Shared<MapItemData>& cell) { Run("tap " + cell->Pos.ToString() + "/btnEventType"); }
    /// Also puts away what the cell gives.
    void PickUp(const Shared<MapItemData>& cell) {
        TapCell(cell);
        Run("wait GetNormalRewardUICtr\n step 2");
        KUISingleton::Instance().GetCurTopPanel()->CloseSelf();
        driver.Step(4);
    }
};

TEST_F(MapViewTest, TheGridIsStaggeredAndEachPathIsDrawnOnce) {
    Start();
    const Vec2 origin = View()->GetTra("StartPos")->GetLocalPosition();
    // The first number of a position is the row, 75 high, and the second the column, 180 wide. {1,
    // 4} lies at 4 * 180 - 90 = 630 and 75, {2, 0} at -180 and 150, and {4, 3} at 3 * 180 = 540
    // and 300. So row 1 is moved left by half a column and row 2 by a whole one, while row 4
    // stands under row 0 again.
    const std::pair<MapItemPos, Vec2> places[] = {
        {{0, 0}, {0, 0}}, {{1, 4}, {630, 75}}, {{2, 0}, {-180, 150}}, {{4, 3}, {540, 300}}};
    for (const auto& [pos, place] : places) {
        const Vec2 jitter = View()->GetItemUIByPos(pos)->GetNode()->GetLocalPosition() - origin - place;
        // Cells may stand off the grid by -4 to 3 on each axis, so an exact comparison would fail.
        EXPECT_TRUE(jitter.x >= -4 && jitter.x <= 3 && jitter.y >= -4 && jitter.y <= 3) << pos.ToString();
    }
    EXPECT_FALSE(View()->GetItemUIByPos({0, 4}));
    EXPECT_FALSE(View()->GetItemUIByPos(MapItemPos::DefaultPos));

    int cells = 0;
    int paths = 0;
    for (const auto& [pos, cell] : Dream().GetFloor().GetMapInfo()) {
        cells += cell->Valid;
        // A path drawn by both of its cells would be counted twice and push the sum above the
        // cells less one. Twenty valid cells, for example, need 19 lines.
        for (const auto& line : WidgetOf(cell)->GetGo("NeighboursParent")->GetComponentsInChildren<Image>()) {
            paths += line->IsActiveAndEnabled();
        }
    }
    EXPECT_EQ(paths, cells - 1) << "the paths form a tree";
}

TEST_F(MapViewTest, ACellLooksLikeItsState) {
    Start();
    const auto cell = PlaceEvent(Kind::Fighting, 0, 3);
    // The icon comes with OpenHalf, the level and the light with Opened. Finishing changes the
    // icon to its " (2)" picture only when the cell can no longer be clicked.
    const struct {
        State state;
        const char* icon;
        const char* level;
        bool lit;
    } looks[] = {{State::NoOpen, "", "", false},
                 {State::OpenHalf, "Fighting", "", false},
                 {State::Opened, "Fighting", "3级", true},
                 {State::FinishSusCanClick, "Fighting", "3级", true},
                 {State::FinishSusNoClick, "Fighting (2)", "3级", true}};
    for (const auto& look : looks) {
        SCOPED_TRACE(EnumName(look.state));
        SetState(cell, look.state);
        EXPECT_EQ(IconOf(cell), look.icon);
        EXPECT_EQ(WidgetOf(cell)->GetTex("TexType")->GetText(), look.level);
        EXPECT_EQ(IsLit(cell), look.lit);
    }

    const auto hero = PlaceEvent(Kind::MainHero);
    const Ref<Node> figure = FigureOf(hero);
    ASSERT_TRUE(figure);
    EXPECT_EQ(IconOf(hero), "");
    EXPECT_EQ(SpriteOf(figure->Find("imgInfo")->GetComponent<Image>()), "titlewuxia");
    SetState(hero, State::FinishSusNoClick);
    driver.StepFrame();
    EXPECT_EQ(FigureOf(hero), figure) << "the same hero keeps his figure";
    EXPECT_FALSE(figure->Find("imgInfo")->IsActiveSelf());
}

TEST_F(MapViewTest, TheTombHidesItsCellsUntilTheBonfireIsSeen) {
    Start(TplDreamland::GuMu);
    const auto fight = PlaceEvent(Kind::Fighting);
    // In this land a fight and a hero show the same "wenh" picture, while the bonfire keeps its
    // own. The level is hidden too, since it would give the fight away.
    EXPECT_EQ(IconOf(fight), "wenh");
    EXPECT_FALSE(WidgetOf(fight)->GetGo("TexType")->IsActiveSelf());
    EXPECT_EQ(IconOf(PlaceEvent(Kind::MainHero)), "wenh");
    EXPECT_EQ(IconOf(PlaceEvent(Kind::Bonfire)), "Bonfire");

    // The entry in the history is enough to lift the cover, without playing the bonfire's event.
    // The cells show it after the next update.
    Team().history.OpBonfire(true);
    RunScreen::Instance().UpdateUIInfo();
    EXPECT_EQ(IconOf(fight), "Fighting");
    EXPECT_TRUE(WidgetOf(fight)->GetGo("TexType")->IsActiveSelf());
}

TEST_F(MapViewTest, TheLightStaysOnItsCellWhenTheWindowChangesItsShape) {
    Start();
    const Ref<Node> light = KTool::GetMaskUIRoot()->GetComponentInChildren<Image>()->GetNode();
    const auto locate = [&] { return View()->GetNode()->WorldToLocal(light->GetWorldPosition()); };
    for (const char* shape : {"2436x1125", "1334x1000", "800x1000"}) {
        Run(fmt::format("resize {}\n step 0.2", shape));
        // Where the light stands after the resize alone. The update that follows places it anew,
        // and the two positions must agree.
        const Vec2 kept = locate();
        RunScreen::Instance().UpdateUIInfo();
        EXPECT_THAT(kept, IsNear(locate().x, locate().y, 0.1f)) << shape;
    }
}

TEST_F(MapViewTest, AStepCostsFoodAndThenHealth) {
    Start();
    const int health = Team().numbers.GetMaxHp();
    // One food pays for one step: the herb brings it to 0 and health stays whole. The step after
    // that has to be paid with health.
    SetFood(1);
    const auto herb = PlaceEvent(Kind::Drug);
    PickUp(herb);
    EXPECT_EQ(herb->EventData->State, State::FinishSusNoClick);
    EXPECT_EQ(Team().supplies.GetFood(), 0);
    EXPECT_EQ(Team().numbers.GetCurHp(), health);

    TapCell(herb);
    EXPECT_EQ(Team().numbers.GetCurHp(), health) << "a used cell takes nothing";

    // In double precision, 5 % of 100 would be rounded up to 6.
    Team().ChangeProperty(ePlayerProperty::Hp, 100 - health);
    // ChangeProperty adds a difference, so 100 - health has brought the maximum to 100. Current
    // health is set separately, and the hungry step then takes 5% of 100 and leaves 95.
    Team().numbers.SetCurHp(100);
    PickUp(PlaceEvent(Kind::Ore));
    EXPECT_EQ(Team().numbers.GetCurHp(), 95);
    EXPECT_EQ(View()->GetTex("TexHp")->GetText(), "95/100");
    EXPECT_FLOAT_EQ(View()->GetImg("imgPlayerHp")->GetFillAmount(), 0.95f);
    EXPECT_THAT(MapSelectUICtr::GetFoodZeroDesc(), testing::EndsWith("5%）"));

    const auto last = PlaceEvent(Kind::Ore);
    // With 1 health left the step would kill, and this item fills the health to 100 instead. Only
    // one was given, so the same tap ends the run the second time.
    Team().bag.AddDreamItem(TplItem::shiziJia, 1);
    Team().numbers.SetCurHp(1);
    TapCell(last);
    EXPECT_EQ(View()->GetTex("TexHp")->GetText(), "100/100");
    Team().numbers.SetCurHp(1);
    TapCell(last);
    // Neither of the two deadly steps has used up the cell: its event does not start when health
    // runs out on the way.
    EXPECT_EQ(last->EventData->State, State::Opened);
    Run("wait EndDreamlandUICtr");
}

TEST_F(MapViewTest, AStrongerEnemyAsksFirstAndTheWalkCarriesTheForegroundIntoBattle) {
    Start();
    KGameSetupSingleton::Instance().setBattleSpeedUp(true);
    const int food = Team().supplies.GetFood();
    const auto cell = PlaceEvent(Kind::Fighting, 0, 5);
    TapCell(cell);
    // Declining must cost nothing. The food is taken once the fight is accepted.
    Run("wait @暂避锋芒\n tap @暂避锋芒\n wait-gone CommonSureUICtr");
    EXPECT_EQ(Team().supplies.GetFood(), food);

    const Ref<DreamlandUICtr> stage = RunScreen::Instance().DreamlandUICtr;
    const Ref<Node> foreground = stage->GetGo("font");
    TapCell(cell);
    Run("wait @战!\n tap @战!");
    EXPECT_EQ(Team().supplies.GetFood(), food - Team().supplies.GetCutFood());
    EXPECT_EQ(Time::GetScale(), 2);
    Run("wait MapBattlingUICtr");
    // The battle takes over the foreground node itself, not a copy. Cancelling has to hand it back
    // to the stage and set the time scale from 2 to 1, or the map would go on without its
    // foreground and at double speed.
    EXPECT_EQ(foreground->GetParent()->GetName(), "mapFont");

    RunScreen::Instance().CancelMapEvent();
    EXPECT_EQ(foreground->GetParent(), stage->GetSkelParent());
    EXPECT_EQ(Time::GetScale(), 1);
}

TEST_F(MapViewTest, ABeatenBossLeadsToTheNextFloor) {
    StartRun(driver, MakeRunRequest(1, 5));
    const auto boss = Dream().GetFloor().GetEndPointData();
    ASSERT_TRUE(FigureOf(boss));
    // Takes the place of a won fight. The figure has to go, and the way to the next floor to
    // appear, from the state alone.
    SetState(boss, State::FinishSusNoClick);
    driver.StepFrame();
    EXPECT_FALSE(FigureOf(boss));
    EXPECT_EQ(SpriteOf(WidgetOf(boss)->GetImg("imgNext")), "nextxiayiceng");
    Run("tap imgNextAnim\n step 5");
    EXPECT_THAT(View()->GetTex("TexDreamName")->GetText(), testing::EndsWith("·二层"));
    // The end point is asked for again, because boss still belongs to the floor that was left.
    EXPECT_TRUE(FigureOf(Dream().GetFloor().GetEndPointData()));
}

TEST_F(MapViewTest, TheStagePlacesBothSidesAndComesBackFromItsSlide) {
    Start(TplDreamland::HuaShan);
    const Ref<DreamlandUICtr> stage = RunScreen::Instance().DreamlandUICtr;
    const Ref<Node> root = stage->GetSkelParent();
    // The place depends on the index and on how many stand on that side: one person alone takes
    // Left2, the second of two Left3, and three reach from Left1 to Left3. For BB, index 2 is the
    // third point, and index 5 comes out at the first.
    const struct {
        ePointType type;
        int index, count;
        bool left;
        const char* point;
    } places[] = {{ePointType::People, 0, 1, true, "Left2"},    {ePointType::People, 1, 2, true, "Left3"},
                  {ePointType::People, 0, 3, true, "Left1"},    {ePointType::People, 2, 3, true, "Left3"},
                  {ePointType::People, 1, 3, false, "endMove"}, {ePointType::BB, 5, 1, true, "BBLeft1"},
                  {ePointType::BB, 2, 1, false, "BBRight3"}};
    for (const auto& [type, index, count, left, point] : places) {
        EXPECT_EQ(root->Find(point)->GetWorldPosition(), stage->GetPos(type, index, count, left)) << point;
    }
    // GetPosPoint answers in world space and endMove is read in the root's space, so the first is
    // converted before subtracting. The distance wanted is 1115 - 400 = 715.
    EXPECT_NEAR(root->WorldToLocal(stage->GetPosPoint(2, true)).x - root->Find("endMove")->GetLocalPosition().x,
                1115 - 400, 0.01);

    const Ref<Node> scenery = root->Find("snowMap");
    const Ref<Node> snow = stage->GetGo("xuehua");
    EXPECT_FALSE(snow->IsActiveSelf());
    Meet(Kind::Tent);
    // The event adds its tent behind the skeletons that are already on the stage, so it is the
    // last in the list.
    const Ref<KSkelNormalCtr> tent = root->GetComponentsInChildren<KSkelNormalCtr>().back();
    EXPECT_NEAR(tent->GetSkelPos(Space::World).x, stage->GetPosPoint(0, false).x, 0.01);
    EXPECT_EQ(root->GetLocalPosition().x, -90);
    EXPECT_TRUE(snow->IsActiveSelf());

    RunScreen::Instance().CancelMapEvent();
    driver.StepFrame();
    EXPECT_EQ(root->GetLocalPosition().x, 0);
    // A Ref turns empty when its object is destroyed, so this tells that the tent is gone and not
    // merely hidden.
    EXPECT_FALSE(tent);
    EXPECT_FALSE(snow->IsActiveSelf());
    EXPECT_TRUE(scenery) << "the scenery is kept";
}

TEST_F(MapViewTest, EveryDreamlandAndEveryKindOfCellHasItsPictures) {
    Start();
    const Ref<DreamlandUICtr> stage = RunScreen::Instance().DreamlandUICtr;
    for (const auto& land : TplDreamland::GetAll()) {
        // The land's pictures lie in its own bundle, which has to be loaded before the stage is
        // built from it.
        KNormalAssetMng::Instance().LoadAssetBundles({land->GetAssetBundleName()}, {}, {});
        driver.Step(0.2f);
        stage->InitMapInfo(land);
        driver.StepFrame();
        EXPECT_TRUE(stage->GetSkelParent()->Find(land->GetPrefabName()));
        // One stage is rebuilt for each land in turn. A foreground left over from the land before
        // would make this count 2.
        EXPECT_EQ(std::ranges::count(stage->GetSkelParent()->GetChildren(), "font", &Node::GetName), 1);
        for (const char* suffix : {"", "1", "2", "_bg"}) {
            EXPECT_TRUE(KLoad::LoadSprite(land->GetAssetBundleName(), "map" + land->prefabName + suffix));
        }
    }
    for (const Kind kind : EnumValues<Kind>()) {
        if (kind == Kind::None || kind == Kind::UserUpgrade || kind == Kind::Boss) continue;
        SCOPED_TRACE(EnumName(kind));
        EXPECT_TRUE(KLoad::LoadSprite(eABType::DreamSpriteEventIcon, EnumName(kind)));
        EXPECT_TRUE(KLoad::LoadSprite(eABType::DreamSpriteEventIcon, EnumName(kind) + " (2)"));
        // Relies on the order of the enum: a skeleton is wanted for kinds before Fighting that
        // have a screen of their own. "None" is the answer for a kind without one.
        if (kind < Kind::Fighting && RunScreen::GetMapEventUIName(kind) != "None") {
            EXPECT_TRUE(KLoad::LoadSDA(eABType::DreamSkel, KLangeage::TranInfoToStr(kind) + KTool::skelNameAdd));
        }
    }
}

TEST_F(MapViewTest, TheCornersComeBackHoweverOftenTheyWereHidden) {
    Start();
    // Hides twice in a row and changes direction after 0.3 s, so that a fade can begin before the
    // last has ended. If a half-faded alpha were kept as the normal one, the corners would come
    // back dim, and the check for exactly 1 would fail.
    for (const bool show : {false, false, true, false}) {
        View()->DoFade(show);
        driver.Step(0.3f);
    }
    Run("expect-hidden TexHp");
    View()->DoFade(true);
    driver.Step(1.1f);
    EXPECT_EQ(View()->GetTex("TexHp")->GetAlpha(), 1);
}

TEST_F(MapViewTest, HoldingThePortraitShowsTheTeamsCharacter) {
    Start();
    Team().heroes.ChangeCharacter(1, -2, eChange::Set);
    Team().heroes.ChangeCharacter(2, 7, eChange::Set);
    RunScreen::Instance().UpdateUIInfo();
    EXPECT_EQ(SpriteOf(View()->GetImg("imgChar")), "char09");
    // The sign picks the name: -2 on the first scale reads 混乱 -2, and must not appear as 守序 with a
    // minus.
    Run("hold imgChar\n expect 混乱 -2\n expect 善良 +7\n expect-not 守序 -\n expect 经验:0/");
    // The marker moves 10 for each point, so -2 stands at -20. It stops at 50, which is why 7 does
    // not reach 70.
    EXPECT_EQ(View()->GetGo("imgCharLine1")->GetAnchoredPosition().x, -20);
    EXPECT_EQ(View()->GetGo("imgCharLine2")->GetAnchoredPosition().x, 50);
    Run("release\n expect-hidden HeroMoreInfo");

    // A value of 1 is too small to be named in the popup, and it leaves the red picture off.
    Team().heroes.ChangeCharacter(1, 1, eChange::Set);
    Run("hold imgChar\n expect-not +1\n release");
    EXPECT_FALSE(View()->GetImg("imgCharRed")->IsEnabled());
    EXPECT_EQ(MapHeroMoreInfo::GetCharSprInfo(2, 0), "char01");
}

TEST_F(MapViewTest, TheMarkerOfAnOpenContractLeadsBackToItForFree) {
    Start();
    Run("expect-hidden leftTask");
    Team().history.AddTask(MakeShared<MapTaskModel>(-1, 2006));
    View()->UpdatePanel();
    // Taken before the tap, because walking to a cell costs food and opening the contract from its
    // marker must not.
    const int food = Team().supplies.GetFood();
    Run("tap leftTask/btnInfo\n wait MapHeTongUICtr");
    EXPECT_EQ(Team().supplies.GetFood(), food);

    Team().history.FinishHeTong();
    RunScreen::Instance().CancelMapEvent();
    Run("expect-hidden leftTask");
}

TEST_F(MapViewTest, AWeaponCoolsDownOnlyOnceItHasBeenUsed) {
    Start();
    const auto sword = GamePlayerMng::Instance().weapons.GetWeapon(1);
    Run("tap weapon1\n wait btnUse\n tap btnUse\n wait MapCardsPageUICtr");
    // Leaving the page without choosing a card does not count as a use, so the sword must still be
    // ready. The second visit goes through with 修炼, and only then does the cooldown start.
    KUISingleton::Instance().ClosePopupPanel(KUIName_Dream::MapCardsPageUICtr, true);
    EXPECT_TRUE(sword->CanUse());

    Run("wait weapon1\n tap weapon1\n wait btnUse\n tap btnUse\n wait MapCardsPageUICtr\n tap MapCard[1]");
    Run("wait @修炼\n tap @修炼\n wait weapon1");
    EXPECT_EQ(sword->curCdCool, 9);
    EXPECT_EQ(View()->GetTex("weapon1/TexCdCool")->GetText(), "9");
    EXPECT_TRUE(View()->GetImg("weapon1/ImgInfo")->GetMaterial());
}

TEST_F(MapViewTest, EachWeaponDoesWhatItSays) {
    Start();
    // Low starting values leave room for the gain: food goes from 2 to 7, so by 5, and health from
    // 10 to 24, so by 14.
    SetFood(2);
    EXPECT_TRUE(Use(eWeaponType::DaGou));
    EXPECT_EQ(Team().supplies.GetFood(), 7);
    Team().numbers.SetCurHp(10);
    EXPECT_TRUE(Use(eWeaponType::XiuHua));
    EXPECT_EQ(Team().numbers.GetCurHp(), 24);
    const int gold = Team().supplies.GetGold();
    EXPECT_TRUE(Use(eWeaponType::JinLun));
    EXPECT_EQ(Team().supplies.GetGold(), gold + 30);
    const auto cards = Team().deck.GetAllCards().size();
    EXPECT_TRUE(Use(eWeaponType::JinLin));
    EXPECT_EQ(Team().deck.GetAllCards().size(), cards + 1);
    EXPECT_FALSE(Use(eWeaponType::ShenHuo));
    EXPECT_TRUE(Use(eWeaponType::YuXiao));
    Run("wait MapEventTreasureBoxUICtr");
    // Puts the treasure box away, so that the next weapon is used from the open map again.
    RunScreen::Instance().CancelMapEvent();
    EXPECT_TRUE(Use(eWeaponType::XuanTie));
    EXPECT_FALSE(Team().equipment.GetHeroEquipped().empty());
}

TEST_F(MapViewTest, WeaponsShortenCooldownsOrForgetACard) {
    Start();
    const auto skill = Team().heroes.GetSkills().at(0);
    skill->SetCurCd(3);
    EXPECT_TRUE(Use(eWeaponType::BaWang));
    EXPECT_EQ(skill->GetCurCd(), 2);

    // Gives another weapon a cooldown of 3, which the one used next shortens to 2. The result is
    // read from the label, so the widget must be refreshed as well.
    GamePlayerMng::Instance().weapons.SetWeaponCd(1, 3);
    EXPECT_TRUE(Use(eWeaponType::FengHuang));
    EXPECT_EQ(View()->GetTex("weapon1/TexCdCool")->GetText(), "2");

    const auto cards = Team().deck.GetAllCards().size();
    // This weapon first asks which card to forget, so it is not cooling yet. Its cooldown is
    // checked again after the card has gone.
    EXPECT_FALSE(Use(eWeaponType::TuRong));
    Run("wait MapCard[1]\n step 0.6\n tap MapCard[1]\n wait @遗忘\n tap btnExtra\n wait @遗忘武学");
    EXPECT_EQ(Team().deck.GetAllCards().size(), cards - 1);
    EXPECT_TRUE(GamePlayerMng::Instance().weapons.GetWeapon(ToInt(eWeaponType::TuRong))->HaveCd());
}

TEST_F(MapViewTest, TheNoticeTellsOfTheMapsFeaturesAndOfStarving) {
    Start();
    // With no map feature and food in the bag there is nothing to tell, so the tap opens no
    // notice.
    Run("tap btnBoss\n step 0.5\n expect-hidden SkillInfoDescUICtr");
    SetAffixes({MapAffix::kFamine});
    // Both reasons are set up before the refresh, since a single notice has to carry the feature's
    // text and the 5% for starving.
    SetFood(0);
    View()->RefreshInfo();
    Run("expect-shown imgAffix\n tap btnBoss\n wait @地图特性\n expect 的5%");
    Run("expect " + TplMapAffix::GetTpl(MapAffix::kFamine)->desc);
}

TEST_F(MapViewTest, TheTutorialKeepsTheButtonsBackUntilItsStepBringsTheDecks) {
    Start();
    *KGuideManager::Instance().GetHelpInfo() = {};
    // The tutorial's record has just been reset to its default values, and the refresh makes the
    // buttons follow it.
    View()->RefreshInfo();
    Run("expect-hidden BtnResetMap");
    const Ref<Image> deck = View()->GetImg("BtnCards");
    EXPECT_EQ(deck->GetAlpha(), 0);

    KEventSingleton::Instance().RunEvent(KEventName::GuideStart, KGuideManager::cardEquipId);
    driver.Step(2.6f);
    EXPECT_EQ(deck->GetAlpha(), 1);
    // The step brings the deck button alone. The equipment button stays at 0, so the buttons are
    // not all released together.
    EXPECT_EQ(View()->GetImg("BtnEquip")->GetAlpha(), 0);
    Run("tap BtnCards\n wait MapCardsPageUICtr");
}

class EquipPageTest : public MapViewTest {
protected:
    /// The first hero wears both pieces of set 2, and the bag holds the helmet of set 3.
    EquipPageTest() {
        Start();
        for (const int itemId : {2006, 2007})
            Team().equipment.AddEquip(MapEquipGenMng::Instance().SpawnEquip(itemId, 1));
        // Goes into the bag without being worn, so hero 1 keeps the helmet of set 2 and the bag
        // list starts with one entry.
        Team().equipment.AddEquip(MapEquipGenMng::Instance().SpawnEquip(2011, 1), {.worn = false});
        Run("tap BtnEquip\n wait hero1/btnInfo");
    }

    // The button is looked for inside the popup, as the bare word could also match a text on the
    // page. The last wait makes sure that the page is back before the next choice.
    void Choose(const std::string& cell, const std::string& button) {
        Run("tap " + cell + "\n wait EquipItemCommonUICtr/@" + button + "\n tap EquipItemCommonUICtr/@" + button +
            "\n wait hero1/btnInfo");
    }
    static int HelmetOf(int hero) {
        const auto piece = Team().heroes.GetHero(hero)->GetEquip(eEquipPos::Helmet);
        return piece ? piece->Tid : 0;
    }
    // Looks at the panel on top, so the equipment page has to be open there. Children without a
    // skeleton are passed over, and a hidden glow adds 0.
    static int CountGlows() {
        int count = 0;
        for (const Ref<Node>& child : KUISingleton::Instance().GetCurTopPanel()->GetGo("Info")->GetChildren()) {
            if (const auto glow = child->GetComponent<KSkelNormalCtr>()) count += glow->GetShowOrHide();
        }
        return count;
    }
};

TEST_F(EquipPageTest, APieceGoesFromHeroToHeroThroughTheBag) {
    EXPECT_EQ(CountGlows(), 1);
    Choose("helmet/imgBg", "卸下");
    EXPECT_EQ(HelmetOf(0), 0);
    EXPECT_EQ(CountGlows(), 0);

    Run("tap hero2/btnInfo\n expect 苏晚棠");
    // The helmet just taken off lies second in the bag, behind 2011. Wearing it leaves one entry.
    // Each 替换 then swaps the worn helmet with that entry, so two of them bring 2006 back.
    Choose("dreamOn/imgBg[2]", "装备");
    EXPECT_EQ(HelmetOf(1), 2006);
    Run("expect-hidden dreamOn/imgBg[2]");
    Choose("dreamOn/imgBg", "替换");
    EXPECT_EQ(HelmetOf(1), 2011);
    Choose("dreamOn/imgBg", "替换");
    EXPECT_EQ(HelmetOf(1), 2006);
    EXPECT_EQ(Team().equipment.GetEquip(2006)->GetLevel(), 1) << "moving a piece is not finding it again";

    Run("tap togAuto");
    EXPECT_FALSE(Team().equipment.IsAutoEquip());
}

TEST_F(EquipPageTest, ChangingClothesNeverKills) {
    const auto wound = [] {
        // Raises the worn helmet by 50 health, recounts the team and then takes all but 1 health
        // away. Losing the helmet now lowers the maximum by more than the health that is left, yet
        // 1 must remain.
        Team().heroes.GetHero(0)->GetEquip(eEquipPos::Helmet)->hp += 50;
        Team().numbers.UpdateUserInfo();
        Team().numbers.ChangeCurHp(Team().numbers.GetCurHp() - 1);
    };
    wound();
    Choose("dreamOn/imgBg", "替换");
    EXPECT_EQ(Team().numbers.GetCurHp(), 1);
    // The helmet is looked up again inside, so this time the raised piece is the one that was
    // swapped in.
    wound();
    Choose("helmet/imgBg", "卸下");
    EXPECT_EQ(Team().numbers.GetCurHp(), 1);
}

}  // namespace
}  // namespace selvarn
