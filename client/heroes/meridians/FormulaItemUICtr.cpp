/*
 * Shows a recipe's icon as a button and hands that recipe to the handler when tapped, so `Init`
 * and `ShowInfo` both come before the first tap.
 */
#include "client/heroes/meridians/FormulaItemUICtr.h"

#include "client/tables/goods/TplFormula.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(FormulaItemUICtr);

void FormulaItemUICtr::Init(Click click) {
    del = std::move(click);
    InitBtnHaveSound("btnClick", {this, &FormulaItemUICtr::BtnClick});
}

void FormulaItemUICtr::ShowInfo(Shared<TplFormula> shown) {
    formula = std::move(shown);
    // The recipe must not be null.
    if (const Shared<Sprite> icon = formula->GetIcon()) imgInfo->SetSprite(icon);
}

void FormulaItemUICtr::BtnClick() { del(formula); }

}  // namespace selvarn
