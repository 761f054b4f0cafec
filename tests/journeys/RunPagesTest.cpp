/*
 * Drives the pages that open over a started run (card and equipment choosers, the deck page, an
 * option button, the level-up page) and checks what they show and answer. The fixture starts the
 * run in its constructor, so a test body begins with the map underneath. Pages are opened through
 * their own calls, then worked by short scripts given to Run, which throws Error when a tap or
 * wait cannot be met. Answers come back through callbacks that append to picks, so its length
 * shows how often pages answered and not only what they chose.
 */
#include <gmock/gmock.h>

#include "client/battle/CardModel.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/screens/dreamland/pages/BattleFindCardUICtr.h"
#include "client/screens/dreamland/pages/CardGenreDisplay.h"
#include "client/screens/dreamland/pages/MapCardsPageUICtr.h"
#include "client/screens/dreamland/pages/MapSelectItemUICtr.h"
#include "client/screens/dreamland/pages/UpgradeUICtr.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/cards/CardUICtr.h"
#include "tests/journeys/RunTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::Pair;

// Cards of the sample game, by their genres.
constexpr int kGeneralCard = 2;
constexpr int kGenre5Card = 10;
constexpr int kGenre2Card = 101;
constexpr int kGenre3Card = 107;
constexpr int kGenre3And4Card = 124;

class RunPagesTest : public RunTest {
protected:
    RunPagesTest() { Start(); }

    // Reads the card faces under the panel that is on top, in the order the search yields them.
    // The page must therefore be open and uncovered when this is called, and the sorting test
    // relies on that order.
    static std::vector<int> ShownCards() {
        std::vector<int> ids;
        const Ref<Node> panel = KUISingleton::Instance().GetCurTopPanel()->GetNode();
        for (const Ref<CardUICtr>& face : panel->GetComponentsInChildren<CardUICtr>()) ids.push_back(face->Card()->Tid);
        return ids;
    }

    // Opens the chooser and returns before anything is picked; the callback adds to picks later,
    // while a script runs.
    void OfferCards(const std::vector<int>& ids) {
        const auto note = [this](Shared<CardModel> card) { picks.push_back(card ? card->Tid : 0); };
        BattleFindCardUICtr::RealShowCardInfo(1, Unowned(note), ids);
    }
    // Opens the deck page and steps once so that it is ready to be read. A page with nothing to
    // offer may already have answered by the time this returns.
    void OpenDeck(eCardPageType type, int power = 0) {
        const auto note = [this](Shared<JsonCardModel> card, std::string text) {
            picks.push_back(card ? card->Tid : 0);
            message = std::move(text);
        };
        MapCardsPageUICtr::Open(type, Unowned(note), power);
        Run("step 1");
    }

    // Grows over a whole test and is not cleared between pages, so expectations list the earlier
    // answers too.
    std::vector<int> picks;  // 0 stands for none.
    std::string message;
};

TEST_F(RunPagesTest, TheChooserAnswersOnceWithThePickOrWithNone) {
    OfferCards({kGenre2Card, kGenre3Card});
    // Still growing into place.
    Run("step 0.15\n tap BattleFindCardUICtr/Bottom[2]");
    // Script indexes count from 1: Bottom[2] of {101, 107} is 107.
    EXPECT_THAT(picks, ElementsAre(kGenre3Card));
    EXPECT_EQ(Top(), "MapSelectUICtr");

    OfferCards({kGenre2Card});
    // Looking at a card's details or at the equipment must not count as an answer. Both are opened
    // and closed here before leaving, and only the leaving adds the final 0.
    Run("step 2\n tap BattleFindCardUICtr/press\n step 1");
    EXPECT_EQ(Top(), "BattleCardInfoUICtr");
    KUISingleton::Instance().ClosePopupPanel(false);
    KUISingleton::Instance().GetCurTopPanel()->CloseSelf();
    Run("tap BattleFindCardUICtr/btnExtraEquip\n step 1");
    EXPECT_EQ(Top(), "MapEquipPageUICtr");
    KUISingleton::Instance().GetCurTopPanel()->CloseSelf();
    Run("tap BattleFindCardUICtr/btnLeave");
    EXPECT_THAT(picks, ElementsAre(kGenre3Card, 0));
}

TEST_F(RunPagesTest, TheCollectorsDreamlandForcesACardOnlyWhileOneIsOffered) {
    Dream().Info->Id = 6;
    OfferCards({kGenre2Card});
    Run("step 2");
    // The tap itself fails while a card is offered, so this chooser adds nothing to picks. The
    // single 0 expected at the end comes from the empty offer.
    EXPECT_THROW(Run("tap BattleFindCardUICtr/btnLeave"), Error);
    OfferCards({});
    Run("step 2\n tap BattleFindCardUICtr/btnLeave");
    EXPECT_THAT(picks, ElementsAre(0));
}

TEST_F(RunPagesTest, ASeedOffersTheSamePiecesEachTime) {
    std::vector<Shared<EquipModel>> taken;
    for (int visit = 0; visit < 2; ++visit) {
        BattleFindCardUICtr::RealShowEquipInfo(Unowned([&](Shared<EquipModel> piece) { taken.push_back(piece); }), 77,
                                               3, eEquipmentType::All);
        // Both visits pass the same 77 and 3 and take the same position, so any difference between
        // the two pieces would come from the drawing itself.
        Run("step 1\n expect (0/\n tap BattleFindCardUICtr/Bottom[3]");
    }
    // Stops the test here if a visit gave no piece, since the next lines index both.
    ASSERT_EQ(taken.size(), 2);
    EXPECT_EQ(taken[0]->Tid, taken[1]->Tid);
    EXPECT_EQ(taken[0]->GetDesc(), taken[1]->GetDesc());
}

TEST_F(RunPagesTest, AnOptionShowsItsPriceOrElseItsWord) {
    const Ref<MapSelectItemUICtr> item = MapSelectItemUICtr::Create(KTool::GetUIParent());
    const auto option = MakeShared<MapEventSelectData>();
    option->SetEffectType(eMapEventEffectType::HeroAtk, 2).SetUseInfo(eMapEventUseType::Gold, 1, 0);
    const auto labelAt = [&](int price) {
        // The price comes from the callback, not from the option's own use info: 35 is shown as a
        // number, while 0 falls back to BtnDesc, or to the default word when BtnDesc is not set.
        item->ShowInfo(1, option, Unowned([price](Shared<MapEventSelectData>) { return price; }));
        return item->GetTex("TexUsePrice")->GetText();
    };
    EXPECT_EQ(labelAt(35), "35");
    EXPECT_EQ(labelAt(0), "选 择");
    option->BtnDesc = "打坐";
    EXPECT_EQ(labelAt(0), "打坐");

    // A price of 10 tenths is no discount, so the tag stays hidden; 8 shows as 8折, which is 80% of
    // the price. The 8 comes last so that the tag is still visible for the script.
    item->ShowPriceInfo(10);
    EXPECT_FALSE(item->GetGo("imgPriceInfo")->IsActiveSelf());
    item->ShowPriceInfo(8);
    Run("expect 8折\n expect 攻击+2");
}

TEST_F(RunPagesTest, GenresAreCountedByCardAndCanBeSwitchedOffForGood) {
    std::vector<std::pair<int, int>> counts;
    const auto deck = CardLoadMng::Instance().SpawnCard({kGenre5Card, kGenre2Card, kGenre3And4Card, kGenre3Card});
    for (const GenreCount& genre : CardGenreDisplay::CountGenres(deck)) counts.emplace_back(genre.id, genre.count);
    // Four cards give five counts because card 124 counts for genres 3 and 4. Genre 3 leads with 2
    // (cards 124 and 107); the ties 5, 2, 4 stand in the order in which the deck first has them.
    EXPECT_THAT(counts, ElementsAre(Pair(3, 2), Pair(5, 1), Pair(2, 1), Pair(4, 1)));

    OfferCards({kGenre2Card});
    Run("step 2\n wait BattleFindCardUICtr/GenreTag/bg\n wait GenreWidget\n tap toggleGenre");
    EXPECT_FALSE(KGameSetupSingleton::Instance().isGenre());
    // The short limit of 0.1 keeps the wait for something absent from costing much time.
    EXPECT_THROW(Run("wait BattleFindCardUICtr/GenreTag/bg 0.1"), Error);
    // A page opened after the switch must obey it as well, and with no genre widget it sits at x
    // 0.
    Run("tap BattleFindCardUICtr/btnExtraCard\n step 1");
    EXPECT_THROW(Run("wait GenreWidget 0.1"), Error);
    EXPECT_EQ(KUISingleton::Instance().GetCurTopPanel()->GetNode()->GetLocalPosition().x, 0);
}

TEST_F(RunPagesTest, TheDeckPageSortsByGenreWithTheGeneralCardsLast) {
    // The starting cards go first, so that the six added below are the whole deck.
    for (const Shared<CardModel>& card : Team().deck.GetAllCards()) Team().deck.RemoveCard(card);
    // General cards are added first and outnumber each genre, so neither the order of adding nor
    // the count alone could put them last.
    for (const int id : {kGeneralCard, kGeneralCard, kGeneralCard, kGenre5Card, kGenre3Card, kGenre3Card}) {
        Team().deck.AddCard(CardLoadMng::Instance().SpawnCard(id));
    }
    OpenDeck(eCardPageType::NormalShow);
    Run("expect 卡牌数量:6");
    EXPECT_THAT(ShownCards(),
                ElementsAre(kGenre3Card, kGenre3Card, kGenre5Card, kGeneralCard, kGeneralCard, kGeneralCard));
}

TEST_F(RunPagesTest, AnActionPageAnswersAfterItsActionAndNeverWhenDismissed) {
    const std::size_t deckSize = Team().deck.GetAllCards().size();
    OpenDeck(eCardPageType::UpgradeLevel);
    Run("expect 选择要修炼的武学\n tap MapCardsPageUICtr/btnClose");
    // Closing the page is no answer at all, unlike leaving the chooser, which records 0.
    EXPECT_THAT(picks, ElementsAre());

    OpenDeck(eCardPageType::UpgradeLevel);
    const int first = ShownCards().at(0);
    Run("tap MapCardsPageUICtr/btnInfo[1]\n step 1\n tap btnExtra\n step 3");
    EXPECT_THAT(picks, ElementsAre(first));
    EXPECT_THAT(message, testing::StartsWith("修炼武学: "));
    OpenDeck(eCardPageType::UpgradeLevel);
    // The card just upgraded is no longer on offer, hence one fewer than the deck size taken at
    // the start.
    EXPECT_EQ(ShownCards().size(), deckSize - 1);
}

TEST_F(RunPagesTest, APageThatMustBeAnsweredStaysUnlessItHasNothingToOffer) {
    OpenDeck(eCardPageType::ChangeCard);
    KUISingleton::Instance().GetCurTopPanel()->CloseSelf();
    EXPECT_EQ(Top(), "MapCardsPageUICtr");

    const auto keyword = static_cast<eCardSpecialPower>(47);
    // With the power already on every card, the page has no candidate left and answers 0 without a
    // tap.
    for (const Shared<CardModel>& card : Team().deck.GetAllCards()) card->OpSpecialPower(keyword);
    OpenDeck(eCardPageType::AddPower, static_cast<int>(keyword));
    EXPECT_THAT(picks, ElementsAre(0));
    EXPECT_EQ(Top(), "MapSelectUICtr");
}

TEST_F(RunPagesTest, ALevelUpHealsAndGivesOneRewardWhichIsSaved) {
    const int maxHp = Team().numbers.GetMaxHp();
    // A tenth rounded up: a maximum of 72 gives 81 / 10 = 8, so the maximum becomes 80 and health
    // goes from 10 to 10 + 16 = 26.
    const int tenth = (maxHp + 9) / 10;
    Team().numbers.SetCurHp(10);
    // Discards earlier saves, so the count at the end covers the level-up and its reward together.
    TakeRequests("SetDreamlandPlayerInfoReq");
    const Ref<KUIPanel> panel = KUISingleton::Instance().OpenPopupNormal(KUIName_Dream::UpgradeUICtr);
    Run("step 2");
    EXPECT_EQ(Team().numbers.GetLevel(), 2);
    EXPECT_EQ(Team().numbers.GetMaxHp(), maxHp + tenth);
    EXPECT_EQ(Team().numbers.GetCurHp(), 10 + 2 * tenth);
    EXPECT_EQ(panel->GetNode()->GetComponentsInChildren<MapSelectItemUICtr>().size(), 2);

    const int attack = Team().numbers.GetAtk();
    const auto reward = MakeShared<MapEventSelectData>();
    reward->SetEffectType(eMapEventEffectType::HeroAtk, 1);
    // Hands over a known reward instead of tapping one of the two on offer, so the gain in attack
    // can be stated exactly.
    panel.As<UpgradeUICtr>()->SureInfo(reward);
    Run("step 1");
    EXPECT_EQ(Team().numbers.GetAtk(), attack + 1);
    EXPECT_EQ(Top(), "MapSelectUICtr");
    EXPECT_EQ(TakeRequests("SetDreamlandPlayerInfoReq").size(), 1);
}

}  // namespace
}  // namespace selvarn
