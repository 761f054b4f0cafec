#pragma once

#include <string>
#include <string_view>

namespace selvarn {

/// The pieces that the texts of many powers share. All come translated.
class PowerTexts {
public:
    PowerTexts() = delete;

    /// The word, translated and in the colour of keywords.
    static std::string Keyword(std::string_view word);
    /// A text that needs no translation, in that colour.
    static std::string Highlight(std::string_view text);
    /// "Gain", or "lose" for an amount below 0.
    static std::string GainOrLose(float amount);
    /// The name of inner energy, or of rage.
    static std::string Energy(bool isMp);
    /// Empty for an unknown card.
    static std::string CardName(int cardId);

    // The explanations of two keywords that several powers use.
    static std::string ExplainDiscard();
    static std::string ExplainRemove();
};

}  // namespace selvarn
