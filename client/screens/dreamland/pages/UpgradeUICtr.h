#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class MapEventSelectData;
class MapSelectItemUICtr;
class SeededRandom;

/// Each opening raises the run by one level, heals it, and offers a reward. The floor and the level decide which.
class UpgradeUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;
    /// Never by its mask, which would lose the reward.
    bool GetCanClose() const override;

    void UpgradeDeal();
    /// Up to that many different places in the pool of rewards.
    std::vector<int> GetPoweIndex(int nowNum);
    /// One place, drawn by weight.
    int RangeInfo();
    std::string GetDesc() const;
    void SureInfo(Shared<MapEventSelectData> option);

private:
    /// The options' scale at rest.
    static constexpr float localAnimScale = 0.6f;

    void InitSomeInfo();
    void GainHealth();
    void OfferRewards();
    Routine IeAnim();
    void OnRewardTaken(const std::string& message);

    std::vector<Ref<MapSelectItemUICtr>> listUICtr;
    std::vector<Shared<MapEventSelectData>> listInfo;
    std::int64_t seed = 0;
    Shared<SeededRandom> random;
    float rangeInfo = 0;  // The bonus of the player's talents.
    int dataLength = 0;
    RoutineHandle anim;

    Child<Node> goBg{this, "goBg"};
    Child<Node> hpItem1{this, "Item"};
    Child<Node> hpItem2{this, "ItemCurHp"};
    Child<Text> texCurHp{this, "TexCurHpNum"};
    Child<Text> texMaxHp{this, "TexMaxHpNum"};
    Child<Text> texDesc{this, "TexDesc"};
};

}  // namespace selvarn
