/*
 * Feeds raw touches and keys into the engine and checks what the listeners of the mouse and the
 * back key get to hear. Each listener adds one letter to a shared string: d, m and u for a finger
 * that goes down, moves and leaves, b for the back key. Step clears the string, runs a frame and
 * returns what came in it, so an empty result means that nobody was told.
 */
#include "core/GameTest.h"
#include "core/KeysManager.h"
#include "core/KeysShield.h"
#include "core/Mouse.h"
#include "core/MouseLocker.h"
#include "engine/Input.h"

using namespace Games;
using Engine::TouchPhase;

namespace {

class InputTests : public GameTest {
protected:
    std::string heard;

    void SetUp() override {
        GameTest::SetUp();
        Game::Mouse->Init();
        Game::Mouse->OnMouseDownListeners.Add([this](Engine::Vec2) { heard += 'd'; });
        Game::Mouse->OnMouseMoveListeners.Add([this](Engine::Vec2) { heard += 'm'; });
        Game::Mouse->OnMouseUpListeners.Add([this](Engine::Vec2) { heard += 'u'; });
        Game::KeysManager->OnBackListeners.Add([this] { heard += 'b'; });
    }
    std::string Touch(int finger, TouchPhase phase) {
        Engine::Input::Push({finger, phase, {100, 100}});
        return Step();
    }
    // The press has a frame of its own, and Step then clears the string, so only what is heard in
    // the frame of the release is returned.
    std::string Back() {
        Engine::Input::PushKey(Engine::Key::Back, true);
        Frame();
        Engine::Input::PushKey(Engine::Key::Back, false);
        return Step();
    }
    std::string Step() {
        heard.clear();
        Frame();
        return heard;
    }
};

// While a second finger is down, even the first one's moves are silent, and the second doesn't
// take over when the first leaves. A canceled touch is heard as "u" too; IsCanceled tells the two
// apart.
TEST_F(InputTests, OnlyTheFirstFingerCounts) {
    EXPECT_EQ(Touch(0, TouchPhase::Began), "d");
    EXPECT_EQ(Step(), "m");
    EXPECT_EQ(Touch(1, TouchPhase::Began), "");
    EXPECT_EQ(Touch(0, TouchPhase::Moved), "");
    EXPECT_EQ(Touch(0, TouchPhase::Ended), "u");
    EXPECT_EQ(Touch(1, TouchPhase::Moved), "");
    EXPECT_EQ(Touch(1, TouchPhase::Ended), "");
    EXPECT_TRUE(Game::Mouse->IsOverSafeArea() && !Game::Mouse->IsCanceled());
    Touch(0, TouchPhase::Began);
    EXPECT_EQ(Touch(0, TouchPhase::Canceled), "u");
    EXPECT_TRUE(Game::Mouse->IsCanceled());
}

TEST_F(InputTests, AFingerIsTakenAwayWhenTheScreenChangesUnderIt) {
    Touch(0, TouchPhase::Began);
    Engine::Screen::SetSize({1536, 2048});
    EXPECT_EQ(Step(), "u");
    EXPECT_TRUE(Game::Mouse->IsCanceled());
    EXPECT_EQ(Touch(0, TouchPhase::Moved), "") << "until it comes down again";
}

TEST_F(InputTests, AQuickFingerIsHeardOnItsWay) {
    // Or a flick would leap over the neighbour that it swaps with.
    float last = 100, longest = 0;
    Touch(0, TouchPhase::Began);
    // std::exchange gives the previous place and stores the new one, so this measures the longest
    // single step of a leap of 600 pixels.
    Game::Mouse->OnMouseMoveListeners.Add(
        [&](Engine::Vec2 place) { longest = std::max(longest, place.x - std::exchange(last, place.x)); });
    Engine::Input::Push({0, TouchPhase::Moved, {700, 100}});
    Frame();
    EXPECT_EQ(last, 700);
    EXPECT_LT(longest, Engine::Screen::GetSize().x / 24);
}

TEST_F(InputTests, WhatAFingerDidBesideAPalmIsHeardAfterwards) {
    float last = 0;
    Game::Mouse->OnMouseMoveListeners.Add([&](Engine::Vec2 place) { last = place.x; });
    Touch(0, TouchPhase::Began);
    Touch(1, TouchPhase::Began);
    Engine::Input::Push({0, TouchPhase::Moved, {400, 100}});
    // The move is held back while both fingers are down, and is replayed in the frame after the
    // second has left.
    EXPECT_EQ(Step(), "");
    EXPECT_EQ(Touch(1, TouchPhase::Ended), "");
    EXPECT_GT(Step().size(), 5u) << "on its whole way";
    EXPECT_EQ(last, 400);
    // A phone may tell the last piece of a flick only as the finger leaves.
    Engine::Input::Push({0, TouchPhase::Ended, {700, 100}});
    EXPECT_TRUE(Step().ends_with("mu"));
    EXPECT_EQ(last, 700);
    // The palm may stay longer than the finger.
    Touch(0, TouchPhase::Began);
    Touch(1, TouchPhase::Began);
    Engine::Input::Push({0, TouchPhase::Moved, {400, 100}});
    EXPECT_EQ(Step(), "");
    Engine::Input::Push({0, TouchPhase::Ended, {400, 100}});
    EXPECT_TRUE(Step().ends_with("mu"));
    EXPECT_EQ(last, 400);
}

TEST_F(InputTests, LockersKeepTouchesAndBackKeyAway) {
    Game::KeysManager->UnLock(Engine::Key::Back);
    int changes = 0;
    Game::Mouse->OnChangeListeners.Add([&] { changes++; });
    MouseLocker a("a"), b("b");
    a.Lock();
    // Locking twice through one locker counts once: a single Unlock below lets a go, and then only
    // b holds.
    a.Lock();
    b.Lock();
    EXPECT_EQ(Touch(0, TouchPhase::Began), "");
    EXPECT_FALSE(Engine::PointerTarget::IsSystemEnabled());
    a.Unlock();
    EXPECT_EQ(Touch(0, TouchPhase::Ended), "");
    EXPECT_EQ(Back(), "");
    b.Unlock();
    EXPECT_TRUE(Engine::PointerTarget::IsSystemEnabled());
    EXPECT_EQ(Back(), "b");
    // Listeners hear of the first lock and of the last unlock, not of those between.
    EXPECT_EQ(changes, 2);
    EXPECT_THROW(Game::Mouse->Unlock(), std::logic_error);
}

TEST_F(InputTests, WhatFillsTheScreenKeepsTheBackKey) {
    Game::KeysManager->UnLock(Engine::Key::Back);
    Engine::SceneObject *one = Engine::SceneObject::Create("One"), *two = Engine::SceneObject::Create("Two");
    one->Add<KeysShield>()->OnBackListeners.Add([this] { heard += '1'; });
    two->Add<KeysShield>()->OnBackListeners.Add([this] { heard += '2'; });
    EXPECT_EQ(Back(), "2") << "the last that came, and nothing below";
    // Switching off the lower shield changes nothing for the upper one. With the upper destroyed
    // and the lower still off, the key reaches the ordinary listener.
    one->SetActive(false);
    EXPECT_EQ(Back(), "2");
    two->Destroy();
    EXPECT_EQ(Back(), "b");
    one->SetActive(true);
    EXPECT_EQ(Back(), "1");
}

TEST_F(InputTests, ADroppedLockerLetsGo) {
    {
        MouseLocker forgotten("forgotten");
        // The locker leaves its scope while locked: the lock must go with it, and the one error
        // must name it.
        forgotten.Lock();
    }
    EXPECT_FALSE(Game::Mouse->Locked());
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_NE(errors[0].find("forgotten"), std::string::npos);
}

TEST_F(InputTests, ListenersThatComeAndGoDuringACall) {
    struct Popup {
        std::string* heard;
        void OnBack() {
            *heard += 'p';
            Game::KeysManager->OnBackListeners.Remove(this, &Popup::OnBack);
            // The pointer is copied into the new listener, which therefore needs nothing of the
            // popup. Added during a call, it is first heard in the next one: "bp", then "bn".
            Game::KeysManager->OnBackListeners.Add([heard = heard] { *heard += 'n'; });
        }
    } popup{&heard};
    Game::KeysManager->OnBackListeners.Add(&popup, &Popup::OnBack);
    EXPECT_EQ(Back(), "") << "before play";
    Game::KeysManager->UnLock(Engine::Key::Back);
    EXPECT_EQ(Back(), "bp");
    EXPECT_EQ(Back(), "bn");
}

}  // namespace
