/*
 * Runs the map screen of a dream: it builds a grid of cell widgets once and fills it from the
 * current floor at each refresh. Init finds the widgets, binds the buttons, creates the cells and
 * subscribes to property events; End unsubscribes and ends the cells. Enter redraws cells,
 * weapons, pictures and tutorial buttons through RefreshInfo, while health, food, gold, power,
 * attack and defence are written by their own event handlers. The darkness over the map is
 * switched on in UpdatePanel and has to be switched off again in Exit and End.
 */
#include "client/screens/dreamland/map/MapSelectUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/MaterialTool.h"
#include "client/core/KApp.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/DreamTexts.h"
#include "client/dreamland/RunIcons.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/i18n/I18n.h"
#include "client/screens/dreamland/GMUI.h"
#include "client/screens/dreamland/map/GainFlights.h"
#include "client/screens/dreamland/map/MapHeroMoreInfo.h"
#include "client/screens/dreamland/map/MapItemUICtr.h"
#include "client/screens/dreamland/map/MapSelectAnimUICtr.h"
#include "client/screens/dreamland/map/MapTaskUICtr.h"
#include "client/screens/dreamland/map/WeaponItemUICtr.h"
#include "client/screens/dreamland/pages/MapCardsPageUICtr.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/PropertyIcons.h"
#include "client/ui/panels/KUIName.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "engine/base/Lists.h"
#include "engine/bundle/Template.h"
#include "engine/input/EventTrigger.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

/// Between the cells of a row, and between the rows.
constexpr Vec2 kCellSpacing{180, 75};
/// How far a cell may stray from the grid, so that the map looks drawn by hand.
constexpr int kJitter = 4;
/// Of a button that the tutorial brings in.
constexpr float kRevealSeconds = 2.5f;
constexpr float kAffixDimAlpha = 0.2f;
constexpr float kAffixPulseSeconds = 1;
/// Of the notice about affixes and starving, from its button.
constexpr Vec2 kNoticeOffset{100, -30};

/// The dreamland's own picture, or else the default one.
Shared<Sprite> LoadMapPicture(const TplDreamland& dreamland, const std::string& suffix) {
    // Each suffix is looked up by itself, so a dreamland may bring only some of its pictures. If
    // it has none for "1", that corner gets "mapshaolin1" while the others keep their own.
    const Shared<Sprite> own = KLoad::FindSprite(dreamland.GetAssetBundleName(), "map" + dreamland.prefabName + suffix);
    return own ? own : KLoad::LoadSprite(eABType::DreamSprite, "mapshaolin" + suffix);
}

Shared<Sprite> LoadEnergyIcon() { return PropertyIcons::Load(RunIcons::NameOf(eMapEventEffectType::Lan)); }

/// The tooltips of the upper corner hang below their buttons, and those of the lower one stand above them.
Vec2 TooltipOffset(eMapEventEffectType type) {
    if (type == eMapEventEffectType::OpFoodPower || type == eMapEventEffectType::Gold) return {0, -20};
    return type == eMapEventEffectType::Lan ? Vec2(50, 160) : Vec2(0, 180);
}

}  // namespace

SELVARN_COMPONENT(MapSelectUICtr);

eFoodType MapSelectUICtr::GetFoodType(int dreamId) { return PartySupplies::GetFoodOf(dreamId); }

Shared<Sprite> MapSelectUICtr::GetFoodIcon() { return GetFoodIcon(DreamPlayerMng::Instance().supplies.GetFoodType()); }

Shared<Sprite> MapSelectUICtr::GetFoodIcon(eFoodType type) {
    // The sprite is named "food" plus the name of the enum value, so a new food type needs a
    // sprite named in the same way.
    return KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, "food" + EnumName(type));
}

// Empty while the food state is below 1, which BtnBossClick reads as nothing to add. Otherwise the
// share from GetCutScale becomes a whole percentage: 0.05 times 100 gives 5.
std::string MapSelectUICtr::GetFoodZeroDesc() {
    if (DreamPlayerMng::Instance().supplies.GetFoodState() < 1) return {};
    const int percent = static_cast<int>(MapItemUICtr::GetCutScale(true) * 100);
    return I18n::GetText("饥饿状态:每探索1次，失去生命（等同于生命上限的") + std::to_string(percent) + "%）";
}

// The order matters: BindButtons uses the hero trigger that FindWidgets looks up, and the cells
// made by InitCells call back into GetPos for their places.
void MapSelectUICtr::Init() {
    KUIPanel::Init();
    FindWidgets();
    BindButtons();
    GetTex("TexLevel1")->SetText(I18n::GetText("级"));

    for (const Ref<WeaponItemUICtr>& weapon : arrayWeapon) weapon->Init();
    imgMask->SetMaterial(MaterialTool::GetMaterial(eCustomMaterial::MaskMar));
    taskUICtr->Init();
    moreInfo->Init();
    KTool::DoImgFade(imgAffixBg, kAffixDimAlpha, kAffixPulseSeconds);
    InitCells();
    animUICtr->Init(this);
    Listen(true);
    // Outside the Dev game type the button is inactive, so it cannot be tapped to open GMUI.
    btnGM->GetNode()->SetActive(KApp::IsGameType(eGameType::Dev));
}

void MapSelectUICtr::FindWidgets() {
    // This widget may be absent from the layout, which is why UpdatePanel tests it before use.
    imgFoodState = GetOptionalGo("imgFoodState");
    arrayWeapon = GetGo("Weapon")->GetComponentsInChildren<WeaponItemUICtr>(Search::All);
    animUICtr = GetGo<MapSelectAnimUICtr>("imgContent");
    taskUICtr = GetGo<MapTaskUICtr>("leftTask");
    heroInfoTrigger = GetGo<EventTrigger>("imgChar");
    moreInfo = GetGo<MapHeroMoreInfo>("HeroMoreInfo");
}

void MapSelectUICtr::BindButtons() {
    btnFood = InitInfoButton("btnFood", eMapEventEffectType::OpFoodPower);
    btnGold = InitInfoButton("btnGold", eMapEventEffectType::Gold);
    btnPower = InitInfoButton("btnPower", eMapEventEffectType::Lan);
    btnAtk = InitInfoButton("btnAtk", eMapEventEffectType::HeroAtk);
    btnDef = InitInfoButton("btnDef", eMapEventEffectType::HeroDef);
    btnBoss = InitBtnHaveSound("btnBoss", {this, &MapSelectUICtr::BtnBossClick});
    btnBack = InitBtnHaveSound("BtnResetMap", {this, &MapSelectUICtr::BtnBackClick});
    btnEquip = InitBtnHaveSound("BtnEquip", {this, &MapSelectUICtr::BtnEquipClick});
    btnCard = InitBtnHaveSound("BtnCards", {this, &MapSelectUICtr::BtnCardsClick});
    btnGM = InitBtnHaveSound("BtnGM", {this, &MapSelectUICtr::onGM});
    AddEventOnTrigger(heroInfoTrigger, EventTriggerType::PointerDown, {this, &MapSelectUICtr::BottomHeroDown});
    AddEventOnTrigger(heroInfoTrigger, EventTriggerType::PointerUp, {this, &MapSelectUICtr::BottomHeroUp});
}

// The handler holds its own copies of the type and the button. That lets all the info buttons
// share BtnLookInfo while each tooltip still opens at the button that was tapped.
Ref<Button> MapSelectUICtr::InitInfoButton(std::string_view name, eMapEventEffectType type) {
    const Ref<Button> button = GetGo<Button>(name);
    KExtend::AddEventOnBtnHaveSound(button, {this, [this, type, button] { BtnLookInfo(type, button); }});
    return button;
}

void MapSelectUICtr::InitCells() {
    // MaxMap holds the number of cells in each row, and rows may differ in length. The widgets are
    // stored as [row][column], which are the X and Y of a MapItemPos.
    const Shared<Template> prefab = KLoad::LoadGo(eABType::DreamPrefab, "MapItemUICtr");
    // From the far corner forwards, so that nearer cells are drawn over farther ones.
    dicItem.resize(MapGenTool::MaxMap.size());
    for (int row = static_cast<int>(dicItem.size()) - 1; row >= 0; --row) {
        dicItem[row].resize(MapGenTool::MaxMap[row]);
        for (int column = MapGenTool::MaxMap[row] - 1; column >= 0; --column) {
            dicItem[row][column] = prefab->Instantiate(traMapParent)->GetComponent<MapItemUICtr>();
            dicItem[row][column]->Init(this, {row, column});
        }
    }
}

void MapSelectUICtr::Listen(bool add) {
    // One table serves both adding and removing, so a handler entered here is also taken off again
    // in End. Ap and Mp share UpdateAp, because the screen has a single readout for power.
    const std::pair<ePlayerProperty, void (MapSelectUICtr::*)()> handlers[] = {
        {ePlayerProperty::Food, &MapSelectUICtr::UpdateFood}, {ePlayerProperty::Gold, &MapSelectUICtr::UpdateGold},
        {ePlayerProperty::Ap, &MapSelectUICtr::UpdateAp},     {ePlayerProperty::Mp, &MapSelectUICtr::UpdateAp},
        {ePlayerProperty::Atk, &MapSelectUICtr::UpdateAtk},   {ePlayerProperty::Def, &MapSelectUICtr::UpdateDef},
        {ePlayerProperty::Hp, &MapSelectUICtr::UpdateHp},
    };
    const KEventSingleton::ValueListener guide{this, &MapSelectUICtr::EventGuide};
    if (add) {
        KEventSingleton::Instance().AddEvent(KEventName::GuideStart, guide);
        for (const auto& [property, handler] : handlers) KEventSingleton::ResEvent(property, {this, handler});
    } else {
        KEventSingleton::Instance().RemoveEvent(KEventName::GuideStart, guide);
        for (const auto& [property, handler] : handlers) KEventSingleton::RemoveEvent(property, {this, handler});
    }
}

void MapSelectUICtr::End() {
    KUIPanel::End();
    Listen(false);
    taskUICtr->End();
    // The grid is emptied before its cells end, so GetItemUIByPos gives an empty Ref from here on
    // instead of a destroyed widget.
    for (const auto& row : std::exchange(dicItem, {})) {
        for (const Ref<MapItemUICtr>& cell : row) cell->End();
    }
    KTool::ShowOrHideMask(false);
}

void MapSelectUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    RefreshInfo();
}

void MapSelectUICtr::Exit() {
    // The darkness is switched through KTool and not by the panel, so leaving the map has to turn
    // it off explicitly.
    KTool::ShowOrHideMask(false);
    KUIPanel::Exit();
}

bool MapSelectUICtr::GetCanClose() const { return false; }

void MapSelectUICtr::RefreshInfo() {
    UpdateState();
    UpdatePanel();
}

void MapSelectUICtr::UpdateState() {
    // A refresh can come while the portrait is still held down, so the hero details are closed
    // here as well as on release.
    moreInfo->Hide();
    const bool haveAffix = DreamMapMng::Instance().GetAffixes().HaveMapAffix();
    imgAffix->GetNode()->SetActive(haveAffix);
    imgAffixBg->GetNode()->SetActive(haveAffix);
    imgPower->SetSprite(LoadEnergyIcon());
    btnFood->GetNode()->GetComponent<Image>()->SetSprite(GetFoodIcon());
}

void MapSelectUICtr::UpdatePanel() {
    DreamPlayerMng& player = DreamPlayerMng::Instance();
    // Switched on ahead of UpdateInfo, in which lit cells hang their holes under the mask root.
    KTool::ShowOrHideMask(true);
    UpdateInfo();
    if (imgFoodState) imgFoodState->SetActive(player.supplies.GetFoodState() != 0);
    UpdateMapInfo();
    imgPower->SetSprite(LoadEnergyIcon());
    taskUICtr->Show(player);
    UpdateGuideInfo();
    // Adding 0 gains nothing; the call is made for its answer, which decides whether the upgrade
    // popup opens.
    if (player.numbers.AddExp(0)) KUISingleton::Instance().OpenPopupNormal(KUIName_Dream::UpgradeUICtr);
    imgTanHao->GetNode()->SetActive(player.equipment.GetIsShowEquipTanHao());
    CheckGetRewardAnim();
}

void MapSelectUICtr::UpdateInfo() {
    DreamMapMng& run = DreamMapMng::Instance();
    // Without a run there is no floor to ask, so the cells and the labels keep what they show.
    if (!run.Info) return;
    // The widget is used without a check, so each position on the floor must lie inside the grid
    // that InitCells built from MaxMap.
    for (const auto& [pos, cell] : run.GetFloor().GetMapInfo()) GetItemUIByPos(pos)->Show(cell);
    UpdateWeaponInfo();
    texLv->SetText(std::to_string(DreamPlayerMng::Instance().numbers.GetLevel()));
    UpdateCharInfo();
    texDreamName->SetText(run.Info->GetDreamName() + "·" + KTool::TranNumToWord(run.Info->CurFloor) +
                          I18n::GetText("层"));
}

void MapSelectUICtr::UpdateWeaponInfo() {
    const std::vector<int> weapons = DreamPlayerMng::Instance().weapons.GetWeapons();
    // Slots and weapons are matched by index. With three slots and two weapons the third slot is
    // hidden, and weapons beyond the last slot are not shown.
    for (std::size_t i = 0; i < arrayWeapon.size(); ++i) {
        if (i < weapons.size()) {
            arrayWeapon[i]->UpdateInfo(weapons[i]);
        } else {
            arrayWeapon[i]->HideInfo();
        }
    }
}

void MapSelectUICtr::UpdateCharInfo() {
    const DreamPlayerMng& player = DreamPlayerMng::Instance();
    // One picture shows both heroes, so its name is made from the states of the two together.
    const std::string name = MapHeroMoreInfo::GetCharSprInfo(MapHeroMoreInfo::GetState(player.heroes.GetChar1()),
                                                             MapHeroMoreInfo::GetState(player.heroes.GetChar2()));
    imgChar->SetSprite(KLoad::LoadSprite(eABType::DreamSprite, name));
}

void MapSelectUICtr::UpdateMapInfo() {
    const Shared<DreamInfo> run = DreamMapMng::Instance().Info;
    // Without a run, or without a row for its dreamland, the pictures that are already there stay.
    if (!run || !run->DreamlandInfo()) return;
    const TplDreamland& dreamland = *run->DreamlandInfo();
    ShowAtNativeSize(imgMapInfo, LoadMapPicture(dreamland, ""));
    ShowAtNativeSize(imgMapBottomLeft, LoadMapPicture(dreamland, "1"));
    ShowAtNativeSize(imgMapBottomRight, LoadMapPicture(dreamland, "2"));
    // Only the sprite is exchanged, so the background keeps its size, unlike the three pictures
    // above, which go through ShowAtNativeSize.
    imgMapBg->SetSprite(LoadMapPicture(dreamland, "_bg"));
}

// Puts the buttons at once into the state that the tutorial calls for. The card button stays
// hidden while its own step is being guided, and EventGuide fades it in when the start of that
// step is announced.
void MapSelectUICtr::UpdateGuideInfo() {
    const KGuideManager& guide = KGuideManager::Instance();
    ShowOrHideGo(btnCard->GetNode(), !guide.Guiding(KGuideManager::cardEquipId, eTplType::Tutorial), true);
    ShowOrHideGo(btnEquip->GetNode(), guide.GetIsTriggerGuide(eTriggerGuideType::Equip), true);
    btnBack->GetNode()->SetActive(guide.GetCurProgress() > GuideStage::kFirstRun);
}

void MapSelectUICtr::EventGuide(const Value& index) {
    // The event carries the index of the guide that starts, and only the card step concerns this
    // panel.
    if (KTool::TranToInt(index) == KGuideManager::cardEquipId)
        ShowOrHideGo(btnCard->GetNode(), /*show=*/true, /*now=*/false);
}

// Reaches the node and its direct children only; graphics nested deeper keep their look. The node
// itself stays active, so hiding is purely a matter of alpha and of taking hits.
void MapSelectUICtr::ShowOrHideGo(const Ref<Node>& go, bool show, bool now) {
    ShowHideImage(go->GetComponent<Graphic>(), show, now);
    for (const Ref<Node>& child : go->GetChildren()) ShowHideImage(child->GetComponent<Graphic>(), show, now);
}

void MapSelectUICtr::ShowHideImage(const Ref<Graphic>& graphic, bool show, bool now) {
    // ShowOrHideGo passes on whatever it finds on a node, which can be no graphic at all.
    if (!graphic) return;
    const Color target = graphic->GetColor().WithAlpha(show ? 1 : 0);
    if (now) {
        graphic->SetColor(target);
    } else {
        Tweens::Tint(graphic, target, kRevealSeconds).SetEase(Ease::Linear);
    }
    // Applies at once, even while the colour is still fading. A button that is being brought in
    // can thus be tapped before it is fully visible, and a hidden one catches no taps despite
    // being active.
    graphic->SetHitTarget(show);
}

// Only has the cells choose a new drawing for their paths. Their contents change when UpdateInfo
// passes them the new floor's cells.
void MapSelectUICtr::EnterNextFloor() {
    for (const auto& row : dicItem) {
        for (const Ref<MapItemUICtr>& cell : row) cell->EnterNextFloor();
    }
}

// Hiding stores the alphas that showing returns to, so a call with true changes nothing unless one
// with false came before it.
void MapSelectUICtr::DoFade(bool show) {
    if (show) {
        animUICtr->TopAndBottomShowAnim();
    } else {
        animUICtr->TopAndBottomHideAnim();
    }
}

void MapSelectUICtr::CheckGetRewardAnim() {
    // Each kind of gain is tied to the button behind which it can be found: items to the
    // equipment, cards to the card page.
    GainFlights::Instance().CheckAddItemAnim(btnEquip->GetNode(), GainFlights::When::OnMap);
    GainFlights::Instance().CheckAddCardAnim(btnCard->GetNode(), GainFlights::When::OnMap);
}

void MapSelectUICtr::UpdateHp() {
    const int current = DreamPlayerMng::Instance().numbers.GetCurHp();
    const int most = DreamPlayerMng::Instance().numbers.GetMaxHp();
    texHp->SetText(fmt::format("{}/{}", current, most));
    // A health of 45 out of 60 fills the bar to 0.75. A maximum of 0 gives an empty bar instead of
    // a division by zero.
    imgHp->SetFillAmount(most > 0 ? static_cast<float>(current) / static_cast<float>(most) : 0);
}

void MapSelectUICtr::UpdateAp() { texPower->SetText(std::to_string(DreamPlayerMng::Instance().numbers.GetPower())); }

void MapSelectUICtr::UpdateAtk() { texAtk->SetText(std::to_string(DreamPlayerMng::Instance().numbers.GetAtk())); }

void MapSelectUICtr::UpdateDef() { texDef->SetText(std::to_string(DreamPlayerMng::Instance().numbers.GetDef())); }

void MapSelectUICtr::UpdateGold() { texGold1->SetText(std::to_string(DreamPlayerMng::Instance().supplies.GetGold())); }

void MapSelectUICtr::UpdateFood() { texFood1->SetText(std::to_string(DreamPlayerMng::Instance().supplies.GetFood())); }

Vec2 MapSelectUICtr::GetPos(const MapItemPos& pos) const {
    // A row that is longer than the first sticks out by half a cell on each side for every cell more.
    const int extraCells = MapGenTool::MaxMap.at(pos.X) - MapGenTool::MaxMap[0];
    const Vec2 onGrid(static_cast<float>(pos.Y) - static_cast<float>(extraCells) / 2, pos.X);
    const int strayX = KTool::RandomNext({}, -kJitter, kJitter);
    const int strayY = KTool::RandomNext({}, -kJitter, kJitter);
    return tarStartpoint->GetLocalPosition() + onGrid * kCellSpacing + Vec2(strayX, strayY);
}

Ref<Node> MapSelectUICtr::GetPeopleParent() const { return peopleParent; }

Ref<MapItemUICtr> MapSelectUICtr::GetItemUIByPos(const MapItemPos& pos) const {
    // The row is checked before the column, because the column's limit is read from that row. A
    // position off the grid gives an empty Ref.
    if (!HasIndex(dicItem, pos.X) || !HasIndex(dicItem[pos.X], pos.Y)) return {};
    return dicItem[pos.X][pos.Y];
}

Ref<MapItemUICtr> MapSelectUICtr::GetStartPoint() const {
    return GetItemUIByPos(DreamMapMng::Instance().GetFloor().GetStartPos());
}

// Health is located by its text, the others by their buttons. Ap and Mp lead to the same button,
// and a property without a place on this screen gives an empty Ref, which callers have to expect.
Ref<Node> MapSelectUICtr::GetPlayerProPos(ePlayerProperty property) const {
    switch (property) {
        case ePlayerProperty::Hp:
            return texHp->GetNode();
        case ePlayerProperty::Atk:
            return btnAtk->GetNode();
        case ePlayerProperty::Def:
            return btnDef->GetNode();
        case ePlayerProperty::Food:
            return btnFood->GetNode();
        case ePlayerProperty::Gold:
            return btnGold->GetNode();
        case ePlayerProperty::Ap:
        case ePlayerProperty::Mp:
            return btnPower->GetNode();
        default:
            return {};
    }
}

// Properties that are not listed, health among them, get the full scale of 1.
Vec2 MapSelectUICtr::GetCurScale(ePlayerProperty property) const {
    switch (property) {
        case ePlayerProperty::Ap:
        case ePlayerProperty::Atk:
        case ePlayerProperty::Def:
        case ePlayerProperty::Mp:
            return Vec2(0.6f);
        case ePlayerProperty::Food:
        case ePlayerProperty::Gold:
            return Vec2(0.5f);
        default:
            return Vec2(1);
    }
}

// MapSelectAnimUICtr collects the graphics under these nodes once, in its Init. A corner missing
// here would stay visible when DoFade hides the others.
std::vector<Ref<Node>> MapSelectUICtr::GetCorners() const {
    return {traTopLeft, traTopRight, traBottomLeft, traBottomRight};
}

void MapSelectUICtr::BtnLookInfo(eMapEventEffectType type, const Ref<Button>& button) {
    // The button's place in the world anchors the tooltip, and the offset for its type moves the
    // text clear of the button.
    SkillInfoDescUICtr::OpenInfo(DreamTexts::TranDreamDescStr(type), button->GetNode()->GetWorldPosition(),
                                 TooltipOffset(type));
}

// Joins up to two parts, the map's affixes and the notice about starving, which brings its own
// line break to start below them. With neither, no tooltip opens.
void MapSelectUICtr::BtnBossClick() {
    DreamMapMng& run = DreamMapMng::Instance();
    std::string text;
    if (run.GetAffixes().HaveMapAffix()) {
        text = KExtend::ChangeStrColor(I18n::GetText("地图特性："), ColorConst::GreenLow) +
               KExtend::ChangeSize("\r\n", 10) + run.GetAffixes().GetMapMapAffixDesc();
    }
    if (const std::string starving = GetFoodZeroDesc(); !starving.empty()) text += "\r\n" + starving;
    if (text.empty()) return;
    SkillInfoDescUICtr::OpenInfo(text, btnBoss->GetNode()->GetWorldPosition(), kNoticeOffset)->SetMapDescExtra();
}

void MapSelectUICtr::BtnBackClick() {
    // Saved before the scene changes, so that the state of the run is written before the map is
    // left.
    DreamPlayerMng::Instance().SaveDreamlandPlayerJson();
    KApp::Instance().EnterScene(eSceneType::Game);
}

void MapSelectUICtr::BtnEquipClick() { KUISingleton::Instance().OpenPopupNormal(KUIName_Dream::MapEquipPageUICtr); }

void MapSelectUICtr::BtnCardsClick() { MapCardsPageUICtr::Open(eCardPageType::NormalShow); }

void MapSelectUICtr::onGM() { GMUI::Open(); }

// The details show only while the portrait is held down, as BottomHeroUp hides them on release.
void MapSelectUICtr::BottomHeroDown(const PointerEvent&) { moreInfo->Show(); }

void MapSelectUICtr::BottomHeroUp(const PointerEvent&) { moreInfo->Hide(); }

}  // namespace selvarn
