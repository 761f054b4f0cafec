#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/tween/Ease.h"

namespace selvarn {

class Text;

/// A text on a sheet that is pulled out to the right from behind a card. The sheet's own mask opens at once, and the
/// text's follows the sheet's edge.
///
/// Fields: `text`, `sheet`, `textMask`, `sheetMask`, and `padding` (how much higher the sheet is than the text).
class CardTextScroll : public Component {
public:
    void DeclareFields(Fields& fields) override;

    /// Fits the sheet to it.
    void SetText(const std::string& value);
    float GetHeight() const;

    /// At once.
    void RollUp();
    /// The sheet starts now, and the text after `delay`. `done` may be empty.
    void Unroll(float seconds, float delay, Action<> done);
    /// At once.
    void Spread();

private:
    /// The width when it is unrolled.
    static constexpr float normalLength = 360;
    static constexpr Ease easeType = Ease::OutCubic;

    void Stop();
    void SetWidth(float width);

    Ref<Text> text;
    Ref<Node> sheet;
    Ref<Node> textMask;
    Ref<Node> sheetMask;
    float padding = 0;
};

}  // namespace selvarn
