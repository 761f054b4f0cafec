/*
 * Drives the page of dreamlands: which of them look open, which carry a reward dot or a daily
 * mark, and what a tap leads to. Init registers one entry per id with the base class and files its
 * two marks under the same id, so the loops from 1 to MaxDreamlandId can find everything by
 * number. A tap passes through DreamlandClick, which sends an open dreamland to OpenClick and a
 * locked one to NoOpenClick. Open states, the saved run and the daily challenge are read afresh
 * from GamePlayerMng; the page itself keeps the story position and the light-up timer.
 */
#include "client/screens/menu/MainMenuRightUICtr.h"

#include "client/core/KApp.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/run/RunEnd.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/screens/dreamland/lobby/DreamModelSelectUICtr.h"
#include "client/screens/dreamland/lobby/DreamlandEventUICtr.h"
#include "client/screens/dreamland/lobby/DreamlandProgressRewardUICtr.h"
#include "client/tables/KLangeage.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KButton.h"
#include "client/ui/KExtend.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "client/ui/dialogs/DialogMng.h"
#include "engine/base/Strings.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"

namespace selvarn {

SELVARN_COMPONENT(MainMenuRightUICtr);

namespace {

constexpr float kLightUpSeconds = 1;

}  // namespace

MainMenuRightUICtr::MainMenuRightUICtr() {
    // Told in this order by NoOpenClick, which also fills in the bracketed placeholder. The
    // placeholder is looked up as a text of its own, so a translated line must spell it exactly as
    // its own translation does.
    strNoLock = {I18n::GetText("少年的眼神越过[幻境名]向后望去，他什么也看不清。"),
                 I18n::GetText(" 少年也许有些好高骛远。"),
                 I18n::GetText("少年当下最重要的事，应该是通关[幻境名]。"),
                 I18n::GetText("少年反复尝试的耐心值得鼓励。"),
                 I18n::GetText("少年终于发现这么做是徒劳的，于是他回到了[幻境名]。"),
                 I18n::GetText("是的，水滴石穿，也许少年有一天能发现什么。加油吧，少年！")};
    strNoOpen = I18n::GetText(" 少年向下一个目的地走去，一条横幅拦住了他，上面龙飞凤舞地写着：“施工中”。");
}

void MainMenuRightUICtr::Init() {
    MainMenuTwoCommon::Init();
    // The child names are built from the stem: "huashan" needs the nodes "huashan", "imghuashan",
    // "texhuashan", "imghuashanDaily" and "imghuashanRedPoint".
    const auto add = [this](int id, const std::string& stem, std::string name, void (MainMenuRightUICtr::*click)()) {
        AddEntry(id, stem, "img" + stem, "tex" + stem, std::move(name), {this, click});
        dailyMarks.Add(id, GetImg("img" + stem + "Daily"));
        KTool::DoImgRedPoint(redPoints.Add(id, GetImg("img" + stem + "RedPoint")), false);
    };
    add(TplDreamland::ShaoLin, "shaolin", I18n::GetText("少林寺"), &MainMenuRightUICtr::BtnShaoLinClick);
    add(TplDreamland::HuaShan, "huashan", I18n::GetText("华山"), &MainMenuRightUICtr::BtnHuaShanClick);
    add(TplDreamland::DaMo, "damo", I18n::GetText("大漠"), &MainMenuRightUICtr::BtnDaMoClick);
    // The stem here differs from the id's name; it has to match the scene nodes, not the constant.
    add(TplDreamland::GuMu, "shandong", I18n::GetText("古墓"), &MainMenuRightUICtr::BtnShanDongClick);
    add(TplDreamland::BingHuoDao, "binghuodao", I18n::GetText("冰火岛"), &MainMenuRightUICtr::BtnBingHuoDaoClick);
    add(TplDreamland::ZhuLin, "zhulin", I18n::GetText("竹林"), &MainMenuRightUICtr::BtnZhuLinClick);

    HearEvent(KEventName::GuideEnd, {this, &MainMenuRightUICtr::GuideEndInfo});
}

void MainMenuRightUICtr::UpdatePanel() {
    MainMenuTwoCommon::UpdatePanel();
    // While the main menu's tutorial step runs, even open dreamlands look locked, which leaves
    // GuideEndInfo something to light up when the step ends.
    const bool revealed = !KGuideManager::Instance().Guiding(KGuideManager::guideMainMenuIndex, eTplType::Tutorial);
    OpenOrHide(revealed);
    // OpenOrHide has just set this plate by the open state. This call shows the first dreamland's
    // name whenever the tutorial is not holding it back, whatever that state is.
    ShowName(TplDreamland::ShaoLin, revealed);
}

void MainMenuRightUICtr::UpdateDreamlandEventState() {
    const bool marked = !KApp::IsGameType(eGameType::Version);
    const Shared<CacheDreamlandMapData> savedRun = GamePlayerMng::Instance().dreamlands.GetDreamlandMap();
    // The marks are dereferenced without a check, so Init must have added an entry for each id in
    // this range.
    for (int id = 1; id <= TplDreamland::MaxDreamlandId; ++id) {
        GetDreamImgRedPoint(id)->GetNode()->SetActive(marked && DreamHave(savedRun, id));
        getDreamImgDaily(id)->GetNode()->SetActive(marked && HasDailyChallenge(id));
    }
}

void MainMenuRightUICtr::OpenOrHide(bool show) {
    for (int id = 1; id <= TplDreamland::MaxDreamlandId; ++id)
        ShowOpen(id, show && GamePlayerMng::Instance().dreamlands.GetIsOpenDream(id));
}

bool MainMenuRightUICtr::dreamHaveById(int id) {
    return DreamlandEventUICtr::HaveInfo(id) || DreamlandProgressRewardUICtr::HaveInfo(id);
}

// With a saved run in dreamland 3, only id 3 goes on to the reward check; with no saved run, each
// id does.
bool MainMenuRightUICtr::DreamHave(const Shared<CacheDreamlandMapData>& savedRun, int id) {
    return (!savedRun || savedRun->dreamlandId == id) && dreamHaveById(id);
}

// Stops at the first dreamland with a reward. The daily challenge does not count here.
bool MainMenuRightUICtr::HaveInfo() {
    const Shared<CacheDreamlandMapData> savedRun = GamePlayerMng::Instance().dreamlands.GetDreamlandMap();
    for (int id = 1; id <= TplDreamland::MaxDreamlandId; ++id) {
        if (DreamHave(savedRun, id)) return true;
    }
    return false;
}

Ref<Image> MainMenuRightUICtr::GetDreamImgRedPoint(int id) const { return redPoints.GetOr(id); }

Ref<Image> MainMenuRightUICtr::getDreamImgDaily(int id) const { return dailyMarks.GetOr(id); }

void MainMenuRightUICtr::DreamlandClick(int id) {
    if (GamePlayerMng::Instance().dreamlands.GetIsOpenDream(id)) return OpenClick(id);
    NoOpenClick(id);
}

void MainMenuRightUICtr::OpenClick(int id) {
    // Until its end screen opens, a run that has been given up would still be offered.
    if (DreamMapMng::Instance().GetEnd().IsUnderway()) return;
    // Without a saved run there is nothing to ask, and the lobby opens at once.
    if (!GamePlayerMng::Instance().dreamlands.GetDreamlandMap()) return DreamModelSelectUICtr::ShowInfo(id, false);

    const Action<> resume(this, [] { KApp::Instance().EnterScene(eSceneType::Dream); });
    // Ends the run without a scene change, since the player is already in the menu, and leaves the
    // tapped id with the end object.
    const Action<> giveUp(this, [id] {
        DreamMapMng::Instance().GetEnd().EndDreamGame({.leavesScene = false});
        DreamMapMng::Instance().GetEnd().SetWantDreamId(id);
    });
    // Until the tutorial reaches kOver, the second choice gets an empty label and an empty action,
    // so the dialog offers nothing but resuming.
    const bool mayGiveUp = KGuideManager::Instance().GetCurProgress() >= GuideStage::kOver;
    const auto dialog = CommonSureUICtr::ShowInfo({.info = KLangeage::GetStr(KLangeage::Dream_ContineTitle),
                                                   .oneInfo = KLangeage::GetStr(KLangeage::Dream_Continu),
                                                   .delOne = resume,
                                                   .twoInfo = mayGiveUp ? KLangeage::GetStr(KLangeage::Dream_End) : "",
                                                   .delTwo = mayGiveUp ? giveUp : Action<>()});
    if (dialog) dialog->WarnOfTwo();
}

void MainMenuRightUICtr::NoOpenClick(int id) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const int top = player.dreamlands.GetMaxDreamlandId();
    // If the highest dreamland is 4 and it is open, a tap on 5 gets the notice about building
    // work. While 4 is still locked, 5 gets a story line like the rest.
    if (id > top && player.dreamlands.GetIsOpenDream(top)) return DialogMng::Instance().ShowInfo(strNoOpen);

    // The position is shared by the locked dreamlands. With six lines, the taps tell 0 to 5 in
    // turn and then repeat 5, so the index stays in range.
    std::string line = strNoLock.at(curIndex);
    if (curIndex + 1 < strNoLock.size()) ++curIndex;
    // If no row exists for the furthest open dreamland, the line is shown with its placeholder.
    if (const Shared<TplDreamland> reached = TplDreamland::GetTpl(player.dreamlands.GetDreamlandMaxOpenId()))
        line =
            ReplaceAll(line, I18n::GetText("[幻境名]"), KExtend::ChangeStrColor(reached->name, ColorConst::GreenLow));
    DialogMng::Instance().ShowInfo(line);
}

bool MainMenuRightUICtr::HasDailyChallenge(int id) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const Shared<DailyDreamlandModel> daily = player.dreamlands.GetDailyDreamland();
    if (!daily || daily->DreamlandId != id || !player.dreamlands.GetIsOpenDream(id)) return false;
    // Applies at exactly kOver: a dreamland that still has a tutorial to give holds its daily mark
    // back until the progress moves on.
    const bool teachingComesFirst =
        KGuideManager::Instance().GetCurProgress() == GuideStage::kOver && player.dreamlands.DreamlandHaveTutorial(id);
    // Strictly greater, so a dreamland standing at NormalProgress does not have the challenge yet.
    return player.dreamlands.GetDreamlandProgress(id) > TplDreamlandProgress::NormalProgress && !teachingComesFirst;
}

void MainMenuRightUICtr::BtnShaoLinClick() {
    // Taps are ignored until FinishLightingUp has cleared the timer, so the lobby cannot open in
    // the middle of the light-up.
    if (!twColor.IsActive()) DreamlandClick(TplDreamland::ShaoLin);
}

void MainMenuRightUICtr::BtnHuaShanClick() { DreamlandClick(TplDreamland::HuaShan); }

void MainMenuRightUICtr::BtnDaMoClick() { DreamlandClick(TplDreamland::DaMo); }

void MainMenuRightUICtr::BtnShanDongClick() { DreamlandClick(TplDreamland::GuMu); }

void MainMenuRightUICtr::BtnBingHuoDaoClick() { DreamlandClick(TplDreamland::BingHuoDao); }

void MainMenuRightUICtr::BtnZhuLinClick() { DreamlandClick(TplDreamland::ZhuLin); }

void MainMenuRightUICtr::GuideEndInfo(const Value& tableAndStep) {
    // The event carries the table type first and the step second; the ends of other tutorials are
    // ignored.
    const auto ended = tableAndStep.As<std::vector<int>>();
    if (ended.at(0) != ToInt(eTplType::Tutorial) || ended.at(1) != KGuideManager::guideMainMenuIndex) return;
    Tweens::Number(this, 0, 1, kLightUpSeconds,
                   {this, [this](float level) { GetBtn(TplDreamland::ShaoLin)->HaveColor(level); }})
        .SetEase(Ease::Linear);
    // Lasts as long as the colour tween, so the name and the dot follow once the picture has its
    // full colour.
    twColor = KTool::WaitTime(kLightUpSeconds, {this, &MainMenuRightUICtr::FinishLightingUp});
}

void MainMenuRightUICtr::FinishLightingUp() {
    twColor = {};
    ShowName(TplDreamland::ShaoLin, true);
    // Lit here directly; the next UpdateDreamlandEventState sets it by the rewards again.
    GetDreamImgRedPoint(TplDreamland::ShaoLin)->GetNode()->SetActive(true);
    KGuideManager::Instance().NextMainGuide();
}

}  // namespace selvarn
