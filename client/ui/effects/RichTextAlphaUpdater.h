#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace selvarn {

class Text;

/// Lets the coloured words of the text on its node fade with the rest: a colour tag otherwise keeps its own alpha.
class RichTextAlphaUpdater : public Component {
public:
    /// Writes the text's present alpha into each of its colour tags.
    void CheckTexFade();

private:
    std::string GetHexAlpha() const;

    Ref<Text> txt;
};

}  // namespace selvarn
