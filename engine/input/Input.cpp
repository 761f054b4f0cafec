/*
 * Collects what the window or driver reports and releases it to the game frame by frame. The
 * feeding methods only append to the pending queues; BeginFrame swaps in the keystrokes and the
 * wheel, ages the touches and applies pointer reports until one has to wait. That report and those
 * behind it stay queued for the next frame, so their order is kept across all fingers.
 */
#include "engine/input/Input.h"

#include <algorithm>

namespace selvarn {
namespace {

bool IsOver(const Touch& touch) { return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled; }

}  // namespace

bool Input::WasPressed(Key key) {
    return std::ranges::any_of(Get().keystrokes, [key](const Keystroke& stroke) {
        return stroke.kind == Keystroke::Kind::Key && stroke.key == key;
    });
}

std::optional<Vec2> Input::HoverPosition() {
    // A held mouse button counts as a touch too, so there is no hover during a press or in the
    // frame of its release.
    if (!Get().mouseWasLast || TouchCount() > 0) return {};
    return PointerPosition();
}

std::string Input::GetClipboard() { return Get().readClipboard ? Get().readClipboard() : Get().ownClipboard; }

void Input::SetClipboard(const std::string& text) {
    // Kept here as well, so that GetClipboard can answer while no reader is connected.
    Get().ownClipboard = text;
    Get().writeClipboard(text);
}

void Input::Press(int id, Vec2 position) { pendingReports.push_back({PointerReport::Kind::Press, id, position}); }

void Input::Move(int id, Vec2 position) { pendingReports.push_back({PointerReport::Kind::Move, id, position}); }

void Input::Release(int id, Vec2 position) { pendingReports.push_back({PointerReport::Kind::Release, id, position}); }

void Input::CancelTouches() { pendingReports.push_back({PointerReport::Kind::Cancel, kMouse, {}}); }

void Input::PressKey(Key key) { pendingKeystrokes.push_back({Keystroke::Kind::Key, key, {}}); }

void Input::TypeText(std::string text) { pendingKeystrokes.push_back({Keystroke::Kind::Text, {}, std::move(text)}); }

void Input::Compose(std::string text) {
    pendingKeystrokes.push_back({Keystroke::Kind::Composition, {}, std::move(text)});
}

void Input::ConnectClipboard(Delegate<std::string()> read, Action<const std::string&> write) {
    readClipboard = std::move(read);
    writeClipboard = std::move(write);
}

void Input::BeginFrame() {
    keystrokes = std::exchange(pendingKeystrokes, {});
    wheel = std::exchange(pendingWheel, {});
    // Must come before the loop below, which sets every remaining touch to Held and would revive
    // the ended ones.
    std::erase_if(touches, IsOver);
    for (Touch& touch : touches) {
        touch.phase = TouchPhase::Held;
        touch.delta = {};
    }
    while (!pendingReports.empty() && Apply(pendingReports.front())) pendingReports.pop_front();
}

bool Input::Apply(const PointerReport& report) {
    using Kind = PointerReport::Kind;
    if (report.kind == Kind::Cancel) {
        // Hover stays off after a cancel until the mouse reports again.
        mouseWasLast = false;
        // A touch that began or ended in this frame has to be seen that way first, so the cancel
        // waits.
        if (std::ranges::any_of(touches, [](const Touch& touch) { return touch.phase != TouchPhase::Held; })) {
            return false;
        }
        for (Touch& touch : touches) touch.phase = TouchPhase::Cancelled;
        return true;
    }

    const auto touch = std::ranges::find(touches, report.id, &Touch::id);
    if (touch == touches.end()) {
        // A move or release without a touch, such as the mouse moving with its button up, only
        // updates the pointer position below.
        if (report.kind == Kind::Press) touches.push_back({report.id, TouchPhase::Began, report.position, {}});
    } else {
        // A touch changes once a frame, so that a press lands where it happened and polling misses nothing.
        if (touch->phase != TouchPhase::Held) return false;
        // Several moves in one frame add up: from x = 100 to 110 and then 125 gives a delta of 10
        // + 15 = 25.
        touch->delta += report.position - touch->position;
        touch->position = report.position;
        if (report.kind == Kind::Release) touch->phase = TouchPhase::Ended;
    }
    pointerPosition = report.position;
    mouseWasLast = report.id == kMouse;
    return true;
}

}  // namespace selvarn
