#pragma once

#include "client/ui/KUIBase.h"
#include "client/ui/panels/ePopupType.h"
#include "engine/base/Color.h"

namespace selvarn {

class RawImage;

/// The layer directly beneath one popup: it covers what lies below, and a tap on it closes the popup.
class KMaskInfo : public KUIBase {
public:
    void Init();
    Ref<RawImage> GetFrosteImg();
    void SetDelInfo(Action<> close);

    /// Shows it over its siblings, in the way that the popup's types ask.
    void Show(const PopupTypes& types);
    void Show();
    void Hide();
    bool HaveType(ePopupType type) const;
    /// Destroys the mask.
    void Clear();

    void BtnCloseClick();

private:
    Ref<Button> btnClose;
    Ref<RawImage> img;
    PopupTypes listType;
    Color color;  // The template's.
    Action<> delClose;
};

}  // namespace selvarn
