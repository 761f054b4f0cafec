#pragma once

#include "client/tables/HeroEnums.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class JsonItemModel;
class MeridianFormulaUICtr;
class MeridianMeridianUICtr;

/// The popup that opens a point of a hero's meridians. A tap on one of the materials leads to the recipe that makes it.
class MeridianOpenUICtr : public KUIPanel {
public:
    void Init() override;
    /// Takes the hero's id, the line (`eHeroMaiType`) and the point's place in it.
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;

    /// Shows the point itself.
    void UpdateMeridian();
    /// Shows how the material is made, or what it is when there is no recipe for it.
    void EnterFormula(const Shared<JsonItemModel>& item);
    void RequreOpenMeridian();
    void CallBackOpenMeridian(const Json& body);

private:
    Ref<MeridianMeridianUICtr> merialdianUICtr;
    Ref<MeridianFormulaUICtr> formulaUICtr;
    int heroId = 0;
    eHeroMaiType type = eHeroMaiType::None;
    int index = 0;
};

}  // namespace selvarn
