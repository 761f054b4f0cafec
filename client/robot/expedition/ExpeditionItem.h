#pragma once

#include <string>

#include "client/ui/KUIBase.h"

namespace selvarn {

class ExpeditionUICtr;
class JsonEnemyModel;

/// A stage of the expedition, or a chest. It lies grey once it has been won or opened.
class ExpeditionItem : public KUIBase {
public:
    void Init(Ref<ExpeditionUICtr> root);
    void ShowFightingInfo(int stage, bool isCur, const JsonEnemyModel& enemy);
    /// `state` is 1 for a chest that has been opened.
    void ShowRewardInfo(int chest, int state);
    void BtnInfoClick();

private:
    void UpdateSpr(const std::string& sprite, bool grey);

    Ref<ExpeditionUICtr> uiCtr;
    bool isFighting = false;
    int index = 0;
    /// It stays so until it is shown.
    bool noColor = true;
};

}  // namespace selvarn
