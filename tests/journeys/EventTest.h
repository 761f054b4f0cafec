#pragma once

#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/battle/CardModel.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/text/Text.h"
#include "tests/journeys/RunTest.h"
#include "tools/driver/Sight.h"

namespace selvarn {

/// A test of the screens of a floor's events, by taps in a real run. `cell` is the event that was visited last.
class EventTest : public RunTest {
protected:
    using Effect = eMapEventEffectType;
    using Kind = eMapEventType;
    static constexpr eMapEventState kDone = eMapEventState::FinishSusNoClick;
    static constexpr eMapEventState kOpenAgain = eMapEventState::FinishSusCanClick;

    static int CountCards() { return static_cast<int>(Team().deck.GetAllCards().size()); }
    static void SetGold(int gold) { Team().ChangeProperty(ePlayerProperty::Gold, gold - Team().supplies.GetGold()); }

    /// What the shown nodes of that name on the top panel say.
    static std::vector<std::string> Texts(const std::string& name) {
        std::vector<std::string> texts;
        for (const auto& node : Sight().Find(Top() + "/" + name))
            texts.push_back(node->GetComponent<Text>()->GetText());
        return texts;
    }
    static std::vector<std::string> Prices() { return Texts("TexUsePrice"); }

    void SkipStory() { Run("tap imgContentBg\n step 0.5"); }
    /// Walks to a new event of that kind, as far as its options.
    void Visit(Kind kind, int npcId = 0) {
        cell = Meet(kind, npcId);
        SkipStory();
    }
    void VisitAgain() {
        RunScreen::Instance().MapEventClick(cell, 0);
        Run("wait imgContentBg");
        SkipStory();
    }
    /// Meets a hero who offers that row of the event table.
    void Encounter(int eventId) {
        cell = PlaceEvent(Kind::MainHero);
        Event().BattleInfo->SetEventMap(TplMapEvent::GetTpl(eventId));
        VisitAgain();
    }
    /// Meets a contract that asks for that card or piece.
    void VisitContract(Effect kind, int id) {
        cell = PlaceEvent(Kind::HeTong);
        Event().AddSelect(MakeOption(kind, "", id)).SetAllSelect();
        VisitAgain();
    }
    /// Taps the top panel's n-th option, from 1.
    void Choose(int option) { Run(fmt::format("tap {}/Bottom[{}]\n step 0.6", Top(), option)); }
    void Tap(const std::string& name) { Run("tap " + name + "\n step 0.6"); }
    /// Confirms the deck page's action on its first card.
    void PickFromDeck() {
        Tap("MapCardsPageUICtr/MapCard[1]");
        Tap("btnExtra");
    }
    void DismissDeck() { Tap("MapCardsPageUICtr/btnClose"); }
    /// Closes the popups that show new goods and cards, one after the other.
    void PassGains() {
        for (driver.Step(1.5f); Top() == "GetNormalRewardUICtr" || Top().starts_with("BattleCardInfo");
             driver.Step(2)) {
            KUISingleton::Instance().GetCurTopPanel()->CloseSelf();
        }
    }

    MapEventData& Event() { return *cell->EventData; }
    void ExpectLeft(eMapEventState state, int uses) {
        PassGains();
        EXPECT_EQ(Top(), "MapSelectUICtr");
        EXPECT_EQ(Event().State, state);
        EXPECT_EQ(Event().FinshCount, uses);
    }

    /// Restarts the game, and goes back into the saved run.
    void Reload() {
        Run("step 0.5\n restart\n login");
        Run("wait shaolin\n tap shaolin\n wait BtnOne\n tap BtnOne\n wait MapSelectUICtr\n step 3");
        cell = Dream().GetFloor().GetMapItemData(cell->Pos);
    }

    Shared<MapItemData> cell;
};

}  // namespace selvarn
