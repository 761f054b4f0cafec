/*
 * Applies single event effects to a running team and checks the text that describes them, the
 * number that changes and the answer that comes back. The fixture starts the run, and Choose hands
 * an effect straight to EventPickers without an event on the map. Effects that open a chooser
 * answer only when it is taken or left, so the collected answers also show whether each one
 * answered once. The last two tests leave Choose aside, for a herb on the map and for the gold of
 * fights.
 */
#include "client/battle/CardModel.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamTexts.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonMapModel.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/dreamland/events/ChoiceText.h"
#include "client/screens/dreamland/events/EventPickers.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/goods/TplItem.h"
#include "tests/journeys/RunTest.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;
using Effect = eMapEventEffectType;

constexpr int kOfferedPiece = 2001;

class EventOptionsTest : public RunTest {
protected:
    EventOptionsTest() { Start(); }

    /// What the option answers is added to `answers`.
    void Choose(Effect effect, int value = 0) {
        EventPickers::DealEventEffect(MapEventSelectData().SetEffectType(effect, value), GainStyle::Unseen,
                                      Unowned([this](const std::string& text) { answers.push_back(text); }), 7, 0);
        driver.Step(1);
    }

    // Builds a table row with this one result and asks for the text of its first option, so the
    // shown number can be compared with the applied one.
    static std::string Describe(Effect effect, int value) {
        TplMapEvent event;
        event.result1 = {{ToInt(effect), value}};
        return ChoiceText::GetFightingSelectDesc({}, event, 1);
    }

    // ChangeUserHp takes a difference: from 80 to 200 it is given 120.
    static void SetMaxHp(int hp) { Team().numbers.ChangeUserHp(hp - Team().numbers.GetMaxHp()); }

    /// Opens a choice of cards or pieces, counts them and leaves.
    std::size_t CountOffers(Effect effect) {
        Choose(effect);
        const std::size_t count = Sight().Find("BattleFindCardUICtr/Bottom").size();
        Run("tap btnLeave");
        return count;
    }

    std::vector<std::string> answers;
};

TEST_F(EventOptionsTest, HealthChangesByTheNumberThatTheOptionShows) {
    // In single precision 10 % of 200 lies just below 20, and a loss is rounded towards zero.
    SetMaxHp(200);
    // The percentage is of the maximum of 200, not of the current health. So 25 gives 50 both at
    // 10, which makes 60, and at 190, where the maximum stops it at 200 although the text still
    // says +50. A loss of 10 takes 19 and leaves 81.
    const struct {
        int from, percent;
        const char* shown;
        int to;
    } cases[] = {{10, 25, "+50】", 60}, {190, 25, "+50】", 200}, {100, 10, "+20】", 120}, {100, -10, "-19】", 81}};
    for (const auto& each : cases) {
        Team().numbers.SetCurHp(each.from);
        EXPECT_THAT(Describe(Effect::CurHp, each.percent), HasSubstr(each.shown));
        Choose(Effect::CurHp, each.percent);
        EXPECT_EQ(Team().numbers.GetCurHp(), each.to);
    }

    // This percentage is of the starting health, not of the 200 set above, and half a point is
    // rounded up: a start of 75 would give 38.
    const int half = (Team().numbers.GetStartHp() + 1) / 2;
    EXPECT_THAT(Describe(Effect::MaxHp, 50), HasSubstr(fmt::format("+{}】", half)));
    Choose(Effect::MaxHp, 50);
    EXPECT_EQ(Team().numbers.GetMaxHp(), 200 + half);
}

TEST_F(EventOptionsTest, AFatalOptionSpendsTheCharmOrEndsTheRunAndAnswersEitherWay) {
    Choose(Effect::OneLife);
    Run("wait GetNormalRewardUICtr\n tap KMask\n step 2");
    Team().numbers.SetCurHp(1);
    // Half of the maximum is more than the 1 health left. The charm is used up, health is full
    // again and the run goes on.
    Choose(Effect::CurHp, -50);
    EXPECT_EQ(Team().numbers.GetCurHp(), Team().numbers.GetMaxHp());
    EXPECT_FALSE(Team().bag.HaveDreamItem(TplItem::shiziJia));
    EXPECT_THAT(TakeRequests("EndDreamlandReq"), IsEmpty());

    // The same blow again, now without a charm, ends the run.
    Team().numbers.SetCurHp(1);
    Choose(Effect::CurHp, -50);
    EXPECT_THAT(TakeRequests("EndDreamlandReq"), SizeIs(1));
    // One answer for gaining the charm, one for being saved by it and one for the fatal choice.
    EXPECT_THAT(answers, SizeIs(3));
    Run("wait EndDreamlandUICtr");
}

TEST_F(EventOptionsTest, ImmediateEffectsReachTheTeam) {
    // The gain is listed apart from the value because they can differ: AddFood with 8 adds 5 here.
    // The rows act on the same team one after another, so each reads its number afresh before
    // choosing.
    const struct {
        Effect effect;
        int value;
        int (*number)();
        int gain;
    } cases[] = {
        {Effect::Lan, 2, [] { return Team().numbers.GetAp(); }, 2},
        {Effect::HeroAtk, 3, [] { return Team().numbers.GetAtk(); }, 3},
        {Effect::HeroDef, 4, [] { return Team().numbers.GetDef(); }, 4},
        {Effect::OpFoodPower, -2, [] { return Team().supplies.GetFood(); }, -2},
        {Effect::AddFood, 8, [] { return Team().supplies.GetFood(); }, 5},
        {Effect::Gold, 30, [] { return Team().supplies.GetGold(); }, 30},
        {Effect::BattlingStartPlayCard, 5951, [] { return Team().effects.GetAutoCard(); }, 5951},
    };
    for (const auto& each : cases) {
        const int before = each.number();
        Choose(each.effect, each.value);
        EXPECT_EQ(each.number(), before + each.gain) << EnumName(each.effect);
    }

    Choose(Effect::AddEquip, kOfferedPiece);
    EXPECT_TRUE(Team().equipment.GetEquip(kOfferedPiece));
    Choose(Effect::ConCard, 4001);
    EXPECT_TRUE(Team().deck.HaveCard(4001));
    // No card has this id. The option still answers, with an error text that names the id.
    Choose(Effect::ConCard, 987'654);
    EXPECT_EQ(answers.back(), "错误：获得一张Id:987654的卡牌");

    // There is room for one altar effect, so the second choice replaces the first.
    Choose(Effect::CanEscape);
    Choose(Effect::SuckBlood);
    EXPECT_EQ(Team().effects.GetAltarEffect(), Effect::SuckBlood);
    EXPECT_EQ(answers.back(), DreamTexts::TraneEventEffectTypeToStr(Effect::SuckBlood));

    // The ticket has to arrive in three places: the run's history, the run's bag and the player's
    // own bag.
    Choose(Effect::ruchangquan, TplItem::cardShop);
    EXPECT_TRUE(Team().history.BuyRuChangJuan() && Team().bag.HaveDreamItem(TplItem::cardShop));
    EXPECT_TRUE(GamePlayerMng::Instance().bag.HaveGood(TplItem::cardShop));
}

TEST_F(EventOptionsTest, APointOfRageIsFourOfInnerEnergy) {
    // Sets the team up again with hero 43, for whom the effect that raised Ap above counts as
    // inner energy: 5 x 4 = 20.
    Team().Init("江湖客", {43}, Dream().Info);
    const int before = Team().numbers.GetMp();
    EXPECT_THAT(Describe(Effect::Lan, 5), HasSubstr("+20】"));
    Choose(Effect::Lan, 5);
    EXPECT_EQ(Team().numbers.GetMp(), before + 20);
}

TEST_F(EventOptionsTest, AChoiceAnswersOnceItIsTakenOrLeftAndAnAffixNarrowsIt) {
    const std::size_t cards = Team().deck.GetAllCards().size();
    Choose(Effect::Find3Card);
    // The chooser is open, but nothing has been answered yet. The answer comes with the tap on a
    // card.
    EXPECT_THAT(answers, IsEmpty());
    Run("tap BattleFindCardUICtr/Bottom[2]");
    EXPECT_THAT(Team().deck.GetAllCards(), SizeIs(cards + 1));
    Choose(Effect::FindFactionEquip);
    Run("tap BattleFindCardUICtr/Bottom[1]");
    EXPECT_THAT(Team().equipment.GetAllEquipIds(), SizeIs(1));
    EXPECT_THAT(answers, ElementsAre("", ""));

    for (const Effect effect : {Effect::Find3Card, Effect::FindHightCard, Effect::FindCaveCard}) {
        EXPECT_EQ(CountOffers(effect), 2u) << EnumName(effect);
    }
    EXPECT_EQ(CountOffers(Effect::FindEquip), 3u);
    // The affix takes one offer away from each kind of choice: two cards become one and three
    // pieces become two.
    SetAffixes({MapAffix::kFewerChoices});
    EXPECT_EQ(CountOffers(Effect::Find3Card), 1u);
    EXPECT_EQ(CountOffers(Effect::FindEquip), 2u);
    // Two answers from the choices taken and six from the choosers that CountOffers left. Leaving
    // one answers as well but adds no card, so the deck is still only one larger.
    EXPECT_THAT(answers, SizeIs(8));
    EXPECT_THAT(Team().deck.GetAllCards(), SizeIs(cards + 1));
}

TEST_F(EventOptionsTest, TheDeckAndTheEquipmentArePickedFromAndPassTheirTextOn) {
    // The number is the change in the deck's size: a copy adds a card, forgetting takes one, and
    // upgrading or changing keeps the count.
    const std::pair<Effect, int> cases[] = {
        {Effect::UpgradeCardInfo, 0}, {Effect::CopyOneCard, 1}, {Effect::DisCardInfo, -1}, {Effect::ChangeCard, 0}};
    for (const auto& [effect, moreCards] : cases) {
        SCOPED_TRACE(EnumName(effect));
        // A signed size, so that the -1 of a forgotten card can be added to it.
        const auto before = std::ssize(Team().deck.GetAllCards());
        answers.clear();
        Choose(effect);
        Run("tap MapCardsPageUICtr/MapCard[1]\n step 1\n tap btnExtra\n step 3");
        EXPECT_EQ(std::ssize(Team().deck.GetAllCards()), before + moreCards);
        EXPECT_THAT(answers, SizeIs(1));
    }

    // The run needs a piece of equipment first, or there would be nothing to pick from.
    Choose(Effect::AddEquip, kOfferedPiece);
    Choose(Effect::UpgradeEquip);
    Run("tap SelectEquipUICtr/GoodUICtr");
    EXPECT_EQ(Team().equipment.GetEquip(kOfferedPiece)->level, 2);
    EXPECT_THAT(answers.back(), HasSubstr("等级+1"));
}

TEST_F(EventOptionsTest, AHerbIsSavedWithTheFoodThatItsStepHasCost) {
    const int food = Team().supplies.GetFood();
    const MapItemPos pos = PlaceEvent(eMapEventType::Drug)->Pos;
    // The event was put on the map from outside, so the map is drawn again before its button is
    // tapped.
    RunScreen::Instance().UpdateUIInfo();
    Run(fmt::format("step 2\n tap {}/btnEventType\n step 2", pos));
    // Restarting and going back into the run replaces what was in memory with what was saved.
    Run("restart\n login\n tap shaolin\n wait BtnOne\n tap BtnOne\n wait MapSelectUICtr");
    EXPECT_EQ(Dream().GetFloor().GetMapItemData(pos)->EventData->State, eMapEventState::FinishSusNoClick);
    // The finished herb and the food for the step must be saved together. Had the save been made
    // before the step was paid, the herb would be done and the food still complete.
    EXPECT_EQ(Team().supplies.GetFood(), food - 1);
}

TEST_F(EventOptionsTest, AnAffixTakesAQuarterOfAFightsGold) {
    EXPECT_EQ(MapGenTool::ExtraGoldDeal(37), 37);
    SetAffixes({MapAffix::kLessGold});
    // Three quarters of 37 are 27.75, and the fraction is dropped.
    EXPECT_EQ(MapGenTool::ExtraGoldDeal(37), 27);
}

}  // namespace
}  // namespace selvarn
