#pragma once

#include <string>

#include "client/ui/Child.h"

namespace selvarn {

/// What shows while the portrait on the map is held: the team's character and its experience. The character has two
/// axes, from chaotic to lawful and from evil to good.
class MapHeroMoreInfo : public KUIBase {
public:
    // The states of a value on an axis.
    static constexpr int kLow = 0;
    static constexpr int kNeutral = 1;
    static constexpr int kHigh = 2;

    static int GetState(int value);
    /// The name of the portrait's sprite for the states of the two axes.
    static std::string GetCharSprInfo(int state1, int state2);
    /// The word for a state of the first axis or of the second; with the value when that is the state to show.
    static std::string GetCharDesc(int curState, int value, bool isChar1, int showNum);

    void Init();
    void Show();
    void Hide();

    /// The anchored x of an axis' line.
    float GetLinePos(int value) const;

private:
    struct Axis {
        Ref<Image> marker;
        Ref<Image> line;
        Ref<Text> low, high;
    };

    void ShowAxis(const Axis& axis, int value, bool isChar1) const;

    // For each axis, the marker behind the pole that has been reached, and the line at its value.
    Child<Image> imgRed{this, "imgCharRed"};
    Child<Image> imgGreen{this, "imgCharGreen"};
    Child<Image> imgLine1{this, "imgCharLine1"};
    Child<Image> imgLine2{this, "imgCharLine2"};
    // The low and the high pole of the first axis, and those of the second.
    Child<Text> texChar1{this, "texChar1"};
    Child<Text> texChar2{this, "texChar2"};
    Child<Text> texChar3{this, "texChar3"};
    Child<Text> texChar4{this, "texChar4"};
    Child<Text> texExp{this, "texExp"};
    // The two ends of a line's way, and the steps between them.
    float startPos = -50;
    float endPos = 50;
    int length = 10;
};

}  // namespace selvarn
