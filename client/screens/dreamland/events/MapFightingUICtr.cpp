/*
 * Plays the branching stories of a cell, in which each choice leads to another story, a fight, a
 * guess in the gamble or a set of effects. The present story is the EventMap in the cell's
 * BattleInfo; to go on, EnterEvent replaces it there and either opens the panel again or starts
 * the battle. A choice without a sequel goes through deelInfo, which lets the player answer a
 * chooser first, and DealEventFinsh then applies the plain effects and closes. The chosen number
 * waits in index in the meantime.
 */
#include "client/screens/dreamland/events/MapFightingUICtr.h"

#include <algorithm>

#include "client/assets/SpriteGetTool.h"
#include "client/battle/BattleInitData.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/RunBattle.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventDealMng.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunGains.h"
#include "client/i18n/I18n.h"
#include "client/screens/battle/popups/MapBattleWinUICtr.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/dreamland/events/ChoiceText.h"
#include "client/screens/dreamland/events/EventPickers.h"
#include "client/screens/dreamland/events/MapCommonUICtr.h"
#include "client/screens/dreamland/map/DreamlandUICtr.h"
#include "client/screens/dreamland/pages/BattleFindCardUICtr.h"
#include "client/screens/dreamland/pages/MapCardsPageUICtr.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/ui/KExtend.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kChoices = 3;

/// The gamble's choices 1 and 2 bet on even and odd. It ends with the effects of its third, which has no button.
constexpr int kGambleEventId = 14;
constexpr int kGuesses = 3;
constexpr int kGambleEnd = 3;

/// The widest text of one line, and the width of the buttons when they have two.
constexpr float maxWidth = 900;
// This is the least width of the buttons when they have one line.
constexpr float kMinWidth = 500;
constexpr float kTextMargin = 70;
constexpr float kOneLineHeight = 60;
constexpr float kTwoLineHeight = 90;
constexpr int kSummaryFontSize = 20;
constexpr float kFirstY = 130;
constexpr float kFirstYWithoutSecond = 70;
constexpr float kGap = 20;

eMapEventEffectType KindOf(const std::array<int, 2>& effect) { return static_cast<eMapEventEffectType>(effect[0]); }

}  // namespace

SELVARN_COMPONENT(MapFightingUICtr);

void MapFightingUICtr::OpenInfo(Shared<MapItemData> cell) {
    const auto panel = KUISingleton::Instance().OpenPopupNoMask(KUIName_Dream::MapFightingUICtr).As<MapFightingUICtr>();
    panel->UpdateInfo(std::move(cell));
    panel->WriteEffectAnim();
}

void MapFightingUICtr::Init() {
    MapEventUICtr::Init();
    choices = {{{InitBtnHaveSound("btnOne", {this, &MapFightingUICtr::BtnOneClick}), GetTex("texOne")},
                {InitBtnHaveSound("btnTwo", {this, &MapFightingUICtr::BtnTwoClick}), GetTex("texTwo")},
                {InitBtnHaveSound("btnThree", {this, &MapFightingUICtr::BtnThreeClick}), GetTex("texThree")}}};
}

void MapFightingUICtr::Exit() {
    MapEventUICtr::Exit();
    // The panel is used again, and a new gamble must start with all its guesses.
    count = 0;
}

void MapFightingUICtr::UpdateInfo(Shared<MapItemData> cell) {
    const auto battle = cell->EventData->BattleInfo;
    // The story is set before the base's UpdateInfo, which calls UpdateDescInfo, and that reads
    // it. The cell is also moved away there, so it is read first.
    map = battle ? battle->EventMap : nullptr;
    if (!map) {
        Log::Warning(I18n::GetText("没有武侠事件"));
        return RunScreen::Instance().CancelMapEvent();
    }
    npc = TplNpc::GetTpl(battle->npcId);
    MapEventUICtr::UpdateInfo(std::move(cell));
    texTitle->SetText(map->name);
    if (npc) imgSpeaker->SetSprite(SpriteGetTool::GetHeroIcon(npc->heroId, eHeroIconType::Yuan));
    // A story that follows a fight is told over the battle screen.
    GetGo("veil")->SetActive(DreamBattleMng::Instance().IsBattling());
    UpdateSelectTexInfo();
}

void MapFightingUICtr::WriteEffectAnim() {
    // OpenInfo calls this even when UpdateInfo has cancelled the event for want of a story; there
    // is nothing to type then.
    if (map) MapEventUICtr::WriteEffectAnim();
}

void MapFightingUICtr::UpdateDescInfo() {
    const bool isHero = eventData->Type == eMapEventType::RangeHero || eventData->Type == eMapEventType::MainHero;
    texDesc->SetText(isHero ? map->GetDesc1() : "");
}

// The buttons.

void MapFightingUICtr::UpdateSelectTexInfo() {
    // One text that is too wide switches all three buttons to two lines, so that they keep one
    // size.
    bool oneLine = true;
    for (int choice = 1; choice <= kChoices; ++choice) oneLine = oneLine && OneLineEnough(GetFightingDescOne(choice));

    Vec2 size = oneLine ? Vec2(kMinWidth, kOneLineHeight) : Vec2(maxWidth, kTwoLineHeight);
    for (int choice = 1; choice <= kChoices; ++choice) {
        const Ref<Text>& text = choices[choice - 1].text;
        text->SetText(oneLine ? GetFightingDescOne(choice) : GetFightingDescTwo(choice));
        // One-line buttons grow to fit the widest text: a text of 640 gives a width of 710, while
        // one of 400 leaves the minimum of 500.
        if (oneLine) size.x = std::max(size.x, text->GetPreferredWidth() + kTextMargin);
    }

    Vec2 position(-size.x / 2, map->choice2.empty() ? kFirstYWithoutSecond : kFirstY);
    for (int choice = 1; choice <= kChoices; ++choice) {
        const Ref<Node> button = choices[choice - 1].button->GetNode();
        // A button without a text is hidden but still takes up its place. Two-line buttons start
        // at y 130, 20 and -90, as each step is 90 plus the gap of 20.
        button->SetActive(!GetSelectDescInfo(choice, map).empty());
        button->SetSize(size);
        button->SetAnchoredPosition(position);
        position.y -= size.y + kGap;
    }
}

std::vector<std::string> MapFightingUICtr::GetFightingDesc(int choice) const {
    std::vector<std::string> parts{GetSelectDescInfo(choice, map),
                                   ChoiceText::GetFightingSelectDesc(npc, *map, choice)};
    // Empty parts are dropped so that the number of parts tells GetFightingDescTwo whether there
    // is a second line at all.
    std::erase(parts, "");
    return parts;
}

std::string MapFightingUICtr::GetFightingDescOne(int choice) const {
    std::string line;
    for (const std::string& part : GetFightingDesc(choice)) line += part;
    return line;
}

std::string MapFightingUICtr::GetFightingDescTwo(int choice) const {
    const auto parts = GetFightingDesc(choice);
    if (parts.size() < 2) return GetFightingDescOne(choice);
    return parts[0] + "\r\n" + KExtend::ChangeSize(parts[1], kSummaryFontSize);
}

// The first button's own text serves as the ruler, so the width is measured in the real font. What
// it showed before is put back afterwards.
bool MapFightingUICtr::OneLineEnough(std::string text) const {
    const Ref<Text>& ruler = choices[0].text;
    std::string shown = ruler->GetText();
    ruler->SetText(std::move(text));
    const float width = ruler->GetPreferredWidth();
    ruler->SetText(std::move(shown));
    return width <= maxWidth;
}

// Choosing.

void MapFightingUICtr::BtnOneClick() { ChoiceClick(1); }

void MapFightingUICtr::BtnTwoClick() { ChoiceClick(2); }

void MapFightingUICtr::BtnThreeClick() { ChoiceClick(3); }

// Gives the first effect that concerns gold or food, whether it is a gain or a cost; a later one
// isn't looked at.
std::optional<std::array<int, 2>> MapFightingUICtr::GetPrice(int choice) const {
    for (const auto& effect : MapEventDealMng::GetEventSelect(*map, choice)) {
        const eMapEventEffectType kind = KindOf(effect);
        if (kind == eMapEventEffectType::OpFoodPower || kind == eMapEventEffectType::Gold) return effect;
    }
    return std::nullopt;
}

void MapFightingUICtr::ChoiceClick(int choice) {
    // A negative amount is a cost, and a gain needs no check. Nothing is taken here: the amount is
    // changed with the other effects in DealBaseInfo.
    if (const auto price = GetPrice(choice); price && (*price)[1] < 0) {
        const auto& run = DreamPlayerMng::Instance();
        const bool isGold = KindOf(*price) == eMapEventEffectType::Gold;
        if (isGold && !run.supplies.EnoughGold((*price)[1])) return ShowShortage(eMapEventUseType::Gold);
        if (!isGold && !run.supplies.EnoughFood((*price)[1])) return ShowShortage(eMapEventUseType::Food);
    }
    RealDeal(choice);
}

void MapFightingUICtr::RealDeal(int choice) {
    if (const auto next = FindNextEvent(choice)) {
        // The change of character is read from the present story, so it must come before
        // EnterEvent puts the next one in its place.
        SetCharInfo(choice);
        EnterEvent(next);
    } else if (map->id == kGambleEventId) {
        Guess(choice);
    } else {
        deelInfo(choice);
    }
}

// Besides finding the sequel, this stores the stake that Guess later plays for. When the table
// lacks the row the result is empty, and RealDeal treats the choice as one without a sequel.
Shared<TplMapEvent> MapFightingUICtr::FindNextEvent(int choice) {
    const auto& effects = MapEventDealMng::GetEventSelect(*map, choice);
    if (effects.empty()) return nullptr;
    if (KindOf(effects[0]) == eMapEventEffectType::OtherEvent) return TplMapEvent::GetTpl(effects[0][1]);
    if (KindOf(effects[0]) != eMapEventEffectType::RangeGold) return nullptr;
    rangGold = effects[0][1];
    return TplMapEvent::GetTpl(kGambleEventId);
}

void MapFightingUICtr::EnterEvent(const Shared<TplMapEvent>& next) {
    // UpdateInfo reads the story from here, so it must be replaced before the panel is opened
    // again.
    eventData->BattleInfo->SetEventMap(next);
    auto& battle = DreamBattleMng::Instance();
    // A story that starts no fight, or one met during a battle, is told in this panel.
    if (next->isBattle != 1 || battle.IsBattling()) return OpenInfo(data);
    CloseNow();
    MapCommonUICtr::CloseInfo();
    const auto enemies = RunScreen::Instance().DreamlandUICtr->GetRightSkelCtr();
    battle.ChangeGameState(eBattleState::InitBattle, RunBattle::StartBattling(data, enemies));
}

void MapFightingUICtr::Guess(int choice) {
    // Clicks after the last guess are ignored, since the ending may still be waiting for a
    // chooser.
    if (count >= kGuesses) return;
    ++count;
    // An even roll lets choice 1 win and an odd one choice 2. With a stake of 50, a right guess
    // brings 100 and a wrong one costs 50. The roll doesn't use the cell's generator.
    const int winner = KTool::RangeInt(100) % 2 == 0 ? 1 : 2;
    const int gain = choice == winner ? 2 * rangGold : -rangGold;
    DreamMapMng::Instance().GetGains().ChangePropertyWithAnim(ePlayerProperty::Gold, gain, GainStyle::FloatNumber);
    if (count == kGuesses) deelInfo(kGambleEnd);
}

void MapFightingUICtr::deelInfo(int choice) {
    // A chooser answers later and knows nothing of the choice, so DealEventFinsh finds it here.
    index = choice;
    const auto& effects = MapEventDealMng::GetEventSelect(*map, choice);
    std::optional<std::array<int, 2>> chooser;
    for (const auto& effect : effects) {
        // Only one chooser can be opened; if there were several such effects, the last would
        // count.
        if (MapEventDealMng::EventTypeIsSpecial(KindOf(effect))) chooser = effect;
    }
    if (!chooser) {
        // With nothing to choose, the ending follows at once.
        DealEventFinsh("");
    } else if (KindOf(*chooser) == eMapEventEffectType::AddCardPower) {
        MapCardsPageUICtr::Open(eCardPageType::AddPower, {this, &MapFightingUICtr::cardAddPower}, (*chooser)[1]);
    } else {
        EventPickers::DealSpecialEventEffect(KindOf(*chooser), {this, &MapFightingUICtr::DealEventFinsh}, seed, 0);
        // What else comes with it is its price: coins, blood, a trap or poison.
        if (effects.size() > 1) BattleFindCardUICtr::ForbidLeaving();
    }
}

void MapFightingUICtr::cardAddPower(Shared<JsonCardModel>, const std::string& message) { DealEventFinsh(message); }

// The plain effects are applied only now, after the chooser has answered, and before the panel
// closes.
void MapFightingUICtr::DealEventFinsh(const std::string& message) {
    SetCharInfo(index);
    DealBaseInfo();
    CloseNow();
    if (map->isBattle == 1 && eventData->Type != eMapEventType::MainHero) {
        // The win screen takes over from here, so the cell isn't finished in this method.
        MapBattleWinUICtr::OpInfo(data, true);
        return;
    }
    DreamBattleMng::Instance().ChangeGameState(eBattleState::ExitBattle);
    FinishCell(message);
}

void MapFightingUICtr::DealBaseInfo() {
    for (const auto& effect : MapEventDealMng::GetEventSelect(*map, index)) {
        // The special effect has been dealt with by its chooser already, and would otherwise be
        // carried out twice.
        if (MapEventDealMng::EventTypeIsSpecial(KindOf(effect))) continue;
        MapEventDealMng::DealEventEffect(KindOf(effect), effect[1], GainStyle::FlyToMap, seed);
    }
}

void MapFightingUICtr::SetCharInfo(int choice) {
    // Every choice other than 1 and 2 reads the third column, as does the end of the gamble. A
    // column with fewer than two numbers changes nothing.
    const auto& change = choice == 1 ? map->character1 : choice == 2 ? map->character2 : map->character3;
    if (change.size() < 2) return;
    DreamPlayerMng::Instance().heroes.ChangeCharacter(change[0], change[1]);
    Log::Info("character changed!");
}

}  // namespace selvarn
