#pragma once

#include "client/battle/triggers/Buff.h"
#include "client/ui/Child.h"

namespace selvarn {

/// One entry of a buff bar: an icon and a short count.
class BuffItemUICtr : public KUIBase, public IBuffEntry {
public:
    /// It starts hidden. `length` is the room that it needs beside its count.
    void Init(float length);
    /// Binds the two to each other, and shows the buff. The one that it showed before forgets it.
    void SetBuffInfo(const Shared<Buff>& shown);
    /// Lets go of its buff, and hides.
    void Clear();
    void UpdateUI() override;
    void Pulse() override;
    void ShowOrHide(bool show);
    /// The room that it needs in its bar.
    float GetWidth() const;

private:
    void ReleaseBuff();

    Child<Image> imgIcon{this, "ImgIcon"};
    Child<Text> texDesc{this, "TexDesc"};
    float normalLength = 0;
    Shared<Buff> buff;
};

}  // namespace selvarn
