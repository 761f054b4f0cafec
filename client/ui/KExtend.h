#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Lists.h"
#include "engine/base/lifetime/Delegate.h"
#include "engine/scene/Node.h"

namespace selvarn {

class Button;
class Graphic;

/// Small operations on rich texts, colours, buttons and widget trees. Colours in texts are "#RRGGBBAA".
class KExtend {
public:
    KExtend() = delete;

    // `KTool`'s, since scripts know them under both names.

    static std::string ChangeStrColor(std::string_view text, std::string_view color);
    static std::string ChangeStrColor(int number, std::string_view color);
    static std::string ChangeStrColor(std::string_view text, std::string_view color, int size);
    static std::string ChangeSize(std::string_view text, int size);

    /// With each colour span of one line replaced by its inner text. A malformed tag stays as plain text.
    static std::string RemoveRichColor(std::string_view text);

    /// "RRGGBBAA", without the "#".
    static std::string ColorToHex(const Color& color);
    /// Throws for a text that is no colour.
    static Color HexToColor(std::string_view hex);

    /// Adds a listener that plays the click sound and then runs the action, if there is one.
    static void AddEventOnBtnHaveSound(const Ref<Button>& button, Action<> action);
    static void AddEventOnBtnNoSound(const Ref<Button>& button, Action<> action);

    /// Appends the `T` of each node below `root`, a node after its own descendants, unless the list has it.
    template <class T>
    static void GetCom(const Ref<Node>& root, std::vector<Ref<T>>& list) {
        for (const Ref<Node>& child : root->GetChildren()) {
            GetCom(child, list);
            const Ref<T> found = child->GetComponent<T>();
            if (found && !Contains(list, found)) list.push_back(found);
        }
    }
    static void GetGraphics(const Ref<Node>& root, std::vector<Ref<Graphic>>& list);

    /// Makes the sizes and positions at and below the node valid in this frame.
    static void ForceRebuildLayoutImmediate(const Ref<Node>& rect);
};

}  // namespace selvarn
