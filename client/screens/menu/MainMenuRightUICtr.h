#pragma once

#include <string>
#include <vector>

#include "client/screens/menu/MainMenuTwoCommon.h"
#include "engine/base/Value.h"

namespace selvarn {

class CacheDreamlandMapData;

/// The main menu's six dreamlands, by their ids. One that the player has not reached answers a tap with a line of
/// story.
class MainMenuRightUICtr : public MainMenuTwoCommon {
public:
    MainMenuRightUICtr();

    void Init() override;
    void UpdatePanel() override;
    /// The red dots, and the mark of the daily challenge.
    void UpdateDreamlandEventState();
    /// Without `show`, even the dreamlands that are open look locked.
    void OpenOrHide(bool show);

    /// Whether a reward is waiting in the dreamland.
    static bool dreamHaveById(int id);
    /// The same, unless there is a saved run in another dreamland.
    static bool DreamHave(const Shared<CacheDreamlandMapData>& savedRun, int id);
    /// The same for any dreamland.
    static bool HaveInfo();

    // Both are empty for an unknown id.
    Ref<Image> GetDreamImgRedPoint(int id) const;
    Ref<Image> getDreamImgDaily(int id) const;

    void DreamlandClick(int id);
    /// Opens the dreamland's lobby, or asks what is to become of a saved run.
    void OpenClick(int id);
    void NoOpenClick(int id);

private:
    static bool HasDailyChallenge(int id);

    void BtnShaoLinClick();
    void BtnHuaShanClick();
    void BtnDaMoClick();
    void BtnShanDongClick();
    void BtnBingHuoDaoClick();
    void BtnZhuLinClick();

    /// The first dreamland takes on its colours when the tutorial reaches it.
    void GuideEndInfo(const Value& tableAndStep);
    void FinishLightingUp();

    OrderedMap<int, Ref<Image>> redPoints;
    OrderedMap<int, Ref<Image>> dailyMarks;

    /// The next line of `strNoLock` to tell.
    std::size_t curIndex = 0;
    /// For a dreamland that the player has not reached, and for one that this region does not have yet.
    std::vector<std::string> strNoLock;
    std::string strNoOpen;
    /// Runs while the first dreamland takes on its colours.
    Tween twColor;
};

}  // namespace selvarn
