/*
 * Moves fingers over scroll views and checks where the content comes to rest. Touches go in as
 * single phases, so that a test decides what falls into which frame. The offset of the view is the
 * only thing read back; it grows as a finger moves up and is negative beyond the start.
 */
#include "engine/ScrollView.h"
#include "interface/InterfaceFixture.h"

using namespace Games;

using ListTests = InterfaceFixture;

TEST_F(ListTests, AFlickedListGlidesAsFarAtAnyFrameRate) {
    // The finger covers 300 units in a tenth of a second at each rate: two steps of 150 at 20
    // frames, twelve of 25 at 120. The glide has to come out alike, about 1600 in all.
    for (int rate : {20, 30, 60, 90, 120})
        for (bool endMoves : {false, true}) {  // the last piece of the way may be told only as the finger leaves
            auto* view = Load(R"({"size": [400, 400], "ScrollView": {"Content": "Content"}, "children": [
                {"name": "Content", "size": [400, 9000]}]})")
                             ->Get<Engine::ScrollView>();
            Engine::Vec2 place = Middle;
            auto frame = [&](Engine::TouchPhase phase) {
                Engine::Input::Push({0, phase, place});
                Engine::App::Frame(1 / float(rate));
            };
            const float before = view->GetOffset().y;
            frame(Began);
            const int frames = rate / 10;  // a tenth of a second
            for (int i = 1; i <= frames; i++) {
                place.y += 300.f / float(frames);
                frame(endMoves && i == frames ? Ended : Moved);
            }
            if (!endMoves) frame(Ended);
            // Four seconds of frames without a finger let the glide run out.
            for (int i = 0; i < rate * 4; i++) Engine::App::Frame(1 / float(rate));
            EXPECT_NEAR(view->GetOffset().y - before, 1600, 60) << rate << endMoves;
            view->GetObject().Destroy();
        }
}

TEST_F(ListTests, TwoThumbsTakeTurnsAtAList) {
    auto* view = Load(R"({"size": [400, 400], "ScrollView": {"Content": "Content"}, "children": [
        {"name": "Content", "size": [400, 2000]}]})")
                     ->Get<Engine::ScrollView>();
    const Engine::Vec2 way{0, 60};
    Touch(Began, Middle, 0);
    Touch(Moved, Middle + way, 0);
    Touch(Began, Middle, 1);
    Touch(Moved, Middle + way, 1);
    Touch(Ended, Middle + way, 0);
    // Read after the first finger has left, so only the 60 units that the second one still moves
    // may be added.
    const float before = view->GetOffset().y;
    Touch(Moved, Middle + way * 2, 1);
    EXPECT_NEAR(view->GetOffset().y, before + way.y, 1) << "the second goes on when the first leaves";
}

TEST_F(ListTests, AFingerGoesOnFromWhereItsListIsPut) {
    auto* view = Load(R"({"size": [400, 400], "ScrollView": {"Content": "Content"}, "children": [
        {"name": "Content", "size": [400, 2000]}]})")
                     ->Get<Engine::ScrollView>();
    view->ScrollTo({0, 900}, 0);
    Touch(Began, Middle);
    Touch(Moved, Middle + Engine::Vec2(0, 60));
    // The finger stays down while the offset jumps from 900 and more to 0. Its next 10 units count
    // from there and give 10, not about 970.
    view->ScrollTo({}, 0);  // another page comes
    Touch(Moved, Middle + Engine::Vec2(0, 70));
    EXPECT_NEAR(view->GetOffset().y, 10, 1);
    view->ScrollTo({0, 500}, .2f);
    Pass(.3f);
    EXPECT_NEAR(view->GetOffset().y, 500, 1) << "though the finger is still there";
    Touch(Ended, Middle);

    view->ScrollTo({}, 0);
    Touch(Began, Middle);
    // At offset 0 there is nothing left in this direction, so the pull takes the list past its
    // start.
    for (int i = 1; i <= 10; i++) Touch(Moved, Middle - Engine::Vec2(0, 30.f * float(i)));
    Touch(Ended, Middle - Engine::Vec2(0, 300));
    const float caught = view->GetOffset().y;
    EXPECT_LT(caught, -50) << "beyond its end";
    Touch(Began, Middle);
    Touch(Moved, Middle - Engine::Vec2(0, 20));
    // The tolerance is the 20 units the finger itself has moved; a spring that went on would lead
    // further away.
    EXPECT_NEAR(view->GetOffset().y, caught, 20) << "caught while it springs back";
}
