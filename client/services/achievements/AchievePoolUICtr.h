#pragma once

#include <vector>

#include "client/ui/KUIBase.h"

namespace selvarn {

class RecyclingScrollList;
class TplAchievement;

/// A scrolling list of achievements.
class AchievePoolUICtr : public KUIBase {
public:
    using Lines = std::vector<Shared<TplAchievement>>;

    virtual void Init();
    virtual void UpdateInfo(const Lines& lines);
    void Show(bool show);

protected:
    /// Shows these, from the first.
    void UpdateRealInfo(const Lines& lines);

private:
    Ref<RecyclingScrollList> loop;
};

}  // namespace selvarn
