#pragma once

#include <string>

#include "client/assets/eABType.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class Button;

/// A row of buttons of which one is chosen, and looks it.
class TabButtons {
public:
    /// The sprites of a button that is not chosen, and of the one that is.
    TabButtons(eABType bundle, std::string sprNormal, std::string sprPress);

    void Choose(const Ref<Button>& tab);
    /// None at first.
    const Ref<Button>& GetChosen() const;

private:
    void Dress(const std::string& sprite) const;

    eABType bundle;
    std::string sprNormal;
    std::string sprPress;
    Ref<Button> chosen;
};

}  // namespace selvarn
