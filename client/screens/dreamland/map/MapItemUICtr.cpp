/*
 * Draws one cell of the dream map and turns a tap on it into a paid step. Show stores the cell,
 * returns the widget to its covered look through ValidUpdate, then picks a figure, an icon or the
 * way onward from the event's type and state. Figures load through KSkelMng, and LoadSkelCallBack
 * dresses them from peopleHaveColor and isGrey, which ShowHero has set beforehand. Taps run from
 * BtnCubeClick to a payment in food or, failing that, in health, and then to RunScreen or straight
 * to the cell's saved state. Init has to run before Show.
 */
#include "client/screens/dreamland/map/MapItemUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/MaterialTool.h"
#include "client/assets/figures/EffectFrames.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/assets/figures/KTexsCtr.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/RunIcons.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/dreamland/run/RunEnd.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/HeroRecords.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/dreamland/map/MapLine.h"
#include "client/screens/dreamland/map/MapSelectUICtr.h"
#include "client/tables/AppEnums.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "engine/base/Log.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

using State = eMapEventState;
using Kind = eMapEventType;

// Both are fractions of the maximum health: with a maximum of 200, 0.05 comes to 10 and the famine
// rate of 0.1 to 20.
constexpr float kStarvation = 0.05f;
constexpr float kFamineStarvation = 0.1f;
/// The first run's herb gives this, as an item id and a count.
constexpr std::array<int, 2> drugInfo = {1001, 10};

constexpr float kBossScale = 0.7f;
constexpr float kFigureScale = 0.6f;
constexpr float kFigureSpeed = 0.7f;
/// In the figure's own space.
constexpr Vec2 kTitlePosition{-70, 55};

Shared<Sprite> LoadDreamSprite(const std::string& name) { return KLoad::LoadSprite(eABType::DreamSprite, name); }

Color Tint(bool grey) { return KExtend::HexToColor(grey ? ColorConst::HeroDefault : ColorConst::White); }

// Only these three kinds can be stronger, and only with battle data. The comparison is strict: a
// team of level 5 counts as weaker against level 6, but not against another 5.
bool IsStrongerEnemy(const MapEventData& event) {
    const bool fights = event.Type == Kind::Fighting || event.Type == Kind::RangeHero || event.Type == Kind::Boss;
    return fights && event.BattleInfo && DreamPlayerMng::Instance().numbers.GetLevel() < event.BattleInfo->level;
}

// Passes on whether the change went through. A false result sends RealClick and CheckIsSpecial to
// CutHpInfo, which takes the price in health.
bool PayFood(int food) {
    return DreamMapMng::Instance().GetGains().ChangePropertyWithAnim(ePlayerProperty::Food, -food,
                                                                     GainStyle::FlyToStrip);
}

}  // namespace

SELVARN_COMPONENT(MapItemUICtr);

void MapItemUICtr::Init(const Ref<MapSelectUICtr>& view, const MapItemPos& pos) {
    uiCtr = view;
    imgShader = GetImg("imgShader");
    imgInfo = GetImg("imgInfo");
    btnEventIcon = InitBtnHaveSound("btnEventType", {this, &MapItemUICtr::BtnCubeClick});
    lineCtr = traNeighboursParent->GetComponent<MapLineCtr>();
    lineCtr->Init(pos);
    // ShowOrHideMask moves the mask to another parent, so its place on the tile is kept here to be
    // restored later.
    maskLocalPos = imgMask->GetNode()->GetLocalPosition();

    const Ref<Node> lightning = InitBtnHaveSound("imgNextAnim", {this, &MapItemUICtr::BtnNextClick})->GetNode();
    texNext = lightning->AddComponent<KTexsCtr>();
    texNext->SetImage(lightning->GetComponent<Image>());
    texNext->SetSave()->SetLoop(true);

    GetNode()->SetName(pos.ToString());
    // GetPos adds a random offset on each call, so it is asked once and the cell then stays where
    // it was put.
    GetNode()->SetLocalPosition(view->GetPos(pos));
}

// The mask of a lit cell hangs under the mask root, where destroying this widget's own node would
// not reach it. It is therefore destroyed separately.
void MapItemUICtr::End() {
    if (imgMask) imgMask->GetNode()->Destroy();
    GetNode()->Destroy();
}

void MapItemUICtr::EnterNextFloor() { lineCtr->EnterNextFloor(); }

// Looks.

void MapItemUICtr::Show(Shared<MapItemData> cell) {
    // ValidUpdate reads the cell through this field, so the new one must be stored first.
    data = std::move(cell);
    ValidUpdate();
    // An invalid cell is hidden by now, and a valid one without an event stays a covered tile.
    // Neither goes on to the code below, which needs a type and a state.
    if (!data->EventData || !data->Valid) return;

    const Kind kind = data->EventData->Type;
    const State state = data->EventData->State;
    const Shared<TplHero> enemy = FindEnemy();
    // FindEnemy finds a row only if there is BattleInfo, which is why the level can be read here
    // without another check.
    if (enemy && !data->EventData->IsClosed()) {
        texLevel->SetText(std::to_string(data->EventData->BattleInfo->level) + I18n::GetText("级"));
    }

    // The tomb is dark until its bonfire has been found.
    const bool inLight = DreamPlayerMng::Instance().history.GetBonfire() || kind == Kind::Bonfire;
    const bool done = state == State::FinishSusNoClick;
    const bool person = kind == Kind::MainHero || kind == Kind::HuoBanTalk;
    if (kind == Kind::Boss && done) {
        DelHeroAnim();
        ShowNext();
    } else if (kind == Kind::Boss) {
        // The boss stands on the map in colour even before it can be fought. Until its state is
        // Opened, the last argument is false, which tints the figure grey and leaves its cell in
        // the dark.
        ShowHero(enemy, true, state == State::Opened);
    } else if (person && (done || (state == State::Opened && inLight))) {
        // A finished encounter keeps its figure, lit but without colour, whether or not the
        // bonfire was found. An open one needs the light; without it the cell falls to the icon
        // branch, where GetIconInfo answers with "wenh".
        ShowHero(kind == Kind::HuoBanTalk ? TplHero::GetTpl(JsonTeamModel::huobanId[1]) : enemy, !done, true);
    } else {
        ShowIcon(KLoad::LoadSprite(eABType::DreamSpriteEventIcon, GetIconInfo(kind, state, !inLight)), state);
        texLevel->GetNode()->SetActive(inLight);
    }
}

// Hides the title, the shadow, the way onward and the figure, and brings the tile back to full
// alpha, so that Show can build on a covered cell. The figure is hidden rather than ended, which
// lets ShowHero use it again for the same hero.
void MapItemUICtr::ValidUpdate() {
    GetNode()->SetActive(data->Valid);
    imgInfo->GetNode()->SetActive(false);
    texLevel->SetText("");
    btnEventIcon->GetNode()->SetActive(data->Valid);
    imgCube->SetSprite(LoadDreamSprite(data->IsWhite ? "PlotsBg_1" : "PlotsBg_0"));
    imgCube->GetNode()->SetActive(data->Valid);
    ShowCubeFade(1);
    traNext->SetActive(false);
    ShowOrHideMask(true);
    imgShader->GetNode()->SetActive(false);
    if (ctr) ctr->ShowOrHide(false);
    UpdateEdageInfo();
}

void MapItemUICtr::UpdateEdageInfo() { lineCtr->UpdateInfo(); }

// Goes from the battle's npcId to the npc row and from there to the hero row. A missing battle, an
// id below 1 or a missing npc row gives null, so callers have to check.
Shared<TplHero> MapItemUICtr::FindEnemy() const {
    const Shared<MapBattteInfo>& battle = data->EventData->BattleInfo;
    const Shared<TplNpc> npc = battle && battle->npcId >= 1 ? TplNpc::GetTpl(battle->npcId) : nullptr;
    return npc ? npc->Tpl() : nullptr;
}

// The parts of the sprite name come in a fixed order: the kind, "02" for a doubled Drug or Ore,
// then " (2)" once finished. A doubled Ore that is finished thus ends in "02 (2)", and the sprites
// must be named to match.
std::string MapItemUICtr::GetIconInfo(eMapEventType type, eMapEventState state, bool showNoIdle) const {
    if (showNoIdle && state == State::Opened) return "wenh";
    std::string name = EnumName(type);
    if (data->isDouble && (type == Kind::Drug || type == Kind::Ore)) name += "02";
    if (state == State::FinishSusNoClick) name += " (2)";
    return name;
}

// Icon and tile exclude each other: NoOpen hides the icon under a tile of alpha 1, while the other
// states show it and fade the tile to 0. OpenHalf shows the icon in grey.
void MapItemUICtr::ShowIcon(Shared<Sprite> sprite, eMapEventState state) {
    const Ref<Image> icon = btnEventIcon->GetNode()->GetComponent<Image>();
    ShowAtNativeSize(icon, std::move(sprite));
    icon->GetNode()->SetActive(state != State::NoOpen);
    icon->SetColor(Tint(state == State::OpenHalf));
    ShowCubeFade(state == State::NoOpen ? 1 : 0);
    ShowOrHideMask(data->EventData->IsClosed());
}

// The two flags are stored instead of passed on, because the figure is dressed in
// LoadSkelCallBack, which KSkelMng calls with the loaded data. They must be set before either way
// of getting there.
void MapItemUICtr::ShowHero(const Shared<TplHero>& hero, bool haveColor, bool haveMask) {
    peopleHaveColor = haveColor;
    isGrey = !haveMask;
    btnEventIcon->GetNode()->SetActive(false);
    ShowCubeFade(0);
    ShowOrHideMask(!haveMask);
    imgShader->GetNode()->SetActive(true);
    // The same hero already has a figure here, so nothing is loaded and only its colours are
    // renewed. Without a hero, a figure that is still there is dressed, and if there is none the
    // callback logs an error.
    if (!hero || (ctr && hero->id == heroId)) return LoadSkelCallBack({});

    // Must come before abName is overwritten, since the old name is needed to unload the old
    // bundle.
    DelHeroAnim();
    heroId = hero->id;
    abName = hero->GetABName();
    KSkelMng::Instance().LoadSkelByName(eSceneType::Dream, abName,
                                        TplHero::GetSkelName(hero->model) + KTool::skelNameAdd,
                                        {this, &MapItemUICtr::LoadSkelCallBack});
}

void MapItemUICtr::LoadSkelCallBack(Shared<FigureData> skeleton) {
    const MapEventData& event = *data->EventData;
    if (skeleton) MakeFigure(std::move(skeleton));
    if (!ctr) {
        Log::Error("没有找到对应的skel: {}  {}", EnumName(event.Type), event.BattleInfo ? event.BattleInfo->npcId : 0);
        return;
    }
    ctr->ShowOrHide(true);
    // A time scale of 0 freezes the standby animation, so a finished encounter stands still as
    // well as losing its colour.
    ctr->SetTimeScale(peopleHaveColor ? kFigureSpeed : 0);
    ctr->SetColor(Tint(isGrey));
    ctr->SetMaterial(peopleHaveColor ? eCustomMaterial::SkelMaterial : eCustomMaterial::SkelNoColor);
    if (event.State == State::Opened) ShowTitle();
}

// The figure lives under the panel's people parent and not under this cell, so it is placed in
// world space from the icon's node. It needs a click handler of its own because ShowHero has
// switched the icon's button off.
void MapItemUICtr::MakeFigure(Shared<FigureData> skeleton) {
    const float scale = data->EventData->Type == Kind::Boss ? kBossScale : kFigureScale;
    ctr = KSkelMng::Instance().GetNormalAnimObj(std::move(skeleton), uiCtr->GetPeopleParent(), scale);
    const Ref<Node> figure = ctr->GetNode();
    figure->SetName("figure_" + data->Pos.ToString());
    figure->SetSize({ctr->GetWidth(), ctr->GetHeigth()});
    ctr->SetPos(btnEventIcon->GetNode()->GetWorldPosition(), Space::World);
    // The team comes from the left.
    ctr->SetDir(true);
    ctr->PlayAnim("standby", /*isLoop=*/true, /*clearInfo=*/true);
    ctr->SetClick({this, &MapItemUICtr::BtnCubeClick});
}

void MapItemUICtr::ShowTitle() {
    const Kind kind = data->EventData->Type;
    if (kind != Kind::Boss && kind != Kind::MainHero) return;
    ShowAtNativeSize(imgInfo, LoadDreamSprite(kind == Kind::Boss ? "titledaitoudage" : "titlewuxia"));
    const Ref<Node> title = imgInfo->GetNode();
    // On the figure, title and shadow share its movement. The title gets a fixed spot in the
    // figure's space, while the shadow keeps its place in the world.
    title->SetParent(ctr->GetNode(), Keep::World);
    title->SetLocalPosition(kTitlePosition);
    title->SetActive(true);
    imgShader->GetNode()->SetParent(ctr->GetNode(), Keep::World);
}

// Also works when there is no figure. Title and shadow go back to the cell first, because they may
// be children of the figure that is ended next.
void MapItemUICtr::DelHeroAnim() {
    imgInfo->GetNode()->SetParent(GetNode(), Keep::World);
    imgShader->GetNode()->SetParent(GetNode(), Keep::World);
    if (ctr) ctr->End();
    ctr = {};
    // The name is cleared as it is handed over, so a second call does not unload the same bundle
    // again.
    if (!abName.empty()) KSkelMng::Instance().Unload(std::exchange(abName, {}));
}

// The label depends on IsWinDream, the same question by which BtnNextClick decides between the
// next floor and the end of the run, so both must keep asking it.
void MapItemUICtr::ShowNext() {
    DreamMapMng& run = DreamMapMng::Instance();
    ShowCubeFade(0);
    btnEventIcon->GetNode()->SetActive(false);
    traNext->SetActive(true);
    texNext->PlayAnim(EffectFrames::Instance().LoadNextAnim());
    ShowOrHideMask(false);
    ShowAtNativeSize(imgNext, LoadDreamSprite(run.GetFloor().IsWinDream() ? "nextlikai" : "nextxiayiceng"));
}

void MapItemUICtr::ShowCubeFade(float fade) { imgCube->SetColor(kWhite.WithAlpha(fade)); }

// The hole first returns to its tile, at the stored position and at scale 1, even if it is about
// to be lit. Only then does it move to the mask root with its world place kept. Repeated calls
// therefore end at the same spot instead of building on the previous one.
void MapItemUICtr::ShowOrHideMask(bool show) {
    const Ref<Node> hole = imgMask->GetNode();
    const Ref<Node> tile = imgCube->GetNode();
    hole->SetActive(!show);
    hole->SetParent(tile);
    hole->SetLocalPosition(maskLocalPos);
    hole->SetLocalScale(1);
    if (show) return;
    imgMask->SetColor(kWhite);
    hole->SetParent(KTool::GetMaskUIRoot(), Keep::World);
}

// Taps.

float MapItemUICtr::GetCutScale(bool show) {
    return !show && DreamMapMng::Instance().GetAffixes().HaveMapAffixValue(MapAffix::kFamine) ? kFamineStarvation
                                                                                              : kStarvation;
}

// With a step of 5, a store of 8 pays 5 and a store of 3 pays its last 3. An empty store still
// gives 5, not 0, so that the step is not paid with nothing and PayFood is asked for food that is
// not there.
int MapItemUICtr::GetCutNum() {
    const int step = DreamPlayerMng::Instance().supplies.GetCutFood();
    const int food = DreamPlayerMng::Instance().supplies.GetFood();
    return food > 0 && food < step ? food : step;
}

void MapItemUICtr::BtnCubeClick() {
    if (DreamPlayerMng::Instance().numbers.GetCurHp() < 1) {
        DreamPlayerMng::Instance().CheckDead();
        return;
    }
    if (!data->EventData) return;
    const Kind kind = data->EventData->Type;
    const State state = data->EventData->State;
    // These kinds are settled on the map by CheckIsSpecial, without the strength warning and
    // without opening an event through RunScreen.
    if (kind == Kind::Drug || kind == Kind::Ore || kind == Kind::WeaponItem) return CheckIsSpecial(state, kind);
    if (kind == Kind::Boss && state == State::FinishSusNoClick) return BtnNextClick();
    // Only an open cell with a stronger enemy asks first. The dialog's first choice goes on to
    // RealClick; the second has no handler, so backing off costs nothing.
    if (state != State::Opened || !IsStrongerEnemy(*data->EventData)) return RealClick(state);

    const std::string warning = I18n::GetText("敌人的") +
                                KExtend::ChangeStrColor(I18n::GetText("等级修为"), ColorConst::GreenHigh) +
                                I18n::GetText("远胜于少年，少年会如何选择?");
    CommonSureUICtr::ShowInfo({.info = warning,
                               .oneInfo = I18n::GetText("战!"),
                               .delOne = {this, [this, state] { RealClick(state); }},
                               .twoInfo = I18n::GetText("暂避锋芒")});
}

void MapItemUICtr::RealClick(eMapEventState state) {
    DreamMapMng& run = DreamMapMng::Instance();
    // The event would not open any more, so nothing is paid for the way.
    if (run.GetEnd().IsUnderway()) return;
    // In this state the cell can be entered again without a price: the event is told 0 food and no
    // payment is tried.
    if (state == State::FinishSusCanClick) return RunScreen::Instance().MapEventClick(data, 0);
    if (state != State::Opened) return;

    // Read before the event starts, so that the history entry names the floor on which the cell
    // was tapped, whatever the event does to CurFloor.
    const int floor = run.Info->CurFloor;
    const int food = GetCutNum();
    // MapEventClick is told the food that was really paid: the full amount here, but 0 when the
    // step is paid in health.
    if (PayFood(food)) {
        RunScreen::Instance().MapEventClick(data, food);
    } else {
        CutHpInfo({this, [this] { RunScreen::Instance().MapEventClick(data, 0); }});
    }
    DreamPlayerMng::Instance().history.OpenDreamlandEvent(floor, data->EventData->Type);
}

void MapItemUICtr::CheckIsSpecial(eMapEventState state, eMapEventType type) {
    if (state != State::Opened) return;
    // The gift is handed out before the price is taken, so it does not depend on how the step is
    // paid.
    if (type == Kind::Drug && KGuideManager::Instance().GetCurProgress() == GuideStage::kFirstRun) {
        DreamMapMng::Instance().GetGains().AddItemWithAnim(drugInfo[0], drugInfo[1]);
    }
    if (PayFood(GetCutNum())) {
        DrugFinshClick();
    } else {
        CutHpInfo({this, &MapItemUICtr::DrugFinshClick});
    }
}

// The event's state changes first, because SaveCubeInfo is given the cell that holds it. The
// screen is refreshed last and so already finds the cell finished.
void MapItemUICtr::DrugFinshClick() {
    data->EventData->FinshEvent(State::FinishSusNoClick);
    DreamMapMng::Instance().GetFloor().SaveCubeInfo(data);
    DreamPlayerMng::Instance().SaveDreamlandPlayerJson();
    RunScreen::Instance().UpdateUIInfo();
}

void MapItemUICtr::CutHpInfo(Action<> info) {
    // Until the tutorial is over, a step without food is free: the action runs and health stays
    // untouched.
    if (KGuideManager::Instance().GetCurProgress() < GuideStage::kOver) return info();

    DreamPlayerMng& player = DreamPlayerMng::Instance();
    const int loss = KTool::FloatCelling(GetCutScale(false) * static_cast<float>(player.numbers.GetMaxHp()));
    player.numbers.ChangeCurHp(loss);
    // With no health left the action is dropped, so a team that falls on the way never reaches the
    // cell's event. CheckDead runs in both cases, after the action.
    if (player.numbers.GetCurHp() > 0) {
        info();
        RunIcons::ShowInfoByColor(eMapEventEffectType::CurHp, -loss, ColorConst::Damage);
    }
    player.CheckDead();
}

void MapItemUICtr::BtnNextClick() {
    // The button on the lightning calls this directly, without passing the checks in BtnCubeClick,
    // so type and state are tested again.
    if (data->EventData->Type != Kind::Boss || data->EventData->State != State::FinishSusNoClick) return;
    DreamMapMng& run = DreamMapMng::Instance();
    if (!run.GetFloor().IsWinDream()) return run.RequireEnterNextFloor();

    // Read once, before SetBossInfo, so that both tutorial steps below work from the same
    // progress.
    const int stage = KGuideManager::Instance().GetCurProgress();
    if (stage == GuideStage::kFirstRun) GamePlayerMng::Instance().teams.CheckArmyInfo();
    KGuideManager::Instance().SetBossInfo(stage);
    run.GetEnd().EndDreamGame({.isWon = true});
}

}  // namespace selvarn
