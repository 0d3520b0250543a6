#include "engine/Window.h"
#include "engine/App.h"
#include "engine/Assets.h"
#include "engine/Camera.h"
#include "engine/DrawList.h"
#include "engine/Graphics.h"
#include "engine/Input.h"
#include "engine/Log.h"
#include "engine/Typing.h"
#include <SDL.h>
#include <array>
#include <cstdio>
#include <cstring>
#if __has_include(<malloc.h>)
#include <malloc.h>
#endif

namespace Engine {

namespace {

// The window belongs to the run, not to a game.
struct Shown {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    int refreshes = 0;                       // that a picture stays
    std::array<SDL_FingerID, 10> fingers{};  // the device's numbers of our fingers, plus one; 0 for none
};
Shown shown;

}  // namespace

static bool Create(Vec2 size, Uint32 flags) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    // Phones offer windows of fewer colours first.
    for (SDL_GLattr color : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE}) SDL_GL_SetAttribute(color, 8);
    // A window without depth and stencil serves too: then pictures are drawn beside it first.
    for (bool serves : {true, false}) {
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, serves ? 24 : 0);
        SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, serves ? 8 : 0);
        shown.window = SDL_CreateWindow("Glintmere", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.x),
            int(size.y), SDL_WINDOW_OPENGL | flags);
        if (shown.window) shown.context = SDL_GL_CreateContext(shown.window);
        if (shown.context) break;
        if (shown.window) SDL_DestroyWindow(std::exchange(shown.window, nullptr));
    }
    if (!shown.context) {
        std::fprintf(stderr, "Glintmere needs OpenGL ES 3: %s\n", SDL_GetError());
        return false;
    }
    return Graphics::Open();
}

/// Pictures for scripts: no display is touched, and the card isn't asked before the first one.
static bool OpenUnseen() {
    if (shown.context) return true;
    if (App::Options().headless) {
        Log::Error("There are no pictures with --headless");
        return false;
    }
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    return SDL_Init(SDL_INIT_VIDEO) == 0 && Create({16, 16}, 0);
}

static void DrawScene(bool toWindow) {
    Rect view = Camera::GetView();
    Vec2 size = Screen::GetSize();
    Graphics::Draw(DrawList::Collect(view, size.y / view.height), view, size, Camera::GetClearColor(), toWindow);
}

static void FitScreen() {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(shown.window, &width, &height);
    Screen::SetSize({float(width), float(height)});
}

/// Window points, from the top, to pixels from below.
static Vec2 ToPixels(float x, float y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(shown.window, &width, &height);
    Vec2 size = Screen::GetSize();
    return {x / width * size.x, size.y - y / height * size.y};
}

static void TakeFinger(const SDL_TouchFingerEvent& event, TouchPhase phase) {
    auto& fingers = shown.fingers;
    auto place = std::ranges::find(fingers, event.fingerId + 1);
    if (place == fingers.end() && phase == TouchPhase::Began) place = std::ranges::find(fingers, 0);
    if (place == fingers.end()) return;
    *place = phase == TouchPhase::Ended ? 0 : event.fingerId + 1;
    Vec2 size = Screen::GetSize();
    Input::Push({int(place - fingers.begin()), phase, {event.x * size.x, (1 - event.y) * size.y}});
}

static void Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            App::SetPaused(true);  // what is saved on a pause is saved
            App::Quit();
            break;
        case SDL_APP_LOWMEMORY:
            App::OnLowMemory()();
            break;
        case SDL_APP_WILLENTERBACKGROUND:
            App::SetPaused(true);
            App::FinishRequests(2);  // we are held until the player is back, or ended without a word
            break;
        case SDL_APP_DIDENTERFOREGROUND:
            App::SetPaused(false);
            break;
        case SDL_RENDER_DEVICE_RESET:  // a phone needed the memory while we slept, and has made a new context
            shown.context = SDL_GL_GetCurrentContext();
            Graphics::Open();
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) FitScreen();
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) App::SetPaused(true);
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) App::SetPaused(false);
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT)
                Input::Push({0, event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::Began : TouchPhase::Ended,
                    ToPixels(float(event.button.x), float(event.button.y))});
            break;
        case SDL_MOUSEMOTION:
            if (event.motion.state & SDL_BUTTON_LMASK)
                Input::Push({0, TouchPhase::Moved, ToPixels(float(event.motion.x), float(event.motion.y))});
            break;
        case SDL_FINGERDOWN:
            TakeFinger(event.tfinger, TouchPhase::Began);
            break;
        case SDL_FINGERMOTION:
            TakeFinger(event.tfinger, TouchPhase::Moved);
            break;
        case SDL_FINGERUP:
            TakeFinger(event.tfinger, TouchPhase::Ended);
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP: {
            SDL_Keycode code = event.key.keysym.sym;
            Key key = code == SDLK_ESCAPE || code == SDLK_AC_BACK ? Key::Back
                : code == SDLK_LCTRL || code == SDLK_RCTRL        ? Key::Control
                                                                  : Key::Other;
            Input::PushKey(key, event.type == SDL_KEYDOWN);
            if (event.type == SDL_KEYDOWN && code == SDLK_BACKSPACE) Typing::OnText()("\b");
            if (event.type == SDL_KEYDOWN && (code == SDLK_RETURN || code == SDLK_KP_ENTER)) Typing::OnText()("\n");
            break;
        }
        case SDL_TEXTINPUT:
            Typing::OnText()(event.text.text);
            break;
    }
}

bool Window::Open() {
#ifdef M_MMAP_THRESHOLD
    mallopt(M_MMAP_THRESHOLD, 1 << 20);  // pages of pixels go back to the system, instead of leaving holes
    mallopt(M_TRIM_THRESHOLD, 8 << 20);  // but not what a frame gives back: the next one takes it again
#endif
    const AppOptions& options = App::Options();
    if (options.driven) return true;
    // A finger is a finger and the mouse is the mouse: neither plays the other as well.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");  // else the system closes us with it
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "Portrait PortraitUpsideDown");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");  // a phone that lies there with the game open may sleep
    const char* driver = SDL_Init(SDL_INIT_VIDEO) == 0 ? SDL_GetCurrentVideoDriver() : nullptr;
    if (!driver || !std::strcmp(driver, "offscreen") || !std::strcmp(driver, "dummy")) {
        std::fputs("There is no display to play on.\n", stderr);
        if (App::IsDebugBuild()) std::fputs("A script can play without one: --drive FILE\n", stderr);
        SDL_Quit();
        return false;
    }
    Vec2 size = options.size;
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) == 0) {
        float fit = std::min({1.f, float(room.w) / size.x, float(room.h) / size.y});
        size = size * fit;
    }
    if (!Create(size, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI)) {
        Close();
        return false;
    }
    FitScreen();
    return true;
}

void Window::Close() {
    // Opening the card takes longer than many a script, and tests run one after another in a process.
    if (App::Options().driven) return;
    Graphics::Close();
    if (shown.context) SDL_GL_DeleteContext(shown.context);
    if (shown.window) SDL_DestroyWindow(shown.window);
    shown = {};
    SDL_Quit();
}

void Window::ReadEvents(bool waits) {
    SDL_Event event;
    if (waits && SDL_WaitEventTimeout(&event, 100)) Take(event);
    while (SDL_PollEvent(&event)) Take(event);
}

Pace Pace::Find(int displayRate, int wanted) {
    int refreshes = std::max(1, (displayRate + 1) / wanted);  // 119.88 Hz may be told as 119
    // Some drivers tell a wrong, low rate.
    double pictures = std::max(double(wanted), double(displayRate) / refreshes);
    return {refreshes, .98 / pictures};  // a rounded rate must not let us miss a refresh
}

Pace Window::KeepPace(int wanted) {
    SDL_DisplayMode mode{};
    SDL_GetCurrentDisplayMode(std::max(0, SDL_GetWindowDisplayIndex(shown.window)), &mode);
    Pace pace = Pace::Find(mode.refresh_rate, wanted);
    if (std::exchange(shown.refreshes, pace.refreshes) != pace.refreshes) SDL_GL_SetSwapInterval(pace.refreshes);
    return pace;
}

void Window::Draw() {
    DrawScene(true);
    Graphics::Show(Screen::GetSize());
    SDL_GL_SwapWindow(shown.window);
    Sprites::TendPages();
}

Picture Window::Shoot() {
    if (!OpenUnseen()) return {};
    DrawScene(false);
    return Graphics::Read();
}

std::string Window::GetLanguage() {
    std::string language = "en";
    if (SDL_Locale* wanted = SDL_GetPreferredLocales()) {
        if (wanted->language) language = wanted->language;
        SDL_free(wanted);
    }
    return language;
}
std::string Window::GetFolder() {
    std::string folder = ".";
    if (char* path = SDL_GetPrefPath("", "glintmere")) {
        folder.assign(path, std::strlen(path) - 1);  // without the last slash
        SDL_free(path);
    }
    return folder;
}
void Window::OpenAddress(const std::string& url) {
    if (SDL_OpenURL(url.c_str())) Log::Warning("Can't open {0}: {1}", url, SDL_GetError());
}
void Window::Notice(const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Glintmere", text.c_str(), shown.window);
}
void Window::CopyToClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

}  // namespace Engine
