#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

class MachineUICtr;

/// The base of the machine screen's tabs. An override calls its base first.
class MachineRightCommon : public KUIBase {
public:
    /// Once, after the template is made.
    virtual void Init(Ref<MachineUICtr> root);
    virtual void Show();
    /// Redraws it, shown or not.
    virtual void UpdatePanel();
    virtual void Hide();

protected:
    Ref<MachineUICtr> rootUI;
};

}  // namespace selvarn
