#pragma once

#include <string>

#include "client/assets/eABType.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class Button;

/// The tabs that stand at the left edge of a screen come in two sizes.
enum class TabSize { Large, Small };

/// A row of buttons of which one is chosen, and looks it.
class TabButtons {
public:
    explicit TabButtons(TabSize size);
    /// With sprites of their own: for a button that is not chosen, and for the one that is.
    TabButtons(eABType bundle, std::string sprNormal, std::string sprPress);

    void Choose(const Ref<Button>& tab);
    /// None at first.
    const Ref<Button>& GetChosen() const;

private:
    void Dress(const std::string& sprite) const;

    eABType bundle;
    std::string sprNormal;
    std::string sprPress;
    /// The one pressed last.
    Ref<Button> preBtn;
};

}  // namespace selvarn
