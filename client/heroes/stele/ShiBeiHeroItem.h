#pragma once

#include "client/ui/Child.h"

namespace selvarn {

enum class eThreeQuationType;

/// A hero's seat at a study. A tap chooses him, or tells about him, while the study has not begun.
class ShiBeiHeroItem : public KUIBase {
public:
    /// Gets the seat and the hero picked for it. Whoever takes him calls `ShowInfo`.
    using Pick = Action<Ref<ShiBeiHeroItem>, int>;

    /// `remove` gets the hero whom the player has sent away.
    void Init(Pick select, Action<int> remove);
    /// Empties the seat. Its frame shows the quality that it asks for; `None` leaves it.
    void HideInfo(eThreeQuationType quality);
    void SetSteleState(int steleState);
    void ShowInfo(int id);
    /// 0 for nobody.
    int GetHeroId() const;

    void BtnAddClick();
    void SelectHero();

private:
    void ShowFrame(int quality);

    Child<Image> imgHero{this, "ImgHeroInfo"};
    Child<Node> goHero{this, "goHero"};
    Child<Node> goAdd{this, "goAdd"};
    Ref<Button> btnChange;
    int state = 0;
    int heroId = 0;
    Pick delAdd;
    Action<int> delRemove;
};

}  // namespace selvarn
