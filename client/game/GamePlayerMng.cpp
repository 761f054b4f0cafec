/*
 * Takes in the account record, brings the state derived from it up to date, and answers or changes
 * what concerns the account as a whole. Init replaces the record first, because the heroes, the
 * talents and the tutorial are then set up from it in turn. The small writers change that same
 * record in place.
 */
#include "client/game/GamePlayerMng.h"

#include <algorithm>

#include "client/assets/SpriteGetTool.h"
#include "client/core/KApp.h"
#include "client/game/GameHeroModel.h"
#include "client/net/KSDKManager.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"

namespace selvarn {
namespace {

constexpr int kDefaultHeadId = 1;

}  // namespace

GamePlayerMng::GamePlayerMng() = default;

void GamePlayerMng::Init(Shared<JsonPlayerModel> record) {
    // Thrown before anything is replaced, so the earlier account stays intact.
    if (!record) throw Error("the player state needs an account record");
    model = std::move(record);
    heroes.Rebuild();
    talents.UpdateTalent();
    KSDKManager::Instance().SetPlayer(model);

    // After the heroes: where the tutorial resumes depends on them.
    KGuideManager& guide = KGuideManager::Instance();
    // The stage must be loaded before the checks below, which depend on it.
    guide.Init(model->Guide);
    if (guide.GetCurProgress() >= GuideStage::kFirstBossBeaten) teams.CheckArmyInfo();
    guide.CheckOpenRobot(0);
    if (KApp::IsReviewing() && !guide.GetIsFinshed(eTplType::Tutorial)) guide.FinishInfo();
}

const std::string& GamePlayerMng::GetName() const { return model->Name; }

void GamePlayerMng::SetName(std::string name) { model->Name = std::move(name); }

Shared<Sprite> GamePlayerMng::GetHeadIcon() const { return GetHeadIcon(eHeroIconType::Fang, model->HeadId); }

Shared<Sprite> GamePlayerMng::GetHeadIcon(eHeroIconType type, int headId) {
    return SpriteGetTool::GetHeroIcon(headId == 0 ? kDefaultHeadId : headId, type);
}

void GamePlayerMng::OpGold(int change) { model->Gold += change; }

void GamePlayerMng::OpDammon(int change) { model->Diamond += change; }

bool GamePlayerMng::HaveDammon(int amount) const { return model->Diamond >= amount; }

void GamePlayerMng::SetAp(Shared<JsonApModel> ap) { model->Ap = std::move(ap); }

void GamePlayerMng::HeroUpgradeStar(int heroId, int star) {
    const Shared<GameHeroModel> hero = heroes.GetHero(heroId);
    if (!hero) return;
    hero->UpdateStar(star);
    // The talents are built on the heroes, so a new star has to be followed by this.
    talents.UpdateTalent();
}

PlayerBag::Goods GamePlayerMng::GetItems(eThreeQuationType quality, eGoodType kind, int count,
                                         int excludedGoodsId) const {
    // Any kind other than CardItem is treated as a hero's souls. With a count of 0, a card must
    // still have one fragment to spare, while a hero needs none.
    const auto canSpare = [&](const JsonItemModel& stack) {
        if (kind == eGoodType::CardItem) {
            const Shared<TplCard> card = stack.GetTplCard();
            return card && card->quality == quality && cards.CardItemIsEnough(card->id) >= std::max(count, 1);
        }
        const Shared<TplHero> hero = stack.GetTplHero();
        return hero && hero->quality == quality && heroes.HeroItemIsEnough(hero->id) >= std::max(count, 0);
    };
    PlayerBag::Goods offers;
    for (const auto& [id, stack] : model->Items) {
        if (!stack || stack->Tid == excludedGoodsId || !canSpare(*stack)) continue;
        // The offer holds the requested count, not what the player has: 50 souls and a count of 10
        // give a stack of 10. The account's own stack is left unchanged.
        offers.push_back(MakeShared<JsonItemModel>(stack->Tid, count));
    }
    return offers;
}

}  // namespace selvarn
