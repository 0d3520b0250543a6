/*
 * Touches buttons with made-up fingers and checks what their listeners hear and how their pictures
 * look. A test loads a small template or a real panel, sends Began, Moved, Ended or Canceled at a
 * point, and lets time pass where something has to animate. Listeners write into a string or
 * count, so a click too many shows as well as one too few. Around the plain button stand the
 * lists, covers and lockers that may take a finger from it, and the buttons that show a state of
 * the game.
 */
#include "core/MusicManager.h"
#include "core/SoundsManager.h"
#include "engine/Assets.h"
#include "interface/InterfaceFixture.h"
#include "interface/buttons/BtnAds.h"
#include "interface/buttons/BtnLocalization.h"
#include "interface/buttons/BtnOnOff.h"
#include "interface/buttons/BtnQuests.h"
#include "interface/buttons/BtnSpriteOnOff.h"
#include "interface/buttons/YarButton.h"
#include "interface/controls/InputField.h"

using namespace Games;
using Engine::Templates;

using ButtonTests = InterfaceFixture;

// One button goes through all the cases in turn, so each block has to leave it at rest and enabled
// for the next.
TEST_F(ButtonTests, AButtonClicksByTheRules) {
    auto* button = Load(R"({"is": "Button"})")->Get<YarButton>();
    std::string heard;
    // Listeners with a name are called before the plain ones, though both hear the same click: a
    // tap on the object "Mine" gives "Mine click ".
    button->OnClickListenersWithName.Add([&heard](Engine::SceneObject* o) { heard += o->GetName() + " "; });
    button->OnClickListeners.Add([&heard] { heard += "click "; });
    button->OnClickDisabledListeners.Add([&heard] { heard += "disabled "; });
    auto scale = [button] { return button->GetImage()->GetTransform().GetLocalScale().x; };
    auto tap = [&] {
        // Cleared first, so the result tells of this tap alone.
        heard.clear();
        Touch(Began, Middle);
        Touch(Ended, Middle);
        return heard;
    };
    EXPECT_EQ(tap(), "Mine click ");

    heard.clear();  // slides off, and back
    Touch(Began, Middle);
    Pass(.1f);
    // A held button shrinks to .94 and lights up; it grows back once the finger has let go
    // elsewhere.
    EXPECT_FLOAT_EQ(scale(), .94f);
    EXPECT_GT(button->GetImage()->GetLook().highlight, 0);
    Touch(Moved, Away);
    Touch(Ended, Away);
    EXPECT_EQ(heard, "");
    Pass(.2f);
    EXPECT_FLOAT_EQ(scale(), 1);
    Touch(Began, Middle);
    // Sliding off doesn't end the press for good. What counts is where the finger is when it
    // lifts.
    Touch(Moved, Away);
    Touch(Moved, Middle);
    Touch(Ended, Middle);
    EXPECT_EQ(heard, "Mine click ");

    button->SetText("Pause");
    // Writing the same caption keeps the press, a new one drops it, so nobody clicks on words that
    // changed under the finger. Either way the button ends in its normal state.
    for (const char* caption : {"Pause", "Ok"}) {  // written while the finger is on it
        heard.clear();
        Touch(Began, Middle);
        button->SetText(caption);
        Touch(Ended, Middle);
        EXPECT_EQ(heard, caption == std::string("Ok") ? "" : "Mine click ") << caption;
        EXPECT_EQ(button->State(), YarButtonState::Normal);
    }

    heard.clear();  // a second finger means nothing
    // The last argument tells the fingers apart. While finger 0 is down, even beside the button,
    // finger 1 can't click.
    Touch(Began, Away, 0);
    Touch(Began, Middle, 1);
    Touch(Ended, Middle, 1);
    Touch(Ended, Away, 0);
    EXPECT_EQ(heard, "");
    Touch(Began, Middle, 0);  // nor does it spoil the first one's tap
    Touch(Began, Middle, 1);
    Touch(Canceled, Middle, 1);
    Touch(Ended, Middle, 0);
    EXPECT_EQ(heard, "Mine click ");

    // Remembered to see that enabling the button brings back the very style that the grey one
    // replaced.
    const std::string style = button->Text()->TextField()->GetStyle();
    button->SetDisabled(true);
    EXPECT_NE(button->Text()->TextField()->GetStyle(), style) << "its caption fits the grey";
    Game::Sounds->SetEnabled(true);
    EXPECT_EQ(tap(), "disabled ");
    EXPECT_TRUE(Heard("refusal_sound"));
    EXPECT_EQ(button->GetImage()->GetLook().grayscale, 1);
    auto angle = [button] { return button->GetImage()->GetTransform().GetLocalRotation(); };
    // The tap above started the shake. It shows after .05 seconds and must be over, with the angle
    // back at 0, a second later.
    Pass(.05f);
    EXPECT_NE(angle(), 0) << "it shakes its head";
    Pass(1);
    EXPECT_EQ(angle(), 0);
    button->SetDisabled(false);
    EXPECT_EQ(button->Text()->TextField()->GetStyle(), style);
    // Fake disabling changes the looks and the state only: the click still goes to the normal
    // listeners.
    button->SetFakeDisabled(true);
    EXPECT_EQ(tap(), "Mine click ");
    EXPECT_EQ(button->State(), YarButtonState::Disabled);

    MouseLocker locker("test");
    locker.Lock();
    // A locked tap is not heard even by the listeners for disabled clicks.
    EXPECT_EQ(tap(), "");
    locker.Unlock();
    EXPECT_EQ(tap(), "Mine click ");
}

// Built without the Button template, so the highlight and the grey have to work on a bare image
// found by its name.
TEST_F(ButtonTests, APlainPictureGlowsAndGetsGreyAsAButtonToo) {
    auto* button = Load(R"({"size": [100, 100], "YarButton": {}, "children": [
        {"name": "Image", "size": [100, 100], "Image": {}}]})")
                       ->Get<YarButton>();
    Touch(Began, Middle);
    Pass(.2f);
    EXPECT_GT(button->GetImage()->GetLook().highlight, 0);
    Touch(Ended, Middle);
    Pass(.2f);
    EXPECT_EQ(button->GetImage()->GetLook().highlight, 0);
    for (bool disabled : {true, false}) {
        button->SetDisabled(disabled);
        // The flag is compared as a number: true wants a grayscale of 1, false of 0.
        EXPECT_EQ(button->GetImage()->GetLook().grayscale, disabled);
    }
}

// Grey reaches the children that have a GrayscaleSetter. Price has none and stays at 0 although
// its parent turns grey.
TEST_F(ButtonTests, OfAGreyButtonThosePartsKeepTheirColoursThatDontAskForGrey) {
    auto* button =
        Load(R"({"size": [100, 100], "YarButton": {}, "children": [{"name": "Image", "Image": {}, "GrayscaleSetter": {},
        "children": [{"name": "Icon", "Image": {}, "GrayscaleSetter": {}}, {"name": "Price", "Image": {}}]}]})")
            ->Get<YarButton>();
    button->SetDisabled(true);
    const Engine::SceneObject& image = button->GetImage()->GetObject();
    EXPECT_EQ(image.Get<Engine::Image>()->GetLook().grayscale, 1);
    EXPECT_EQ(image.Need<Engine::Image>("Icon")->GetLook().grayscale, 1);
    EXPECT_EQ(image.Need<Engine::Image>("Price")->GetLook().grayscale, 0);
}

// A press may end by a lock, by a drag of the list or by a canceled touch. After each the button
// must be normal, must not have clicked, and must take the next tap.
TEST_F(ButtonTests, AButtonLetsGoWhateverBecomesOfItsFinger) {
    auto* view = Load(R"({"size": [400, 400], "ScrollView": {"Content": "Content"}, "children": [
        {"name": "Content", "size": [400, 2000], "children": [{"is": "Button", "name": "B"}]},
        {"name": "Cover", "active": false, "margins": 0, "Image": {}}]})")
                     ->Get<Engine::ScrollView>();
    auto* button = view->GetContent()->Find("B")->Get<YarButton>();
    Engine::SceneObject* cover = view->GetObject().Find("Cover");
    int clicks = 0;
    button->OnClickListeners.Add([&clicks] { clicks++; });
    MouseLocker locker("test");

    const Engine::Vec2 start = view->GetOffset();
    // This Canceled hides the touch phase of the same name inside the test, so the phase is
    // written out in full below.
    enum { Rests, Drags, Canceled };
    // Six rounds in all: each fate of the finger once with time passing between the lock and the
    // release, and once without.
    for (bool locksAtOnce : {false, true})
        for (int finger : {Rests, Drags, Canceled}) {
            // From here on the button hands drags to the list; it stays so for the later rounds.
            if (finger == Drags) button->SetScrollRect(view);
            Touch(Began, Middle);
            if (finger == Drags) Touch(Moved, Middle + Engine::Vec2(0, 60));
            if (finger != Canceled) locker.Lock();
            if (!locksAtOnce) Pass(.1f);
            Touch(finger == Canceled ? Engine::TouchPhase::Canceled : Ended, Middle);
            locker.Unlock();
            EXPECT_EQ(button->State(), YarButtonState::Normal) << finger << locksAtOnce;
            EXPECT_EQ(clicks, 0) << finger << locksAtOnce;
            // A drag moves the button away from the middle. The list has to be back and at rest,
            // or the next tap would miss the button or merely stop the list.
            view->ScrollTo(start, 0);
            Pass(.2f);
            Touch(Began, Middle);
            Touch(Ended, Middle);
            // Reads the count and sets it to 0 at once, so the next round starts clean.
            EXPECT_EQ(std::exchange(clicks, 0), 1) << "it works as before";
        }

    // What comes over a finger that rests takes its release, also when nobody listened as it came.
    Touch(Began, Middle);
    // The cover comes after the content and fills the view, so it lies over the button while the
    // finger is still down.
    cover->SetActive(true);
    locker.Lock();
    // One frame runs while the lock is on, so the cover appears unnoticed by touches. The release
    // after unlocking must still go to it.
    Engine::App::Frame(1 / 60.f);
    locker.Unlock();
    Touch(Ended, Middle);
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(button->State(), YarButtonState::Normal);
}

TEST_F(ButtonTests, AButtonInAListScrollsItInsteadOfClicking) {
    auto* view = Load(R"({"size": [400, 400], "ScrollView": {"Content": "Content"}, "children": [
        {"name": "Content", "size": [400, 2000], "children": [{"is": "Button", "name": "B"}]}]})")
                     ->Get<Engine::ScrollView>();
    auto* button = view->GetContent()->Find("B")->Get<YarButton>();
    // Without the list the button would keep the drag to itself.
    button->SetScrollRect(view);
    int clicks = 0;
    button->OnClickListeners.Add([&clicks] { clicks++; });
    float before = view->GetOffset().y;
    Touch(Began, Middle);
    Touch(Moved, Middle + Engine::Vec2(0, 60));
    Touch(Ended, Middle + Engine::Vec2(0, 60));
    EXPECT_EQ(clicks, 0);
    // The finger went 60 up. One unit is left for rounding or for the start of the drag.
    EXPECT_GE(view->GetOffset().y, before + 59);
    EXPECT_EQ(button->State(), YarButtonState::Normal);
    // After the flick the list still runs, so the first tap only stops it. The second finds it at
    // rest and clicks.
    for (bool runsOn : {true, false}) {
        EXPECT_EQ(view->RunsOn(), runsOn);
        Touch(Began, Middle);
        Touch(Ended, Middle);
        EXPECT_EQ(clicks, runsOn ? 0 : 1) << "a finger that stops the list presses nothing";
    }
}

TEST_F(ButtonTests, SoundAndMusicButtonsShowWhatIsOffWhoeverSwitchesIt) {
    Engine::Sprites::LoadAtlas("atlases/interface.json");
    Engine::SceneObject* panel = Templates::Instantiate("GlintmereM3OptionsPanelOpened", Game::Interfaces->Panels());
    // Gives the sprite names with music first and sound second, to compare both icons in one go.
    auto icons = [panel] {
        std::string names;
        for (const char* button : {"BtnMusic", "BtnSound"})
            names += panel->FindDeep(button)->FindDeep("Icon")->Get<Engine::Image>()->GetSprite()->name + " ";
        return names;
    };
    Game::Music->SetEnabled(false);
    Game::Sounds->SetEnabled(true);
    panel->FindDeep("BtnMusic")->Get<BtnMusic>()->SetAutoRedrawing(true);
    panel->FindDeep("BtnSound")->Get<BtnSound>()->SetAutoRedrawing(true);
    EXPECT_EQ(icons(), "icon_music_off icon_sound_on ");
    // Only the managers are told here. The buttons have to hear of it through their listeners and
    // redraw themselves.
    Game::Music->SetEnabled(true);
    Game::Sounds->SetEnabled(false);
    EXPECT_EQ(icons(), "icon_music_on icon_sound_off ");
    // The frame lets the destruction take place. A listener left behind would be called for a
    // button that no longer exists.
    panel->Destroy();
    Frame();
    EXPECT_TRUE(Game::Music->OnChangeListeners.IsEmpty()) << "who switches it at home meets no button that is gone";
}

// Deaf first, then listening: the first click leaves the music on and makes no sound, the second
// turns it off with a click.
TEST_F(ButtonTests, TheMusicButtonIsDeafWhileItsPanelComesOrGoes) {
    Engine::SceneObject* panel = Templates::Instantiate("GlintmereM3OptionsPanelOpened", Game::Interfaces->Panels());
    auto* button = panel->FindDeep("BtnMusic")->Get<BtnMusic>();
    Game::Music->SetEnabled(true);
    Game::Sounds->SetEnabled(true);
    for (bool listens : {false, true}) {
        button->SetMouseListening(listens);
        button->Click();
        EXPECT_EQ(Game::Music->Enabled(), !listens);
        EXPECT_EQ(Heard("click_sound"), listens);
    }
}

TEST_F(ButtonTests, ASwitchesKnobSlidesToTheSideThatTellsItsState) {
    LoadPictures();
    auto* options = Templates::Instantiate("OptionsPopup", Game::Interfaces->Panels());
    auto* button = options->FindDeep("BtnSound")->Get<BtnOnOff>();
    auto place = [button] { return button->GetImage()->GetTransform().GetLocalPosition().x; };
    // The knob is put on the side for "on" before its place is measured, whatever the options
    // held.
    button->SetOnWithoutNotice(true);
    Game::Sounds->SetEnabled(true);
    // The two ends lie mirrored around 0, so this one number gives both: right for on, -right for
    // off.
    const float right = place();
    EXPECT_GT(right, 30);
    // The switch starts on, so the first click turns it off.
    for (bool on : {false, true, false}) {
        button->Click();
        EXPECT_EQ(button->On(), on);
        EXPECT_TRUE(Heard("click_sound"));
        Pass(.05f);
        // Nearer to 0 than either end, so it slides and doesn't jump.
        EXPECT_LT(std::abs(place()), right) << "it is on its way";
        Pass(.5f);
        EXPECT_FLOAT_EQ(place(), on ? right : -right);
        EXPECT_EQ(button->Texture(), on ? "toggle_knob_on" : "toggle_knob_off");
    }
}

// The touch that ends the typing also presses a button, and the end of typing replaces that
// button. If the target were found first, the press would land on the destroyed one and the click
// would be lost.
TEST_F(ButtonTests, WhatWasTypedCountsBeforeTheNextTouchFindsItsTarget) {
    auto* field = Load(R"({"is": "DevField", "at": [0, 300]})")->Get<InputField>();
    YarButton* button = nullptr;
    int clicks = 0;
    auto fill = [&] {
        // There is nothing to destroy the first time.
        if (button) button->GetObject().Destroy();
        button = Templates::Instantiate("Button", Game::Interfaces->Panels())->Get<YarButton>();
        button->OnClickListeners.Add([&clicks] { clicks++; });
    };
    fill();
    int ends = 0;
    field->OnEndListeners.Add([&fill, &ends](const std::string&) { ends++, fill(); });
    // The click begins the typing, so the next touch outside the field ends it.
    field->Click();
    Touch(Began, Middle);
    Touch(Ended, Middle);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(clicks, 1) << "the button that the panel is given for the new text";
}

TEST_F(ButtonTests, ButtonsShowWhatTheyStandFor) {
    Engine::Sprites::LoadAtlas("atlases/interface.json");
    auto* quests = Templates::Instantiate("BtnQuests", Game::Interfaces->Panels())->Get<BtnQuests>();
    Engine::SceneObject* image = &quests->GetImage()->GetObject();
    quests->SetProgress(2);
    EXPECT_FALSE(image->Find("Mark")->IsActive()) << "without a limit nothing is drawn";
    quests->SetLimit(5);
    EXPECT_TRUE(image->Find("ProgressBar")->IsActive());
    // The fill goes from 30 to 238 wide. 2 of 5 is .4, so it is 30 + 208 * .4 = 113.2.
    EXPECT_FLOAT_EQ(image->Find("ProgressBar")->GetRect()->GetWidth(), 30 + (238 - 30) * .4f);
    quests->SetProgress(0);
    EXPECT_FALSE(image->Find("ProgressBar")->IsActive());
    EXPECT_EQ(quests->GetRewardIconTarget(), &quests->GetObject());

    auto* language = Templates::Instantiate("BtnLocalization", Game::Interfaces->Panels())->Get<BtnLocalization>();
    language->SetLanguage(Language::Ru);
    EXPECT_EQ(language->Texture(), "btn_lang_ru_n");

    // The Button template brings a YarButton of its own. It is removed so that BtnAds is the only
    // button on the object.
    ASSERT_TRUE(Templates::Load("Ads", R"({"is": "Button", "remove": [".YarButton"], "BtnAds": {}, "children": [
        {"name": "Image", "children": [{"is": "AdsIcon", "name": "AdsIcon"}]}]})"));
    auto* ads = Templates::Instantiate("Ads", Game::Interfaces->Panels())->Get<BtnAds>();
    Engine::SceneObject* icon = ads->GetObject().FindDeep("AdsIcon");
    auto alpha = [icon](const char* name) { return icon->Find(name)->Get<Engine::Image>()->GetAlpha(); };
    Until([icon] { return icon->Find("Video")->GetTransform().GetLocalRotation() != 0; }, 9);  // it catches the eye
    EXPECT_EQ(alpha("Loading"), 0);
    ads->GetObject().SetActive(false);
    // Set while the object is inactive: the state must be kept and shown once it is active again.
    ads->SetAdState(BtnAdsState::Wait);
    ads->GetObject().SetActive(true);
    EXPECT_TRUE(ads->IsDisabled()) << "there is no video yet";
    Pass(.5f);
    EXPECT_EQ(alpha("Video"), 0);
    EXPECT_EQ(alpha("Loading"), 1);
    EXPECT_NE(icon->Find("Loading")->GetTransform().GetLocalRotation(), 0);
    // Disabling the button must not keep the icon from going back to the video when the waiting
    // ends.
    ads->SetEnabled(false);  // on a locked offer
    ads->SetAdState(BtnAdsState::Idle);
    Pass(.1f);
    EXPECT_EQ(alpha("Video"), 1);
    EXPECT_EQ(alpha("Loading"), 0);
}
