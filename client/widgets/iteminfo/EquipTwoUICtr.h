#pragma once

#include "client/widgets/iteminfo/EquipOneUICtr.h"

namespace selvarn {

class TplHero;

/// The section for goods with a quality and a source: heroes, cards, drawings, medicines and ores.
/// Its template may lack any of the further texts, and the button.
class EquipTwoUICtr : public EquipOneUICtr {
public:
    void Init() override;

    /// The description.
    EquipTwoUICtr& UpdateThree(std::string text);
    /// The source.
    EquipTwoUICtr& UpdateFour(std::string text);
    EquipTwoUICtr& UpdateFaction(std::string text);

    /// Offers the reviews of that hero; none hides the button.
    void setScoreButtonHero(Shared<TplHero> row);
    void BtnScoreClick();

private:
    Ref<Text> texThree;
    Ref<Text> texFour;
    Ref<Text> texFaction;
    Ref<Button> btnScore;
    Shared<TplHero> hero;
};

}  // namespace selvarn
