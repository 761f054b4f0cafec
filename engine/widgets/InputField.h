#pragma once

#include <string>
#include <string_view>

#include "engine/base/lifetime/Event.h"
#include "engine/text/Text.h"
#include "engine/widgets/Control.h"
#include "engine/widgets/layout/Spacing.h"

namespace selvarn {

enum class Key;
struct Keystroke;

/// A text that the player edits. A press starts the editing; Enter or a press elsewhere ends it, and Tab passes it on
/// to the next field. What is typed is never read as rich text. The selection is everything or nothing.
///
/// It makes the nodes that show its text and caret. The placeholder is fitted into the same place, and lends them its
/// font size and, made opaque, its colour.
///
/// Fields: `text`, `placeholder` (by default the text named "placeholder"), `password`, `multiline`, `limit` (in
/// characters), `padding`, `align`, `textColor`, and those of `Control`.
class InputField : public Control {
public:
    /// After every change, also by `SetText`.
    Event<const std::string&> onValueChanged;
    /// When the editing ends.
    Event<const std::string&> onEndEdit;
    /// After that, when it was Enter that ended it.
    Event<> onSubmit;

    const std::string& GetText() const { return text; }
    /// Keeps to the limit, drops control characters, and puts the caret at the end.
    void SetText(std::string_view value);

    /// A password shows as stars and cannot be copied.
    void SetPassword(bool value);
    void SetCharacterLimit(int characters) { limit = characters; }
    /// Empty when it has none.
    const Ref<Text>& GetPlaceholder() const { return placeholder; }

    bool IsEditing() const { return editing; }
    void BeginEdit();
    void EndEdit();

    void DeclareFields(Fields& fields) override;
    void OnPointerDown(const PointerEvent& event) override;

protected:
    void Awake() override;
    void OnDisable() override;
    void Update() override;
    void OnRectChanged() override;

private:
    void BuildView();
    void Show();
    void KeepCaretInView(const Rect& caretRect);
    void BlinkCaret();

    void Handle(const Keystroke& stroke);
    void Handle(Key key);
    void Submit();
    void EditNextField();
    /// Replaces the characters from `begin` up to `end`, or the selection when there is one.
    void Replace(int begin, int end, std::string_view insertion);
    void MoveCaret(int index);

    std::string text;
    Ref<Text> placeholder;
    bool password = false;
    bool multiline = false;
    int limit = 2000;
    Padding padding{{14, 6}, {14, 6}};
    TextAlign align = TextAlign::Left;
    Color textColor = kClear;

    Ref<Text> label;
    Ref<Graphic> caretBar;

    bool editing = false;
    bool allSelected = false;
    int caret = 0;
    std::string composition;
    int claimedFrame = 0;  // The last frame in which the editing was begun.
    float blinkStart = 0;
};

}  // namespace selvarn
