/*
 * Deals a few blessings from a fixed list and applies the one that the player takes. The tutorial
 * gets a single fixed offer, every later run a batch drawn with the cell's generator. NormalDeal
 * also sets the card chance that SelectClick later hands to Apply, and decides whether the advert
 * button shows. Watching the advert marks it as used and deals again.
 */
#include "client/screens/dreamland/events/MapEventAltarUICtr.h"

#include <algorithm>

#include "client/assets/audio/KAudioSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KSDKManager.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

using Effect = eMapEventEffectType;

// An entry of the list: the effect, its amount before the talents add to it, and how far it
// reaches. The area travels with the option until SelectClick records it.
struct Blessing {
    Effect effect;
    int value = 0;
    ePowerArea area = ePowerArea::All;
};

/// A cell draws positions in this list, so its order must stay.
constexpr Blessing allInfo[] = {{Effect::Find3Card, 1},
                                {Effect::Lan, 1},
                                {Effect::DisCardInfo, 1},
                                {Effect::MaxHp, 10},
                                {Effect::HeroAtk, 1},
                                {Effect::HeroDef, 1},
                                {Effect::Gold, 60},
                                {Effect::OpFoodPower, 6},
                                {Effect::CopyOneCard},
                                {Effect::OneLife},
                                {Effect::FindFactionEquip},
                                {Effect::SkillCdCut, 0, ePowerArea::Cur},
                                {Effect::CanEscape, 0, ePowerArea::Cur},
                                {Effect::MoreHandCard, 0, ePowerArea::Cur},
                                {Effect::SuckBlood, 0, ePowerArea::Cur},
                                {Effect::FinshEventGetFood, 0, ePowerArea::Cur},
                                {Effect::ShopPrice8, 0, ePowerArea::Cur},
                                {Effect::PtrHurt, 0, ePowerArea::Cur}};

// The number of blessings when no affix sets it.
constexpr int kBatchSize = 3;
constexpr int kTutorialFood = 6;
constexpr int kAltarAdvert = 6;

}  // namespace

SELVARN_COMPONENT(MapEventAltarUICtr);

void MapEventAltarUICtr::Init() {
    MapEventUICtr::Init();
    // Kept in a member because both kinds of deal switch it on or off.
    btnAds = InitBtnHaveSound("btnLoodAds", {this, &MapEventAltarUICtr::BtnLoodAds});
    GetTex("changeText")->SetText(I18n::GetText("换一批"));
}

Ref<Node> MapEventAltarUICtr::GetGoInfo() const { return go; }

void MapEventAltarUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    if (KGuideManager::Instance().GetCurProgress() > GuideStage::kFirstRun) {
        NormalDeal();
    } else {
        GuideDeal();
    }
}

void MapEventAltarUICtr::NormalDeal() {
    const auto& account = GamePlayerMng::Instance();
    cardRange = account.talents.GetEventAddOneRange(eMapEventType::Altar);
    // A positive affix replaces the usual number, and the talents' extra blessing with it: 2.7
    // gives 2 and 0.5 gives 1. Without one, it is 3, or 4 when the talents add to the card chance.
    const float affix = DreamMapMng::Instance().GetAffixes().GetMapAffixValue(MapAffix::kBlessings);
    // An altar without a blessing could not be left.
    const int count = affix > 0 ? std::max(1, static_cast<int>(affix)) : kBatchSize + (cardRange > 0 ? 1 : 0);

    Options batch;
    // The generator has moved on since the last deal, so dealing again after an advert does not
    // simply repeat the draw.
    for (const int position : KTool::RangeInt(static_cast<int>(std::size(allInfo)), count, random)) {
        const auto [effect, value, area] = allInfo[position];
        // The talents raise the amount of each effect but Lan: a base of 10 for MaxHp with a bonus
        // of 5 is offered as 15.
        const int bonus = effect == Effect::Lan ? 0 : account.talents.GetAltarEffectNum(effect);
        batch.push_back(MakeOption(effect, "", value + bonus));
        batch.back()->SetEffectArea(area);
    }
    UpdateSelectItem(batch);
    btnAds->GetNode()->SetActive(!DreamPlayerMng::Instance().history.IsLookAds());
}

void MapEventAltarUICtr::GuideDeal() {
    btnAds->GetNode()->SetActive(false);
    // The talents add nothing here, and cardRange is left as it was.
    UpdateSelectItem({MakeOption(Effect::OpFoodPower, "", kTutorialFood)});
}

void MapEventAltarUICtr::SelectClick(Option option) {
    // The area is copied into the callback, which may run after SelectClick has returned. It is
    // recorded before FinishCell, while the screen is still at this cell.
    const auto blessed = [this, area = option->EffectArea](const std::string& message) {
        DreamPlayerMng::Instance().effects.SetAltarEffect(area);
        KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_add_buff);
        FinishCell(message);
    };
    Apply(option, GainStyle::FlyToMap, {this, blessed}, cardRange);
}

void MapEventAltarUICtr::BtnLoodAds() {
    KSDKManager::Instance().StartLookAds(kAltarAdvert, {this, &MapEventAltarUICtr::LookAdsBack});
}

void MapEventAltarUICtr::LookAdsBack() {
    // Set before the deal, which reads it to hide the button; the other way round, the button
    // would stay on offer.
    DreamPlayerMng::Instance().history.OpIsLookAds(true);
    NormalDeal();
}

}  // namespace selvarn
