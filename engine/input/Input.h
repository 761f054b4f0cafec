#pragma once

#include <deque>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Service.h"
#include "engine/base/lifetime/Delegate.h"

namespace selvarn {

/// The keys that mean something here. The window maps the keyboard onto them: Escape is `Back`, Ctrl+V is `Paste`.
enum class Key { Back, Enter, Tab, Backspace, Delete, Left, Right, Home, End, SelectAll, Copy, Cut, Paste };

enum class TouchPhase { Began, Held, Ended, Cancelled };

/// A finger, or the mouse while its button is held. Positions are screen points: pixels from the lower left corner.
struct Touch {
    int id = 0;
    TouchPhase phase = TouchPhase::Began;
    Vec2 position;
    /// The way since the last frame.
    Vec2 delta;
};

/// One thing done at the keyboard.
struct Keystroke {
    enum class Kind { Key, Text, Composition };

    Kind kind = Kind::Key;
    Key key = Key::Back;
    /// What was typed, or the input method's whole unfinished text.
    std::string text;
};

/// What the player does with fingers, mouse and keyboard. A window or the driver feeds it at any time; the game sees
/// that from the next frame on. Every touch is seen to begin in one frame and to end in a later one, however brief.
class Input : public Service<Input> {
public:
    /// The mouse's id as a touch. Fingers have ids from 0.
    static constexpr int kMouse = -1;

    // What the game asks.

    /// The oldest first. A touch is still listed in the frame in which it ends.
    static std::span<const Touch> Touches() { return Get().touches; }
    static int TouchCount() { return static_cast<int>(Get().touches.size()); }
    /// Where the mouse or a finger was last.
    static Vec2 PointerPosition() { return Get().pointerPosition; }
    /// Where the mouse points while its button is up; nothing once a finger has touched.
    static std::optional<Vec2> HoverPosition();
    /// This frame's turn of the wheel, in notches; y is positive away from the player, x to the right.
    static Vec2 Wheel() { return Get().wheel; }

    static std::span<const Keystroke> Keystrokes() { return Get().keystrokes; }
    /// Whether the key went down in this frame.
    static bool WasPressed(Key key);

    static std::string GetClipboard();
    static void SetClipboard(const std::string& text);

    /// Where on the screen the caret of the field being edited is; nothing while no text is being entered. The window
    /// turns the input method on and off by it, and puts the candidates beside it.
    static std::optional<Rect> GetTextEntryArea() { return Get().textEntryArea; }
    static void SetTextEntryArea(std::optional<Rect> area) { Get().textEntryArea = area; }

    // What feeds it.

    void Press(int id, Vec2 position);
    /// Also for the mouse while no button is held.
    void Move(int id, Vec2 position);
    void Release(int id, Vec2 position);
    /// Ends every touch without a click, as when the window loses the focus.
    void CancelTouches();
    void TurnWheel(Vec2 notches) { pendingWheel += notches; }

    void PressKey(Key key);
    void TypeText(std::string text);
    /// The input method's unfinished text; the empty text ends the composition.
    void Compose(std::string text);

    /// Connects the system's clipboard. Without one the application has its own.
    void ConnectClipboard(Delegate<std::string()> read, Action<const std::string&> write);

    /// Makes what was fed since the last frame visible.
    void BeginFrame();

private:
    struct PointerReport {
        enum class Kind { Press, Move, Release, Cancel };

        Kind kind;
        int id;
        Vec2 position;
    };

    /// False when the report has to wait for the next frame.
    bool Apply(const PointerReport& report);

    std::deque<PointerReport> pendingReports;
    std::vector<Keystroke> pendingKeystrokes;
    Vec2 pendingWheel;

    std::vector<Touch> touches;
    std::vector<Keystroke> keystrokes;
    Vec2 pointerPosition;
    bool mouseWasLast = false;
    Vec2 wheel;

    std::optional<Rect> textEntryArea;
    std::string ownClipboard;
    Delegate<std::string()> readClipboard;
    Action<const std::string&> writeClipboard;
};

}  // namespace selvarn
