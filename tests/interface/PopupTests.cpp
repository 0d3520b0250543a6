/*
 * Checks popups from the request to the moment the last one has gone: which of them is seen, what
 * the dark behind them does, who hears taps and the back key, and when the input is free again. A
 * popup is got with CreateToOpen, set up by the test and started with LoadAndShow; a late one then
 * waits for OnLoadComplete. Popup objects are used again after closing, so tests reset what a
 * former round left in them. CountOpened falling to 0 and an unlocked mouse are the usual proof
 * that nothing was left behind. The later tests open real popups of the game and read their texts,
 * pictures and sizes.
 */
#include "core/KeysManager.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "engine/Assets.h"
#include "engine/Files.h"
#include "engine/Static.h"
#include "foundation/resources/Res.h"
#include "interface/InterfaceFixture.h"
#include "interface/popups/InformationPopups.h"
#include "interface/popups/LostConnectionPopup.h"
#include "interface/popups/Popup.h"
#include "interface/popups/PurchasePopup.h"
#include "wealth/Balance.h"
#include "wealth/RewardsManager.h"
#include "wealth/rewards/Reward.h"
#include <map>
#include <set>
#include <vector>

using namespace Games;
using Engine::Templates;

using PopupTests = InterfaceFixture;

// Writes down the clicks it hears and doesn't close on them, so that a test can see which popup
// was meant and close it when it likes.
class TestPopup : public Popup {
public:
    std::string Heard;
    bool Late = false;  // it loads until somebody calls OnLoadComplete
    // A late popup skips the base class, which would report the end of loading; it goes on
    // waiting, however much time passes.
    void Load() override {
        if (!Late) Popup::Load();
    }
    void OnBlackScreenClick() override { Heard += "aside "; }
    void OnKeyBackClick() override { Heard += "back "; }
};

TEST_F(PopupTests, PopupsLieOnOneAnother) {
    ASSERT_TRUE(Templates::Load(
        "TestPopup", R"({"margins": 0, "children": [{"name": "Window", "size": [400, 400], "Image": {}}]})"));
    Game::KeysManager->UnLock(Engine::Key::Back);
    Game::Sounds->SetEnabled(true);
    std::string counts;
    // Collects the events in the order they come. A digit is the number of open popups after a
    // change, the dot says that all have closed.
    Game::Popups->OnChangeListeners.Add([&counts] { counts += std::to_string(Game::Popups->CountOpened()); });
    Game::Popups->OnCloseAllListeners.Add([&counts] { counts += "."; });
    auto open = [this] {
        auto* popup = Popup::CreateToOpen<TestPopup>("TestPopup");
        popup->LoadAndShow();
        EXPECT_TRUE(Game::Mouse->Locked());
        // The input stays locked while a popup comes. The limit of 100 frames keeps the test from
        // hanging if it never opens.
        for (int i = 0; i < 100 && Game::Mouse->Locked(); i++) Frame();
        return popup;
    };
    // The key needs a frame down and a frame up to be taken for one press.
    auto back = [this] {
        Engine::Input::PushKey(Engine::Key::Back, true), Frame();
        Engine::Input::PushKey(Engine::Key::Back, false), Frame();
    };
    TestPopup *first = open(), *second = open();
    // Gives the time the sound last began, so a later value means that it was started again.
    auto heard = [] { return Game::Sounds->StartTimes().at("popup_sound"); };
    const float opened = heard();
    EXPECT_FALSE(InterfaceLocker::Empty());
    // More than one step apart, since the dark has to lie between the two and cover the first.
    EXPECT_GT(second->SceneObject()->GetSiblingIndex(), first->SceneObject()->GetSiblingIndex() + 1);
    back();
    // Away is well below the window of 400 by 400 in the middle, so these touches meet the dark.
    Touch(Began, Away);
    Touch(Moved, Away + Engine::Vec2(60, 0));
    Touch(Ended, Away + Engine::Vec2(60, 0));
    EXPECT_EQ(second->Heard, "back ") << "a swipe isn't meant for the dark";
    Touch(Began, Away);
    Touch(Ended, Away);
    EXPECT_EQ(first->Heard, "");
    EXPECT_EQ(second->Heard, "back aside ");
    second->Hide([&counts] { counts += "gone"; });
    EXPECT_GT(heard(), opened) << "closing sounds, too";
    // The second popup is still on its way out. A tap now must not reach the first, which hears
    // again only after the pause below.
    Pass(.2f);
    Touch(Began, Away);
    Touch(Ended, Away);
    EXPECT_EQ(first->Heard, "") << "a double tap closes one popup";
    Pass(.4f);
    back();
    EXPECT_EQ(first->Heard, "back ");
    Engine::SceneObject* panel = Engine::SceneObject::Create("Panel", Game::Interfaces->Panels());
    // The closed popup is handed out again with what it has heard, which is why the string is
    // cleared.
    EXPECT_EQ(open(), second);  // it waited
    EXPECT_GT(second->SceneObject()->GetSiblingIndex(), panel->GetSiblingIndex()) << "it covers what came meanwhile";
    second->Heard.clear();
    back();
    Touch(Began, Away);
    Touch(Ended, Away);
    EXPECT_EQ(second->Heard, "back aside ") << "each once, as the first time";
    TestPopup* third = open();
    // Closed from below, so the second goes while the third still covers it. The first then has to
    // regain its full opacity, as covered popups are made transparent.
    for (TestPopup* popup : {second, third}) popup->Hide();
    Pass(.3f);
    EXPECT_EQ(first->SceneObject()->Get<Engine::CanvasGroup>()->GetAlpha(), 1) << "nothing covers it any more";
    first->Hide();
    Pass(.2f);
    // Read in order: two open (1, 2), one closes (1) and is gone only later, it opens again (2), a
    // third comes (3), and the three close (2, 1, 0). The count thus falls with Hide, before its
    // callback runs.
    EXPECT_EQ(counts, "121gone23210.");
    EXPECT_TRUE(InterfaceLocker::Empty());
}

TEST_F(PopupTests, APopupKeepsClearOfNotches) {
    ASSERT_TRUE(Templates::Load("TestPopup", R"({"margins": 0, "Image": {}})"));
    Engine::Screen::SetSafeArea({0, 0, 1080, 1820});
    Pass(1);
    auto* popup = Popup::CreateToOpen<TestPopup>("TestPopup");
    popup->LoadAndShow();
    // The first height was in force before the popup came, the second arrives while it stands.
    for (float height : {1820.f, 1720.f}) {
        Engine::Screen::SetSafeArea({0, 0, 1080, height});
        Pass(1);
        EXPECT_FLOAT_EQ(popup->SceneObject()->GetRect()->GetHeight(), height);
    }
}

TEST_F(PopupTests, WhoWaitsForAPopupSeesACircle) {
    Res::Require("");  // the catalogue
    ASSERT_TRUE(Templates::Load("TestPopup", R"({"margins": 0, "Image": {}})"));
    LoadPictures();
    // Gives null for a circle that exists but is hidden, so the expectations below ask for one
    // that can be seen.
    auto circle = [] {
        const Engine::SceneObject* circle = Engine::Scene::Find("LoadingIcon");
        return circle && circle->IsActiveInScene() ? circle : nullptr;
    };
    // The second round uses the same popup again, and the circle has to come back for it.
    for (int time = 0; time < 2; time++) {
        auto* popup = Popup::CreateToOpen<TestPopup>("TestPopup");
        popup->Late = true;
        popup->LoadAndShow();
        Pass(.2f);
        EXPECT_FALSE(circle()) << "most come sooner";
        Pass(.3f);
        ASSERT_TRUE(circle());
        EXPECT_TRUE(circle()->Get<Engine::Image>()->GetSprite());
        EXPECT_GT(circle()->Get<Engine::Image>()->GetAlpha(), .3f);
        EXPECT_GT(circle()->GetRect()->GetWidth(), 50);
        // The middle of the screen is the origin of the world's coordinates.
        EXPECT_NEAR(circle()->GetTransform().GetPosition().XY().Length(), 0, .01f) << "in the middle of the screen";
        const float angle = circle()->GetTransform().GetLocalRotation();
        Pass(.1f);
        EXPECT_NE(circle()->GetTransform().GetLocalRotation(), angle) << "it turns";
        popup->OnLoadComplete();
        // No frame lies between: the circle goes within the call that ends the loading.
        EXPECT_FALSE(circle());
        Pass(1);
        popup->Hide();
        Pass(1);
    }
}

TEST_F(PopupTests, AnImpatientTapDoesntPressAPopupThatLoadedSlowly) {
    ASSERT_TRUE(Templates::Load("TestPopup", R"({"margins": 0, "Image": {}})"));
    auto* popup = Popup::CreateToOpen<TestPopup>("TestPopup");
    popup->Late = true;
    popup->LoadAndShow();
    // This long wait must not count towards the time for which the popup has been seen.
    Pass(2);
    popup->OnLoadComplete();
    Pass(.2f);
    // A single frame of a whole second would outlast the lock if it were counted in full.
    Engine::App::Frame(1);  // the phone hung: meanwhile nobody saw anything
    Game::Update();
    Pass(.05f);
    EXPECT_TRUE(Game::Mouse->Locked()) << "it has only just come";
    // Taps and waits .2 seconds each time; true if the input was free after any of the taps.
    auto hammer = [this](int taps) {
        bool heard = false;
        for (int i = 0; i < taps; i++) {
            Touch(Began, Middle);
            Touch(Ended, Middle);
            Pass(.2f);
            heard |= !Game::Mouse->Locked();
        }
        return heard;
    };
    // Three taps take .6 seconds and still find the input locked. Within the next second it has to
    // open although the taps go on, so they can't hold it shut for ever.
    EXPECT_FALSE(hammer(3)) << "nor to a thumb that hammers";
    EXPECT_TRUE(hammer(5)) << "by now it means what it sees";
}

TEST_F(PopupTests, TheDarkStaysWhilePopupsFollowOneAnotherAndFadesWhenAllClose) {
    ASSERT_TRUE(Templates::Load("TestPopup", R"({"margins": 0, "Image": {}})"));
    // Adds up the black screens as the eye sees them: each lets 1 - alpha of the light through,
    // and the shares are multiplied. Two of one half would give 1 - .5 × .5 = .75, so a second
    // dark over the first shows as too much, and a gap between them as too little.
    auto darkness = [] {
        float light = 1;
        for (Engine::SceneObject* object : Game::Interfaces->Panels()->GetChildren()) {
            if (object->GetName() != "BlackScreen" || !object->IsActive()) continue;
            auto* group = object->Get<Engine::CanvasGroup>();
            const Engine::Color color = object->Need<Engine::Image>()->GetColor();
            EXPECT_LT(color.r + color.g + color.b, .5f);
            // The alpha of the group fades the picture as well, so both go into the product.
            light *= 1 - color.a * (group ? group->GetAlpha() : 1);
        }
        return 1 - light;
    };
    auto open = [](bool late = false) {
        auto* popup = Popup::CreateToOpen<TestPopup>("TestPopup");
        popup->Late = late;
        popup->LoadAndShow();
        return popup;
    };
    TestPopup* first = open();
    Pass(.5f);
    TestPopup* second = open();
    // Looks at every frame for half a minute's worth of nothing less than 30 steps, as a flicker
    // may last only one.
    auto stays = [&] {
        for (int i = 0; i < 30; i++) {
            Frame();
            EXPECT_NEAR(darkness(), PopupsSettings::Darkness, .01f) << i;
        }
    };
    first->Hide();
    stays();
    second->HideAndLeave({});
    // More time passes than a popup needs to vanish, yet the dark has to be at full strength from
    // the first frame after the next one is asked for.
    Pass(PopupsSettings::DisappearDuration + .05f);
    second = open();
    stays();
    TestPopup* third = open();
    Pass(.5f);
    // Both close in one moment, and the dark has to fade with them: below half after .7 of the
    // time, and to nothing soon after.
    for (TestPopup* popup : {third, second}) popup->Hide();
    Pass(PopupsSettings::DisappearDuration * .7f);
    EXPECT_LT(darkness(), PopupsSettings::Darkness / 2);
    Pass(.2f);
    EXPECT_EQ(darkness(), 0);

    // The lower one closes first, just as the other comes or later, and not only once.
    for (float after : {.07f, .5f, .5f}) {
        first = open();
        Pass(.5f);
        second = open();
        Pass(after);
        first->Hide();
        stays();
        second->Hide();
        Pass(.5f);
    }

    // The next one was asked for, and doesn't load yet.
    first = open();
    Pass(.5f);
    // Asked for but not started. When the first hides, this request alone has to keep the dark in
    // place.
    second = Popup::CreateToOpen<TestPopup>("TestPopup");
    first->Hide();
    second->LoadAndShow();
    stays();
    second->Hide();
    Pass(.3f);

    // Before the lower ones have loaded.
    TestPopup* all[]{open(true), open(true), open()};
    Pass(.5f);
    // The lower two finish loading beneath one that already stands, and must not come to light
    // over it.
    for (int late : {0, 1}) all[late]->OnLoadComplete();
    Pass(.5f);
    // Closing from the top uncovers one popup at a time. The one now on top is fully opaque, those
    // below it are at 0, and the dark stays equally strong until the last has gone.
    for (int top = 2; top >= 0; top--) {
        EXPECT_NEAR(darkness(), PopupsSettings::Darkness, .01f) << top;
        for (int i = 0; i <= top; i++)
            EXPECT_EQ(all[i]->SceneObject()->Get<Engine::CanvasGroup>()->GetAlpha(), i == top) << top << i;
        all[top]->Hide();
        Pass(.3f);
    }
    EXPECT_EQ(darkness(), 0);

    // The lowest goes while the topmost opens: that one still lies over the one between them.
    first = open(), second = open();
    Pass(.5f);
    third = open(true);
    first->Hide();
    third->OnLoadComplete();
    EXPECT_GT(third->SceneObject()->GetSiblingIndex(), second->SceneObject()->GetSiblingIndex());
}

TEST_F(PopupTests, OnePopupShowsHoweverTheyComeAndGo) {
    ASSERT_TRUE(Templates::Load("TestPopup", R"({"margins": 0, "Image": {}})"));
    // A letter asks for a popup, which has loaded when the letter comes again; "-" closes the next one.
    const struct {
        // In aabb-b, a and b are asked for and load in turn, then b closes and a is seen again. In
        // aabbc-b nothing is seen: c lies on top and hasn't loaded, so a stays covered although b
        // has gone.
        const char *steps, *shown;
    } cases[] = {{"aabb", "b"}, {"aabb-b", "a"}, {"aabb-a", "b"}, {"aab", "a"}, {"aabb", "b"}, {"abb", "b"},
        {"abba", "b"}, {"abba-b", "a"}, {"abb-ba", "a"}, {"aabbc", "b"}, {"aabbc-b", ""}, {"aabbc-b-c", "a"},
        {"aabbc-bc", "c"}, {"aabbcc-b-c", "a"}, {"aabbcc-c-b", "a"}, {"aabcbc", "c"}, {"aabcb", "b"}};
    for (const auto& [steps, shown] : cases)
        for (float pause : {0.f, .5f}) {
            std::map<char, TestPopup*> popups;
            bool closes = false;
            for (char step : std::string_view(steps)) {
                // Looking up a letter creates an empty entry, also for the dash, so the loops
                // below have to allow for null.
                TestPopup*& popup = popups[step];
                if (step == '-') {
                    closes = true;
                    continue;
                }
                // Reads the mark and clears it in one go, so that a dash closes only the popup
                // named by the very next letter.
                if (std::exchange(closes, false)) {
                    popup->Hide();
                } else if (popup) {
                    popup->OnLoadComplete();
                } else {
                    popup = Popup::CreateToOpen<TestPopup>("TestPopup");
                    // Set each time, because the popup may be one from an earlier round.
                    popup->Late = true;
                    popup->LoadAndShow();
                }
                Pass(pause);
            }
            Pass(.5f);
            std::string seen;
            for (auto [name, popup] : popups) {
                const Engine::Ref<Engine::SceneObject> view = popup ? popup->SceneObject() : nullptr;
                // Being active isn't enough, as a covered popup may stay active with an alpha of
                // 0.
                if (view && view->IsActive() && view->Get<Engine::CanvasGroup>()->GetAlpha() > 0) seen += name;
            }
            EXPECT_EQ(seen, shown) << steps << " " << pause;
            for (auto [name, popup] : popups)
                if (popup) popup->Hide();
            Pass(.5f);
            EXPECT_EQ(Game::Popups->CountOpened(), 0) << steps;
        }
}

TEST_F(PopupTests, APopupWithoutAViewLetsThoseWhoWaitGoOn) {
    struct Closing : TestPopup {
        // Chooses the way out that works: if set, a click aside does nothing and only the back key
        // closes the popup.
        bool ByKey = false;
        int Gone = 0;
        void Close() {
            Hide([this] { Gone++; });
        }
        void OnBlackScreenClick() override { ByKey ? void() : Close(); }
        void OnKeyBackClick() override { Close(); }
    };
    for (bool byKey : {false, true}) {
        // There is no template of this name, so nobody could ever tap the popup. It has to go
        // through its own ways of closing, or whoever waits for the callback of Hide would wait
        // for ever.
        auto* popup = Popup::CreateToOpen<Closing>("Nowhere");
        popup->ByKey = byKey;
        // The second round gets an object that may have counted already.
        popup->Gone = 0;
        popup->LoadAndShow();
        Pass(1);
        EXPECT_EQ(popup->Gone, 1);
        popup->Hide();
        EXPECT_EQ(Game::Popups->CountOpened(), 0) << "closing it once more counts for nothing";
        EXPECT_TRUE(InterfaceLocker::Empty());
        EXPECT_FALSE(Game::Mouse->Locked());
    }
    EXPECT_FALSE(errors.empty());
}

TEST_F(PopupTests, APopupHiddenWhileItComesStaysAwayAndFreesTheInput) {
    ASSERT_TRUE(Templates::Load(
        "TestPopup", R"({"margins": 0, "children": [{"name": "Window", "size": [400, 400], "Image": {}}]})"));
    // With 0 it is hidden before a single frame has passed, with .1 while it is still coming.
    for (float after : {0.f, .1f}) {
        auto* popup = Popup::CreateToOpen<TestPopup>("TestPopup");
        popup->LoadAndShow();
        if (after > 0) Pass(after);
        bool gone = false;
        popup->Hide([&gone] { gone = true; });
        // The second call brings no callback and must not push out that of the first.
        popup->Hide();
        Pass(1);
        EXPECT_TRUE(gone);
        EXPECT_FALSE(Game::Mouse->Locked());
        EXPECT_EQ(Game::Popups->CountOpened(), 0);
        // A popup hidden early may have no view at all, so the pointer is asked first.
        EXPECT_FALSE(popup->SceneObject() && popup->SceneObject()->IsActive());
    }
}

TEST_F(PopupTests, APopupThatBreaksOnceItStandsClosesAndFreesTheInput) {
    struct Breaking : TestPopup {
        // Asking for a part that doesn't exist fails just when the popup has arrived. The error is
        // to be reported, and the popup closed, so that the player isn't left behind a lock.
        void OnAppearComplete() override { SceneObject()->Need("NoSuchPart"); }
    };
    ASSERT_TRUE(Templates::Load("TestPopup", R"({"margins": 0, "Image": {}})"));
    Popup::CreateToOpen<Breaking>("TestPopup")->LoadAndShow();
    Pass(1);
    EXPECT_FALSE(Game::Mouse->Locked());
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    EXPECT_TRUE(InterfaceLocker::Empty());
    EXPECT_FALSE(errors.empty());
}

/// Three things that a popup can show, and one that only the game keeps.
static void FillPack(Reward& pack) {
    pack.Init(Engine::Json::Parse(R"({"Items": [{"Type": "Coins", "Count": 5},
        {"Type": "PrestartBoosterInfin", "Id": "Bomb", "Count": 3600}, {"Type": "Booster", "Id": "Shovel", "Count": 2},
        {"Type": "TimeStamp", "Value": "UserBoughtPack1"}]})"));
}

TEST_F(PopupTests, WhatWasBoughtIsPicturedAndFliesHomeIfItIsTakenAlong) {
    LoadPictures();
    int flying = 0;
    // Tells of each single thing that sets out for its place, so the number of calls is the number
    // of things flying.
    Game::Rewards->OnBoughtListeners.Add([&flying](const RewardItem&, Engine::Vec2) { flying++; });
    Reward bought;
    FillPack(bought);
    Game::Sounds->SetEnabled(true);
    for (bool takenAlong : {true, false}) {
        PurchasePopupController::Open(true, {}, &bought, takenAlong);
        Pass(1);
        EXPECT_TRUE(Heard("buy_item_sound"));
        EXPECT_TRUE(Engine::Scene::Find("confetti"));
        auto pictures = Engine::Scene::Find("Slots1/Rewards")->GetChildren();
        // The pack holds four items, but the time stamp has no picture. It stands last, so the
        // first three pictures match the first three items by index.
        ASSERT_EQ(std::ranges::count_if(pictures, &Engine::SceneObject::IsActive), 3);
        for (std::size_t i = 0; i < 3; i++)
            EXPECT_EQ(
                pictures[i]->Need<Engine::Image>("Icon")->GetSprite()->name, bought.Items[i]->GetShopIconTexture());
        // Nothing may set out while the popup is open, only once it has closed.
        EXPECT_EQ(flying, 0);
        PurchasePopupController::Close();
        Pass(1);
        // Taking the number and setting it to 0 at once readies the counter for the second round,
        // in which nothing flies.
        EXPECT_EQ(std::exchange(flying, 0), takenAlong ? 3 : 0);
    }
}

TEST_F(PopupTests, APopupAfterABuyIsAsLargeAsWhatItShows) {
    Reward bought;
    FillPack(bought);
    auto height = [] {
        return Engine::Scene::Find("PurchaseSuccessfulPopup")->Need("PopupBg")->GetRect()->GetHeight();
    };
    // The button's place is taken into the frame's own coordinates, so the result doesn't depend
    // on where the popup stands.
    auto room = [] {  // from the frame's lower edge to the button
        const Engine::SceneObject* popup = Engine::Scene::Find("PurchaseSuccessfulPopup");
        const Engine::RectTransform& frame = *popup->Need("PopupBg")->GetRect();
        return frame.InverseTransformPoint(popup->Need("BtnOk")->GetTransform().GetPosition().XY()).y -
            frame.GetRect().y;
    };
    PurchasePopupController::Open(true, {}, &bought);
    Pass(1);
    // Measured with the pictures first, as the popup without them is judged against it.
    const float usualRoom = room(), withPictures = height();
    PurchasePopupController::Close();
    Pass(1);
    PurchasePopupController::Open(true, {}, nullptr);  // of a video
    Pass(1);
    // The button keeps its distance from the lower edge while the frame loses more than 100 in
    // height, so the frame shrinks around its content.
    EXPECT_NEAR(room(), usualRoom, 1);
    EXPECT_LT(height(), withPictures - 100);
    EXPECT_FALSE(Engine::Scene::Find("PurchaseSuccessfulPopup")->Find("Slots")->IsActive())
        << "nothing of the last purchase";
}

TEST_F(PopupTests, ABuyThatFailedSoundsLikeNoneAndTakesTheOthersPlace) {
    Game::Sounds->SetEnabled(true);
    PurchasePopupController::Open(true);
    Pass(1);
    // The time the glad sound began. If it is the same after the failed buy, the sound wasn't
    // played again.
    const float glad = Game::Sounds->StartTimes().at("buy_item_sound");
    PurchasePopupController::Open(false);
    Pass(1);
    EXPECT_EQ(Game::Sounds->StartTimes().at("buy_item_sound"), glad);
    // One Close for two openings is enough, as the second popup has replaced the first.
    PurchasePopupController::Close();
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0) << "each closes the one before";
}

TEST_F(PopupTests, SmallPopupsSayAllTheyHaveToSayAndCloseByTheirButton) {
    LoadPictures();
    ReadTexts();
    Balance::ReadBoosters();
    // Being static it can be used in a lambda without a capture, and only such a lambda turns into
    // the plain function pointer in the table.
    static Engine::Static<ComingSoonPopupController> comingSoon;
    using OnClose = Engine::Call<void()>;
    const struct {
        // says holds the ids of texts that must be visible, and shows the name of a sprite or null
        // if no special one is expected.
        const char* popup;
        std::vector<const char*> says;
        const char* shows;
        void (*open)(OnClose);
    } cases[] = {
        {"InfographicPopup",
            {"InfographicPopup_Title", "InfographicPopup_Text_1", "InfographicPopup_Text_2", "InfographicPopup_Text_3",
                "InfographicPopup_Text_4"},
            nullptr, &InfographicPopup::Open},
        {"LostConnectionPopup", {"LostConnectionPopup_Title", "LostConnectionPopup_Desc", "LostConnectionPopup_BtnOk"},
            nullptr, [](OnClose onClose) { LostConnectionPopup::Open(nullptr, nullptr, std::move(onClose)); }},
        {"PurchaseSuccessfulPopup",
            {"PurchaseSuccessfulPopup_Title", "PurchaseSuccessfulPopup_Desc", "PurchaseSuccessfulPopup_BtnOk"}, nullptr,
            [](OnClose onClose) { PurchasePopupController::Open(true, std::move(onClose)); }},
        {"PurchaseCancelledPopup",
            {"PurchaseCancelledPopup_Title", "PurchaseCancelledPopup_Desc", "PurchaseCancelledPopup_BtnOk"}, nullptr,
            [](OnClose onClose) { PurchasePopupController::Open(false, std::move(onClose)); }},
        {"AboutBoosterPopup", {"AboutItemPopup_Title", "Booster_Shovel_Desc", "AboutItemPopup_BtnOk"}, "icon_booster_1",
            [](OnClose onClose) { AboutBoosterPopup::Open(BoosterId::Shovel, std::move(onClose)); }},
        {"AboutPrestartBoosterPopup", {"AboutItemPopup_Title", "PrestartBooster_Bomb_Desc", "AboutItemPopup_BtnOk"},
            "icon_prestart_booster_2",
            [](OnClose onClose) { AboutPrestartBoosterPopup::Open(PrestartBoosterId::Bomb, std::move(onClose)); }},
        {"ComingSoonPopup", {"ComingSoonPopup_Title_Teams", "ComingSoonPopup_Desc"}, "nav_teams",
            [](OnClose onClose) { comingSoon->Open("ComingSoonPopup_Title_Teams", std::move(onClose)); }},
        {"GameExitPopup",
            {"GameExitPopup_Title", "GameExitPopup_Desc", "GameExitPopup_BtnOk", "GameExitPopup_BtnCancel"}, nullptr,
            [](OnClose) { GameExitPopup::Open(); }},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.popup);
        int closed = 0;
        c.open([&closed] { closed++; });
        Pass(1);
        const Engine::SceneObject* popup = Engine::Scene::Find(c.popup);
        ASSERT_TRUE(popup);
        EXPECT_FALSE(Game::Mouse->Locked());
        // Texts and names of sprites go into one set. Hidden texts are left out, so a text that is
        // set but can't be seen counts as missing.
        std::set<std::string> seen;
        popup->Each<Engine::Text>([&seen](const Engine::Text& text) {
            if (text.GetObject().IsActiveInScene() && !text.GetText().empty()) seen.insert(text.GetText());
        });
        popup->Each<Engine::Image>([&seen](const Engine::Image& image) {
            if (image.GetSprite()) seen.insert(image.GetSprite()->name);
        });
        for (const char* id : c.says) EXPECT_TRUE(seen.contains(Game::Texts->Get(id))) << id;
        EXPECT_TRUE(!c.shows || seen.contains(c.shows));

        // A popup with a cancel button is closed by that one, as its other button would leave the
        // game. One with neither button is closed by the back key.
        const bool asks = popup->Find("BtnCancel");
        const Engine::SceneObject* button = popup->Find(asks ? "BtnCancel" : "BtnOk");
        if (button) button->Get<YarButton>()->Click();
        else Game::Popups->FindLastOpenedPopup()->OnKeyBackClick();
        Pass(1);
        // The popup that asks is opened without the callback, so its count stays at 0; each of the
        // others has to report its closing once.
        EXPECT_EQ(closed, !asks);
        EXPECT_EQ(Game::Popups->CountOpened(), 0);
    }
}

TEST_F(PopupTests, AToolIsExplainedOnce) {
    Balance::ReadBoosters();
    Game::Levels->SetNumCompleted(3);
    // True means that a popup was opened. Once it has been seen and closed, the same call has
    // nothing more to explain and gives false.
    EXPECT_TRUE(Game::Boosters->TryOpenAboutBoosterPopup({}));
    Pass(1);
    Game::Popups->FindLastOpenedPopup()->OnKeyBackClick();
    Pass(1);
    EXPECT_FALSE(Game::Boosters->TryOpenAboutBoosterPopup({}));
}

TEST_F(PopupTests, WhoSaysSoLeavesTheGameWhichSavesFirst) {
    std::string heard;
    Engine::AppOptions options;
    options.driven = options.headless = true;
    options.script = "/dev/null";
    // Presses one button of the question and tells whether the game is about to end.
    auto answer = [this](const char* button) {
        GameExitPopup::Open();
        Pass(1);
        Engine::Scene::Find("GameExitPopup")->Need<YarButton>(button)->Click();
        Pass(1);
        return Engine::App::IsQuitting();
    };
    Engine::App::Run(options,
        {.start =
                [&] {
                    // Cancel has to come first: after the other answer the game is already
                    // quitting.
                    EXPECT_FALSE(answer("BtnCancel"));
                    EXPECT_TRUE(answer("BtnOk"));
                },
            .stop = [&heard] { heard += "end"; },
            .pause = [&heard](bool on) { heard += on ? "pause " : "wake "; }});
    // The pause comes before the stop, and no wake in between, so what is done on a pause is done
    // before the end.
    EXPECT_EQ(heard, "pause end") << "a pause saves";
}
