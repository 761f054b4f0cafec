#pragma once

#include <deque>
#include <string>
#include <vector>

#include "client/battle/IBattleScreen.h"
#include "client/battle/actors/BattleActorModel.h"
#include "engine/scene/Node.h"

namespace selvarn {

class Value;

/// A battle screen that draws nothing. It keeps the shown health, reports deaths, and answers the opening, the banners
/// and the player's choices on the next frame.
class UnseenScreen : public Component, public IBattleScreen {
public:
    /// Makes one, and has the battles use it.
    static Ref<UnseenScreen> Install();

    /// Whether it has answered all that it was asked.
    bool IsIdle() const { return answers.empty(); }

    /// Picks among the cards that a choice offers, of which there is at least one. Unless set, it takes the first, or
    /// the first two where two must burn.
    Delegate<CardList(eSelectCardType, const CardList&)> pickCards;
    /// How many steps above its lowest count a formation starts.
    int formationSteps = 0;

    // What it has seen in this battle.
    struct Health {
        int shown = 0;
        /// Hit by hit.
        std::vector<int> changes;
    };
    Health leftHealth;
    Health rightHealth;
    std::vector<eSelectCardType> choices;
    /// True for the player's.
    std::vector<bool> banners;
    /// The ids of the cards played, by either side.
    std::vector<int> plays;

    Ref<Node> GetActorParent() const override { return GetNode(); }
    int GetActionHeight() const override { return 0; }
    void InitBattleInfo(const Shared<BattleInitData>& data) override;
    void LeftStartRound(bool isFirst) override;
    void LeftCtr() override { UpdateAllUIInfo(BarMove::Jump); }
    void StartRoundAnim(bool isLeft, Action<> finish) override;
    void Escaping() override { answers.clear(); }
    void EndUIInfo() override { answers.clear(); }
    void OpUserHp(int hp, bool isLeft, BarMove move) override;
    void UpdateAllUIInfo(BarMove move) override;
    void StartPlayCard(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card, const Ref<ICardView>& view,
                       bool needRemove, bool enterWait) override;
    void PlayerStartSelectCard(eSelectCardType type, int cardType) override;
    void PlayerSelectCardAddPower(int cardType, const Shared<BattleEffectModel>& power) override;
    void OpenZhenFa(const Shared<CardModel>& card, const Ref<BattleActorCtr>& side) override;

    // These only show something.
    void LeftBattleStart() override {}
    void RightBattleStart() override {}
    void LeftEndRound() override {}
    void RightStartRound() override {}
    void RightPlayCard() override {}
    void RightEndRound() override {}
    void LeftReviving() override {}
    void ShowDefeat() override {}
    void UpdateUserNormalInfo() override {}
    void UpdatePowerInfo() override {}
    void UpdateCardNumInfo() override {}
    void UpdateAITopNum() override {}
    void OnePlayCardEnd(const Ref<BattleActorCtr>&, bool) override {}
    void AddCardAnim(const Ref<BattleActorCtr>&, const Shared<JsonCardModel>&) override {}
    void GiveupCardAnim(const Ref<BattleActorCtr>&, const Ref<ICardView>&, bool) override {}
    void AddTrapAnim(bool, const Shared<JsonCardModel>&) override {}
    void ShuffleCard(bool) override {}
    void AddZhenFaAnim(const Shared<BattleZhenFaCtr>&) override {}
    void UpdateTopBuffCard(bool) override {}
    void AddTopBuffCardAnim(bool, const Shared<JsonCardModel>&) override {}
    void UpdateTopBuffInfo(bool) override {}
    void AddTopBuffInfo(bool, const Shared<Buff>&, bool) override {}

protected:
    void Update() override;

private:
    void OnEndRoundChoice(const Value& kind);
    void Ask(eSelectCardType type, int cardType, const Shared<BattleEffectModel>& power);
    void Choose(eSelectCardType type, int cardType, const Shared<BattleEffectModel>& power);

    std::deque<Action<>> answers;
};

}  // namespace selvarn
