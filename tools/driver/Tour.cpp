/*
 * Plays the game by short scripts and gathers pictures of its panels. Play hands each script to
 * RunScript, and between scripts the visits call the client or edit the player on the server to
 * stage what taps alone would not reach. The visits share the running game and little else: each
 * goes on from the screen that the last one left, or begins with a restart and a login. TakeTour
 * fixes their order and at the end asks the album which panels have no picture. An error in a
 * script is thrown through all of this and ends the tour.
 */
#include "tools/driver/Tour.h"

#include <sstream>

#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/BuffTool.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/GameHeroInfoUICtr.h"
#include "client/heroes/detail/HeroLevelUICtr.h"
#include "client/heroes/detail/HeroUpgradeShow.h"
#include "client/heroes/list/HeroShowUICtr.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/robot/RobotMng.h"
#include "client/robot/battle/result/RobotLoserUICtr.h"
#include "client/robot/battle/result/RobotWinUICtr.h"
#include "client/screens/battle/hand/ZhenFaSelectUICtr.h"
#include "client/screens/battle/popups/BuffConUICtr.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/dreamland/events/SelectEquipUICtr.h"
#include "client/screens/dreamland/lobby/FirstPassDreamUICtr.h"
#include "client/services/GetNormalRewardUICtr.h"
#include "client/store/ApLessUICtr.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/RobotEnums.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "client/ui/dialogs/SystemShowUICtr.h"
#include "client/ui/panels/KUISingleton.h"
#include "server/TemporaryServer.h"
#include "server/storage/Player.h"
#include "tools/driver/Driver.h"
#include "tools/driver/DriverAccount.h"
#include "tools/driver/RobotShortcuts.h"
#include "tools/driver/RunShortcuts.h"
#include "tools/driver/Script.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

// Of the sample game.
constexpr int kLastDreamId = 6;
constexpr int kHeroId = 22;
constexpr int kOwnedHeroId = 1;
constexpr int kFormationCardId = 1001;
// VisitMap spawns four pieces in a row from here, 2001 to 2004.
constexpr int kFirstPieceId = 2001;
constexpr int kHerbId = 1001;
constexpr int kClawsId = 4;
constexpr int kBuffIds[] = {100, 900, 1100};

// Must stay valid JSON, since VisitMenu parses it before the server broadcasts it.
constexpr const char* kNotice =
    R"({"RollingMsg":{"Message":"青竹居今夜三更打烊整修，各位早些歇息。","EndTime":4000000000}})";

// Keeps no state of its own beyond the driver. What a visit may assume is decided by the screen on
// which the previous one stopped, so moving a call or a tap can break the visits after it.
class Tour {
public:
    explicit Tour(Driver& driver) : driver(driver) {}

    void VisitLogin() {
        Play(R"(wait LoginUICtr/btnEnter
                picture LoginUICtr title
                tap LoginUICtr/btnEnter)");
        Picture("ActivityUICtr");
        // The closing restart and login bring up the main menu, on which VisitMenu starts.
        Play(R"(tap ActivityUICtr/btnClose
                picture LoginUICtr account
                tap btnServerSelect
                picture ServerSelectUICtr
                restart
                login)");
    }

    void VisitMenu() {
        // Taps on btnChange come in pairs throughout this method: one turns the menu to its other
        // side, the next turns it back. The buttons tapped in between are looked for on the side
        // that is up, so a new detour needs both taps. The steps give the menu time to turn.
        Play("picture MainMenuUICtr dreamlands\n tap btnChange\n step 1\n picture MainMenuUICtr city\n tap btnChange");
        Play("step 1\n tap MainMenuUICtr/imgHead\n picture SettingUICtr");
        // SettingUICtr stays open beneath these three popups, and the CloseTop after them closes
        // it.
        Peek("tap btnChangeName", "SettingChangeNameUICtr");
        Peek("tap btnChangeIcon", "SettingChangeIconUICtr");
        Peek("tap btnReward", "InputPanelCtr");
        CloseTop();
        Peek("tap btnHero", "AllHeroUICtr");
        VisitHero();
        Peek("tap btnArmy", "GameArmyUICtr");
        Peek("tap btnEmail", "EmailUICtr");
        Peek("tap btnVip", "GameVipUICtr");
        Play("tap btnChange\n step 1");
        Peek("tap btnShop", "ShopUICtr");
        Peek("tap btnTask", "TaskUICtr");
        Play("tap btnChange\n step 1");
        Peek("tap btnAchieve\n step 1", "AchieveUICtr");
        Peek("tap btnBag", "GamePageUICtr");
        VisitServices();
        Play("tap btnChange\n step 1\n tap btnWeapon\n picture GameWeaponUICtr");
        Peek("tap WeaponItem[1]/goOpen", "GameWeaponInfoUICtr");
        CloseTop();
        Play("tap btnShiBei\n picture GameShiBeiUICtr cards\n tap BtnTwo\n step 1\n picture GameShiBeiUICtr study");
        CloseTop();
        Play("tap btnChange\n step 1");

        // From here on panels are opened by direct calls with made-up contents, where the game
        // would show them after a purchase, a reward or a lack of something. Each Peek closes its
        // panel again, so VisitStore finds the menu uncovered.
        const auto herbs = MakeShared<JsonItemModel>(kHerbId, 3);
        HeroShowUICtr::ShowNormal(kHeroId);
        Peek("step 3", "HeroShowUICtr");
        GetNormalRewardUICtr::NormalShowInfo({herbs, MakeShared<JsonItemModel>(1, 100)}, {}, {});
        Peek("step 1", "GetNormalRewardUICtr");
        KUISingleton::Instance().OpenPopupNormal(KUIName_DreamAndGame::GoodShowUICtr, {herbs});
        // With no commands the picture is taken at once.
        Peek("", "GoodShowUICtr");
        ApLessUICtr::Show(MakeRunRequest(1), {}, {});
        Peek("", "ApLessUICtr");
        VisitStore();
        // The notice takes the same way as one from a running server, so the client needs the
        // following steps to receive and show it.
        driver.GetServer()->Broadcast("SendRollingMsgRes", Json::Parse(kNotice));
        Play("step 4\n picture ScrollMsgUICtr");
        // Stands last because it breaks the session. Waiting for shaolin makes sure that the menu
        // is back before the next visit taps on it.
        Play("server drop\n picture CommonSureUICtr\n tap BtnOne\n wait shaolin");
    }

    void VisitLibrary() {
        Play("tap btnChange\n step 1\n tap btnDraw\n picture DrawUICtr doors");
        Play("tap btnBuy\n picture ReelBuyUICtr");
        Peek("tap btnSee", "SeeHeroCardUICtr");
        Peek("tap btnDropRecord", "SeeDropRecordUICtr");
        // Closes ReelBuyUICtr, which stayed open beneath the two popups before.
        CloseTop();
        Play("tap btnHero\n wait DialogUICtr\n picture DrawUICtr room");
        // Leaves the room by starting afresh instead of finding the way back by taps.
        Play("restart\n login");
    }

    void VisitLobby() {
        // Who skips the tutorial has learnt what its battles teach.
        driver.GetServer()->EditPlayer(DriverAccount::kName,
                                       [](server::Player& player) { player.Teaching.front() = 1; });
        // The record was changed on the server, so the client logs in again to get it.
        Play("restart\n login\n tap shaolin\n picture DreamModelSelectUICtr");
        Play("tap btnTutrialModel\n picture DreamlandProgressRewardUICtr trials");
        CloseTop();
        Peek("tap btnChangeArmy", "ArmySelectUICtr");
        Peek("tap btnMapModel", "ItemSelectUICtr");
        Peek("tap btnMoreEvent", "DreamlandEventUICtr");
        Play("tap btnSuitView\n picture SeeSuitUICtr");
        Peek("tap SuitPreviewDisplay[1]/piece1", "EquipItemCommonUICtr");
        CloseTop();
        // Nothing is closed here on purpose of the order in TakeTour: the last tap leads into the
        // run, and VisitMap begins by waiting for its first panel.
        Play("tap BtnServer\n picture DreamlandProgressRewardUICtr\n tap DreamProgressGetItem0");
    }

    void VisitMachines() {
        Play("restart\n login\n machine\n step 2.5\n picture RobotBattlingUICtr");
        Peek("tap bottomleft/btnSkill[1]\n step 1", "RobotSkillUICtr");
        // The picture has to be taken between hold and release, while the finger is still down.
        Play("hold topleft/imgHead\n step 0.5\n picture RobotBuffConUICtr\n release");
        // Opened directly with a reward of its own, so neither result depends on how a fight goes.
        RobotLoserUICtr::Open({MakeShared<JsonItemModel>(kHerbId, 3)});
        Peek("step 1.5", "RobotLoserUICtr");
        RobotWinUICtr::Open(1, {MakeShared<JsonItemModel>(kHerbId, 3)}, {MakeShared<JsonEquipModel>(1)});
        // Unlike the loser's panel this one is left by its own button, because the next script
        // waits for btnExplore, to which that leads.
        Play("step 1.5\n picture RobotWinUICtr\n tap RobotWinUICtr/BtnSure");
        Play("wait btnExplore\n tap btnExplore\n step 3\n picture RobotMainUICtr\n machine beast\n step 2.5");
        Play("picture RobotBattlingUICtr beast\n restart\n login");
    }

    /// With something to show on each.
    void VisitMachineScreens() {
        driver.GetServer()->EditPlayer(DriverAccount::kName, [](server::Player& player) {
            player.Machine.Level = 8;
            // VisitMachineScreens shows this piece twice, as worn and in the first slot.
            player.Machine.Equip[0] = {.EquipId = kClawsId, .Quality = 3, .AddOnProp = {{9, 5}, {10, 3}, {11, 3}}};
            player.Machine.Hero1[0] = kOwnedHeroId;
            // Copies the worn piece, so this line must come after the one that fills Equip[0]. The
            // second slot gets a piece of the same EquipId with default values for the rest.
            player.Equips.SlotList = {{1, player.Machine.Equip[0]}, {2, {.EquipId = kClawsId}}};
        });
        // Logs in again so that the client works with the edited player.
        Play("restart\n login");
        EnterMachineMode(driver);
        // MachineUICtr stays open while its tabs are gone through, until the CloseTop after the
        // souls.
        Play("open MachineUICtr\n picture MachineUICtr properties\n tap BtnThree\n picture MachineUICtr equipment");
        Play("tap slot0\n picture RobotEquipInfoUICtr");
        Peek("tap btn2", "RobotEquipSelectUICtr");
        // Pictures the panel that slot0 opened above, now with the upgrade unfolded, and by
        // closing it uncovers MachineUICtr for the tap on BtnTwo.
        Peek("tap btnOpenUpgrade", "RobotEquipInfoUICtr");
        Play("tap BtnTwo\n picture MachineUICtr souls");
        Peek("tap RobotHeroItem[1]/GoodUICtr", "HeroWuHunUICtr");
        CloseTop();
        Peek("open RobotStarShow\n step 1", "RobotStarShow");
        Peek("open RobotLevelShow\n step 1", "RobotLevelShow");
        Play("open RobotPageUICtr\n step 1\n tap Btn4\n picture RobotPageUICtr");
        Peek("tap btnMoreDe", "MoreDecomposeUICtr");
        CloseTop();
        VisitArena();
        // Goes on from RobotSportsUICtr, which VisitArena leaves open.
        RobotMng::Instance().OpenSys(eRobotSys::Expedition, /*levelUp=*/false);
        Play("picture ExpeditionUICtr");
        Peek("tap ExpeditionUICtr/btnShop\n step 1", "RobotShopUICtr");
        Play("restart\n login");
    }

    void VisitArena() {
        // Both waits are needed: the opponents must be listed before one can be tapped, and
        // BtnSure appears some time after that tap.
        Play("tap btnSports\n step 1\n tap btnLeftInfo\n wait opponent1\n tap opponent1/btnSure\n wait BtnSure 120");
        Play("tap BtnSure\n picture RobotSportsUICtr");
        Peek("tap btnOrder\n step 1", "RobotOrderUICtr");
        Peek("tap btnRecord", "RobotRecordUICtr");
    }

    void VisitMap() {
        // Relies on the run that the last tap of VisitLobby began.
        Play("wait MapGuideHuoBanUICtr/btnOne\n picture MapGuideHuoBanUICtr");
        PassGreeting(driver);
        // Puts four pieces straight into the equipment of the run, since a run that has just begun
        // cannot be counted on to have found some. They have to be there before MapEquipPageUICtr
        // is opened below.
        for (int id = kFirstPieceId; id < kFirstPieceId + 4; ++id) {
            DreamPlayerMng::Instance().equipment.CheckAddEquip(MapEquipGenMng::Instance().SpawnEquip(id, id));
        }
        Play("step 3\n picture MapSelectUICtr");
        Peek("tap btnAtk", "SkillInfoDescUICtr");
        Peek("tap BtnEquip", "MapEquipPageUICtr");
        Play("tap BtnCards\n picture MapCardsPageUICtr");
        Peek("tap MapCardsPageUICtr/btnInfo[1]\n step 2", "BattleCardInfoUICtr");
        CloseTop();

        // The popups from here on belong to progress or luck in a run, so they are opened by hand,
        // one at a time, and the map is on top again after each.
        KUISingleton::Instance().OpenPopupNormal(KUIName_Dream::UpgradeUICtr);
        Peek("step 2", "UpgradeUICtr");
        SelectEquipUICtr::UpgeadeEquip(true, {});
        Peek("", "SelectEquipUICtr");
        SystemShowUICtr::Show(eTriggerGuideType::Equip, 0);
        Peek("step 1", "SystemShowUICtr");
        FirstPassDreamUICtr::Show(MakeShared<JsonItemModel>(kHerbId, 3), {});
        Peek("step 1", "FirstPassDreamUICtr");
    }

    void VisitEvents() {
        using enum eMapEventType;
        // Fighting and Boss are not in this list, because VisitBattles meets both of them and
        // plays them to an end.
        for (const eMapEventType kind : {Altar, TreasureBox, Stele, BusinessPeople, Corpse, Oblivion, ForgetWater, Cave,
                                         Hospital, MysteryMan, HeTong, Tent, MainHero}) {
            VisitEvent(kind);
        }
    }

    void VisitBattles() {
        MeetEvent(driver, eMapEventType::Fighting);
        Play("wait BtnEndRound\n step 3\n picture MapBattlingUICtr");
        // BattleCardInfoShowUICtr is pictured while the card is held, and the release comes before
        // the next panel is opened.
        Play("hold CardItem_1\n step 1\n picture BattleCardInfoShowUICtr\n release\n step 1");
        // `true` asks for the player's side and `false`, further down, for the other. The same
        // actor serves the formation and the list of buffs.
        const Ref<BattleActorCtr> team = DreamBattleMng::Instance().GetActorCtr(true);
        ZhenFaSelectUICtr::OpenZhenFa(MakeShared<CardModel>(kFormationCardId), team);
        Play("picture ZhenFaSelectUICtr\n tap ZhenFaSelectUICtr/btn1\n step 2");
        // Added before BuffConUICtr is opened on the team, with some steps between for the buffs
        // to take hold.
        for (const int buffId : kBuffIds) BuffTool::AddBuff(buffId, true);
        Play("step 3");
        BuffConUICtr::Open(team);
        Peek("", "BuffConUICtr");
        const Ref<KSkelPeopleCtr> foe = DreamBattleMng::Instance().GetActorCtr(false)->Figures().GetFirstOne();
        KUISingleton::Instance().OpenPopupNoMask(KUIName_Dream::BattlingPeopleUICtr, {foe, false});
        Peek("", "BattlingPeopleUICtr");
        // The way back to the map is walked by real taps: the win panel leads to the choice of a
        // card, and picking one ends the event. MeetEvent for the boss needs the map free again.
        Play(R"(battle win
                wait MapBattleWinUICtr/BtnSure
                step 2
                picture MapBattleWinUICtr
                tap MapBattleWinUICtr/BtnSure
                step 2
                picture BattleFindCardUICtr
                tap BattleFindCardUICtr/Bottom[1]
                step 5)");

        MeetEvent(driver, eMapEventType::Boss);
        Play("battle lose\n step 3\n picture MapBattleLoserUICtr");
        Play("tap MapBattleLoserUICtr/BtnTwo\n step 5\n picture EndDreamlandUICtr");
        // The number of taps is not fixed. After each one the top panel is looked at again, and
        // none is made once LoserSelectUICtr has come up.
        while (!IsOnTop("LoserSelectUICtr")) {
            Play("tap EndDreamlandUICtr/btnSure\n step 3");
        }
        Play("step 12\n picture LoserSelectUICtr");
    }

    /// Its map, its own event and its boss.
    void VisitDreamland(int dreamId) {
        // The run before may have stopped anywhere, so each dreamland starts from a new login.
        Play("restart\n login");
        StartRun(driver, MakeRunRequest(dreamId));
        // The id becomes a label of the picture, as in "MapSelectUICtr 3", which tells the
        // dreamlands apart although they share the panel.
        Play(fmt::format("step 3\n picture MapSelectUICtr {}", dreamId));
        VisitEvent(MapGenTool::GetSpecialEvent(dreamId));
        MeetEvent(driver, eMapEventType::Boss);
        Play(fmt::format("step 7\n picture MapBattlingUICtr {}", dreamId));
        // Gives up the run by losing to the boss. The screen on which this stops does not matter,
        // as the next call restarts.
        Play("battle lose\n wait MapBattleLoserUICtr/BtnTwo\n tap MapBattleLoserUICtr/BtnTwo\n step 5");
    }

private:
    void VisitServices() {
        Play("tap btnEvent\n picture EventUICtr notice");
        int tab = 1;
        for (const char* kind : {"sign-in", "top-ups", "spending", "packs", "heroes"}) {
            // The notice is pictured before the loop, so `tab` is raised before its use: "sign-in"
            // taps EventTab[2] and "heroes" EventTab[6]. The order of the labels must follow that
            // of the tabs.
            Play(fmt::format("tap EventTab[{}]/eventTabBtn\n picture EventUICtr {}", ++tab, kind));
        }
        CloseTop();
    }

    void VisitHero() {
        GameHeroInfoUICtr::ShowHero(kOwnedHeroId, /*canMai=*/true);
        Play("step 1\n picture GameHeroInfoUICtr");
        Peek("tap btnScore\n step 1", "ScoreUICtr");
        Play("tap BtnCard\n picture GameHeroInfoUICtr card");
        Play("tap BtnMai\n picture GameHeroInfoUICtr meridians\n tap Ren/point4");
        Play("picture MeridianOpenUICtr\n tap AllMaterial/material1\n picture MeridianOpenUICtr recipe");
        // Closes MeridianOpenUICtr, which was pictured twice. GameHeroInfoUICtr beneath it stays
        // open for the stories and is closed after them.
        CloseTop();
        Play("tap BtnStory\n picture GameHeroInfoUICtr stories");
        Peek("tap imgBigInfo", "HeroUpgradeUICtr");
        CloseTop();
        HeroUpgradeShow::Show(kOwnedHeroId, 4);
        Peek("", "HeroUpgradeShow");
        // Takes the counts from the player's own heroes, so the panel agrees with the account.
        const SoulCount souls = GamePlayerMng::Instance().heroes.GetZhanUpgradeInfo(kOwnedHeroId);
        HeroLevelUICtr::OpenInfo(kOwnedHeroId, souls.owned, souls.needed);
        Peek("", "HeroLevelUICtr");
    }

    void VisitStore() {
        Peek("tap btnFirstTopUp", "FirstTopUpUICtr");
        // TopupUICtr stays open for its four tabs, and GiftPackUICtr is opened and closed on top
        // of it.
        Play("tap btnStore\n picture TopupUICtr\n tap btn2\n picture TopupUICtr packs");
        Peek("tap TopupItem[3]/Image", "GiftPackUICtr");
        Play("tap btn3\n picture TopupUICtr offers\n tap btn4\n picture TopupUICtr skins");
        CloseTop();
    }

    void VisitEvent(eMapEventType kind) {
        MeetEvent(driver, kind);
        // The client says which panel belongs to the kind. The kind's name is added as a label, so
        // kinds that share a panel still get pictures of their own.
        Play(fmt::format("step 10\n picture {} {}", RunScreen::GetMapEventUIName(kind), EnumName(kind)));
        // Drops the event without playing it through, so that the next one can be met from the
        // map.
        RunScreen::Instance().CancelMapEvent();
        Play("step 1");
    }

    // Each call is a script of its own, so the line in an error counts from the start of that
    // string, not from the start of the tour.
    void Play(const std::string& script) {
        std::istringstream lines(script);
        RunScript(driver, lines, "the tour");
    }

    void Picture(std::string_view panel) { Play(fmt::format("picture {}", panel)); }

    void CloseTop() {
        KUISingleton::Instance().ClosePopupPanel(false);
        // Gives the game one frame to act on the closing before the next command looks at the
        // screen.
        driver.StepFrame();
    }

    /// Opens a popup by those commands, takes its picture and closes it again.
    void Peek(const std::string& script, std::string_view panel) {
        // The commands must leave `panel` as the uppermost popup and open just one, because a
        // single popup is closed afterwards.
        Play(script);
        Picture(panel);
        CloseTop();
    }

    Driver& driver;
};

}  // namespace

// VisitLobby, VisitMap, VisitEvents and VisitBattles share one run and must stay together in this
// order: the first begins it and the last loses it. The visits before them end on a fresh login.
void TakeTour(Driver& driver) {
    Tour tour(driver);
    tour.VisitLogin();
    tour.VisitMenu();
    tour.VisitLibrary();
    tour.VisitMachines();
    tour.VisitMachineScreens();
    tour.VisitLobby();
    tour.VisitMap();
    tour.VisitEvents();
    tour.VisitBattles();
    // Five more runs, 2 to 6.
    for (int dreamId = 2; dreamId <= kLastDreamId; ++dreamId) tour.VisitDreamland(dreamId);

    // Asked after the last visit, so that the error can name every panel without a picture at
    // once.
    const std::vector<std::string> missing = driver.GetAlbum().GetMissingPanels();
    if (!missing.empty()) throw Error("the tour leaves out {}", fmt::to_string(fmt::join(missing, ", ")));
}

}  // namespace selvarn
