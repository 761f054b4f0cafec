/*
 * Shows the special event of the current dreamland and carries out what the player chooses.
 * UpdateInfo looks up the event type and stores it in `type`, from which UpdateSelectInfo builds
 * the options; SelectClick then uses an option's effect type to find the handler. Each handler
 * makes its change to the run and ends the cell through FinishCell, either directly or as the
 * callback of a picker or a fade.
 */
#include "client/screens/dreamland/events/DreamSpecialUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/dreamland/BlackMng.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunGains.h"
#include "client/i18n/I18n.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/screens/dreamland/events/EventPickers.h"
#include "client/screens/dreamland/pages/BattleFindCardUICtr.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/base/Strings.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

constexpr int kBaseNeedCount = 12;
constexpr int kNeedCountPerFloor = 2;
// Has to agree with the 20% that is written out in the reward's label.
constexpr int kCollectorHealPercent = 20;

}  // namespace

SELVARN_COMPONENT(DreamSpecialUICtr);

// On floor 3 this gives 12 + 2 * 3 = 18, and 12 without a run. The story, the option's label and
// the check in BtnShouCangJia all ask here, so the number told is the number required.
int DreamSpecialUICtr::GetNeedCount() {
    const auto& run = DreamMapMng::Instance().Info;
    return kBaseNeedCount + (run ? kNeedCountPerFloor * run->CurFloor : 0);
}

void DreamSpecialUICtr::Init() { MapEventUICtr::Init(); }

void DreamSpecialUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    // Has to be set before UpdateSelectInfo runs, which switches on it. The type also needs a
    // table row, because its name is read without a check.
    type = MapGenTool::GetSpecialEvent(DreamMapMng::Instance().GetDreamId());
    texTitle->SetText(GetEventRow(type)->name);
    // The sprite's name is made from the enumerator's name, so renaming an enumerator means
    // renaming its picture too.
    imgPicture->SetSprite(KLoad::LoadSprite(eABType::DreamSprite, "story" + EnumName(type)));
    UpdateSelectItem(UpdateSelectInfo());
    traAllItem->SetLocalX(0);
}

void DreamSpecialUICtr::UpdateDescInfo() {
    if (eventData->Type != eMapEventType::Shoucangjia) return MapEventUICtr::UpdateDescInfo();
    std::vector<std::string> stories = GetEventRow(eMapEventType::Shoucangjia)->GetDescs();
    // Works on a local vector, so the table keeps its placeholders. Every capital X in a story is
    // replaced, which means the texts can't use that letter for anything else.
    for (std::string& story : stories) story = ReplaceAll(story, "X", std::to_string(GetNeedCount()));
    TellOneOf(stories);
}

MapEventUICtr::Options DreamSpecialUICtr::UpdateSelectInfo() const {
    using enum eMapEventEffectType;
    // Pairs an effect with a way out. Raoguoqu has no case in SelectClick and reaches
    // BtnCancelClick through the default.
    const auto offer = [](eMapEventEffectType effect, std::string text, const char* leave) {
        return Options{MakeOption(effect, std::move(text)), MakeOption(Raoguoqu, I18n::GetText(leave))};
    };
    switch (type) {
        case eMapEventType::Bonfire:
            // The bonfire comes without a way out; lighting it is the only option.
            return {MakeOption(dianran, I18n::GetText("点燃"))};
        case eMapEventType::IceHouse:
            return offer(Find3Card, I18n::GetText("发现高级卡牌\r\n每次探索消耗的姜汤+1"), "离开山洞");
        case eMapEventType::WaterHouse:
            return offer(foodDouble, I18n::GetText("当前的水袋数量翻倍"), "绕过去");
        case eMapEventType::Binghuolian:
            return offer(jianqilai, I18n::GetText("拾起\r\n双方获得灼烧/冰冻时，额外加1层"), "离开");
        case eMapEventType::Shoucangjia:
            return offer(tayin, I18n::GetText("借其拓印\r\n") + std::to_string(GetNeedCount()) + I18n::GetText("本"),
                         "离开");
        default:
            return {};
    }
}

void DreamSpecialUICtr::SelectClick(Option option) {
    switch (option->EffectType) {
        case eMapEventEffectType::Find3Card:
            return BtnIceClick();
        case eMapEventEffectType::foodDouble:
            return BtnWaterClick();
        case eMapEventEffectType::dianran:
            return BtnDianRan();
        case eMapEventEffectType::jianqilai:
            return BtnBingHuoLian();
        case eMapEventEffectType::tayin:
            return BtnShouCangJia();
        default:
            return BtnCancelClick();
    }
}

void DreamSpecialUICtr::BtnCancelClick() { FinishCell(""); }

void DreamSpecialUICtr::BtnIceClick() {
    // The price is charged before the picker opens, so it stands whatever the player picks there.
    DreamPlayerMng::Instance().supplies.OpFoodCutNum(1);
    // Find3Card on the option only leads to this handler; the cards offered are the high ones that
    // its label promises.
    EventPickers::DealSpecialEventEffect(eMapEventEffectType::FindHightCard, {this, &DreamSpecialUICtr::FinishCell},
                                         seed, 0);
}

void DreamSpecialUICtr::BtnWaterClick() {
    // Read before the change, because the gain equals the old amount: 7 becomes 14. The same
    // number is needed again for the animation once the cell has ended.
    const int food = DreamPlayerMng::Instance().supplies.GetFood();
    DreamPlayerMng::Instance().ChangeProperty(ePlayerProperty::Food, food);
    FinishCell("");
    DreamMapMng::Instance().GetGains().ChangeCurFoodOnlyAnim(food, GainStyle::FlyToMap);
}

void DreamSpecialUICtr::BtnDianRan() {
    DreamPlayerMng::Instance().history.OpBonfire(true);
    // The screen outlasts the tap by the fade, and must not take a second one.
    ShowOrHideAnimInfo(false);
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_damage_huo);
    BlackMng::Instance().Show(false);
    // The cell is ended by this callback alone, so without it the screen would stay with its
    // options hidden.
    BlackMng::Instance().Hide({this, &DreamSpecialUICtr::BtnCancelClick}, nullptr);
}

void DreamSpecialUICtr::BtnBingHuoLian() {
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_damage_bing);
    DreamPlayerMng::Instance().effects.OpExtraBuff(1);
    FinishCell(I18n::GetText("捡起成功"));
}

void DreamSpecialUICtr::BtnShouCangJia() {
    // The option is offered whatever the size of the deck, and choosing it with too few cards ends
    // the cell with only a message. On floor 3, 17 cards fail and 18 pass. The cards are just
    // counted here, not taken.
    if (std::ssize(DreamPlayerMng::Instance().deck.GetAllCards()) < GetNeedCount()) {
        return FinishCell(I18n::GetText("卡牌数量不足，无法生效"));
    }
    const Options rewards{MakeOption(eMapEventEffectType::UpgradeCardInfo, "", 1),
                          MakeOption(eMapEventEffectType::UpgradeEquip, "", 1),
                          MakeOption(eMapEventEffectType::CurHp, I18n::GetText("恢复20%气血"), kCollectorHealPercent)};
    BattleFindCardUICtr::RealShowTreasureInfo(seed, rewards, {this, &DreamSpecialUICtr::SelectInfoClick}, false);
}

void DreamSpecialUICtr::SelectInfoClick(Option reward) {
    // Declining still ends the cell, so the collector can't be asked a second time.
    if (!reward) return FinishCell("");
    Apply(reward, GainStyle::FlyToMap, {this, &DreamSpecialUICtr::FinishCell});
}

}  // namespace selvarn
