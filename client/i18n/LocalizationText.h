#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace selvarn {

class Text;

/// Beside a `Text` in a template: fills it with the translation of its key, once, when the node first shows.
///
/// Field: `key`, source texts with "+" between them. Each is translated by itself.
class LocalizationText : public Component {
public:
    /// The text on the same node; empty when there is none.
    Ref<Text> textfield();

    void DeclareFields(Fields& fields) override;

    std::string key;

protected:
    void Start() override;

private:
    Ref<Text> knownText;
};

}  // namespace selvarn
