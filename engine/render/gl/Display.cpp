#include "engine/render/gl/Display.h"

#include <algorithm>
#include <string_view>
#include <vector>

#include <GLES3/gl3.h>
#include <SDL.h>
#include <dlfcn.h>
#include <link.h>

#include "engine/base/Error.h"

namespace selvarn {
namespace {

constexpr int kMinWidth = 480;
constexpr int kMinHeight = 270;
/// The most of the desktop that a new window takes, which leaves room for its frame.
constexpr float kDesktopShare = 0.95f;

/// Without a display SDL falls back on drivers that show nothing. They count only when the user asks for one.
bool IsDriverUsable() {
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return SDL_getenv("SDL_VIDEODRIVER") || (driver != "offscreen" && driver != "dummy" && driver != "evdev");
}

Vec2 FitToDesktop(Vec2 size) {
    SDL_Rect desktop;
    if (SDL_GetDisplayUsableBounds(0, &desktop) != 0) return size;
    const Vec2 ratio = Vec2(desktop.w, desktop.h) / size;
    const float room = std::min(ratio.x, ratio.y);
    return room < 1 ? size * room * kDesktopShare : size;
}

/// SDL unloads the graphics driver with the display, and a driver does not free its own tables then: they would leak
/// anew with every display. So what is loaded now stays.
void KeepLibrariesLoaded() {
    std::vector<std::string> paths;
    dl_iterate_phdr(
        [](dl_phdr_info* library, std::size_t, void* found) {
            static_cast<std::vector<std::string>*>(found)->emplace_back(library->dlpi_name);
            return 0;
        },
        &paths);
    for (const std::string& path : paths) {
        if (void* library = dlopen(path.c_str(), RTLD_LAZY | RTLD_NOLOAD | RTLD_NODELETE)) dlclose(library);
    }
}

}  // namespace

std::unique_ptr<Display> Display::OpenWindow(const std::string& title, Vec2 size) {
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "0");

    std::unique_ptr<Display> display(new Display);
    display->videoStarted = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    if (!display->videoStarted || !IsDriverUsable()) {
        throw Error("There is no display to open a window on. Start the program from a desktop session.");
    }
    display->Create(title, FitToDesktop(size), SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    SDL_SetWindowMinimumSize(display->window, kMinWidth, kMinHeight);
    SDL_GL_SetSwapInterval(1);
    return display;
}

std::unique_ptr<Display> Display::OpenOffscreen() {
    // Nobody reads this display's events, so an interrupt must not be turned into one.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    std::unique_ptr<Display> display(new Display);
    display->videoStarted = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    if (!display->videoStarted) throw Error("drawing without a window is not possible: {}", SDL_GetError());
    display->Create({}, Vec2(1), SDL_WINDOW_HIDDEN);
    return display;
}

void Display::Create(const std::string& title, Vec2 size, unsigned flags) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    for (const SDL_GLattr channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE}) {
        SDL_GL_SetAttribute(channel, 8);
    }
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);

    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(size.x),
                              static_cast<int>(size.y), flags | SDL_WINDOW_OPENGL);
    if (window) context = SDL_GL_CreateContext(window);
    if (!context) throw Error("The graphics driver does not offer OpenGL ES 3 ({}).", SDL_GetError());
    KeepLibrariesLoaded();
}

Display::~Display() {
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    if (videoStarted) SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

Vec2 Display::GetSizeInPixels() const {
    glm::ivec2 size;
    SDL_GL_GetDrawableSize(window, &size.x, &size.y);
    return glm::max(size, 1);
}

Vec2 Display::GetSizeInPoints() const {
    glm::ivec2 size;
    SDL_GetWindowSize(window, &size.x, &size.y);
    return glm::max(size, 1);
}

void Display::Swap() {
    SDL_GL_SwapWindow(window);
    // Nobody takes the pictures of a hidden window, so a driver that is behind would gather the work of many frames.
    if (SDL_GetWindowFlags(window) & SDL_WINDOW_HIDDEN) glFinish();
}

}  // namespace selvarn
