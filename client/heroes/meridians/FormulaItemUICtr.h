#pragma once

#include "client/ui/Child.h"

namespace selvarn {

class TplFormula;

/// An icon in the row of recipes that led to the one that shows.
class FormulaItemUICtr : public KUIBase {
public:
    using Click = Action<const Shared<TplFormula>&>;

    void Init(Click click);
    void ShowInfo(Shared<TplFormula> shown);
    void BtnClick();

private:
    Child<Image> imgInfo{this, "imgInfo"};
    Click del;
    Shared<TplFormula> formula;
};

}  // namespace selvarn
