#pragma once

#include <vector>

#include "client/ui/KUIBase.h"

namespace selvarn {

/// The button of one skill of a machine, which opens its tooltip. A skill is [id, level].
class RobotSkillItem : public KUIBase {
public:
    void Init();
    /// The plain attack, like no skill, has no button.
    void Show(std::vector<int> pair);
    void Hide();
    void BtnSkillClick();

private:
    std::vector<int> skills;
    Ref<Button> btnSkill;
};

}  // namespace selvarn
