/*
 * Drives two progress bars on scene objects built by hand. A bar gets its object first, then a
 * progress from 0 to 1, and the checks read back the value, the arrow's place, or the object's
 * width and activity. Tweened movement advances through explicit ticks.
 */
#include "engine/SceneObject.h"
#include "foundation/tweens/YarTween.h"
#include "interface/bars/HorizontalFillBar.h"
#include "interface/bars/SectorsBar.h"
#include <gtest/gtest.h>

using namespace Games;

TEST(SectorsBarTest, TheArrowStandsOnAValue) {
    Engine::SceneObject* root = Engine::SceneObject::Create("Bar", nullptr, Engine::SceneObject::Kind::Rect);
    Engine::SceneObject* area = Engine::SceneObject::Create("Area", root, Engine::SceneObject::Kind::Rect);
    Engine::SceneObject* arrow = Engine::SceneObject::Create("Arrow", area, Engine::SceneObject::Kind::Rect);
    Engine::SceneObject* sectors = Engine::SceneObject::Create("Sectors", area, Engine::SceneObject::Kind::Rect);
    // The digit in the name is the sector's value: "x5 last" counts as 5.
    for (const char* name : {"x2", "x3", "x5 last"})
        Engine::SceneObject::Create(name, sectors, Engine::SceneObject::Kind::Rect)->GetRect()->SetSize({100, 50});
    SectorsBar bar;
    std::string heard;
    Subscriber<int> listener{[&](int value) { heard += std::to_string(value); }};
    bar.OnChange.Subscribe(&listener);
    bar.CreateSceneObject(root);
    // Three sectors of 100 span -150 to 150, so .2 gives -150 + .2 * 300 = -90. A border belongs
    // to the sector before it: 1/3 is still 2.
    struct {
        float progress;
        int value;
        float x;
    } cases[] = {{.2f, 2, -90}, {1 / 3.f, 2, -50}, {.5f, 3, 0}, {1, 5, 150}};
    for (auto& c : cases) {
        bar.SetProgress(c.progress);
        EXPECT_EQ(bar.CurrentValue(), c.value) << c.progress;
        EXPECT_NEAR(arrow->GetTransform().GetLocalPosition().x, c.x, .01f);
    }
    // 1/3 repeats the value 2, so listeners hear nothing new.
    EXPECT_EQ(heard, "235");

    // A swinging arrow goes on to both ends until somebody stops it.
    bar.Yoyo(1);
    // Each round ticks 200 * .01 = 2 units of time and must meet every sector anew.
    for (int round = 0; round < 5; round++) {
        heard.clear();
        for (int i = 0; i < 200; i++) Tic::Update(.01f);
        for (const char* value : {"2", "3", "5"}) EXPECT_NE(heard.find(value), heard.npos) << round << ": " << heard;
    }
    bar.Stop();
    const int stopped = bar.CurrentValue();
    for (int i = 0; i < 60; i++) Tic::Update(.01f);
    EXPECT_EQ(bar.CurrentValue(), stopped);
    SectorsBar places(SectorsBarValuesMode::ChildIndex);
    for (int i = 0; i < 2; i++) places.CreateSceneObject(root);  // a popup may have to make its view anew
    for (auto& c : cases) EXPECT_EQ(places.GetValue(c.progress), c.value == 5 ? 2 : c.value - 2) << c.progress;
    root->Destroy();
}

TEST(FillBarTest, ShowsNothingBeforeItsStart) {
    Engine::SceneObject* object = Engine::SceneObject::Create("Bar", nullptr, Engine::SceneObject::Kind::Rect);
    object->GetRect()->SetSize({200, 50});
    HorizontalFillBar bar(object);
    // The second 0 checks that a bar already shown hides again.
    for (float progress : {0.f, .5f, 0.f}) {
        bar.SetProgress(progress);
        EXPECT_EQ(object->IsActive(), progress > 0);
        if (progress > 0) EXPECT_FLOAT_EQ(object->GetRect()->GetWidth(), 100);
    }
    object->Destroy();
}
