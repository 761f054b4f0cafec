/*
 * Changes the account on the server behind the client's back, then lets the client fetch it anew
 * by a restart or a reconnection and checks what it holds and shows. Between the edit and the
 * fetch the client still works with the old record, and the tests of open windows depend on that.
 */
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/ServiceEnums.h"
#include "client/tables/services/TplAchievement.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "server/Request.h"
#include "server/rules/Ledger.h"
#include "tests/journeys/PlayTest.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

// Cuts the connection, then confirms the message that reports it, and leaves a second for the
// account to arrive and the windows to follow.
constexpr const char* kReconnect = "server drop\n wait CommonSureUICtr/BtnOne\n tap CommonSureUICtr/BtnOne\n step 1\n";

class AccountTest : public PlayTest {
protected:
    static constexpr int kUnowned = 11;
    static constexpr int kOre = 201;
    static constexpr int kSabre = 2;

    AccountTest() { Run("login"); }

    /// His client hears of it only with the next whole record.
    void Edit(const std::function<void(server::Player&, server::Ledger&)>& edit) {
        driver.GetServer()->EditPlayer("player", edit);
    }
};

TEST_F(AccountTest, TheServerCountsTheAchievementPointsThatTheLinesAddUpTo) {
    Edit([](server::Player& player, server::Ledger&) {
        player.Heroes.at(1).Star = 4;
        player.Heroes.at(1).Meridian = 0b10000'00111'11110'11111;
        int star = 0;
        // The stars run 1, 2, 3, 0 and over again, so that cards of different worth and some of
        // none are counted.
        for (auto& [id, card] : player.Cards) card.Star = ++star % 4;
        player.Cards[123] = {.Tid = 123, .Star = 2};
        std::ranges::fill(player.DreamlandAchieve.at(0), 3);
        std::ranges::fill(player.DreamlandAchieve.at(1), 9999);
        std::ranges::fill(player.Achievement, 50);
    });
    // Brings the edited record, with the server's own total in it, to the client.
    Run("restart\n login");

    int points = 0;
    for (const eAchieveType page : EnumValues<eAchieveType>()) {
        for (const auto& line : Account().achievements.GetAchievements(page)) {
            const eAchieveType type = line->GetAchieveType();
            // A line's index is worth 2 points on these two pages and 5 on the others: index 3
            // gives 6 or 15.
            const bool isSmall = type == eAchieveType::Card || type == eAchieveType::HeroMeridians;
            points += line->GetIndex() * (isSmall ? 2 : 5);
        }
    }
    EXPECT_EQ(Account().model->AchievePoint, points);
}

TEST_F(AccountTest, AReconnectionInTheMenuBringsTheWholeAccountToWhateverIsOpen) {
    Run("tap btnArmy\n wait GameArmyUICtr");
    Edit([](server::Player& player, server::Ledger& ledger) {
        player.Diamond = 777;
        // The hero is granted before the team names him, so that the team holds no hero that the
        // player lacks.
        ledger.GrantHero(kUnowned);
        player.Teams.at(0).HeroIds = {kUnowned, 0, 0};
        player.Items.erase(kOre);
    });
    // The client has not heard of the edit, so the bag still has the ore. The reconnection takes
    // it away and must close the window that shows it.
    EquipItemUIMng::Instance().ShowInfo(Account().bag.GetGood(kOre));
    Run(std::string("step 1\n expect-shown EquipItemCommonUICtr\n") + kReconnect);

    EXPECT_EQ(Account().teams.GetArmyHeros(0).at(0), kUnowned);
    EXPECT_EQ(Sight().Find("GameArmyUICtr/@刺客队伍").size(), 2);
    Run(R"(expect-hidden EquipItemCommonUICtr
           tap GameArmyUICtr/BtnClose
           step 1
           expect-shown MainMenuUICtr/@777)");
}

TEST_F(AccountTest, AReconnectionShowsTheWeaponThatIsOpenAsItIsNow) {
    Run(R"(tap btnChange
           step 1
           tap btnWeapon
           wait GameWeaponUICtr/btnClose
           step 1
           tap WeaponItem[2]/goOpen
           wait GameWeaponInfoUICtr/btnSure
           expect Lv.1)");
    // The window stays open on the weapon during the edit, so only the reconnection can turn Lv.1
    // into Lv.3.
    Edit([](server::Player& player, server::Ledger&) { player.Weapons.at(kSabre).Star = 3; });
    Run(kReconnect);
    Run("expect Lv.3");
}

}  // namespace
}  // namespace selvarn
