#pragma once

#include <array>
#include <string>

#include "client/tables/TplRow.h"

namespace selvarn {

/// A status that a combatant can bear. The battle changes only working copies, never the row.
class TplBuff : public TplRow<TplBuff, eTplType::Buff> {
public:
    // The ids of dodge, double damage, cancelling a card, poison, burn and freeze.
    static constexpr int Dodge = 100;
    static constexpr int DoublePlaye = 300;
    static constexpr int NoDamge = 800;
    static constexpr int Drug = 900;
    static constexpr int Fire = 1000;
    static constexpr int Ice = 1100;
    // The kinds of the last three.
    static constexpr int drugType = 9;
    static constexpr int fireType = 10;
    static constexpr int iceType = 11;

    /// The kinds that act on the bearer's next card.
    static constexpr std::array<int, 4> nextCardInfo = {19, 20, 21, 22};
    /// The kinds that lose a stack each time they act.
    static constexpr std::array<int, 11> timingCutNum = {25, 3, 8, 9, 10, 11, 14, 19, 20, 21, 22};

    /// The most that burn adds to the damage taken, and that freeze takes from the damage dealt.
    static constexpr float kMaxBurn = 1.0f;
    static constexpr float kMaxFreeze = 0.5f;

    // The answers of `GetAddType`.
    static constexpr int kAddsNothing = 0;
    static constexpr int kAddsStacks = 1;
    static constexpr int kAddsRounds = 2;
    /// As `round` or `stack`.
    static constexpr int kUnlimited = -1;

    TplBuff();
    /// A working copy, which starts with the rounds that `source` has now.
    TplBuff(const TplBuff& source);

    static Shared<TplBuff> GetTplById(int id);
    /// The first row of that kind, or none.
    static Shared<TplBuff> GetTplByType(int type);

    // Both multiply.
    void SetStack(int factor);
    void SetRound(int factor);

    /// What grows when it is applied several times over.
    int GetAddType() const;
    bool NeedCutStack() const;
    bool IsNextCard() const;
    /// Whether it loses a stack each time it acts.
    bool TrimmingCutNum() const;

    std::string GetTplName() const override;
    std::string GetBuffName() const;
    // For `count` applications. The first of these calls fixes `startRount`.
    /// The stacks or the rounds, at least 1; 0 when neither adds up.
    int GetDescAddNum(int count);
    /// With that number after it.
    std::string GetName(int count);
    /// The name and the description, with its numbers.
    std::string GetExplainInfo(int count);

    std::string name;
    /// May hold "[value1]", "[stack]", "[stack*value1]" and "[stack*value2]".
    std::string desc;
    int isDebuff = 0;
    /// The kind, 1 to 27.
    int type = 0;
    int round = 0;
    int stack = 0;
    /// Not 0: acting does not spend its stacks.
    int stable = 0;
    float value1 = 0;
    float value2 = 0;
    SELVARN_JSON(id, name, desc, isDebuff, type, round, stack, stable, value1, value2);

    /// The rounds that it started with.
    int startRount = 0;
};

}  // namespace selvarn
