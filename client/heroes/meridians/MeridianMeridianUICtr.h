#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/tables/HeroEnums.h"
#include "client/ui/Child.h"

namespace selvarn {

class GoodUICtr;
class JsonItemModel;

/// A meridian point that can be opened: what it gives, and what it takes.
class MeridianMeridianUICtr : public KUIBase {
public:
    using EnterFormula = Action<const Shared<JsonItemModel>&>;

    /// What the point raises, as "初始气血+3".
    static std::string MeridianProps(int heroId, eHeroMaiType line, int index);

    /// `open` is for the button, and `enterFormula` gets a material that was tapped, with the count that it takes.
    void Init(Action<> open, EnterFormula enterFormula);
    void UpdateInfo(int heroId, eHeroMaiType line, int index);
    void HideInfo();

    void BtnMaterialClick(const Ref<GoodUICtr>& cell);
    void BtnSureClick();

private:
    void UpdateMeridianConsume(int heroId, eHeroMaiType line, int index);

    Child<Text> texBigName{this, "TexBigName"};
    Child<Text> texMerialName{this, "texName"};
    Child<Text> texDesc{this, "texMeridianDesc"};
    Child<Image> imgBg{this, "imgMaiBg"};
    std::vector<Ref<GoodUICtr>> materialUICtr;
    /// That of each cell.
    std::vector<Ref<Text>> names;
    Action<> del;
    EnterFormula delEnterFormula;
};

}  // namespace selvarn
