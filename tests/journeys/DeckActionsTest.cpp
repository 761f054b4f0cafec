// What the card popup does to a run's deck, when a deck page has opened it.

#include "client/battle/CardModel.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/dreamland/pages/MapCardsPageUICtr.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "client/widgets/cards/CardUICtr.h"
#include "tests/journeys/RunTest.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;
using testing::SizeIs;

class DeckActionsTest : public RunTest {
protected:
    DeckActionsTest() { Start(); }

    /// Does the page's action to its first card, which gets two stars, and gives the message.
    std::string Act(eCardPageType action, const std::string& label, int keyword = 0) {
        // Taken anew on each call, so a test's comparisons after Act cover the latest action
        // alone.
        before = Team().deck.GetAllCards();
        std::vector<std::string> messages;
        // The lambda and the list it fills live in this call, so the popup has to answer before
        // Act returns. The count of one at the end checks that it did, and did not answer twice.
        const auto answer = [&](Shared<JsonCardModel> card, std::string message) {
            // The member is read when the answer comes, not when the page opens. An answer given
            // before the tap would therefore not match the card set below.
            EXPECT_EQ(card, chosen);
            messages.push_back(message);
        };
        MapCardsPageUICtr::Open(action, Unowned(answer), keyword);
        Run("step 1");
        // The card is taken from the first entry on the screen, the one the script taps, so the
        // order in which the page lists the deck does not matter.
        chosen = Sight().Find("MapCardsPageUICtr/MapCard").at(0)->GetComponent<CardUICtr>()->Card().As<CardModel>();
        // Set on the card itself before the action starts, so a copy or a replacement can take the
        // stars over.
        chosen->SetStar(2);
        Run("tap MapCardsPageUICtr/MapCard[1]\n step 1\n tap btnExtra/@" + label +
            "\n expect-hidden MapCardsPageUICtr");
        EXPECT_THAT(messages, SizeIs(1));
        return messages.at(0);
    }

    // Looks for the first card that was not in the deck before the last Act. A copy counts as new
    // although it has the same Tid as its original. Without a new card the result is null, so
    // callers use it only after an action that adds one.
    Shared<CardModel> GetGained() const {
        for (const Shared<CardModel>& card : Team().deck.GetAllCards()) {
            if (std::ranges::count(before, card) == 0) return card;
        }
        return nullptr;
    }

    PartyDeck::Cards before;
    Shared<CardModel> chosen;
};

TEST_F(DeckActionsTest, ACardIsForgottenKeptOrGivenAKeyword) {
    EXPECT_THAT(Act(eCardPageType::RemoveCard, "遗忘"), HasSubstr("遗忘武学: "));
    EXPECT_THAT(Team().deck.GetAllCards(), AllOf(SizeIs(before.size() - 1), Not(Contains(chosen))));

    const std::string kept = Act(eCardPageType::SaveCard, "保留");
    // Keeping a card leaves the deck as it was, and the message is the card's Tid written as a
    // number.
    EXPECT_EQ(kept, std::to_string(chosen->GetTid()));
    EXPECT_EQ(Team().deck.GetAllCards(), before);

    Act(eCardPageType::AddPower, "确定", ToInt(eCardSpecialPower::GuYou));
    EXPECT_TRUE(chosen->HaveBattleEffect(eCardSpecialPower::GuYou));
}

TEST_F(DeckActionsTest, ACopyAndAChangedCardKeepTheStars) {
    Act(eCardPageType::CopyCard, "复制");
    EXPECT_THAT(Team().deck.GetAllCards(), SizeIs(before.size() + 1));
    EXPECT_EQ(GetGained()->GetTid(), chosen->GetTid());
    EXPECT_EQ(GetGained()->GetStar(), 2);

    const std::string message = Act(eCardPageType::ChangeCard, "变化");
    // Act has counted the deck again, with the copy in it. A change takes one card and adds one,
    // so the size equals this new count.
    EXPECT_THAT(Team().deck.GetAllCards(), AllOf(SizeIs(before.size()), Not(Contains(chosen))));
    EXPECT_THAT(message, AllOf(HasSubstr(chosen->GetName()), HasSubstr(GetGained()->GetName())));
    EXPECT_EQ(GetGained()->GetStar(), 2);
}

TEST_F(DeckActionsTest, ACardStaysWhenThereIsNoneToChangeItInto) {
    // With the player's own cards gone there is nothing to change into. The popup must still
    // answer, with an empty message, as Act insists on one answer.
    GamePlayerMng::Instance().model->Cards.Clear();
    EXPECT_EQ(Act(eCardPageType::ChangeCard, "变化"), "");
    EXPECT_EQ(Team().deck.GetAllCards(), before);
}

TEST_F(DeckActionsTest, ACardThatIsNewToThePlayerIsPresentedAndThenFliesIntoTheDeck) {
    constexpr int kUnmet = 123;
    // Takes the card out of the list of those already met, since only an unmet card is presented.
    std::erase(KGuideManager::Instance().GetHelpInfo()->getCards, kUnmet);
    Meet(eMapEventType::Hospital);
    const auto card = MakeShared<CardModel>(kUnmet);
    Dream().GetGains().AddCardWithAnim(card);
    // The event is closed while the new card is still to be shown, so the presentation must not
    // depend on the event's panel.
    RunScreen::Instance().CancelMapEvent();
    Run("wait goNew\n expect-not 未知武学");
    // Pressed and let go without a frame in between, at a spot that belongs to no named button.
    driver.GetFinger().PressAt({20, 400});
    driver.GetFinger().Release();
    // After 0.3 seconds the presentation is closed and the card is in flight; after 3 more it has
    // arrived and left the screen.
    Run("step 0.3\n expect-hidden BattleCardInfoUICtr\n expect-shown MapCard/@" + card->GetName());
    Run("step 3\n expect-hidden MapCard");
}

}  // namespace
}  // namespace selvarn
