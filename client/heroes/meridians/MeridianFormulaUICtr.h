#pragma once

#include <vector>

#include "client/tables/HeroEnums.h"
#include "client/ui/Child.h"
#include "client/ui/lists/RowList.h"
#include "engine/base/Math.h"

namespace selvarn {

class FormulaItemUICtr;
class GoodUICtr;
class JsonItemModel;
class TplFormula;

/// Makes what a meridian point takes. A material that has a recipe of its own leads on to that, and the row of icons
/// leads back.
class MeridianFormulaUICtr : public KUIBase {
public:
    void Init(Action<> back);
    /// Starts with the recipe of what the point takes, and how much it takes.
    void UpdateInfo(eHeroMaiType line, int index, const Shared<TplFormula>& first, int count);
    void HideInfo();

    /// Goes back to a recipe of the row, or starts a new row with it.
    void BtnScrowItem(const Shared<TplFormula>& formula);
    /// Goes on to the recipe that makes the material, or tells what it is when there is none.
    void BtnSelectGood(const Ref<GoodUICtr>& cell);
    void BtnAddClick();
    void BtnCutClick();
    void BtnSureClick();
    void BtnMeridianClick();
    void ResTransmute(const Json& body);

private:
    void SelfUpdateInfo(const Shared<TplFormula>& formula);
    /// How many of the shown recipe's product one of the first recipe's takes.
    int GetWantNum() const;
    /// The row of icons that leads back.
    void UpdateFormulaScroll();
    void UpdateGoodUIPos(int count);
    /// The given goods among the materials, each with the count for one product.
    static std::vector<Shared<JsonItemModel>> GetNeedGood(const TplFormula& formula);
    void UpdateNum();

    Child<Text> texWangNum{this, "TexFormulaNum"};
    Child<Text> texFormulaName{this, "texFormulaName"};
    Child<Text> texMeridianName{this, "texMeridianName"};
    Ref<GoodUICtr> formulaUI;
    std::vector<Ref<GoodUICtr>> materialGood;
    /// That of each cell.
    std::vector<Ref<Text>> names;
    /// What stands behind one, two or three materials.
    Child<Node> goCount1{this, "goCoun1"};
    Child<Node> goCount2{this, "goCoun2"};
    Child<Node> goCount3{this, "goCoun3"};
    RowList<FormulaItemUICtr> listItemUI;
    /// Of the middle cell, and from there to the next.
    Vec2 pos;
    float offest = 0;

    Action<> delBack;
    /// The first recipe, and those that lead from there to the shown one.
    std::vector<Shared<TplFormula>> curAllFormula;
    Shared<TplFormula> curFormula;
    std::vector<Shared<JsonItemModel>> listGood;
    /// Of the first recipe's product.
    int formulaCount = 0;
    /// How often the shown recipe is to be crafted.
    int wangNum = 1;
};

}  // namespace selvarn
