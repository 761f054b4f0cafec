/*
 * Runs a weapon's detail screen: it shows the weapon's properties and durability, lists what the
 * next star or a repair takes, and sends the request for either. Enter sets the weapon, and the
 * redraws read that one shared record. The tab handlers set isUpgrade, which decides both the
 * costs on show and the request that the confirm button sends. Answers pass through
 * UpdateWeaponInfo, which stores the new record in the account and then redraws from there.
 * Between answers a countdown gives back durability on the same record.
 */
#include "client/heroes/weapons/GameWeaponInfoUICtr.h"

#include <algorithm>

#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/RunIcons.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/KLangeage.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/tables/heroes/TplWeapon.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/messages/PropertyIcons.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Outline.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

// The ores on whose repairs a talent saves: three groups of three.
constexpr int kFirstDiscountedOre = 201;
constexpr int kLastDiscountedOre = 209;
constexpr int kOresPerGroup = 3;

// Init looks up this many rows in the template, so go1 to go4 and their images and texts have to
// exist there.
constexpr int kMostProperties = 4;
// reveTimer counts hours, so a value of 2 would make 7200 seconds for each point.
constexpr std::int64_t kSecondsPerPoint = JsonWeaponModel::reveTimer * 3600;
constexpr Color kGrey{0.5f, 0.5f, 0.5f, 1};

void ColorTab(const Ref<Text>& label, bool isChosen) {
    label->SetColor(isChosen ? kWhite : kGrey);
    if (const auto edge = label->GetNode()->GetComponent<Outline>()) edge->SetColor(isChosen ? kGrey : kWhite);
}

}  // namespace

SELVARN_COMPONENT(GameWeaponInfoUICtr);

// A missing record counts as star 0, so both it and an unforged weapon look up the costs of star
// 1; a weapon of star 2 looks up those of star 3. One that is full, or that has no row or no
// drawings, gives false.
bool GameWeaponInfoUICtr::CanUpgrade(int weaponId) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const Shared<TplWeapon> row = TplWeapon::GetTpl(weaponId);
    const Shared<JsonWeaponModel> owned = player.weapons.GetWeapon(weaponId);
    if (!row || (owned && owned->IsFull())) return false;

    const int star = owned ? owned->GetStar() + 1 : 1;
    const Shared<TplUpgradeStar> cost = TplUpgradeStar::GetTpl(star);
    const Shared<JsonItemModel> drawings = player.bag.GetWeaponItem(weaponId);
    // This check of cost has to stay ahead of the ores, because GetNeedOreCount reads the same row
    // without testing it.
    if (!cost || !drawings || drawings->Num < cost->weapon) return false;
    return std::ranges::all_of(
        row->ore, [&](int oreId) { return player.bag.GetGoodNum(oreId) >= GetNeedOreCount(star, oreId, false); });
}

int GameWeaponInfoUICtr::GetNeedOreCount(int star, int oreId, bool repair) {
    const Shared<TplUpgradeStar> cost = TplUpgradeStar::GetTpl(star);
    if (!repair) return cost->weaponOre;
    if (oreId < kFirstDiscountedOre || oreId > kLastDiscountedOre) return cost->weaponFix;
    // Whole-number division picks the group: ore 205 gives (205 - 201) / 3 = 1, the second
    // discount, and ore 209 gives 8 / 3 = 2, the third. The range check above keeps the index
    // within 0 to 2.
    const float discount =
        GamePlayerMng::Instance().talents.dealWeaponCutNum.at((oreId - kFirstDiscountedOre) / kOresPerGroup);
    return KTool::FloatCelling((1 - discount) * static_cast<float>(cost->weaponFix));
}

void GameWeaponInfoUICtr::ShowInfo(const Shared<JsonWeaponModel>& weapon) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Game::GameWeaponInfoUICtr, {weapon});
}

void GameWeaponInfoUICtr::Init() {
    KUIPanel::Init();
    btnUpgrade = InitBtnHaveSound("btnUpgrade", {this, &GameWeaponInfoUICtr::BtnUpgradeClick});
    btnFixup = InitBtnHaveSound("btnFixup", {this, &GameWeaponInfoUICtr::BtnFixupClick});
    InitBtnHaveSound("btnSure", {this, &GameWeaponInfoUICtr::BtnSureClick});
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    texUpgrade->SetText(I18n::GetText("强化"));
    texFixup->SetText(I18n::GetText("修理"));
    InitInfoShow();
    Hear(KNetName::CallBack::WeaponUpgradeRes, {this, &GameWeaponInfoUICtr::ResWeaponUpgrade});
    Hear(KNetName::CallBack::WeaponFixRes, {this, &GameWeaponInfoUICtr::UpdateWeaponInfo});
    Hear(KNetName::CallBack::ChangeDurabilityRes, {this, &GameWeaponInfoUICtr::UpdateWeaponInfo});
}

void GameWeaponInfoUICtr::InitInfoShow() {
    for (int number = 1; number <= kMostProperties; ++number) infos.emplace_back(*this, number);
    goodUiCtr = GetGo("info")->GetComponentsInChildren<GoodUICtr>(Search::All);
    for (const Ref<GoodUICtr>& cell : goodUiCtr) cell->Init(&GoodUICtr::NormalShowInfo);
    skelCtr = KSkelMng::Instance().GetNormalAnimObj(eABType::GameSkelCommon, "sb_sx_SkeletonData", GetGo("effect"));
}

void GameWeaponInfoUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    if (args.empty()) return CloseNow();
    model = args[0].As<Shared<JsonWeaponModel>>();
    UpdateInfo();
    // Opens on the upgrade tab; BtnUpgradeClick itself goes over to repair for a weapon that can't
    // rise further.
    BtnUpgradeClick();
}

void GameWeaponInfoUICtr::AccountReplaced() {
    // One that isn't forged has no record until the list gives it one.
    if (!GamePlayerMng::Instance().weapons.IsHaveWeapon(model->GetId())) return CloseNow();
    ShowOwned();
}

void GameWeaponInfoUICtr::OnApplicationPause(bool paused) {
    // The wait is worked out afresh from the clock on return, so time spent in the background
    // counts.
    if (!paused) UpdateTimer();
}

void GameWeaponInfoUICtr::UpdateInfo() {
    ShowAtNativeSize(imgIcon, model->GetNormalIcon());
    texBigName->SetText(model->GetName());
    texSmallName->SetText(model->GetName());
    texStar->SetText(fmt::format("Lv.{}", model->GetStar()));
    UpdateTexInfo();
    UpdateTimer();
}

void GameWeaponInfoUICtr::UpdateTexInfo() const {
    using enum ePlayerProperty;
    // Rows fill without gaps in the order of the list below: with Hp 0, Ap 1, Atk 5 and nothing
    // else, the first row shows Ap, the second Atk, and the other two are hidden. Positive values
    // past the fourth are dropped.
    std::size_t used = 0;
    for (const ePlayerProperty property : {Hp, Ap, Atk, Def, Food, Gold}) {
        const int value = model->GetProperty(property);
        if (value > 0 && used < infos.size()) infos[used++].ShowInfo(property, value);
    }
    for (; used < infos.size(); ++used) infos[used].Hide();
}

void GameWeaponInfoUICtr::UpdateDuInfo(const std::string& timeLeft) const {
    const std::string label = KExtend::ChangeStrColor(I18n::GetText("耐久度:"), ColorConst::Red);
    std::string text = fmt::format("{}{}{}{}/{}", model->GetBattingDesc(), KExtend::ChangeSize("\r\n\r\n", 10), label,
                                   model->Durability, JsonWeaponModel::MaxDurability);
    // The closing bracket is part of the translated piece, so a translation has to keep it.
    if (!timeLeft.empty()) text += fmt::format(" ({}{}", timeLeft, I18n::GetText("后恢复1点)"));
    texDesc->SetText(text);
}

void GameWeaponInfoUICtr::UpdateTimer() {
    if (!model || !GetNode()->IsActiveInHierarchy()) return;
    corWeapon.Stop();
    UpdateDuInfo("");
    // LastTime is the moment when the next point is due: 1000 against a clock of 940 leaves 60
    // seconds.
    const std::int64_t seconds = model->LastTime - KApp::GetNowTimeLong();
    // The server adds what is overdue.
    if (!model->isMaxDurablity() && seconds > 0)
        corWeapon.Start(*this, seconds, {this, &GameWeaponInfoUICtr::CountDown});
}

// Positive values only refresh the text. At zero the point is added to the record here, and
// LastTime moves on to one whole interval from now, so that a later UpdateTimer works out the same
// wait as the new countdown.
void GameWeaponInfoUICtr::CountDown(std::int64_t seconds) {
    if (seconds > 0) return UpdateDuInfo(KTool::TranTimeSpawnToStr(seconds));
    if (model->isMaxDurablity()) return UpdateDuInfo("");
    model->ChangeDurability(1);
    model->LastTime = KApp::GetNowTimeLong() + kSecondsPerPoint;
    corWeapon.Start(*this, kSecondsPerPoint, {this, &GameWeaponInfoUICtr::CountDown});
}

void GameWeaponInfoUICtr::BtnUpgradeClick() {
    if (model->IsFull()) return BtnFixupClick();
    updateBtnState(btnUpgrade);
    UpdateUpgradeInfo(true);
}

void GameWeaponInfoUICtr::BtnFixupClick() {
    updateBtnState(btnFixup);
    UpdateUpgradeInfo(false);
}

void GameWeaponInfoUICtr::updateBtnState(const Ref<Button>& tab) {
    tabs.Choose(tab);
    ColorTab(texUpgrade, tab == btnUpgrade);
    ColorTab(texFixup, tab == btnFixup);
}

void GameWeaponInfoUICtr::UpdateUpgradeInfo(bool upgrade) {
    isUpgrade = upgrade;
    const int star = model->GetStar();
    // An unforged weapon can only be forged and a full one only repaired, so the tabs show just
    // when there is a choice.
    const bool hasBoth = star > 0 && !model->IsFull();
    btnUpgrade->GetNode()->SetActive(hasBoth);
    btnFixup->GetNode()->SetActive(hasBoth);
    texSure->SetText(I18n::GetText(!upgrade ? "立即修理" : star < 1 ? "打造" : "升星"));
    // From star 2, an upgrade is priced by the row of star 3, a repair by that of star 2.
    DealNeedNum(upgrade ? star + 1 : star, !upgrade);
}

void GameWeaponInfoUICtr::DealNeedNum(int star, bool repair) const {
    std::vector<std::pair<int, int>> needs;
    if (!repair) needs.emplace_back(model->GetId() + TplWeapon::WeaponItemAdd, TplUpgradeStar::GetTpl(star)->weapon);
    for (const int ore : model->GetOre()) needs.emplace_back(ore, GetNeedOreCount(star, ore, repair));
    // Cells are reused between the tabs: with three ores, an upgrade fills four cells and a repair
    // three, and the rest are hidden.
    for (std::size_t i = 0; i < goodUiCtr.size(); ++i) {
        goodUiCtr[i]->ShowHide(i < needs.size());
        if (i < needs.size()) goodUiCtr[i]->ShowNeed(MakeShared<JsonItemModel>(needs[i].first, 1), needs[i].second);
    }
}

void GameWeaponInfoUICtr::BtnSureClick() {
    if (!isUpgrade && model->isMaxDurablity()) {
        return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("耐久度已满，无需修复"));
    }
    const char* request = isUpgrade ? KNetName::Require::WeaponUpgradeReq : KNetName::Require::WeaponFixReq;
    // Only the id goes out. The screen changes when the answer reaches the handlers that Init
    // registered.
    KNetMng::Instance().RequireInfo(request, Json::Object({{"WeaponId", model->GetId()}}), true);
}

void GameWeaponInfoUICtr::ResWeaponUpgrade(const Json& body) {
    UpdateWeaponInfo(body);
    if (skelCtr && GetNode()->IsActiveInHierarchy()) skelCtr->PlayAnim("sx", false);
}

void GameWeaponInfoUICtr::UpdateWeaponInfo(const Json& body) {
    const auto changed = body.Get<Shared<JsonWeaponModel>>("Weapon");
    if (!changed || !GetNode()->IsActiveInHierarchy()) return;
    // Stored first, because ShowOwned takes its record from the account and not from the answer.
    GamePlayerMng::Instance().weapons.SetWeapon(changed);
    if (changed->GetId() == model->GetId()) ShowOwned();
}

void GameWeaponInfoUICtr::ShowOwned() {
    // Not a copy, so that the list also sees the points that come back here.
    model = GamePlayerMng::Instance().weapons.GetWeapon(model->GetId());
    UpdateInfo();
    // Going through the tab handler refreshes the costs for the new star, and moves to repair when
    // that star was the last.
    if (isUpgrade) {
        BtnUpgradeClick();
    } else {
        BtnFixupClick();
    }
}

GameWeaponInfoUICtr::WeaponHelp::WeaponHelp(const KUIBase& panel, int number)
    : go(panel.GetGo(fmt::format("go{}", number))),
      imgInfo(panel.GetImg(fmt::format("img{}", number))),
      texName(panel.GetTex(fmt::format("tex{}Name", number))),
      texNum(panel.GetTex(fmt::format("tex{}Num", number))) {}

void GameWeaponInfoUICtr::WeaponHelp::ShowInfo(ePlayerProperty property, int value) const {
    go->SetActive(true);
    texNum->SetText(std::to_string(value));
    texName->SetText(KLangeage::TranInfoToStr(property));
    if (const Shared<Sprite> icon = PropertyIcons::Load(TranInfoSprInfo(property))) ShowAtNativeSize(imgInfo, icon);
}

std::string GameWeaponInfoUICtr::WeaponHelp::TranInfoSprInfo(ePlayerProperty property) {
    // The food of no particular dreamland.
    return property == ePlayerProperty::Food ? "foodMeat" : RunIcons::NameOf(property);
}

void GameWeaponInfoUICtr::WeaponHelp::Hide() const { go->SetActive(false); }

}  // namespace selvarn
