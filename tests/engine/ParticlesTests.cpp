/*
 * Runs particle systems built from short JSON settings through frames of fixed length, then checks
 * how many particles live and where they are. Make puts a finished system into the scene, where it
 * starts by itself, and Pass lets time go by. Several tests count right after Make, Play or
 * StopEmitting with no frame between, since those calls must take effect at once.
 */
#include "engine/Assets.h"
#include "engine/Fields.h"
#include "engine/Particles.h"
#include "engine/SceneFixture.h"

using namespace Engine;

namespace {

class ParticlesTests : public SceneFixture {
protected:
    ParticleSystem* Make(const char* json, SceneObject* parent = nullptr) {
        auto* object = SceneObject::CreateLoose("effect");
        auto* system = object->Add<ParticleSystem>();
        // The settings are read while the object is still outside the scene, so the system has
        // them when SetParent brings it in and it starts. Without a parent it becomes a root.
        Fields::Read(Json::Parse(json), *system);
        object->SetParent(parent, Keep::Local);
        return system;
    }
    void Pass(float seconds) {
        // The small margin absorbs the rounding of the summed steps, so that 0.1 seconds are five
        // frames and never a sixth.
        for (float t = 0; t < seconds - .001f; t += .02f) App::Frame(.02f);
    }
};

TEST_F(ParticlesTests, NoEffectIsEndless) {
    // The burst of 7 is cut to the limit of 5.
    EXPECT_EQ(Make(R"({"Limit": 5, "Life": [9, 9], "Bursts": [{"Count": [7, 7]}]})")->CountLiving(), 5);
    auto* system = Make(R"({"Duration": 1e38, "Loops": true, "Prewarmed": true, "Rate": 1e9, "Limit": 2147483647,
        "Life": [9, 9], "Bursts": [{"Count": [-5, 1e30]}]})");
    Pass(.1f);
    // However large the limit in the settings, a system keeps to 2000 particles.
    EXPECT_LE(system->CountLiving(), 2000);
}

TEST_F(ParticlesTests, BurstsLiveAndEnd) {
    auto* system = Make(R"({"Duration": 0.2, "Delay": 0.1, "Life": [0.5, 0.5], "Bursts": [{"Count": [7, 7]}]})");
    // The steps add up to 0.08, 0.18, 0.38 and 0.78 seconds. The burst comes at 0.1 and emission
    // ends at 0.3, but the particles live until 0.6, so the system still plays at 0.38.
    Pass(.08f);
    EXPECT_EQ(system->CountLiving(), 0);
    Pass(.1f);
    EXPECT_EQ(system->CountLiving(), 7);
    Pass(.2f);
    EXPECT_TRUE(system->IsPlaying()) << "while any can be seen";
    Pass(.4f);
    EXPECT_EQ(system->CountLiving(), 0);
    EXPECT_FALSE(system->IsPlaying());
    // Playing again goes through the delay again, which the 0.2 seconds cover.
    system->Play();
    Pass(.2f);
    EXPECT_EQ(system->CountLiving(), 7);
    system->GetObject().SetActive(false);
    // Without a delay the burst is there as soon as it plays. Activation and Play together still
    // give 7, not 14.
    system->SetDelay(0);
    system->GetObject().SetActive(true);
    system->Play();
    EXPECT_EQ(system->CountLiving(), 7);
}

TEST_F(ParticlesTests, LoopsBurstOnceARoundUntilStopped) {
    auto* system =
        Make(R"({"Duration": 0.5, "Loops": true, "Life": [0.3, 0.3], "Bursts": [{"Count": [2, 2]}], "Limit": 100})");
    int born = 0, before = 0;
    for (int i = 0; i < 100; i++) {
        Pass(.02f);
        // Only rises are added up. This works because particles live 0.3 seconds in rounds of 0.5,
        // so one burst is gone before the next. Two seconds make four rounds of 2, with one
        // burst's leeway.
        born += std::max(0, system->CountLiving() - before);
        before = system->CountLiving();
    }
    EXPECT_NEAR(born, 8, 2);
    system->StopEmitting();
    Pass(.4f);
    EXPECT_FALSE(system->IsPlaying());
}

TEST_F(ParticlesTests, TrailReachesWhereItStops) {
    auto* system = Make(R"({"Loops": true, "RatePerLength": 10, "WorldSpace": true, "Life": [1, 1], "Limit": 100})");
    Pass(.02f);
    system->GetTransform().SetLocalPosition(Vec2(2, 0));
    // No frame passes after the move, so stopping itself has to fill the path: 2 units at 10 per
    // unit are 20 particles.
    system->StopEmitting();
    EXPECT_EQ(system->CountLiving(), 20);
}

TEST_F(ParticlesTests, StartedTwiceInAFrameItBurstsOnce) {
    auto* system = Make(R"({"Life": [1, 1], "Bursts": [{"Count": [7, 7]}]})");
    // Make has started the system already, so this is the second start in the same frame.
    system->Play();
    EXPECT_EQ(system->CountLiving(), 7);
}

TEST_F(ParticlesTests, APrewarmedOneIsThereFromTheStart) {
    // At 20 a second and a life of one second, about 20 are alive at any time once it has run for
    // a while.
    EXPECT_NEAR(
        Make(R"({"Loops": true, "Rate": 20, "Life": [1, 1], "Duration": 2, "Prewarmed": true})")->CountLiving(), 20, 2);
}

TEST_F(ParticlesTests, TheyFlyAsTheirSettingsSay) {
    Sprites::LoadAtlas("atlases/effects.json");
    SceneObject* place = SceneObject::Create("place");
    place->GetTransform().SetPosition(Vec2(0, 3));
    const struct {
        const char* settings;
        // A hundred units in the settings are one in the world, so a speed of 200 moves 2 in a
        // second. Drag 2 leaves 2 * (1 - e^-2) / 2 = 0.86, and gravity 400 pulls down by 4 / 2 =
        // 2. In world space the particles stay behind when the emitter goes 5 to the right.
        Vec2 middle, size;  // after a second, from where its emitter began before that went 5 to the right
    } cases[] = {
        {R"("Velocity": [200, 200], "Direction": [90, 90])", {5, 2}, {}},
        {R"("Velocity": [200, 200], "Direction": [0, 0], "WorldSpace": true)", {2, 0}, {}},
        {R"("Velocity": [200, 200], "Direction": [90, 90], "Speed": 2)", {5, 4}, {}},
        {R"("Velocity": [200, 200], "Direction": [90, 90], "Drag": 2)", {5, .86f}, {}},
        {R"("Gravity": 400)", {5, -2}, {}},
        {R"("Velocity": [200, 200], "Direction": [0, 0], "Outwards": true, "Shape": "Ring", "Size": [200, 200],
            "Evenly": true)",
            {5, 0}, {6, 6}},
    };
    for (const auto& c : cases) {
        auto* system = Make(Format(R"({"Sprites": ["fx_dot"], "Life": [9, 9], "Bursts": [{"Count": [40, 40]}], {0}})",
                                std::string_view(c.settings))
                                .c_str(),
            place);
        system->GetTransform().SetLocalPosition(Vec2(5, 0));
        const Rect before = system->GetBounds();
        Pass(1);
        const Rect all = system->GetBounds();
        EXPECT_NEAR(all.Center().x, c.middle.x, .25f) << c.settings;
        // The 3 is the height of the parent, place.
        EXPECT_NEAR(all.Center().y, c.middle.y + 3, .25f) << c.settings;
        // The ring grows from 2 to 6 across. Taking the difference of 4 leaves out the size of the
        // sprites, which the bounds include.
        if (c.size.x) EXPECT_NEAR(all.width - before.width, 4, .3f) << c.settings;
    }
}

TEST_F(ParticlesTests, StopReachesTheSystemsBelow) {
    auto* root = Make(R"({"Loops": true, "Rate": 50, "Life": [1, 1]})");
    auto* child = Make(R"({"Loops": true, "Rate": 50, "Life": [1, 1]})", &root->GetObject());
    Pass(.4f);
    EXPECT_GT(child->CountLiving(), 10);
    // Pause, Clear and Play are called on the root alone, and the child's count shows that each
    // reaches it.
    root->Pause(true);
    int paused = child->CountLiving();
    Pass(.2f);
    EXPECT_EQ(child->CountLiving(), paused);
    root->Pause(false);
    root->Clear();
    EXPECT_EQ(child->CountLiving(), 0);
    EXPECT_FALSE(root->IsPlaying());
    root->Play();
    Pass(.2f);
    EXPECT_GT(child->CountLiving(), 0);
    root->GetObject().SetActive(false);
    EXPECT_EQ(child->CountLiving(), 0);
}

}  // namespace
