#pragma once

#include <string>
#include <vector>

#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class DreamHeroModel;
class KSkelPeopleCtr;
class TplHero;

/// The team on the stage: its figures, and the companions who join it. The heroes themselves are `DreamPlayerMng`'s.
class RunTeam : public Object {
public:
    using Figures = std::vector<Ref<KSkelPeopleCtr>>;

    // The figures.

    /// Makes one that is fit for a battle. It is the caller's.
    static Ref<KSkelPeopleCtr> MakeFighter(const Shared<TplHero>& hero);
    /// In his skin, if he wears one.
    static Ref<KSkelPeopleCtr> MakeFighter(const DreamHeroModel& hero);
    void AddSkel(const Shared<TplHero>& hero);
    void AddSkel(const Shared<DreamHeroModel>& hero);
    void AddSkel(const Ref<KSkelPeopleCtr>& figure);
    /// In the team's order.
    const Figures& GetSkels() const;
    /// Puts each on his place on the stage.
    void UpdateSkelPos();
    void PlayTeam(bool moving);
    void ShowOrHideSkel(bool show);
    void ClearSkel();

    // The companions.

    /// Whether the tutorial's first fight, which rescues a companion, is still to come.
    static bool IsNeedSaveHuoBan();
    /// Walks into that fight.
    void CheckSaveHuoBan();
    /// Walks to the greeting that opens a run.
    void MeetHuoBan();
    void FinishHuoBan();
    /// Fills a short team with companions, and gives the ids of those who joined. Every hero then has a figure.
    std::vector<int> AddHuoBan();
    void HuoBanAnimInfo(const std::vector<int>& ids);
    static std::string GetAddHuoBanInfo();

private:
    Figures leftSkels;
};

}  // namespace selvarn
