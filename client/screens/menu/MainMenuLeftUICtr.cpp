/*
 * Runs the half of the main menu that holds six buildings. UpdatePanel works out from the player's
 * goods and the tutorials which buildings are open, keeps that in dicLock, and sets the red dots.
 * A click first goes through TellIfLocked, which tells a short story in place of a closed
 * building; an open one leads to a scene or a panel. For the shop and the tasks a tutorial may
 * come in between, and then GuidexEnd opens the panel once its last step is done.
 */
#include "client/screens/menu/MainMenuLeftUICtr.h"

#include <algorithm>

#include "client/core/KApp.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/stele/ShiBeiCardUICtr.h"
#include "client/heroes/stele/ShiBeiStudyUICtr.h"
#include "client/heroes/weapons/GameWeaponInfoUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/ServiceRecords.h"
#include "client/robot/RobotMng.h"
#include "client/tables/TplTool.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplWeapon.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/KButton.h"
#include "client/ui/dialogs/DialogMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(MainMenuLeftUICtr);

// Each list is the story told when its building is clicked while closed, one entry to a line of
// dialogue.
MainMenuLeftUICtr::MainMenuLeftUICtr() {
    strDraw = {I18n::GetText("鲸背上的空中楼阁吸引住了少年的目光。"),
               I18n::GetText("少年使出梯云纵，腾空而起，十个呼吸后登上了楼阁。"),
               I18n::GetText("楼阁的大门少年推不开。"),
               I18n::GetText("从窗户往里望，少年看到了满楼的经书和卷轴，这应该是座图书馆。")};
    strShop = {I18n::GetText("商店老板拦住了试图走入的少年。"),
               I18n::GetText("“我们这儿只做有缘人的生意。”老板弹了弹手中的一叠入场券，如是说道。")};
    strShiBei = {I18n::GetText("巨大的石碑高耸入云，古老但没有一丝裂纹。"),
                 I18n::GetText("少年仰着脖子绕到石碑正面，这石碑上赫然写着三个大字：“地三鲜”。"),
                 I18n::GetText("少年靠得更近，终于发现一行隶书小字：“拓印天下武学，封印之物方见天日。”")};
    strAnim = {I18n::GetText("这是一座破旧的木牌坊，少年抬头看见牌坊上写了个“甲”字。"),
               I18n::GetText("少年认为这是一个线索，他在方圆十里找了三日，始终没有找到写有“乙”字的牌坊。")};
    strWeapon = {I18n::GetText("神兵阁的门一直紧锁着，少年在门口坐等了三日后终于无奈离开。"),
                 I18n::GetText("这三日内，少年数了无数次，神兵阁门前的十八般兵器的雕塑只有十七座，没有剑。")};
    strTask = {I18n::GetText("少年每天都会经过这座桥。"), I18n::GetText("桥上的行人很多，不时会有人扔几个铜钱到水里。"),
               I18n::GetText("“噗通，噗通。”每次铜钱落水时，少年总感觉水里有个影子在动。")};
}

void MainMenuLeftUICtr::Init() {
    MainMenuTwoCommon::Init();
    // Builds the node names from one stem: "Shop" gives btnShop, imgShopBg and texShopName.
    // Renaming one of these nodes in the layout breaks its entry.
    const auto add = [this](BuildingType building, const std::string& stem, std::string name,
                            void (MainMenuLeftUICtr::*click)()) {
        AddEntry(ToInt(building), "btn" + stem, "img" + stem + "Bg", "tex" + stem + "Name", std::move(name),
                 {this, click});
    };
    add(BuildingType::Draw, "Draw", I18n::GetText("图书馆"), &MainMenuLeftUICtr::BtnDrawClick);
    add(BuildingType::Shop, "Shop", I18n::GetText("商行"), &MainMenuLeftUICtr::BtnShopClick);
    add(BuildingType::ShiBei, "ShiBei", I18n::GetText("石碑"), &MainMenuLeftUICtr::BtnShiBeiClick);
    // The stem differs from the building's name here, since the nodes are called btnAnim,
    // imgAnimBg and texAnimName.
    add(BuildingType::Robot, "Anim", I18n::GetText("机关甲"), &MainMenuLeftUICtr::BtnAnimClick);
    add(BuildingType::Weapon, "Weapon", I18n::GetText("神兵"), &MainMenuLeftUICtr::BtnWeaponClick);
    add(BuildingType::Task, "Task", I18n::GetText("悬赏"), &MainMenuLeftUICtr::BtnTaskClick);

    // Only four buildings have a dot; the shop and the robots have none.
    for (const Ref<Image>& dot : {imgTaskRedPoint, imgWeaponPoint, imgDrawPoint, imgShiBeiPoint})
        KTool::DoImgRedPoint(dot, false);

    Hear(KNetName::CallBack::GetTaskRes, {this, &MainMenuLeftUICtr::CallBackTask});
    HearEvent(KEventName::GuideEnd, {this, &MainMenuLeftUICtr::GuidexEnd});
}

void MainMenuLeftUICtr::UpdatePanel() {
    MainMenuTwoCommon::UpdatePanel();
    // Refreshes the locks that the click handlers read, so a building opened since the last update
    // answers its next click.
    UpdateModelState();
    imgTaskRedPoint->GetNode()->SetActive(HaveTask());
    imgWeaponPoint->GetNode()->SetActive(HaveWeapon());
    imgDrawPoint->GetNode()->SetActive(HaveDraw());
    imgShiBeiPoint->GetNode()->SetActive(HaveShiBei());
}

// Needs the same good that opens the task building, so the dot cannot appear on a closed one.
// HaveWeapon and HaveShiBei repeat their buildings' conditions for the same reason.
bool MainMenuLeftUICtr::HaveTask() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    return player.news.GetTaskStates() && player.bag.HaveGood(TplItem::hetongShop);
}

bool MainMenuLeftUICtr::HaveShiBei() {
    return KGuideManager::Instance().IsOpenedGameSys(eTplType::Tutorial_ShiBei1) &&
           (ShiBeiStudyUICtr::HaveInfo() || ShiBeiCardUICtr::HaveInfo());
}

bool MainMenuLeftUICtr::HaveWeapon() {
    // The good is tested first, which spares the walk through the weapon table while the building
    // is closed. One weapon that can be upgraded is enough for the dot.
    return GamePlayerMng::Instance().bag.HaveGood(TplItem::obliShop) &&
           std::ranges::any_of(TplWeapon::GetAll(), [](const Shared<TplWeapon>& weapon) {
               return GameWeaponInfoUICtr::CanUpgrade(weapon->id);
           });
}

bool MainMenuLeftUICtr::HaveDraw() { return GamePlayerMng::Instance().bag.GetGoodNum(TplItem::heroReelId) > 0; }

// True as soon as one of the four dots would show, for a caller that wants a single sign for this
// whole side.
bool MainMenuLeftUICtr::HaveInfo() { return HaveTask() || HaveShiBei() || HaveWeapon() || HaveDraw(); }

// Despite its name, dicLock holds true for an open building. The click handlers and the look of
// the entry both follow from this call, so change the state only through it.
void MainMenuLeftUICtr::OpenOrCloseModel(BuildingType building, bool open) {
    dicLock.Set(building, open);
    ShowOpen(ToInt(building), open);
}

void MainMenuLeftUICtr::OpenPanel(KUIName_Game panel) { KUISingleton::Instance().OpenPopupNormal(panel); }

// The library has no condition. The shop, weapons and tasks each depend on a good in the bag, the
// stele and the robots on a tutorial that has been opened. A change to a condition here must also
// be made in the matching Have method.
void MainMenuLeftUICtr::UpdateModelState() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const KGuideManager& guide = KGuideManager::Instance();
    OpenOrCloseModel(BuildingType::Draw, true);
    OpenOrCloseModel(BuildingType::Shop, player.bag.HaveGood(TplItem::shenmiShop));
    OpenOrCloseModel(BuildingType::ShiBei, guide.IsOpenedGameSys(eTplType::Tutorial_ShiBei1));
    OpenOrCloseModel(BuildingType::Robot, guide.IsOpenedGameSys(eTplType::Tutorial_Robot));
    OpenOrCloseModel(BuildingType::Weapon, player.bag.HaveGood(TplItem::obliShop));
    OpenOrCloseModel(BuildingType::Task, player.bag.HaveGood(TplItem::hetongShop));
}

// Returns true when the click has been dealt with by the story, so the caller must stop. For an
// open building it shows nothing and returns false.
bool MainMenuLeftUICtr::TellIfLocked(BuildingType building, const Story& story) const {
    if (dicLock.GetOr(building)) return false;
    DialogMng::Instance().ShowInfo(story);
    return true;
}

void MainMenuLeftUICtr::BtnDrawClick() {
    if (TellIfLocked(BuildingType::Draw, strDraw)) return;
    KApp::Instance().EnterScene(eSceneType::Draw);
}

void MainMenuLeftUICtr::BtnShopClick() {
    if (TellIfLocked(BuildingType::Shop, strShop)) return;
    // When TriggerTutorial returns false the panel stays closed for now; GuidexEnd opens it after
    // the tutorial's last step. BtnTaskClick works the same way.
    if (KGuideManager::Instance().TriggerTutorial(eTplType::Tutorial_Shop)) OpenPanel(KUIName_Game::ShopUICtr);
}

void MainMenuLeftUICtr::BtnShiBeiClick() {
    if (TellIfLocked(BuildingType::ShiBei, strShiBei)) return;
    OpenPanel(KUIName_Game::GameShiBeiUICtr);
}

void MainMenuLeftUICtr::BtnAnimClick() {
    if (TellIfLocked(BuildingType::Robot, strAnim)) return;
    RobotMng::Instance().Enter();
}

void MainMenuLeftUICtr::BtnWeaponClick() {
    if (TellIfLocked(BuildingType::Weapon, strWeapon)) return;
    // The result is not used: the weapon panel opens at once either way, and so GuidexEnd has no
    // case for it.
    KGuideManager::Instance().TriggerTutorial(eTplType::Tutorial_Weapon);
    OpenPanel(KUIName_Game::GameWeaponUICtr);
}

void MainMenuLeftUICtr::BtnTaskClick() {
    if (TellIfLocked(BuildingType::Task, strTask)) return;
    if (KGuideManager::Instance().TriggerTutorial(eTplType::Tutorial_Task)) OpenPanel(KUIName_Game::TaskUICtr);
}

// The dot is set again after the news has taken the new tasks, because HaveTask reads its state
// from there.
void MainMenuLeftUICtr::CallBackTask(const Json& body) {
    GamePlayerMng::Instance().news.UpdateTaskInfo(body.Get<Shared<JsonTaskModel>>("TaskModel"));
    imgTaskRedPoint->GetNode()->SetActive(HaveTask());
}

// Expects two numbers, the tutorial's table and the step that ended; at() throws if the list is
// shorter.
void MainMenuLeftUICtr::GuidexEnd(const Value& tableAndStep) {
    const auto ended = tableAndStep.As<std::vector<int>>();
    const auto isLastOf = [&](eTplType table) {
        // Steps count from 1, so the last one equals the number of rows. In a table of 5 rows,
        // step 5 opens the panel and step 4 does not.
        return ended.at(0) == ToInt(table) && ended.at(1) == std::ssize(TplTool::Instance().GetTplDatas(table));
    };
    if (isLastOf(eTplType::Tutorial_Shop)) OpenPanel(KUIName_Game::ShopUICtr);
    if (isLastOf(eTplType::Tutorial_Task)) OpenPanel(KUIName_Game::TaskUICtr);
}

}  // namespace selvarn
