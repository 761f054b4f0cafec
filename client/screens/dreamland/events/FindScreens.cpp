/*
 * Holds the screens of five map events: the cave, the corpse, the smith, the stele and the
 * treasure box. In each, UpdateInfo lets the base class take the cell first and then builds the
 * options; SelectClick either ends the visit or carries out the choice, mostly through Apply with
 * FinishCell as the callback. Corpse, stele and box draw from the inherited `random`, so adding,
 * removing or reordering draws changes what the later ones yield.
 */
#include "client/screens/dreamland/events/FindScreens.h"

#include "client/assets/audio/KAudioSingleton.h"
#include "client/battle/CardModel.h"
#include "client/battle/powers/DealCardPower.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/screens/dreamland/pages/BattleFindCardUICtr.h"
#include "client/screens/dreamland/pages/MapSelectItemUICtr.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

using Effect = eMapEventEffectType;

/// In the order of the draw.
enum class CorpseReward { Card, Food, Gold, Count };
// A drawn index is cast to this type, so reordering the entries changes what a draw means. Count
// has to stay last, as it is the number of kinds.
enum class BoxReward { Equip, Gold, Food, Health, Card, Count };

// One more is offered when the player's bonus for treasure boxes is positive.
constexpr int kBoxRewards = 2;
// Has to agree with the 10% written out in the reward's label.
constexpr int kBoxHealPercent = 10;

}  // namespace

SELVARN_COMPONENT(MapCaveUICtr);
SELVARN_COMPONENT(MapEventCorpseUICtr);
SELVARN_COMPONENT(MapEventOblivionUICtr);
SELVARN_COMPONENT(MapEventSteleUICtr);
SELVARN_COMPONENT(MapEventTreasureBoxUICtr);

// The cave.

void MapCaveUICtr::Init() {
    // Fetched first, so that GetGoInfo already has the node while the base's Init runs.
    go = GetGo("goInfo");
    MapEventUICtr::Init();
}

void MapCaveUICtr::UpdatePanel() {
    MapEventUICtr::UpdatePanel();
    BtnEndDescAnim();
    // SelectClick hides this node, so a refresh has to bring it back.
    go->SetActive(true);
}

Ref<Node> MapCaveUICtr::GetGoInfo() const { return go; }

void MapCaveUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    const auto map = GetCurTpl();
    // The order matters: the card search must stay second, because the node at index 1 gets the
    // tutorial's name below. The table's texts are numbered the other way round.
    UpdateSelectItem(
        {MakeOption(Effect::UpgradeCardInfo, map->choice2), MakeOption(Effect::FindCaveCard, map->choice1)});
    // The tutorial points at it by this name.
    arrayUICtr[1]->GetNode()->SetName("findCard");
    go->SetActive(true);
}

void MapCaveUICtr::SelectClick(Option option) {
    // Hidden before the picker opens, so the options can't be tapped again beneath it.
    go->SetActive(false);
    Apply(option, DreamMapMng::kFlyToMap, {this, &MapCaveUICtr::FinishCell});
}

// The corpse.

void MapEventCorpseUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    const auto map = GetCurTpl();
    UpdateSelectItem({MakeOption(Effect::CorpseOpen, map->choice1), MakeOption(Effect::Kuaguoqu, map->choice2)});
}

void MapEventCorpseUICtr::SelectClick(Option option) {
    if (option->EffectType != Effect::CorpseOpen) return FinishCell("");
    const auto& guide = KGuideManager::Instance();
    // In this stage of the tutorial the corpse holds a card set by the guide and nothing is drawn.
    // The finish differs too, since the guide has to be told once the cell is done.
    if (guide.GetCurProgress() == GuideStage::kFirstRun) {
        Apply(MakeOption(Effect::ConCard, "", guide.GetCorpseCardIndex()), DreamMapMng::kFlyToMap,
              {this, &MapEventCorpseUICtr::FinishTutorialSearch});
    } else {
        Apply(RollReward(), DreamMapMng::kFlyToMap, {this, &MapEventCorpseUICtr::FinishCell});
    }
}

MapEventUICtr::Option MapEventCorpseUICtr::RollReward() {
    // The upper bound of Next is exclusive, so Count itself is never drawn. Food comes to 1 to 3
    // and gold to 20 to 39.
    const auto kind = static_cast<CorpseReward>(random->Next(0, static_cast<int>(CorpseReward::Count)));
    if (kind == CorpseReward::Food) return MakeOption(Effect::OpFoodPower, "", random->Next(1, 4));
    if (kind == CorpseReward::Card) {
        const int card = CardLoadMng::Instance().SpawnCardRangeByType(false, random, 0, 0);
        // When no card can be found, control falls through to the gold below, so a search always
        // yields something.
        if (card != CardLoadMng::kNoCard) return MakeOption(Effect::ConCard, "", card);
    }
    return MakeOption(Effect::Gold, "", random->Next(20, 40));
}

void MapEventCorpseUICtr::FinishTutorialSearch(const std::string& message) {
    FinishCell(message);
    KGuideManager::Instance().FinshCorpseCardIndex();
}

// The smith.

void MapEventOblivionUICtr::Init() {
    go = GetGo("goInfo");
    MapEventUICtr::Init();
}

Ref<Node> MapEventOblivionUICtr::GetGoInfo() const { return go; }

void MapEventOblivionUICtr::WordAnimEnd() {
    MapEventUICtr::WordAnimEnd();
    // The guide hears of the smith only when the text has run to its end and the cell is in the
    // Opened state.
    if (eventData->State == eMapEventState::Opened) KGuideManager::Instance().SeeOblivion();
}

void MapEventOblivionUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    go->SetActive(true);
    const auto map = GetCurTpl();
    // The texts are not in the table's order: choice2 belongs to the faction piece and comes
    // first, choice1 to the upgrade.
    UpdateSelectItem({MakeOption(Effect::FindFactionEquip, map->choice2),
                      MakeOption(Effect::UpgradeEquip, map->choice1), MakeOption(Effect::Raoguoqu, map->choice3)});
}

void MapEventOblivionUICtr::SelectClick(Option option) {
    // Walking past goes through LeaveCell, whereas a refusal at the corpse, the stele or the box
    // calls FinishCell.
    if (option->EffectType == Effect::Raoguoqu) return LeaveCell(true);
    // The other chooser may close without an answer, so the options stay beneath it.
    if (option->EffectType == Effect::FindFactionEquip) go->SetActive(false);
    Apply(option, DreamMapMng::kFlyToMap, {this, &MapEventOblivionUICtr::FinishCell});
}

// The stele.

void MapEventSteleUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    // Drawn once and kept, because the offer's text, the search for cards and the final message
    // must all speak of the same power.
    powerId = TplCard::cardSpecialIds[random->Next(0, static_cast<int>(TplCard::cardSpecialIds.size()))];
    const std::string offer = I18n::GetText("随机给予一张卡牌") + GetPowerName() + I18n::GetText("效果");
    UpdateSelectItem({MakeOption(Effect::SteleStudy, offer), MakeOption(Effect::Raoguoqu, GetCurTpl()->choice2)});
}

std::string MapEventSteleUICtr::GetPowerName() const { return DealCardPowerFactroy::GetDeal(powerId)->GetEffectName(); }

void MapEventSteleUICtr::SelectClick(Option option) {
    FinishCell(option->EffectType == Effect::SteleStudy ? Study() : "");
}

std::string MapEventSteleUICtr::Study() {
    // A local list, so the erasing below narrows the candidates without removing cards from the
    // deck.
    auto cards = DreamPlayerMng::Instance().GetAllCards();
    std::erase_if(cards, [this](const auto& card) { return card->HaveBattleEffect(powerId); });
    // Every card has the power already, or there are none; the cell then ends without a message.
    if (cards.empty()) return "";
    const auto& card = cards[random->Next(0, static_cast<int>(cards.size()))];
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_add_buff);
    card->OpSpecialPower(static_cast<eCardSpecialPower>(powerId));
    return KExtend::ChangeStrColor(card->GetName(), ColorConst::Red) + I18n::GetText("获得效果:") + GetPowerName();
}

// The treasure box.

void MapEventTreasureBoxUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    const auto map = GetCurTpl();
    UpdateSelectItem({MakeOption(Effect::kaibaoxiang, map->choice1), MakeOption(Effect::Raoguoqu, map->choice2)});
    // SelectClick hides the options behind the rewards, so a screen that is used again has to show
    // them anew.
    traAllItem->SetActive(true);
}

void MapEventTreasureBoxUICtr::SelectClick(Option option) {
    if (option->EffectType != Effect::kaibaoxiang) return Leave();
    // Has to be stored before the rewards are rolled, since RollReward reads it for the card. A
    // positive value also raises the count from 2 to 3.
    rangeInfo = GamePlayerMng::Instance().GetEventAddOneRange(eMapEventType::TreasureBox);
    const int count = kBoxRewards + (rangeInfo > 0 ? 1 : 0);
    Options rewards;
    for (const int kind : KTool::RangeInt(static_cast<int>(BoxReward::Count), count, random))
        rewards.push_back(RollReward(kind));
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::comomn_PanelOpen);
    traAllItem->SetActive(false);
    BattleFindCardUICtr::RealShowTreasureInfo(seed, rewards, {this, &MapEventTreasureBoxUICtr::SelectInfoClick}, false);
}

// Amounts are fixed here, before the player sees them, and the same number goes into label and
// value: a box that shows 33 gold gives 33. Gold runs from 20 to 40 and food from 2 to 4.
MapEventUICtr::Option MapEventTreasureBoxUICtr::RollReward(int kind) {
    switch (static_cast<BoxReward>(kind)) {
        case BoxReward::Equip:
            return MakeOption(Effect::AddEquip, "", MapEquipGenMng::Instance().RangeEquip(random, eEquipmentType::All));
        case BoxReward::Gold: {
            const int gold = random->Next(20, 41);
            return MakeOption(Effect::Gold, I18n::GetText("+铜钱") + std::to_string(gold), gold);
        }
        case BoxReward::Food: {
            const int food = random->Next(2, 5);
            return MakeOption(Effect::OpFoodPower, fmt::format("+{}{}", food, DreamPlayerMng::Instance().GetFoodDesc()),
                              food);
        }
        case BoxReward::Health:
            return MakeOption(Effect::CurHp, I18n::GetText("恢复10%气血"), kBoxHealPercent);
        default: {
            const int card = CardLoadMng::Instance().SpawnCardRangeByType(false, random, 0, rangeInfo);
            // Without a card the slot turns into gold, so the box may show gold twice with
            // separate amounts. The call goes only one level deep, as the gold case doesn't roll
            // again.
            if (card == CardLoadMng::kNoCard) return RollReward(static_cast<int>(BoxReward::Gold));
            return MakeOption(Effect::ConCard, "", card);
        }
    }
}

void MapEventTreasureBoxUICtr::SelectInfoClick(Option reward) {
    // Closing the rewards without picking one gives nothing and still ends the cell.
    if (!reward) return Leave();
    Apply(reward, DreamMapMng::kFlyToMap, {this, &MapEventTreasureBoxUICtr::FinishCell});
}

void MapEventTreasureBoxUICtr::Leave() { FinishCell(""); }

}  // namespace selvarn
