/*
 * Runs the achievement screen: tabs choose a type, and the lines and rewards are drawn from the
 * player's data in GamePlayerMng. Entering draws what is already held and then asks the server for
 * fresh data, whose reply is stored before everything is drawn again. A tap on a reached reward
 * goes from its item to BtnGetAchieve, and the server's answer arrives in CallBackGetReward. Init
 * must run before Enter, because it finds the tab button and the right-hand view that Enter uses.
 */
#include "client/services/achievements/AchieveUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/AchieveInfo.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/services/achievements/AchieveGetItemUICtr.h"
#include "client/services/achievements/AchieveRightUICtr.h"
#include "client/tables/KLangeage.h"
#include "client/tables/services/RewardRows.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr std::size_t kMostRewards = 8;

}  // namespace

SELVARN_COMPONENT(AchieveUICtr);

void AchieveUICtr::Init() {
    KUIPanel::Init();
    const auto bindTab = [this](const char* name, eAchieveType type) {
        const Ref<Button> button = GetGo<Button>(name);
        // The click keeps its own copies of button and type, since both are gone from the stack
        // once bindTab returns.
        InitBtnHaveSound(name, {this, [this, button, type] { ShowItemInfo(button, type); }});
        return button;
    };
    bindTab("btnHero", eAchieveType::Hero);
    bindTab("btnCard", eAchieveType::Card);
    bindTab("btnDreamland", eAchieveType::Dreamland);
    bindTab("btnWeapon", eAchieveType::Weapon);
    // This button alone is kept, because Enter selects its tab each time the screen opens.
    btnTongJi = bindTab("btnTongJi", eAchieveType::TongJi);
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});

    rightUICtr = GetGo<AchieveRightUICtr>("right");
    rightUICtr->Init();
    listGets.Init(GetGo("gridParent"), KLoad::LoadGo(eABType::GamePrefab, "achieveGetItem"),
                  {this, [this](AchieveGetItemUICtr& item, int) {
                       item.Init({this, &AchieveUICtr::BtnGetAchieve});
                   }});
    Hear(KNetName::CallBack::FetchAchieveAwardRes, {this, &AchieveUICtr::CallBackGetReward});
    Hear(KNetName::CallBack::GetAchieveRes, {this, &AchieveUICtr::CallBackGetAchieve});
}

void AchieveUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    ShowItemInfo(btnTongJi, eAchieveType::TongJi);
    UpdateInfo();
    KNetMng::Instance().RequireInfo(KNetName::Require::GetAchieveReq, {}, true);
}

void AchieveUICtr::AccountReplaced() {
    UpdateInfo();
    ShowLines();
}

void AchieveUICtr::ShowItemInfo(const Ref<Button>& button, eAchieveType type) {
    tabs.Choose(button);
    curType = type;
    ShowLines();
}

void AchieveUICtr::ShowLines() const {
    rightUICtr->UpdateInfo(curType, GamePlayerMng::Instance().achievements.GetAchievements(curType));
}

void AchieveUICtr::UpdateInfo() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const int points = player.model->AchievePoint;
    texNowPoint->SetText(std::to_string(points));
    auto rewards = player.achievements.GetAchieveInfo();
    // Cuts the local list and cannot lengthen it: 12 rewards become 8, while 3 stay 3.
    rewards.resize(std::min(rewards.size(), kMostRewards));
    listGets.Fill(rewards, [=](AchieveGetItemUICtr& item, const auto& reward) { item.ShowInfo(points, reward); });
}

void AchieveUICtr::BtnGetAchieve(int awardId) {
    // CallBackGetReward takes no id from the reply, so it is remembered here before the request
    // goes out.
    askedId = awardId;
    KNetMng::Instance().RequireInfo(KNetName::Require::FetchAchieveAwardReq, Json::Object({{"AwardId", awardId}}),
                                    true);
}

void AchieveUICtr::CallBackGetReward(const Json& body) {
    // A reply without a Result counts as 0 and so as a failure, which leaves the reward unmarked.
    if (body.GetOr("Result", 0) != 1) {
        KMoveInfoMng::Instance().ShowInfo(KLangeage::GetStr(KLangeage::Common_Error_GeFail));
        return;
    }
    // Must precede UpdateInfo, which reads the rewards from this same store.
    GamePlayerMng::Instance().achievements.SetAchieveState(askedId);
    UpdateInfo();
}

void AchieveUICtr::CallBackGetAchieve(const Json& body) {
    // A reply that comes after the screen was hidden is dropped; Enter asks again at the next
    // opening.
    if (!GetNode()->IsActiveInHierarchy()) return;
    GamePlayerMng::Instance().achievements.UpdtaeAchieveInfo(body.As<AchieveInfo>());
    UpdateInfo();
    ShowLines();
}

}  // namespace selvarn
