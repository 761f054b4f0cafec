/*
 * Offers a row of rewards and passes the player's choice back to whoever asked. The static
 * functions draw ids, wrap them as options and open the panel; ShowInfo then fills the slots and
 * keeps the callback in delClick. A tap on a slot or on the leave button ends in CardUICtrClick,
 * which closes the panel and answers once. For cards and equipment, a wrapper around the callback
 * turns the chosen id into a real card or piece only at that point, and passes on null for a
 * refusal.
 */
#include "client/screens/dreamland/pages/BattleFindCardUICtr.h"

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/i18n/I18n.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/screens/dreamland/pages/CardGenreDisplay.h"
#include "client/screens/dreamland/pages/MapCardsPageUICtr.h"
#include "client/screens/dreamland/pages/MapSelectItemUICtr.h"
#include "client/tables/GuideEnums.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/KExtend.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

/// In this dreamland a card that is found must be taken.
constexpr int kCollectorsDreamland = 6;
const std::vector<int> kTutorialCards{323, 313};

// Keeps the order of the ids. Each id ends up in the option's EffectIdOrPower, which is where the
// spawn callbacks read it back.
std::vector<BattleFindCardUICtr::Option> OptionsOf(eMapEventEffectType effect, const std::vector<int>& ids) {
    std::vector<BattleFindCardUICtr::Option> options;
    for (const int id : ids) options.push_back(MakeOption(effect, "", id));
    return options;
}

}  // namespace

SELVARN_COMPONENT(BattleFindCardUICtr);

void BattleFindCardUICtr::RealShowTreasureInfo(std::int64_t seed, const std::vector<Option>& options,
                                               Action<Option> chosen, bool isCard) {
    const Ref<KUIPanel> panel = KUISingleton::Instance().OpenPopupNormal(KUIName_Dream::BattleFindCardUICtr);
    // Has to follow the opening: Enter clears delClick, so a callback stored earlier would be
    // lost.
    panel.As<BattleFindCardUICtr>()->ShowInfo(seed, options, std::move(chosen), isCard);
}

void BattleFindCardUICtr::RealShowCardInfo(Action<Shared<CardModel>> chosen, bool high, std::int64_t seed, int num,
                                           float hightRange) {
    const std::vector<int> ids = CardLoadMng::Instance().SpawnCardRangeByNum(num, high, seed, hightRange);
    // Only a high draw can be swapped for the tutorial's cards; other draws are offered as they
    // come.
    RealShowCardInfo(seed, std::move(chosen), high ? GuideDeal(ids) : ids);
}

void BattleFindCardUICtr::RealShowCardInfo(std::int64_t seed, Action<Shared<CardModel>> chosen,
                                           const std::vector<int>& ids) {
    // Holds its own copy of the caller's callback, since it runs long after this function has
    // returned. No card is spawned for options that are passed over.
    const auto spawn = [chosen](Option option) {
        chosen(option ? CardLoadMng::Instance().SpawnCard(option->EffectIdOrPower) : nullptr);
    };
    RealShowTreasureInfo(seed, OptionsOf(eMapEventEffectType::ConCard, ids), Unowned(spawn), true);
}

void BattleFindCardUICtr::RealShowEquipInfo(Action<Shared<EquipModel>> chosen, std::int64_t seed, int num,
                                            eEquipmentType equipType) {
    const std::vector<int> ids = MapEquipGenMng::Instance().RangeEquip(num, seed, equipType);
    // The seed that drew the ids is also used to spawn the chosen piece.
    const auto spawn = [chosen, seed](Option option) {
        chosen(option ? MapEquipGenMng::Instance().SpawnEquip(option->EffectIdOrPower, seed) : nullptr);
    };
    RealShowTreasureInfo(seed, OptionsOf(eMapEventEffectType::AddEquip, ids), Unowned(spawn), false);
}

// Call it after the chooser has been filled, because ShowInfo sets the leave button itself and
// would undo this.
void BattleFindCardUICtr::ForbidLeaving() {
    const auto chooser = KUISingleton::Instance().GetCurTopPanel().As<BattleFindCardUICtr>();
    if (!chooser) return;
    // Slots are filled from the front, so a hidden first slot means that the offer is empty. The
    // leave button then stays, as the panel would otherwise have no way out.
    const bool offersAnything = chooser->arrayUICtr.front()->GetNode()->IsActiveSelf();
    chooser->btnLeave->GetNode()->SetActive(!offersAnything);
}

std::vector<int> BattleFindCardUICtr::GuideDeal(const std::vector<int>& ids) {
    return KGuideManager::Instance().GetCurProgress() == GuideStage::kFirstRun ? kTutorialCards : ids;
}

void BattleFindCardUICtr::Init() {
    KUIPanel::Init();
    // Taken before UpdateItemPos first moves the row; later only its y is used, while x follows
    // the number of options.
    oldPos = traAllItem->GetLocalPosition();
    // The slots are created once and reused for each offer, so ShowInfo has to hide those it does
    // not fill.
    for (int i = 0; i < MapSelectItemUICtr::maxShow; ++i) {
        const auto& item = arrayUICtr.emplace_back(MapSelectItemUICtr::Create(traAllItem));
        item->SetBottomClickinfoNormal({this, &BattleFindCardUICtr::CardUICtrClick});
    }
    btnLeave = InitBtnHaveSound("btnLeave", {this, &BattleFindCardUICtr::BtnLeaveClick});
    btnEquip = InitBtnHaveSound("btnExtraEquip", {this, &BattleFindCardUICtr::BtnEquipClick});
    InitBtnHaveSound("btnExtraCard", {this, &BattleFindCardUICtr::BtnCardClick});
    KExtend::GetGraphics(GetGo("goFade"), fades);
    GetTex("leaveText")->SetText(I18n::GetText("放弃"));
    cardGenreDisplay = GetGo<CardGenreDisplay>("cardGenreDisplay");
    cardGenreDisplay->Init();
    cardGenreDisplay->isSelectCardMode(true);
}

// Resets what an earlier showing may have left behind. Running fades are killed before alpha goes
// to 0, or an old one would go on raising it during the opening animation.
void BattleFindCardUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    delClick = nullptr;
    for (const Ref<Graphic>& graphic : fades) {
        Tweens::KillByTarget(graphic);
        graphic->SetAlpha(0);
    }
    btnEquip->GetNode()->SetActive(KGuideManager::Instance().GetIsTriggerGuide(eTriggerGuideType::Equip));
}

// The graphics under goFade stay invisible until the opening animation is over, then take one
// second to appear.
void BattleFindCardUICtr::AnimEnd() {
    KUIPanel::AnimEnd();
    for (const Ref<Graphic>& graphic : fades) Tweens::Fade(graphic, 1, 1).SetEase(Ease::Linear);
}

bool BattleFindCardUICtr::GetCanClose() const { return false; }

void BattleFindCardUICtr::ShowInfo(std::int64_t seed, const std::vector<Option>& options, Action<Option> chosen,
                                   bool isCard) {
    delClick = std::move(chosen);
    // An empty draw keeps the leave button even in that dreamland: GetCanClose is false and there
    // would be no slot to tap. Rewards that are not cards can be declined there.
    const bool mustTake = isCard && !options.empty() && DreamMapMng::Instance().GetDreamId() == kCollectorsDreamland;
    btnLeave->GetNode()->SetActive(!mustTake);
    cardGenreDisplay->GetNode()->SetActive(isCard);
    if (isCard && KGameSetupSingleton::Instance().isGenre()) cardGenreDisplay->RefreshGenreData();

    // With 2 options, slots 0 and 1 show them and the remaining slots are hidden.
    for (std::size_t i = 0; i < arrayUICtr.size(); ++i) {
        if (i < options.size()) {
            arrayUICtr[i]->ShowInfo(seed, options[i]);
        } else {
            arrayUICtr[i]->HideInfo();
        }
    }
    UpdateItemPos(static_cast<int>(options.size()));
}

void BattleFindCardUICtr::UpdateItemPos(int count) {
    traAllItem->SetLocalPosition({MapSelectItemUICtr::GetRowX(count), oldPos.y});
}

// Both a choice and a refusal come through here; a null option stands for the refusal. The answer
// is called last, after the panel has closed, so a panel that the caller opens in reply is not the
// one being closed.
void BattleFindCardUICtr::CardUICtrClick(Option option) {
    // Taken first: closing, or the answer itself, may open the chooser for the next reward.
    const Action<Option> answer = std::exchange(delClick, nullptr);
    CloseNow();
    answer(option);
}

void BattleFindCardUICtr::BtnLeaveClick() { CardUICtrClick(nullptr); }

// Opens over the chooser without touching delClick, so the offer is still waiting for its answer
// afterwards. The card button works the same way.
void BattleFindCardUICtr::BtnEquipClick() {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Dream::MapEquipPageUICtr);
}

void BattleFindCardUICtr::BtnCardClick() { MapCardsPageUICtr::Open(eCardPageType::NormalShow); }

}  // namespace selvarn
