/*
 * Translates the key piece by piece in Start and writes the joined text into the Text beside it,
 * which is looked up once and kept.
 */
#include "client/i18n/LocalizationText.h"

#include "client/i18n/I18n.h"
#include "engine/base/Strings.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/text/Text.h"

namespace selvarn {

SELVARN_COMPONENT(LocalizationText);

Ref<Text> LocalizationText::textfield() {
    if (!knownText) knownText = GetNode()->GetComponent<Text>();
    return knownText;
}

void LocalizationText::DeclareFields(Fields& fields) {
    Component::DeclareFields(fields);
    fields.Add("key", key);
}

void LocalizationText::Start() {
    std::string text;
    // The plus signs are dropped: "A+B" shows A's wording followed directly by B's.
    for (const std::string_view part : SplitViews(key, "+")) text += I18n::GetText(part);
    textfield()->SetText(std::move(text));
}

}  // namespace selvarn
