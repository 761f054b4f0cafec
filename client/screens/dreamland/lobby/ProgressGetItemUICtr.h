#pragma once

#include "client/ui/Child.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class DailyDreamlandModel;
class DreamlandProgressRewardUICtr;
class TplDreamlandProgress;
class TplTutorialEvent;

/// One row of a dreamland's ladder: a step, or a teaching battle. "Te" is the row's reward.
class ProgressGetItemUICtr : public KUIBase {
public:
    // The results of `GetDiffState`.
    static constexpr int kNothingToClaim = 0;
    static constexpr int kClaimable = 1;
    static constexpr int kClaimed = 2;

    /// Of the step's reward, for a player whose progress in its dreamland is `reached`.
    static int GetDiffState(int reached, const Shared<TplDreamlandProgress>& step);
    /// The account's flag alone.
    static bool IsClaimed(const Shared<TplDreamlandProgress>& step);

    void Init(Ref<DreamlandProgressRewardUICtr> panel);
    /// A step of the normal lane, or else of the blood battle's. With `dailyRun` it starts the daily challenge.
    void UpdateInfo(Shared<DailyDreamlandModel> dailyRun, int reached, Shared<TplDreamlandProgress> step, int team,
                    bool normal);
    /// A teaching battle; `index` is its place in its dreamland, from 0.
    void UpdateInfo(int index, Shared<TplTutorialEvent> battle);
    void HideInfo();

    void SureClick();
    /// Claims the step's reward if that is waiting, and otherwise starts its run.
    void SureDream();
    void SureTutor();
    void BtnLookTeClick();

private:
    void UpdateStateInfo();
    std::string DescribeFloors() const;
    void ShowBgState(bool xueZhan);
    void UpdateColor(bool haveColor);
    void ShowTe(bool show);
    void ShowCost(bool show);
    void StartRun() const;

    Child<Text> texTitle{this, "texTitleName"};
    Child<Text> texNum{this, "texApNum"};
    Child<Image> imgTe{this, "imgTe"};
    Child<Image> imgBg{this, "imgBg"};
    Child<Image> imgAp{this, "imgAp"};
    Ref<Button> btnTe;
    Child<Text> texOver{this, "texOver"};
    Child<Text> texFloor{this, "texFloor"};
    Ref<DreamlandProgressRewardUICtr> root;

    /// In the dreamland's steps, or in its teaching battles.
    int curProgress = 0;
    int teamId = 0;
    Shared<DailyDreamlandModel> daily;
    Shared<TplDreamlandProgress> progress;
    bool isXueZhan = false;

    bool isTutor = false;
    Shared<TplTutorialEvent> tutorEvent;
    bool tutorCanClick = true;
};

}  // namespace selvarn
