/*
 * Checks what the window makes of the system's events, and how a picture's pace is chosen for a
 * display. Events are put into SDL's own queue and read by the window, which passes them on as
 * touches, keys, typed text, pauses or the end of the app. Most tests then begin an input frame,
 * because touches and keys show up there. Where a pause is checked, reading the events has to be
 * enough by itself.
 */
#include "engine/App.h"
#include "engine/Camera.h"
#include "engine/ContentServer.h"
#include "engine/Input.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include "engine/Typing.h"
#include "engine/Web.h"
#include "engine/Window.h"
#include <SDL.h>
#include <cstring>
#include <gtest/gtest.h>

using namespace Engine;

TEST(PaceTests, PicturesStayWholeRefreshesAndAreNoFewerThanWanted) {
    struct Case {
        double display;
        int told, refreshes;
        double leastWait;  // for one that lets us run on
    };
    // The system tells whole numbers, so 59.94 arrives as 59, while the wait must still be shorter
    // than the real refreshes take. At 120 two refreshes make 60 pictures a second and last 16.67
    // ms, so the wait lies between 16 and that. At 165 two are kept, since three would give 55
    // pictures, fewer than the 60 wanted. A display that tells 0 is treated like one of 60.
    for (auto [display, told, refreshes, leastWait] : std::initializer_list<Case>{{60, 60, 1, 16}, {59.94, 59, 1, 16},
             {50, 50, 1, 16}, {75, 75, 1, 13}, {90, 90, 1, 10.8}, {120, 120, 2, 16}, {119.88, 119, 2, 16},
             {143.86, 143, 2, 13}, {165, 165, 2, 11.8}, {240, 240, 4, 16}, {60, 0, 1, 16}}) {
        const Pace pace = Pace::Find(told, 60);
        EXPECT_EQ(pace.refreshes, refreshes) << display;
        EXPECT_GT(pace.seconds * 1000, leastWait) << display;
        EXPECT_LT(pace.seconds, refreshes / display) << display << ": the next refresh would be missed";
    }
    EXPECT_EQ(Pace::Find(60, 30).refreshes, 2);
}

namespace {

/// What the system tells a window.
class WindowTests : public testing::Test {
protected:
    void SetUp() override {
        ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_EVENTS), 0);
        // Drops what was left in the queue, so that each test reads the events it has pushed
        // itself.
        SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
        // Fingers are told in fractions of the screen, so the expected places depend on this size.
        Screen::SetSize({1080, 1920});
    }
    void TearDown() override {
        SDL_QuitSubSystem(SDL_INIT_EVENTS);
        StaticBase::ClearAll();
    }
    // SDL copies the event into its queue. It is read at once and a frame begun, so each call
    // shows exactly one event's effect.
    static void Tell(SDL_Event event) {
        SDL_PushEvent(&event);
        Window::ReadEvents(false);
        Input::BeginFrame();
    }
    // The place runs from 0 to 1 and starts in the upper left corner.
    static void Finger(Uint32 type, SDL_FingerID id, Vec2 place = {}) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = id;
        event.tfinger.x = place.x, event.tfinger.y = place.y;
        Tell(event);
    }
    static void Press(Uint32 type, SDL_Keycode code) {
        SDL_Event event{};
        event.type = type;
        event.key.keysym.sym = code;
        Tell(event);
    }
};

TEST_F(WindowTests, EachTouchIsTheFirstFingersThoughPhonesNumberThemAnew) {
    for (SDL_FingerID id = 0; id < 25; id++) {
        Finger(SDL_FINGERDOWN, id, {.25f, .25f});
        ASSERT_TRUE(Input::FindTouch(0)) << id;
        // A quarter of 1080 is 270. The game counts upwards from the bottom, so a quarter from the
        // top is 1920 * 0.75 = 1440.
        EXPECT_EQ(Input::FindTouch(0)->position, Vec2(270, 1440));
        Finger(SDL_FINGERDOWN, id + 100);
        EXPECT_TRUE(Input::FindTouch(1)) << "another beside it";
        Finger(SDL_FINGERUP, id + 100);
        Finger(SDL_FINGERMOTION, id, {.5f, .25f});
        EXPECT_EQ(Input::FindTouch(0)->position, Vec2(540, 1440));
        Finger(SDL_FINGERUP, id);
        // A lifted finger is still listed in the frame that shows its end, so it takes one more
        // for the list to be empty.
        Input::BeginFrame();
        EXPECT_TRUE(Input::GetTouches().empty());
    }
}

TEST_F(WindowTests, KeysGoBackAndWrite) {
    for (SDL_Keycode code : {SDLK_AC_BACK, SDLK_ESCAPE}) {
        Press(SDL_KEYDOWN, code);
        Press(SDL_KEYUP, code);
        EXPECT_TRUE(Input::IsReleased(Key::Back)) << SDL_GetKeyName(code);
    }
    std::string text;
    Typing::OnText().Add([&text](std::string_view letters) { text += letters; });
    SDL_Event typed{};
    typed.type = SDL_TEXTINPUT;
    std::strcpy(typed.text.text, "ж");
    Tell(typed);
    // Typing passes these keys on as signs: a backspace as \b, and both enter keys as \n.
    for (SDL_Keycode code : {SDLK_BACKSPACE, SDLK_RETURN, SDLK_KP_ENTER}) Press(SDL_KEYDOWN, code);
    EXPECT_EQ(text, "ж\b\n\n");
    for (SDL_Keycode code : {SDLK_LCTRL, SDLK_RCTRL}) {
        Press(SDL_KEYDOWN, code);
        EXPECT_TRUE(Input::IsHeld(Key::Control)) << "the editor's brush removes while it is held";
        Press(SDL_KEYUP, code);
        EXPECT_FALSE(Input::IsHeld(Key::Control));
    }
}

TEST_F(WindowTests, TheGameSleepsWhileItIsNotSeen) {
    // Phones tell of it by events of the app, computers by events of the window; both must lead to
    // the same pause.
    for (bool isPhone : {true, false}) {
        Finger(SDL_FINGERDOWN, 1);
        for (bool seen : {false, true}) {
            SDL_Event event{};
            if (isPhone) {
                event.type = seen ? SDL_APP_DIDENTERFOREGROUND : SDL_APP_WILLENTERBACKGROUND;
            } else {
                event.type = SDL_WINDOWEVENT;
                event.window.event = seen ? SDL_WINDOWEVENT_RESTORED : SDL_WINDOWEVENT_MINIMIZED;
            }
            // Pushed and read without beginning a frame, since that would use up the cancel looked
            // for below.
            SDL_PushEvent(&event);
            Window::ReadEvents(false);
            EXPECT_EQ(App::IsPaused(), !seen) << isPhone;
        }
        Input::BeginFrame();
        ASSERT_TRUE(Input::FindTouch(0));
        EXPECT_EQ(Input::FindTouch(0)->phase, TouchPhase::Canceled) << "its end may never be told";
        Finger(SDL_FINGERUP, 1);
    }
}

TEST_F(WindowTests, WhatIsOnItsWayIsSentBeforeAPhoneSleeps) {
    ContentServer server;
    WebRequest request(WebRequest::Method::Post, server.Address() + "save");
    [](WebRequest& save) -> Async<> { co_await save.Send(); }(request).Forget();
    SDL_Event event{};
    event.type = SDL_APP_WILLENTERBACKGROUND;
    SDL_PushEvent(&event);
    // No frame is run in this test. Reading the event must itself see the request off, as a phone
    // may stop the app right after it.
    Window::ReadEvents(false);
    EXPECT_EQ(server.Log(), "save ");
    App::SetPaused(false);
}

TEST_F(WindowTests, ClosingItIsAPauseAndTheEnd) {
    std::string heard;
    AppOptions options;
    options.driven = options.headless = true;
    options.script = "/dev/null";
    App::Run(options,
        {.start =
                [] {
                    // Closes the window from inside the start, so the run ends by the event and
                    // not by its empty script.
                    SDL_Event event{};
                    event.type = SDL_QUIT;
                    SDL_PushEvent(&event);
                    Window::ReadEvents(false);
                    EXPECT_TRUE(App::IsQuitting());
                },
            .stop = [&heard] { heard += "end"; },
            .pause = [&heard](bool on) { heard += on ? "sleep " : "wake "; }});
    // The pause comes before the end and no waking follows, so whatever saves on a pause has had
    // its turn.
    EXPECT_EQ(heard, "sleep end") << "what is saved on a pause is saved";
}

TEST_F(WindowTests, AMouseIsTheFirstFingerWhileItsLeftButtonIsDown) {
    std::string seen;
    auto tell = [&seen](const SDL_Event& event) {  // in the upper left corner, whatever the window's size
        Tell(event);
        for (const Touch& touch : Input::GetTouches())
            seen += Format("{0} {1} {2},{3}; ", touch.finger, touch.phase, touch.position.x, touch.position.y);
    };
    auto button = [&tell](Uint32 type, Uint8 which) {
        SDL_Event event{};
        event.type = type;
        event.button.button = which;
        tell(event);
    };
    // The right button must leave no touch behind; the expected text starts with the left one.
    button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_RIGHT);
    button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT);
    SDL_Event motion{};
    motion.type = SDL_MOUSEMOTION;
    // The motion tells which buttons are held, and with the left one down it counts as the finger
    // moving.
    motion.motion.state = SDL_BUTTON_LMASK;
    tell(motion);
    button(SDL_MOUSEBUTTONUP, SDL_BUTTON_LEFT);
    EXPECT_EQ(seen, "0 Began 0,1920; 0 Moved 0,1920; 0 Ended 0,1920; ");
}

TEST_F(WindowTests, TheGameHearsThatMemoryRunsOut) {
    int heard = 0;
    App::OnLowMemory().Add([&heard] { heard++; });
    SDL_Event event{};
    event.type = SDL_APP_LOWMEMORY;
    Tell(event);
    EXPECT_EQ(heard, 1);
}

}  // namespace
