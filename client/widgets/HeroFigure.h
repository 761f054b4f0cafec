#pragma once

#include <string>

#include "client/ui/Child.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class KSkelPeopleCtr;
class KTexsCtr;
class TplHero;

/// A hero's large figure on a page. Making one takes a moment, so it comes half a second after it was asked for, and
/// whoever leafs through the heroes quickly makes only the last. A spinner turns in the meantime.
///
/// Its template is the piece "HeroFigure", which is as large as the node's scale makes it:
///
///     <include piece="HeroFigure" name="figure" at="0 -40" scale="1.4"/>
class HeroFigure : public KUIBase {
public:
    /// In the skin that he wears, if the player owns him. The figure stays when it has that look already.
    void Show(Shared<TplHero> hero);

private:
    /// Lets the spinner turn until the figure is made.
    void InsAnim(Shared<TplHero> hero);
    void Make(const Shared<TplHero>& hero);

    Child<Image> imgLoading{this, "imgLoading"};
    Child<Node> traSkel{this, "SkelPoint"};
    Ref<KTexsCtr> loadingCtr;
    Tween wait;
    Ref<KSkelPeopleCtr> preAnim;
    /// The model that is shown or on its way.
    std::string preSkelName;
};

}  // namespace selvarn
