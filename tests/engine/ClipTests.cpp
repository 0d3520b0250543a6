#include "engine/Animator.h"
#include "engine/Clip.h"
#include "engine/Files.h"
#include "engine/SceneFixture.h"
#include "engine/Templates.h"

using namespace Engine;

namespace {

class ClipTests : public SceneFixture {};

TEST_F(ClipTests, PartsFollowTheirKeys) {
    const Clip* clip = Clip::Load("hop", R"({"Rate": 10, "Frames": 20, "Markers": {"top": 5}, "Parts": [
        {"Name": "body", "Y": [[0, 0], [5, 100, "Linear"], [10, 0, "Step"]], "Scale": 2, "Color": [[0, "#000000"], [10, "#FFFFFF"]]}]})");
    ASSERT_TRUE(clip);
    EXPECT_FLOAT_EQ(clip->GetLength(), 2);
    EXPECT_EQ(clip->FindMarker("top"), 5);
    EXPECT_EQ(clip->FindMarker("bottom"), -1);
    EXPECT_FLOAT_EQ(clip->GetPose(0, 2.5f).position.y, .5f);
    EXPECT_FLOAT_EQ(clip->GetPose(0, 9.9f).position.y, 1);
    EXPECT_FLOAT_EQ(clip->GetPose(0, 10).position.y, 0);
    EXPECT_FLOAT_EQ(clip->GetPose(0, 19).position.y, 0);
    EXPECT_EQ(clip->GetPose(0, 0).scale, Vec2(2, 2));
    EXPECT_FLOAT_EQ(clip->GetPose(0, 5).color.g, .5f);
}

TEST_F(ClipTests, FaultyClipsAreRefusedWithAReason) {
    std::string heard;
    Log::Listen([&heard](LogLevel, const std::string& line) { heard += line + "\n"; });
    for (auto [json, reason] : std::initializer_list<std::pair<const char*, const char*>>{
             {R"({"Frames": 0})", "no length"}, {R"({"Frames": 5, "Speed": 1})", "unknown word Speed"},
             {R"({"Parts": [{"Name": "a", "Parent": "b"}, {"Name": "b"}]})", "no earlier part b"},
             {R"({"Parts": [{"Name": "a", "X": [[4, 1], [2, 1]]}]})", "out of order at frame 2"},
             {R"({"Parts": [{"Name": "a", "X": [[0, 1], [2, 1, "Wobble"]]}]})", "no ease Wobble"},
             {R"({"Parts": [{"Name": "a", "X": "left"}]})", "not a number"}}) {
        heard.clear();
        EXPECT_FALSE(Clip::Load("faulty", json)) << json;
        EXPECT_NE(heard.find(reason), std::string::npos) << heard;
    }
    std::string many = R"({"Parts": [{})";
    for (int i = 0; i < 70; i++) many += ",{}";
    EXPECT_FALSE(Clip::Load("crowded", many + "]}"));
    heard.clear();
    EXPECT_FALSE(Clip::Find("nowhere"));
    EXPECT_FALSE(Clip::Find("nowhere"));
    EXPECT_EQ(std::ranges::count(heard, '\n'), 1);
}

TEST_F(ClipTests, UprightPartsStaySoWhenTheirObjectIsTurned) {
    Sprites::LoadAtlas("atlases/effects.json");
    auto* object = SceneObject::Create("turned");
    object->GetTransform().SetLocalRotation(180);
    auto* shown = object->Add<ClipRenderer>();
    shown->SetClip(Clip::Load("hat", R"({"Parts": [{"Sprite": "fx_dot", "Offset": [0, 100]}]})"));
    EXPECT_LT(shown->GetBounds().y, -.5f);
    shown->SetClip(Clip::Load("upright", R"({"Parts": [{"Sprite": "fx_dot", "Offset": [0, 100], "Upright": true}]})"));
    EXPECT_GT(shown->GetBounds().y, .5f);
    for (float turn : {0.f, 90.f}) {
        object->GetTransform().SetLocalRotation(turn);
        object->GetTransform().SetLocalScale(Vec3(-1, 1, 1));  // looks the other way
        EXPECT_GT(shown->GetBounds().y, .5f) << turn;
    }
}

TEST_F(ClipTests, AnimatorMovesChildrenAroundTheirPlaces) {
    Clip::Load("swing",
        R"({"Rate": 10, "Frames": 10, "Parts": [{"Name": "Lamp", "X": [[0, 0], [10, 100]], "Turn": 30, "Scale": 2}]})");
    auto* root = SceneObject::Create("root");
    auto* lamp = SceneObject::Create("Lamp", root);
    lamp->GetTransform().SetLocalPosition(Vec2(1, 2));
    auto* animator = root->Add<Animator>();
    animator->AddState("swinging", "swing");
    EXPECT_FLOAT_EQ(animator->GetLength("swinging"), 1);
    EXPECT_TRUE(animator->Play("swinging"));
    animator->SetProgress(.5f);
    EXPECT_EQ(lamp->GetTransform().GetLocalPosition().XY(), Vec2(1.5f, 2));
    EXPECT_FLOAT_EQ(lamp->GetTransform().GetLocalRotation(), 30);
    animator->Play("swinging");
    EXPECT_EQ(lamp->GetTransform().GetLocalPosition().XY(), Vec2(1, 2));
    EXPECT_EQ(lamp->GetTransform().GetLocalScale().x, 2);
}

TEST_F(ClipTests, AnAnimatorPlaysOnceByItself) {
    Clip::Load("slide", R"({"Rate": 10, "Frames": 10, "Parts": [{"Name": "Lamp", "X": [[0, 0], [10, 100]]}]})");
    ASSERT_TRUE(Templates::Load("Sliding", R"({"size": [10, 10], "children": [{"name": "Lamp", "at": [7, 0]}],
        "Animator": {"States": [{"Name": "sliding", "Clip": "slide"}], "Start": "sliding", "Running": true, "Speed": 2}})"));
    auto* animator = Templates::Instantiate<Animator>("Sliding");
    const RectTransform& lamp = *animator->GetObject().Find("Lamp")->GetRect();
    EXPECT_EQ(animator->GetState(), "sliding");
    App::Frame(.25f);
    EXPECT_NEAR(lamp.GetAnchoredPosition().x, 57, .1f) << "at twice the speed, by pixels of its canvas";
    for (int i = 0; i < 3; i++) App::Frame(.25f);
    EXPECT_NEAR(lamp.GetAnchoredPosition().x, 107, .1f);
    animator->SetProgress(0);
    App::Frame(.25f);
    EXPECT_NEAR(lamp.GetAnchoredPosition().x, 7, .1f) << "it has played";
}

TEST_F(ClipTests, SceneryMovesRoundAndRound) {
    Clip::Load("sway", R"({"Rate": 10, "Frames": 10, "Parts": [{"Name": "Lamp", "X": [[0, 0], [10, 100]]}]})");
    ASSERT_TRUE(Templates::Load("Balloon", R"({"Clip": {"Clip": "sway"}, "Loop": {"Speed": 2}})"));
    ASSERT_TRUE(Templates::Load("Lantern", R"({"children": [{"name": "Lamp"}], "Loop": {"Speed": 2},
        "Animator": {"States": [{"Name": "swaying", "Clip": "sway"}], "Start": "swaying"}})"));
    const auto* balloon = Templates::Instantiate<ClipRenderer>("Balloon");
    const SceneObject* lamp = Templates::Instantiate("Lantern")->Find("Lamp");
    for (int round = 0; round < 3; round++)
        for (float progress : {.25f, .5f, .75f, 0.f}) {
            App::Frame(.125f);
            EXPECT_NEAR(balloon->GetFrame(), progress * 10, .01f) << round;
            EXPECT_NEAR(lamp->GetTransform().GetLocalPosition().x, progress, .001f) << round;
        }
}

TEST_F(ClipTests, OnlyClipsThatFadeChangeAlphaAndTheNextOneStartsFresh) {
    Clip::Load("fade", R"({"Rate": 10, "Frames": 10, "Parts": [{"Name": "Lamp", "Alpha": [[0, 1], [10, 0]]}]})");
    Clip::Load("stand", R"({"Rate": 10, "Frames": 10, "Parts": [{"Name": "Lamp", "X": 5}]})");
    auto* root = SceneObject::Create("root");
    auto* lamp = SceneObject::Create("Lamp", root)->Add<CanvasGroup>();
    lamp->SetAlpha(.8f);
    auto* animator = root->Add<Animator>();
    animator->AddState("fading", "fade");
    animator->AddState("standing", "stand");
    animator->Play("fading");
    animator->SetProgress(.5f);
    EXPECT_FLOAT_EQ(lamp->GetAlpha(), .4f);
    animator->Play("standing");
    EXPECT_FLOAT_EQ(lamp->GetAlpha(), .8f);
    lamp->SetAlpha(0);  // hidden by somebody else
    animator->SetProgress(.5f);
    EXPECT_EQ(lamp->GetAlpha(), 0);
}

TEST_F(ClipTests, AnAnimatorGoesOnWithoutTheChildrenThatItLacks) {
    std::string heard;
    Log::Listen([&heard](LogLevel, const std::string& line) { heard += line + "\n"; });
    Clip::Load(
        "two", R"({"Rate": 10, "Frames": 10, "Parts": [{"Name": "Gone", "X": 100}, {"Name": "Here", "X": 100}]})");
    auto* root = SceneObject::Create("root");
    auto* here = SceneObject::Create("Here", SceneObject::Create("Holder", root));
    auto* animator = root->Add<Animator>();
    animator->AddState("two", "two");
    animator->Play("two");
    EXPECT_NE(heard.find("root has no Gone"), heard.npos) << heard;
    EXPECT_EQ(here->GetTransform().GetLocalPosition().x, 1);

    auto* gone = SceneObject::Create("Gone", root);
    animator->Play("two");
    gone->Destroy();
    EXPECT_NO_THROW(animator->SetProgress(.5f));
}

TEST_F(ClipTests, WhoHoldsAClipGetsItsNewContent) {
    const Clip* held = Clip::Load("worked on", R"({"Frames": 10})");
    EXPECT_FALSE(Clip::Load("worked on", R"({"Frames": 0})") != held);
    EXPECT_EQ(held->GetFrames(), 10) << "a faulty one changes nothing";
    Clip::Load("worked on", R"({"Frames": 20})");
    EXPECT_EQ(held->GetFrames(), 20);
}

/// Calls it with every text under one of those names.
template <class F> void EachText(const Json& json, std::initializer_list<std::string_view> names, F&& visit) {
    for (auto& [key, value] : json.Entries()) {
        if (std::ranges::find(names, key) != names.end()) {
            if (value.IsText()) visit(value.Text());
            for (const Json& item : value.Items())
                if (item.IsText()) visit(item.Text());
        }
        EachText(value, names, visit);
    }
    for (const Json& item : json.Items()) EachText(item, names, visit);
}

// Every clip and effect that is shipped can be read, and draws sprites that exist.
TEST_F(ClipTests, ShippedClipsAndParticlesAreSound) {
    std::string faults;
    Log::Listen([&faults](LogLevel level, const std::string& line) {
        if (level <= LogLevel::Warning) faults += line + "\n";
    });
    auto nameOf = [](const std::string& path) {
        return path.substr(path.rfind('/') + 1, path.size() - path.rfind('/') - 6);
    };
    for (const std::string& path : Files::ListShipped("clips", ".json")) Clip::Find(nameOf(path));
    for (const std::string& path : Files::ListShipped("particles", ".json"))
        EXPECT_TRUE(Templates::Has(nameOf(path))) << path;
    EXPECT_EQ(faults, "");

    std::set<std::string> sprites;
    for (const std::string& atlas : Files::ListShipped("atlases", ".json"))
        EachText(
            Files::ReadShippedJson(atlas)["Sprites"], {"Name"}, [&](const std::string& name) { sprites.insert(name); });
    for (const char* folder : {"clips", "particles", "templates/board"})
        for (const std::string& path : Files::ListShipped(folder, ".json")) {
            Json json = Files::ReadShippedJson(path);
            EachText(json, {"Sprite", "Sprites"},
                [&](const std::string& name) { EXPECT_TRUE(sprites.contains(name)) << path << ": " << name; });
            EachText(json, {"Clip"},
                [&](const std::string& name) { EXPECT_TRUE(Clip::Find(name)) << path << ": " << name; });
        }
}

}  // namespace
