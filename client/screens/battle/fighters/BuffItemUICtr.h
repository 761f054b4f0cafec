#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

class Buff;

/// One entry of a buff bar: an icon and a short count.
class BuffItemUICtr : public KUIBase {
public:
    /// It starts hidden.
    void Init();
    /// Binds the two to each other, and shows the buff. The one that it showed before forgets it.
    void SetBuffInfo(const Shared<Buff>& shown);
    /// Lets go of its buff, and hides.
    void Clear();
    /// Its buff has changed.
    void UpdateUI();
    /// The room that it needs in its bar.
    float GetWidth() const;

private:
    void ReleaseBuff();

    Ref<Image> imgIcon;
    Ref<Text> texDesc;
    Shared<Buff> buff;
};

}  // namespace selvarn
