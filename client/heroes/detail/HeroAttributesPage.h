#pragma once

#include "client/heroes/detail/GameHeroRightCommonUICtr.h"
#include "client/ui/Child.h"

namespace selvarn {

/// The base of the tabs that begin with what a hero brings to a team.
class HeroAttributesPage : public GameHeroRightCommonUICtr {
protected:
    /// Rage for most heroes, and inner energy for those who pay with that.
    void UpdateProperty(int heroId) const;
    /// Explains something beside the button that was tapped.
    static void ShowHelp(const Ref<Button>& button, std::string_view text);

private:
    Child<Text> texHp{this, "TexHp"};
    Child<Text> texAp{this, "TexAp"};
    Child<Text> texAtk{this, "TexAtk"};
    Child<Text> texDef{this, "TextDef"};
    Child<Text> texMp{this, "TexMp"};
    Child<Node> goAp{this, "goAp"};
    Child<Node> goMp{this, "goMp"};
};

}  // namespace selvarn
