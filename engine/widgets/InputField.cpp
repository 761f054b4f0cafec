/*
 * Edits text from keystrokes and shows it, with its caret, in nodes that BuildView makes. Update
 * passes the frame's strokes to Handle, which turns them into calls of Replace, MoveCaret or the
 * editing commands. Replace is where edits are filtered, limited and announced, and it ends in
 * MoveCaret and so in Show, which lays out `text`, `composition` and the caret again. Caret
 * positions count characters, not bytes. BeginEdit ends the editing of another field before it
 * starts its own.
 */
#include "engine/widgets/InputField.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Utf8.h"
#include "engine/input/Input.h"
#include "engine/render/RawImage.h"
#include "engine/render/canvas/Mask.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Time.h"

namespace selvarn {

SELVARN_COMPONENT(InputField);

namespace {

constexpr float kCaretWidth = 2;
constexpr float kBlinkSeconds = 1;
constexpr float kSelectionAlpha = 0.25f;

bool IsControlCharacter(char32_t character) { return character < U' ' || (character >= 0x7F && character < 0xA0); }

Ref<InputField> FindEditing() {
    for (const Ref<InputField>& field : Scene::FindAll<InputField>()) {
        if (field->IsEditing()) return field;
    }
    return {};
}

Ref<Node> ChildNamed(const Ref<Node>& parent, const std::string& name) {
    const Ref<Node> found = parent->Find(name);
    return found ? found : Node::Create(name, parent);
}

void FillParent(Node& node, const Padding& padding) {
    node.SetAnchors({0, 0}, {1, 1});
    node.SetPivot(Vec2(0.5f));
    // With the anchors on the parent's corners, the size delta is added to the parent's size:
    // paddings of 14 left and 4 right make the child 18 narrower, and the next line moves its
    // centre 5 to the right.
    node.SetSizeDelta(-padding.Total());
    node.SetAnchoredPosition((padding.leftBottom - padding.rightTop) * 0.5f);
}

}  // namespace

void InputField::SetText(std::string_view value) {
    composition.clear();
    Replace(0, Utf8::Length(text), value);
}

void InputField::SetPassword(bool value) {
    password = value;
    Show();
}

void InputField::BeginEdit() {
    if (!IsUsable()) return;
    if (const Ref<InputField> other = FindEditing(); other && other != this) other->EndEdit();
    if (!IsUsable()) return;  // A listener of the other field has hidden this one.
    editing = true;
    claimedFrame = Time::FrameCount();
    MoveCaret(Utf8::Length(text));
}

void InputField::EndEdit() {
    // The flag falls before the event is raised, so a listener that ends the editing again or
    // disables the field returns here, and the event is not raised twice.
    if (!std::exchange(editing, false)) return;
    allSelected = false;
    composition.clear();
    Input::SetTextEntryArea(std::nullopt);
    Show();
    // A copy, so that a listener calling SetText does not change the string that later listeners
    // get.
    onEndEdit.Raise(std::string(text));
}

void InputField::DeclareFields(Fields& fields) {
    Control::DeclareFields(fields);
    fields.Add("text", text);
    fields.Add("placeholder", placeholder);
    fields.Add("password", password);
    fields.Add("multiline", multiline);
    fields.Add("limit", limit);
    fields.Add("padding", padding);
    fields.Add("align", align);
    fields.Add("textColor", textColor);
}

void InputField::OnPointerDown(const PointerEvent& event) {
    // Read before BeginEdit, which puts the caret at the end and may scroll the text from under
    // the pointer.
    const int index = label->GetCaretIndexAt(event.PositionIn(*label->GetNode()));
    BeginEdit();
    if (editing && composition.empty()) MoveCaret(index);
}

void InputField::Awake() {
    BuildView();
    Show();
}

void InputField::OnDisable() {
    Control::OnDisable();
    EndEdit();
}

void InputField::Update() {
    if (!editing) return;
    // The press or the Tab that began the editing is not meant to end it.
    if (Time::FrameCount() != claimedFrame) {
        const auto begins = [](const Touch& touch) { return touch.phase == TouchPhase::Began; };
        // What follows a Tab within the frame belongs to the next field.
        for (const Keystroke& stroke : Input::Keystrokes()) {
            // A field that takes over in this loop has the current frame as its `claimedFrame`, so
            // its own Update skips these strokes and none is handled twice.
            if (const Ref<InputField> field = editing ? this : FindEditing()) field->Handle(stroke);
        }
        if (!IsUsable() || std::ranges::any_of(Input::Touches(), begins)) EndEdit();
    }
    if (editing) BlinkCaret();
}

void InputField::OnRectChanged() { Show(); }

void InputField::BuildView() {
    const Ref<Node> window = ChildNamed(GetNode(), "inputWindow");
    window->GetOrAddComponent<RectMask>();
    FillParent(*window, padding);
    const Ref<Node> textNode = ChildNamed(window, "inputText");
    // Leaves room on the right for a caret that stands behind the last character.
    FillParent(*textNode, {{}, {kCaretWidth, 0}});
    label = textNode->GetOrAddComponent<Text>();
    label->SetRich(false);
    caretBar = ChildNamed(textNode, "inputCaret")->GetOrAddComponent<RawImage>();
    caretBar->SetHitTarget(false);

    if (const Ref<Node> named = GetNode()->FindRecursive("placeholder"); named && !placeholder) {
        placeholder = named->GetComponent<Text>();
    }
    if (placeholder) {
        FillParent(*placeholder->GetNode(), padding);
        label->SetFont(placeholder->GetFont());
        label->SetFontSize(placeholder->GetFontSize());
    }
    // A `textColor` of kClear means none was chosen: the label then borrows the placeholder's
    // colour, or is black without one.
    const Color borrowed = placeholder ? placeholder->GetColor().WithAlpha(1) : kBlack;
    label->SetColor(textColor == kClear ? borrowed : textColor);
    for (const Ref<Text>& shown : {label, placeholder}) {
        if (!shown) continue;
        shown->SetWrap(multiline);
        shown->SetAlign(align);
        shown->SetVerticalAlign(multiline ? VerticalAlign::Top : VerticalAlign::Middle);
    }
}

void InputField::Show() {
    // Text set before Awake is kept in `text` and shown once BuildView has made the label.
    if (!label) return;
    // The composition is only shown, not yet part of `text`: "abcd" with the caret at 2 and the
    // composition "x" shows as "abxcd", and the caret is drawn at 2 + 1 = 3.
    std::string shown = Utf8::Substring(text, 0, caret) + composition + Utf8::Substring(text, caret);
    if (password) shown.assign(Utf8::Length(shown), '*');
    if (placeholder) placeholder->SetEnabled(shown.empty());
    label->SetText(std::move(shown));
    caretBar->GetNode()->SetActive(editing);
    if (!editing) {
        KeepCaretInView(label->GetCaretRect(0));
        return;
    }

    Rect bar = label->GetCaretRect(caret + Utf8::Length(composition));
    bar.max.x += kCaretWidth;
    KeepCaretInView(bar);
    if (allSelected) {
        // A selection has its caret at the end of the text, so joining the positions from 0 up to
        // it covers everything, and the caret bar serves as the highlight.
        for (int i = 0; i < caret; ++i) bar = bar.Union(label->GetCaretRect(i));
    }
    caretBar->GetNode()->SetSize(bar.Size());
    caretBar->GetNode()->SetLocalPosition(bar.Center());
    // Restarts the blinking, so the caret is lit right after each edit or move.
    blinkStart = Time::UnscaledNow();
    BlinkCaret();
}

void InputField::KeepCaretInView(const Rect& caretRect) {
    Node& node = *label->GetNode();
    const Rect window = node.GetParent()->GetRect();
    // Where FillParent leaves the text node: the caret's room of 2 on the right moves its centre
    // by -1.
    const Vec2 home{-kCaretWidth / 2, 0};
    const Axis axis = multiline ? kVertical : kHorizontal;
    const Rect first = label->GetCaretRect(0);
    const Rect all = first.Union(label->GetCaretRect(Utf8::Length(label->GetText()))).Union(caretRect);

    // It moves as little as it can, and shows no empty room while there is text beyond the other edge.
    const float least = std::min(window.max[axis] - kCaretWidth * (axis == kHorizontal) - all.max[axis], home[axis]);
    // Both bounds include `home`, which keeps `least` from exceeding `most`, as std::clamp
    // requires. In a window from -100 to 100, text from -99 to 201 may be placed from -103 to -1.
    const float most = std::max(window.min[axis] - all.min[axis], home[axis]);
    Vec2 position = home;
    position[axis] = std::clamp(node.GetLocalPosition()[axis], least, most);
    position[axis] = std::min(position[axis], window.max[axis] - caretRect.max[axis]);
    // Applied last, so the lower edge wins when the caret's rectangle is larger than the window.
    position[axis] = std::max(position[axis], window.min[axis] - caretRect.min[axis]);
    node.SetLocalPosition(position);
}

void InputField::BlinkCaret() {
    const bool lit = std::fmod(Time::UnscaledNow() - blinkStart, kBlinkSeconds) < kBlinkSeconds / 2;
    caretBar->SetColor(label->GetColor().WithAlpha(allSelected ? kSelectionAlpha : lit ? 1.0f : 0.0f));
    // Set on every frame of editing, so the area follows a field that moves.
    Input::SetTextEntryArea(Screen::GetWorldToScreen().Bounds(caretBar->GetNode()->GetWorldBounds()));
}

void InputField::Handle(const Keystroke& stroke) {
    switch (stroke.kind) {
        case Keystroke::Kind::Text:
            composition.clear();
            Replace(caret, caret, stroke.text);
            break;
        case Keystroke::Kind::Composition:
            composition = stroke.text;
            // The start of a composition deletes the selection. Replace ends in Show as well, so
            // both branches redraw.
            allSelected && !composition.empty() ? Replace(caret, caret, "") : Show();
            break;
        case Keystroke::Kind::Key:
            // While it composes, the keys are the input method's.
            if (composition.empty()) Handle(stroke.key);
            break;
    }
}

void InputField::Handle(Key key) {
    const int length = Utf8::Length(text);
    switch (key) {
        case Key::Backspace:
            // At position 0 the range is empty and nothing changes. With a selection, Replace
            // ignores the range and removes everything.
            return Replace(std::max(caret - 1, 0), caret, "");
        case Key::Delete:
            return Replace(caret, std::min(caret + 1, length), "");
        case Key::Left:
            // The caret of a selection is at the end, so Left must jump to 0, while for Right the
            // clamp in MoveCaret is enough.
            return MoveCaret(allSelected ? 0 : caret - 1);
        case Key::Right:
            return MoveCaret(caret + 1);
        case Key::Home:
            return MoveCaret(0);
        case Key::End:
            return MoveCaret(length);
        case Key::Enter:
            return multiline ? Replace(caret, caret, "\n") : Submit();
        case Key::Tab:
            return EditNextField();
        case Key::Back:
            return EndEdit();
        case Key::Paste:
            return Replace(caret, caret, Input::GetClipboard());
        case Key::SelectAll:
            caret = length;
            allSelected = length > 0;
            return Show();
        case Key::Copy:
        case Key::Cut:
            if (!allSelected || password) return;
            Input::SetClipboard(text);
            if (key == Key::Cut) SetText("");
            return;
    }
}

void InputField::Submit() {
    EndEdit();
    onSubmit.Raise();
}

void InputField::EditNextField() {
    auto fields = Scene::FindAll<InputField>();
    // This field stays in the list even when it is not usable, so that the search has a place to
    // start from. After the last field comes the first, and a lone field begins again itself.
    std::erase_if(fields, [this](const Ref<InputField>& field) { return field != this && !field->IsUsable(); });
    const auto next = std::next(std::find(fields.begin(), fields.end(), this));
    (next == fields.end() ? fields.front() : *next)->BeginEdit();
}

// Without a selection, `begin` and `end` must lie within the text and in order; callers get them
// from the clamped caret and the text's length.
void InputField::Replace(int begin, int end, std::string_view insertion) {
    std::u32string characters = Utf8::Decode(text);
    if (std::exchange(allSelected, false)) {
        begin = 0;
        end = static_cast<int>(characters.size());
    }
    // Decoded before `text` is overwritten, so the insertion may be a view of this field's own
    // text.
    std::u32string added = Utf8::Decode(insertion);
    std::erase_if(added, [this](char32_t c) { return IsControlCharacter(c) && !(multiline && c == U'\n'); });
    // With a limit of 10 and 8 characters, of which 1 is replaced, 10 - (8 - 1) = 3 new ones fit,
    // and a longer insertion loses its tail. A limit of 0 or less means none.
    const int room = std::max(limit - (static_cast<int>(characters.size()) - (end - begin)), 0);
    if (limit > 0 && static_cast<int>(added.size()) > room) added.resize(room);
    characters.replace(begin, end - begin, added);

    const std::string result = Utf8::Encode(characters);
    const bool changed = std::exchange(text, result) != result;
    MoveCaret(begin + static_cast<int>(added.size()));
    // Raised last, when text, caret and label already agree. `result` is a local copy, so a
    // listener may call SetText.
    if (changed) onValueChanged.Raise(result);
}

// Clamps for its callers, which may pass one less than 0 or one more than the length.
void InputField::MoveCaret(int index) {
    allSelected = false;
    caret = std::clamp(index, 0, Utf8::Length(text));
    Show();
}

}  // namespace selvarn
