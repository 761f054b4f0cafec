#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"
#include "client/ui/Child.h"

namespace selvarn {

/// The meeting with the companions, who join the team when it is accepted. At the tutorial's step about it the panel
/// shows nothing: the guide tells the story, and the end of that step accepts.
class MapGuideHuoBanUICtr : public MapEventUICtr {
public:
    void Init() override;
    void UpdateInfo(Shared<MapItemData> cell) override;
    void WriteEffectAnim() override;
    void UpdateDescInfo() override;
    void UpdatePanel() override;

    /// Whether the guide tells of this meeting.
    bool GetNeedSee() const;
    void BtnOneClick();

private:
    void UpdateState(bool guided);
    /// A step of the tutorial has ended: its table and its id.
    void EventEnd(const Value& step);

    Child<Text> texOneDesc{this, "tex1"};
};

}  // namespace selvarn
