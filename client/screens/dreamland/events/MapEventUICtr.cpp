/*
 * Runs the course shared by the event screens: bind a cell, type its story, bring in the options,
 * take payment and report the result to the floor. UpdateInfo sets the cell, its seed and its
 * generator, on which the later steps rely. WriteEffectAnim then hides the options until the
 * typing ends, and a pressed option reaches the subclass through SelectClick. The subclass
 * finishes with FinishCell, CountUse or LeaveCell, which differ in whether the cell can be used
 * again and whether the screen closes.
 */
#include "client/screens/dreamland/events/MapEventUICtr.h"

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventDealMng.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/dreamland/run/RunGains.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/screens/dreamland/events/EventPickers.h"
#include "client/screens/dreamland/pages/MapCardsPageUICtr.h"
#include "client/screens/dreamland/pages/MapSelectItemUICtr.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/KLangeage.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/effects/TypeWriterEffect.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/render/canvas/CanvasGroup.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

// Options beyond this number are not shown.
constexpr int maxLength = MapSelectItemUICtr::maxShow;

constexpr float kStoryFontSize = 25;
constexpr float kAppearSeconds = 0.4f;
constexpr float kAppearRise = 100;

}  // namespace

void MapEventUICtr::Init() {
    KUIPanel::Init();
    if (const auto ground = InitOptionalBtn("imgContentBg", {this, &MapEventUICtr::BtnEndDescAnim})) {
        goImg = ground->GetNode();
    }
    btnExtraEquip = InitOptionalBtn("btnExtraEquip", {this, &MapEventUICtr::BtnEquipClick});
    btnExtraCard = InitOptionalBtn("btnExtraCard", {this, &MapEventUICtr::BtnCardClick});
    texDesc = GetOptionalTex("TexMainDesc");
    if (texDesc) {
        texDesc->SetFontSize(kStoryFontSize);
        texDesc->SetRich(true);
    }
    imgUp = StartStoryOrnaments(this);

    traAllItem = GetOptionalGo("AllItem");
    if (const auto info = GetGoInfo()) itemsFade = info->GetOrAddComponent<CanvasGroup>();
    // The resting place is read once, before anything slides. Reading it later could catch the
    // node halfway and shift the row for good.
    if (const auto sliding = GetMoveGo()) moveLocalPos = sliding->GetAnchoredPosition();
}

bool MapEventUICtr::GetCanClose() const { return false; }

void MapEventUICtr::OnPointerClick(const PointerEvent&) { BtnEndDescAnim(); }

Ref<Node> MapEventUICtr::GetGoInfo() const { return traAllItem; }

Ref<Node> MapEventUICtr::GetMoveGo() const { return traAllItem; }

// The order matters: UpdateDescInfo is virtual and may read eventData, so the cell's fields are
// set before it is called.
void MapEventUICtr::UpdateInfo(Shared<MapItemData> cell) {
    data = std::move(cell);
    eventData = data->EventData;
    seed = data->GetSeed();
    random = KTool::GetRandom(seed);
    UpdateDescInfo();
    if (btnExtraEquip) {
        btnExtraEquip->GetNode()->SetActive(KGuideManager::Instance().GetIsTriggerGuide(eTriggerGuideType::Equip));
    }
}

// A cell without a place on the floor, or one the floor no longer finds, keeps the record it was
// opened with. The seed and the generator are left alone, so a refresh in the middle of a visit
// doesn't restart the rolls.
void MapEventUICtr::UpdateEventData() {
    if (data->Pos == MapItemPos::DefaultPos) return;
    const auto live = DreamMapMng::Instance().GetFloor().GetMapItemData(data->Pos);
    if (!live) return;
    data = live;
    eventData = live->EventData;
}

// The story.

void MapEventUICtr::UpdateDescInfo() { TellOneOf(eventData->ListDesc); }

void MapEventUICtr::TellOneOf(const std::vector<std::string>& stories) {
    if (!texDesc) return;
    const int count = static_cast<int>(stories.size());
    // The story is drawn through the run's history and not from random, so it has no influence on
    // what the cell offers.
    texDesc->SetText(count == 0 ? "" : stories[DreamPlayerMng::Instance().history.DrawStory(eventData->Type, count)]);
}

// The options are both switched off and made transparent, so they can't be pressed during the
// typing and don't flash when they are switched on again. The node has to be active before
// WordAnimEnd starts the fade.
void MapEventUICtr::WriteEffectAnim() {
    if (imgUp) imgUp->SetActive(true);
    ShowOrHideAnimInfo(false);
    ItemsFadeAnim(false);
    const Action<> typed{this, [this] {
                             ShowOrHideAnimInfo(true);
                             WordAnimEnd();
                         }};
    // Without a text there is nothing to type, and the options come in at once.
    if (!texDesc) return typed();
    writerEffect = TypeWriterEffect::DoText(texDesc, texDesc->GetText(), typed);
}

void MapEventUICtr::BtnEndDescAnim() {
    // After the typing the writer is empty, so further taps on the ground do nothing.
    if (writerEffect) writerEffect->EndAnim(true);
}

void MapEventUICtr::WordAnimEnd() {
    writerEffect = nullptr;
    if (imgUp) imgUp->SetActive(false);
    ItemsFadeAnim(true);
}

void MapEventUICtr::ShowOrHideAnimInfo(bool show) {
    if (const auto info = GetGoInfo()) info->SetActive(show);
}

// Hiding happens at once, while showing is animated. The previous animation is killed first, or it
// would go on changing the alpha and position set here.
void MapEventUICtr::ItemsFadeAnim(bool show) {
    optionsAnim.Kill();
    if (itemsFade) itemsFade->SetAlpha(0);
    if (!show) return;

    const Sequence appear(this);
    optionsAnim = appear;
    if (itemsFade) appear.Append(Tweens::FadeGroup(itemsFade, 1, kAppearSeconds).SetEase(Ease::Linear));
    if (const auto sliding = GetMoveGo()) {
        // The start is counted from the stored place and not from the present one. With a resting
        // y of -50 the node starts at -150 and climbs back in 0.4 seconds, while the fade runs
        // beside it.
        sliding->SetAnchoredPosition({sliding->GetAnchoredPosition().x, moveLocalPos.y - kAppearRise});
        appear.Join(Tweens::MoveAnchoredY(sliding, moveLocalPos.y, kAppearSeconds).SetEase(Ease::OutCubic));
    }
}

// The options.

bool MapEventUICtr::IsShop() const { return false; }

// Both versions do nothing by default; a subclass overrides the one that its IsShop selects.
void MapEventUICtr::SelectClick(Option) {}

void MapEventUICtr::SelectClick(eMapEventEffectType, Option) {}

std::string MapEventUICtr::GetSelectDescInfo(int index, const Shared<TplMapEvent>& tpl) {
    return MapEventDealMng::GetEventNormalSelectDesc(*tpl, index);
}

MapEventUICtr::Option MapEventUICtr::GetSelecData(std::string text, const std::vector<int>& use,
                                                  const std::vector<std::array<int, 2>>& effect,
                                                  std::string buttonText) {
    if (effect.empty()) throw Error("the event option \"{}\" has no effect", text);
    // The first pair holds the kind of effect and then its value.
    const Option option = MakeOption(static_cast<eMapEventEffectType>(effect[0][0]), std::move(text), effect[0][1]);
    // A column that isn't empty needs three numbers: the currency and the two figures of the
    // price. A shorter one throws.
    if (!use.empty()) option->SetUseInfo(static_cast<eMapEventUseType>(use[0]), use.at(1), use.at(2));
    option->SetBtnDescInfo(std::move(buttonText));
    return option;
}

Shared<TplMapEvent> MapEventUICtr::GetEventRow(int id) {
    const auto row = TplMapEvent::GetTpl(id);
    if (!row) throw Error("tpl_event has no row {}", id);
    return row;
}

Shared<TplMapEvent> MapEventUICtr::GetEventRow(eMapEventType kind) { return GetEventRow(ToInt(kind)); }

Shared<TplMapEvent> MapEventUICtr::GetCurTpl() const { return GetEventRow(eventData->Type); }

void MapEventUICtr::UpdateSelectItem(const Options& options) {
    // The prices depend on the record's count of uses, so the present record is fetched before the
    // items ask for them.
    UpdateEventData();
    const int count = static_cast<int>(options.size());
    SetSelectItemCount(count);
    for (int index = 0; index < std::ssize(arrayUICtr); ++index) {
        if (index < count) {
            arrayUICtr[index]->ShowInfo(seed, options[index], {this, &MapEventUICtr::GetPrice});
        } else {
            // Items left from a longer row are hidden and not destroyed: after three options, a
            // row of two hides the third.
            arrayUICtr[index]->HideInfo();
        }
    }
}

// The items must exist before their buttons are bound, and both steps stop at the same limit, so
// the index stays within the array.
void MapEventUICtr::SetSelectItemCount(int count) {
    InitSelectItemCount(count);
    for (int index = 0; index < std::min(count, maxLength); ++index) {
        if (IsShop()) {
            arrayUICtr[index]->SetBottomClickinfoShop(
                {this, [this](eMapEventEffectType tab, Option option) { SelectClick(tab, std::move(option)); }});
        } else {
            arrayUICtr[index]->SetBottomClickinfoNormal(
                {this, [this](Option option) { SelectClick(std::move(option)); }});
        }
    }
}

void MapEventUICtr::InitSelectItemCount(int count) {
    // The array only grows. Items are kept for later cells, so a second call with the same count
    // creates nothing.
    while (std::ssize(arrayUICtr) < std::min(count, maxLength))
        arrayUICtr.push_back(MapSelectItemUICtr::Create(traAllItem));
    UpdateItemPos(count);
}

void MapEventUICtr::UpdateItemPos(int count) { traAllItem->SetLocalX(MapSelectItemUICtr::GetRowX(count)); }

// Paying, and what follows a choice.

int MapEventUICtr::GetPrice(const Option& option) const {
    // With a UseCount of 30 and a UseAddScale of 10, the first use costs 30, and after two counted
    // uses the next costs 50.
    return option->UseCount + eventData->FinshCount * option->UseAddScale;
}

// Checking and paying are one call: the change is refused when the run can't afford it. A caller
// must therefore give the goods only after true, and must not take the price again.
bool MapEventUICtr::DealSus(const Option& option) {
    const eMapEventUseType currency = option->UseType;
    if (currency != eMapEventUseType::Gold && currency != eMapEventUseType::Food) return false;
    const auto property = currency == eMapEventUseType::Gold ? ePlayerProperty::Gold : ePlayerProperty::Food;
    if (DreamMapMng::Instance().GetGains().ChangePropertyWithAnim(property, -GetPrice(option), GainStyle::Unseen))
        return true;
    ShowShortage(currency);
    return false;
}

void MapEventUICtr::ShowShortage(eMapEventUseType currency) {
    const int name = currency == eMapEventUseType::Gold ? KLangeage::Common_Gold : KLangeage::Common_Food;
    KMoveInfoMng::Instance().ShowInfo(KLangeage::GetStr(name) + KLangeage::GetStr(KLangeage::Common_NoEnough));
}

void MapEventUICtr::Apply(const Option& option, GainStyle style, Action<const std::string&> finish,
                          float highChance) const {
    EventPickers::DealEventEffect(*option, style, finish, seed, highChance);
}

// The state set here closes the cell to further clicks, unlike the one that CountUse and LeaveCell
// set.
void MapEventUICtr::FinishCell(const std::string& message) {
    DreamMapMng::Instance().GetFloor().FinishMapEvent(data->Pos, eMapEventState::FinishSusNoClick);
    KMoveInfoMng::Instance().ShowInfo(message);
}

void MapEventUICtr::CountUse() {
    DreamMapMng::Instance().GetFloor().FinishMapEvent(data->Pos, eMapEventState::FinishSusCanClick, {.quit = false});
}

// Without a counted use the price is the same on the next visit.
void MapEventUICtr::LeaveCell(bool countUse) {
    DreamMapMng::Instance().GetFloor().FinishMapEvent(data->Pos, eMapEventState::FinishSusCanClick,
                                                      {.addCount = countUse});
}

void MapEventUICtr::BtnEquipClick() { KUISingleton::Instance().OpenPopupNormal(KUIName_Dream::MapEquipPageUICtr); }

void MapEventUICtr::BtnCardClick() { MapCardsPageUICtr::Open(eCardPageType::NormalShow); }

}  // namespace selvarn
