#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class HeroSouls;

/// Asks whether to spend a hero's souls on his next star.
class HeroUpgradeUICtr : public KUIPanel {
public:
    /// With the souls that the bag holds, and those that the star takes.
    static void OpenInfo(int heroId, int owned, int needed);

    void Init() override;
    void AccountReplaced() override;
    void ShowUi(int shownId, int owned, int needed);
    void BtnSureClick();

private:
    Ref<HeroSouls> souls;
    int heroId = 0;
    int now = 0;
    int nex = 0;
};

}  // namespace selvarn
