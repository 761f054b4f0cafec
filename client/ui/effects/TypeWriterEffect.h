#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace selvarn {

class Outline;
class Text;

/// Types a text out, fading in one character after another and pausing at punctuation. It understands colour spans
/// that are not nested; any other tag is typed as it is written.
class TypeWriterEffect : public Component {
public:
    /// The coloured runs of a text. Positions count the characters of `realInfo`, which is the text without its tags.
    struct TypeHelp {
        /// The run that the character lies in, or -1.
        int LoadingRich(int index) const;
        /// "RRGGBB" of a run.
        std::string GetRichInfo(int run) const;

        std::vector<int> startIndex;
        std::vector<int> endIndex;
        std::vector<std::string> richColor;
        std::string realInfo;
    };

    /// Starts typing with the effect of the text's node, which is added when there is none.
    static Ref<TypeWriterEffect> DoText(const Ref<Text>& tex, std::string content, Action<> done);
    /// Nothing for a text without a colour span.
    static std::optional<TypeHelp> GetInfo(std::string_view text);

    /// Replaces any typing that is under way, and drops its finish action.
    void StartAnim(const Ref<Text>& tex, std::string content, Action<> done);
    /// Shows the whole text at once; with `finish`, runs the finish action too.
    void EndAnim(bool finish);
    /// From the frame after the start until the end.
    bool IsPlaying() const;

    /// The text with each character in a colour tag of its own, at alpha 0.
    std::string FindRichText(std::string_view text) const;

private:
    Routine FadeText(std::string hidden);

    Action<> delFinsh;
    Ref<Text> texInfo;
    Ref<Outline> outline;
    std::string content;
    RoutineHandle fade;
    bool isPlaying = false;
};

}  // namespace selvarn
