#pragma once

#include <string>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

enum class eTriggerGuideType;

/// Explains what a kind of goods is for, the first time that a reward contains one.
/// `itemType` is the number of that reward's `eGoodType`.
class SystemShowUICtr : public KUIPanel {
public:
    static void Show(eTriggerGuideType type, int itemType);

    void Init() override;
    void UpdateInfo(eTriggerGuideType type, int itemType);

    /// The title and the sentence; empty for a guide that has no announcement.
    static std::string GetName(eTriggerGuideType type, int itemType);
    static std::string GetDesc(eTriggerGuideType type, int itemType);

private:
    Child<Text> texName{this, "texName"};
    Child<Text> texDesc{this, "texDesc"};
    Child<Image> imgInfo{this, "imgInfo"};
    Child<Image> imgEffect{this, "imgEffect"};
};

}  // namespace selvarn
