/*
 * Shows a team together with the deck it would start with. `UpdateInfo` passes the team to
 * `ArmyCommon` and the cards from `GetStartingDeck` to the inherited card bag. `GetBasicCards`
 * supplies the second half of that deck and also gives the help text its count. Hero ids and hero
 * changes pass straight through to `ArmyCommon`.
 */
#include "client/heroes/teams/GameArmyRightUICtr.h"

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/teams/ArmyCommon.h"
#include "client/i18n/I18n.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/cards/DeckRows.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/KExtend.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "engine/base/Strings.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kCardsInRow = 3;
constexpr int kHelpGapSize = 10;
const Vec2 kHelpOffset{0, -10};

/// Those that a team of its first hero's faction starts with.
std::vector<int> GetBasicCards(const std::vector<int>& heroIds) {
    for (const int heroId : heroIds) {
        const Shared<GameHeroModel> hero = GamePlayerMng::Instance().heroes.GetHero(heroId);
        // The first hero that is found decides the faction, but the whole list goes to the table.
        // With no such hero the basic deck is empty.
        if (hero && hero->GetTplHero()) return TplOriginDeck::GetTeamDeck(hero->GetFaction(), heroIds);
    }
    return {};
}

std::string DescribeDeck(std::size_t basicCards) {
    const std::string text = I18n::GetText("少年的初始卡组由8张基础卡牌和3名武侠的独有武学卡牌组成。");
    // The tables give most teams more than that.
    return basicCards == 0 ? text : ReplaceAll(text, "8", std::to_string(basicCards));
}

}  // namespace

SELVARN_COMPONENT(GameArmyRightUICtr);

std::vector<Shared<CardModel>> GameArmyRightUICtr::GetStartingDeck(const std::vector<int>& heroIds) {
    CardLoadMng& cards = CardLoadMng::Instance();
    const bool isMp = PartyHeroes::IsMp(heroIds);
    std::vector<Shared<CardModel>> deck;
    for (const int heroId : heroIds) {
        const Shared<GameHeroModel> hero = GamePlayerMng::Instance().heroes.GetHero(heroId);
        if (!hero || !hero->GetTplHero()) continue;
        const Shared<CardModel> card = cards.SpawnCard(hero->GetTplHero()->GetCard(isMp));
        // A hero without a valid card adds none, so the deck can hold fewer of these cards than
        // the team has heroes.
        if (!card || card->Tid <= 0) continue;
        card->SetStar(hero->GetCardStar());
        deck.push_back(card);
    }

    std::ranges::copy(cards.SpawnCard(GetBasicCards(heroIds)), std::back_inserter(deck));
    // Set at the end, so that the basic cards get it as well as the heroes' own.
    for (const auto& card : deck) card->inMpTeam = isMp;
    return deck;
}

void GameArmyRightUICtr::Init(bool have) {
    // Set before the base `Init` runs, so that the row length is in place for it.
    oneRowCount = kCardsInRow;
    CardBagUICtr::Init(have);
    common = GetGo<ArmyCommon>("ArmyCommon");
    common->Init(true);
    btnHelp = InitBtnHaveSound("btnHelp", {this, &GameArmyRightUICtr::BtnHelpClick});
}

void GameArmyRightUICtr::UpdateInfo(int teamIndex) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    // An account with no teams yet takes this way even for team 0.
    if (teamIndex >= std::ssize(player.model->Teams)) return UpdateInfo();
    common->UpdateInfo(teamIndex);
    Enter(GetStartingDeck(player.teams.GetTeam(teamIndex)->HeroIds));
}

void GameArmyRightUICtr::UpdateInfo() {
    common->HideInfo();
    Enter(std::vector<Shared<CardModel>>());
}

std::vector<int> GameArmyRightUICtr::GetHeroIds() const { return common->GetHeros(); }

void GameArmyRightUICtr::SetHeroChange(const Action<int, int>& change) { common->SetChangeHead(change); }

void GameArmyRightUICtr::BtnHelpClick() {
    const std::string text = DescribeDeck(GetBasicCards(GetHeroIds()).size()) +
                             KExtend::ChangeSize("\r\n", kHelpGapSize) +
                             I18n::GetText("少年的初始属性为3名武侠的属性之和。");
    SkillInfoDescUICtr::OpenInfo(text, btnHelp->GetNode()->GetWorldPosition(), kHelpOffset);
}

}  // namespace selvarn
