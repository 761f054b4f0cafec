#pragma once

#include <vector>

#include "client/tables/BattleEnums.h"
#include "client/ui/Child.h"

namespace selvarn {

class BattleActorLeftUICtr;
class BattleCardUICtr;
class BattleEffectModel;

/// What shows above the hand while cards are chosen from it: the prompt, the chosen cards in a row, and the button that
/// confirms or skips. The hand decides which cards qualify, and what becomes of them.
class SelectCardUICtr : public KUIBase {
public:
    using Views = std::vector<Ref<BattleCardUICtr>>;

    static constexpr int MaxHandCount = 10;

    static int GetMaxCount(eSelectCardType kind);
    static int GetMinCount(eSelectCardType kind);
    /// Whether it may be confirmed with nothing chosen.
    static bool GetCanCancel(eSelectCardType kind);

    /// It starts hidden.
    void Init(const Ref<BattleActorLeftUICtr>& hand);
    /// Begins a choice. `confirm` gets a copy of the chosen views, and may begin the next.
    void ShowInfo(eSelectCardType kind, Action<const Views&> confirm);
    /// Names the power in the prompt, if it has a name.
    void AddPower(const Shared<BattleEffectModel>& power);
    void ShowOrHide(bool show);
    /// Has the hand give the chosen views back to the pool.
    void EndBattleInfo();

    /// Gives the oldest choice when that had to make room. Moving `view` to `GetSuitPos` is left to the caller.
    Ref<BattleCardUICtr> SelectCard(const Ref<BattleCardUICtr>& view);
    /// The others close the gap.
    void CancelCard(const Ref<BattleCardUICtr>& view);
    /// The others stay where they are.
    void ForgetCard(const Ref<BattleCardUICtr>& view);
    bool HaveCard(const Ref<BattleCardUICtr>& view) const;
    /// In the order in which they were chosen.
    const Views& GetChosen() const;

    /// The world position of the last slot.
    Vec2 GetSuitPos() const;
    /// Of the slot `index`, from 1.
    Vec2 GetPosByIndex(int index) const;

private:
    /// Puts the first `count` chosen cards on their slots at once.
    void UpdatePos(int count);
    void UpdateBtnState();
    void BtnSureClick();

    Ref<BattleActorLeftUICtr> rootUI;
    /// The row is centred on this marker's parent.
    Child<Node> tra{this, "Pos"};
    Child<Text> texDesc{this, "texDesc"};
    Child<Image> imgSure{this, "btnSure"};
    Child<Text> texBtnDesc{this, "texBtnDesc"};

    Views selectUICtr;
    Action<const Views&> delSure;
    eSelectCardType type = eSelectCardType::None;
};

}  // namespace selvarn
