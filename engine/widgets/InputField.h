#pragma once

#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/widgets/Control.h"

namespace selvarn {

/// A text that the player edits. A press starts the editing; Enter or a press elsewhere ends it.
class InputField : public Control {
public:
    /// After every change, also by `SetText`.
    Event<const std::string&> onValueChanged;
    /// When the editing ends.
    Event<const std::string&> onEndEdit;

    const std::string& GetText() const { return text; }
    void SetText(std::string_view value);

private:
    std::string text;
};

}  // namespace selvarn
