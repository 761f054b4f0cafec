/*
 * Keeps the current hero and tab, and passes them on to the two sides of the screen. Tab clicks
 * and changes of hero meet in `UpdateHeroInfo`, which refreshes the red dots and redraws both
 * sides. The left side gets that method as its callback, so leafing there moves the right side
 * along.
 */
#include "client/heroes/detail/GameHeroInfoUICtr.h"

#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/GameHeroLeftUICtr.h"
#include "client/heroes/detail/GameHeroRightMaiUICtr.h"
#include "client/heroes/detail/GameHeroRightStoryUICtr.h"
#include "client/heroes/detail/GameHeroRightUICtr.h"
#include "client/net/KNetName.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/json/Json.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(GameHeroInfoUICtr);

void GameHeroInfoUICtr::ShowHero(int heroId, bool canMai) {
    // `Enter` reads these two by position, so their order must match there.
    KUISingleton::Instance().OpenPopupNormal(KUIName_DreamAndGame::GameHeroInfoUICtr, {heroId, canMai});
}

bool GameHeroInfoUICtr::HaveInfo(int heroId) {
    return GameHeroRightMaiUICtr::ArmyHaveInfo(heroId) || GameHeroLeftUICtr::HaveInfo(heroId) ||
           GamePlayerMng::Instance().heroes.StroyCanGet(heroId);
}

void GameHeroInfoUICtr::Init() {
    KUIPanel::Init();
    leftUICtr = GetGo<GameHeroLeftUICtr>("Left");
    leftUICtr->Init({this, &GameHeroInfoUICtr::UpdateHeroInfo});
    rightUICtr = GetGo<GameHeroRightUICtr>("Right");
    rightUICtr->Init();

    btnInfo = InitBtnHaveSound("BtnInfo", {this, &GameHeroInfoUICtr::BtnInfoClick});
    btnCard = InitBtnHaveSound("BtnCard", {this, &GameHeroInfoUICtr::BtnCardClick});
    btnMai = InitBtnHaveSound("BtnMai", {this, &GameHeroInfoUICtr::BtnMaiClick});
    btnStory = InitBtnHaveSound("BtnStory", {this, &GameHeroInfoUICtr::BtnStoryClick});
    InitBtnHaveSound("BtnClose", {this, &KUIPanel::CloseSelf});
    for (const Ref<Image>& dot : {imgInfoRedPoint, imgMaiPoint, imgFour}) KTool::DoImgRedPoint(dot, false);
    Hear(KNetName::CallBack::FetchStoryAwardRes, {this, &GameHeroInfoUICtr::FetchStoryAwardRes});
}

void GameHeroInfoUICtr::End() {
    KUIPanel::End();
    rightUICtr->End();
}

void GameHeroInfoUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // Without arguments the panel keeps the hero it had and only redraws him. With them, the id
    // must be stored before `UpdatePanel`, which draws from `heroModelId`.
    if (!args.empty()) {
        heroModelId = args[0].As<int>();
        const bool canMai = args.at(1).As<bool>();
        // `goNormal` and `goNoMai` get opposite states, so just one of the two backgrounds shows.
        for (Node* part : {btnMai->GetNode(), btnStory->GetNode(), goNormal.Get()}) part->SetActive(canMai);
        goNoMai->SetActive(!canMai);
    }
    UpdatePanel();
}

void GameHeroInfoUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    // No button is chosen yet the first time, so this takes the path of a click, which can also
    // start the tutorial. Later updates call `BtnInfo` directly and do not start it.
    if (preHeroInfo == eBagType::None) return BtnInfoClick();
    BtnInfo(tabs.GetChosen(), preHeroInfo);
}

void GameHeroInfoUICtr::BtnInfoClick() {
    BtnInfo(btnInfo, eBagType::Info);
    // Asked after the tab is drawn, so the tutorial starts on a screen that already shows this
    // hero.
    if (GameHeroLeftUICtr::HaveInfo(heroModelId)) {
        KGuideManager::Instance().TriggerTutorial(eTplType::Tutorial_HeroUpgrade);
    }
}

void GameHeroInfoUICtr::BtnCardClick() { BtnInfo(btnCard, eBagType::Card); }

void GameHeroInfoUICtr::BtnMaiClick() { BtnInfo(btnMai, eBagType::Mai); }

void GameHeroInfoUICtr::BtnStoryClick() { BtnInfo(btnStory, eBagType::Story); }

void GameHeroInfoUICtr::BtnInfo(const Ref<Button>& tab, eBagType type) {
    // The meridians take the whole panel.
    leftUICtr->GetNode()->SetActive(type != eBagType::Mai);
    tabs.Choose(tab);
    // Must come before `UpdateHeroInfo`, which tells the right side which page to show from this
    // field.
    preHeroInfo = type;
    UpdateHeroInfo(heroModelId);
}

void GameHeroInfoUICtr::UpdateHeroInfo(int heroId) {
    // Stored first, because `UpdateRedState` reads the field and would otherwise set the dots for
    // the previous hero.
    heroModelId = heroId;
    UpdateRedState();
    leftUICtr->ShowHeroInfo(heroId);
    rightUICtr->ShowInfo(preHeroInfo, heroId);
}

void GameHeroInfoUICtr::UpdateRedState() {
    imgInfoRedPoint->GetNode()->SetActive(GameHeroLeftUICtr::HaveInfo(heroModelId));
    imgMaiPoint->GetNode()->SetActive(GameHeroRightMaiUICtr::ArmyHaveInfo(heroModelId));
    imgFour->GetNode()->SetActive(GamePlayerMng::Instance().heroes.StroyCanGet(heroModelId));
}

void GameHeroInfoUICtr::FetchStoryAwardRes(const Json& body) {
    if (body.Get<int>("Result") != 1) return;
    // The reward is recorded before the redraw below, which asks `StroyCanGet` again for the story
    // dot. A reply with another result leaves both the records and the screen as they are.
    GamePlayerMng::Instance().heroes.FetchStoryStroy(body.Get<int>("StoryId"));
    rightUICtr->FetchStoryAwardRes();
    // Also brings the player back to the stories if another tab was chosen in the meantime.
    BtnStoryClick();
    KGuideManager::Instance().CheckOpenRobot(0);
}

}  // namespace selvarn
