/*
 * Runs the game in an SDL window. Each turn of `Run` waits for the planned time, then `RunFrame`
 * passes on the events, adopts the window's size, steps the engine, matches SDL's text input to
 * the game's and presents. SDL measures from the top left, in points or fractions, while the
 * game's screen is in pixels from the bottom left, so positions are converted on the way in and
 * the text area on the way out. `composing` is shared between the event handlers and
 * `FollowTextEntry`.
 */
#include "engine/render/Window.h"

#include <algorithm>
#include <chrono>
#include <optional>
#include <thread>

#include <SDL.h>

#include "engine/Engine.h"
#include "engine/audio/Audio.h"
#include "engine/input/Input.h"
#include "engine/render/Renderer.h"
#include "engine/render/gl/Display.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Time.h"

namespace selvarn {
namespace {

/// After a stall the game goes on from where it was, instead of leaping ahead. In seconds.
constexpr float kLongestFrame = 0.25f;

struct KeyBinding {
    SDL_Keycode code;
    Key key;
    bool withControl = false;
};

constexpr KeyBinding kKeyBindings[] = {
    {SDLK_ESCAPE, Key::Back},    {SDLK_AC_BACK, Key::Back}, {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter}, {SDLK_TAB, Key::Tab},      {SDLK_BACKSPACE, Key::Backspace},
    {SDLK_DELETE, Key::Delete},  {SDLK_LEFT, Key::Left},    {SDLK_RIGHT, Key::Right},
    {SDLK_HOME, Key::Home},      {SDLK_END, Key::End},      {SDLK_a, Key::SelectAll, true},
    {SDLK_c, Key::Copy, true},   {SDLK_x, Key::Cut, true},  {SDLK_v, Key::Paste, true},
};

std::optional<Key> Translate(const SDL_KeyboardEvent& event) {
    for (const KeyBinding& binding : kKeyBindings) {
        // Letters need Ctrl, since without it they arrive as typed text. The other keys match
        // whether Ctrl is down or not.
        if (binding.code != event.keysym.sym || (binding.withControl && !(event.keysym.mod & KMOD_CTRL))) continue;
        // Held down, these would close one panel after another.
        if (event.repeat && (binding.key == Key::Back || binding.key == Key::Enter)) break;
        return binding.key;
    }
    return std::nullopt;
}

void FeedFinger(const SDL_TouchFingerEvent& event) {
    // Touchpads report fingers too, but theirs are not places on the screen.
    if (SDL_GetTouchDeviceType(event.touchId) != SDL_TOUCH_DEVICE_DIRECT) return;
    // SDL's ids have 64 bits; the lowest 31 fit an `int` and are never negative.
    const int id = static_cast<int>(event.fingerId & SDL_MAX_SINT32);
    // SDL gives fractions from the top left, so 0.25 from the top becomes 0.75 of the height.
    const Vec2 position = Vec2(event.x, 1 - event.y) * Screen::Size();
    if (event.type == SDL_FINGERDOWN) Input::Get().Press(id, position);
    if (event.type == SDL_FINGERMOTION) Input::Get().Move(id, position);
    if (event.type == SDL_FINGERUP) Input::Get().Release(id, position);
}

/// Copies and frees a text that SDL hands over.
std::string TakeText(char* text) {
    // The owner frees the text even if making the copy throws.
    const std::unique_ptr<char, decltype(&SDL_free)> owned(text, &SDL_free);
    return text ? text : "";
}

}  // namespace

Window::Window(const std::string& title) {
    // An earlier display and its device are let go before the window opens.
    Renderer::Get().Close();
    auto opened = Display::OpenWindow(title, Screen::Size());
    // The renderer owns the display; this pointer is good only while it stays open there.
    display = opened.get();
    Renderer::Get().Open(std::move(opened));
    FollowSize();

    // SDL 2 can start with text input on. It is wanted only while the game has a text entry.
    SDL_StopTextInput();
    Input::Get().ConnectClipboard({this, [] { return TakeText(SDL_GetClipboardText()); }},
                                  {this, [](const std::string& text) { SDL_SetClipboardText(text.c_str()); }});
    Audio::Get().OpenDevice();
}

Window::~Window() {
    // At shutdown the renderer may be gone already, and then there is nothing to close.
    if (Renderer::Exists()) Renderer::Get().Close();
}

void Window::Run() {
    using Timer = std::chrono::steady_clock;
    auto previous = Timer::now();
    auto due = previous;
    while (!Engine::Get().IsQuitting()) {
        // One interval after the last plan, or now if that has passed. At 20 ms a frame, a plan of
        // 100 leads to 120; if it is already 150, the next is 150, and the missed frames are not
        // made up for.
        due = std::max(due + Timer::duration(std::chrono::seconds(1)) / Time::GetTargetFrameRate(), Timer::now());
        std::this_thread::sleep_until(due);
        // By the plan rather than by the moment of waking, so that frames that are on time are all equally long.
        const std::chrono::duration<float> elapsed = due - std::exchange(previous, due);
        RunFrame(std::min(elapsed.count(), kLongestFrame));
    }
}

void Window::RunFrame(float seconds) {
    // Events come first so that this step sees them, and the size before the step so that the game
    // works with the current one. Text entry follows the step, which may have opened or closed it.
    for (SDL_Event event; SDL_PollEvent(&event);) Handle(event);
    FollowSize();
    Engine::Get().Step(seconds);
    FollowTextEntry();
    // While paused the engine is still stepped; only the drawing is left out.
    if (!paused) Renderer::Get().Present();
}

void Window::Handle(const SDL_Event& event) {
    Input& input = Input::Get();
    // An empty text ends the composition, so the flag and the game's view of it change together.
    const auto compose = [&](std::string text) {
        composing = !text.empty();
        input.Compose(std::move(text));
    };
    switch (event.type) {
        case SDL_QUIT:
            return Engine::Quit();
        case SDL_WINDOWEVENT:
            return HandleWindowEvent(event.window.event);
        case SDL_MOUSEMOTION:
            return input.Move(Input::kMouse, ToScreen(Vec2(event.motion.x, event.motion.y)));
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button != SDL_BUTTON_LEFT) return;
            return input.Press(Input::kMouse, ToScreen(Vec2(event.button.x, event.button.y)));
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) return;
            return input.Release(Input::kMouse, ToScreen(Vec2(event.button.x, event.button.y)));
        case SDL_MOUSEWHEEL:
            return input.TurnWheel({event.wheel.preciseX, event.wheel.preciseY});
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return FeedFinger(event.tfinger);
        case SDL_KEYDOWN:
            // While it composes, the keys belong to the input method.
            if (const auto key = Translate(event.key); key && !composing) input.PressKey(*key);
            return;
        case SDL_TEXTINPUT:
            // The finished text replaces the one being composed, which must be cleared first or
            // both would be there.
            if (composing) compose({});
            return input.TypeText(event.text.text);
        case SDL_TEXTEDITING:
            return compose(event.edit.text);
        case SDL_TEXTEDITING_EXT:
            // SDL sends long compositions in this form, with a text that the receiver has to free.
            return compose(TakeText(event.editExt.text));
    }
}

void Window::HandleWindowEvent(int kind) {
    switch (kind) {
        case SDL_WINDOWEVENT_FOCUS_LOST:
            // The releases may go to another window now, so touches in progress are ended here,
            // and an unfinished composition no longer holds back the keys.
            composing = false;
            return Input::Get().CancelTouches();
        case SDL_WINDOWEVENT_MINIMIZED:
            return SetPaused(true);
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_MAXIMIZED:
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            // Several of these can follow one another; `SetPaused` tells the scene only about a
            // real change.
            return SetPaused(false);
    }
}

void Window::SetPaused(bool value) {
    if (std::exchange(paused, value) != value) Scene::Get().NotifyPause(value);
}

void Window::FollowSize() {
    // Asked every frame, so no resize event is needed. On dense displays there are more pixels
    // than points.
    const glm::ivec2 size = display->GetSizeInPixels();
    Screen::Get().Resize(size.x, size.y);
}

void Window::FollowTextEntry() {
    const std::optional<Rect> area = Input::GetTextEntryArea();
    if (!area) {
        if (SDL_IsTextInputActive()) SDL_StopTextInput();
        composing = false;
        // Forgetting the area makes the next entry send its own to SDL, even if it lies in the
        // same place.
        textEntryArea = {};
        return;
    }
    if (!SDL_IsTextInputActive()) SDL_StartTextInput();
    if (std::exchange(textEntryArea, *area) == *area) return;

    const Vec2 pointsPerPixel = display->GetSizeInPoints() / Screen::Size();
    // The top edge becomes the distance from the top: with 1000 pixels on 500 points, an upper
    // edge at 300 gives (1000 - 300) * 0.5 = 350.
    const glm::ivec2 corner = Vec2(area->min.x, Screen::Size().y - area->max.y) * pointsPerPixel;
    const glm::ivec2 size = area->Size() * pointsPerPixel;
    const SDL_Rect rect{corner.x, corner.y, size.x, size.y};
    SDL_SetTextInputRect(&rect);
}

Vec2 Window::ToScreen(Vec2 point) const {
    // Half a point aims at the middle of what the pointer covers: with 100 points on 200 pixels,
    // point 0 covers pixels 0 to 2 and gives 1.
    const Vec2 fraction = (point + 0.5f) / display->GetSizeInPoints();
    return Vec2(fraction.x, 1 - fraction.y) * Screen::Size();
}

}  // namespace selvarn
