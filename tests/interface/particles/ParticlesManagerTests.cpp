/*
 * Plays particle effects from small JSON templates through a ParticlesManager and watches how long
 * they last, what order and layer they get, and how they stop. The fixture loads two templates and
 * builds the manager on a container object. Nothing moves until Pass is called, which drives the
 * app's frame and then the tweens in steps of a hundredth of a second.
 */
#include "engine/App.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include "engine/Templates.h"
#include "foundation/tweens/YarTween.h"
#include "interface/particles/ParticlesManager.h"

using namespace Games;

namespace {

class ParticlesManagerTests : public testing::Test {
protected:
    ParticlesManagerTests() {
        Engine::Templates::Load(
            "once", R"({"at": [1, 0], "scale": 2, "Particles": {"Duration": 1, "Delay": 0.5, "Speed": 2, "Order": 0},
            "children": [{"name": "b", "Particles": {"Duration": 0.1, "Order": 2}}]})");
        Engine::Templates::Load("round", R"({"Particles": {"Duration": 1, "Loops": true}})");
        container = Engine::SceneObject::Create("container");
        manager = std::make_unique<ParticlesManager>(container, YarTweenGroup::Default, 100, 0);
    }
    ~ParticlesManagerTests() override {
        // The manager goes before the scene, since it was built on a container that belongs to
        // that scene.
        manager.reset();
        Engine::Log::Listen({});
        Engine::Scene::Clear();
        Engine::StaticBase::ClearAll();
    }
    void Pass(float seconds) {
        // Half a step is added so that a product a hair below 70, as .7f may give, still makes 70
        // steps.
        for (int i = 0; i < int(seconds * 100 + .5f); i++) {
            Engine::App::Frame(.01f);
            Tic::Update(.01f);
        }
    }
    Engine::SceneObject* container;
    std::unique_ptr<ParticlesManager> manager;
};

TEST_F(ParticlesManagerTests, InstancesEndByThemselvesAndServeAgain) {
    ParticlesEffect* first = manager->Play("once", {3, 4, 0}, 5);
    // The place is the one asked for plus the template's "at": 3 + 1 = 4. Orders add up likewise,
    // 5 + 0 for the root and 5 + 2 = 7 for its child.
    EXPECT_EQ(first->Transform()->GetPosition().XY(), Engine::Vec2(4, 4));
    EXPECT_EQ(first->SceneObject()->Get<Engine::ParticleSystem>()->GetOrder(), 5);
    EXPECT_EQ(first->SceneObject()->GetChild(0)->Get<Engine::ParticleSystem>()->GetOrder(), 7);
    Engine::Life<ParticlesEffect> life = first;
    first->SetScale(9);
    ParticlesEffect* second = manager->Play("once", {});
    EXPECT_NE(first, second);
    EXPECT_EQ(second->SceneObject()->Get<Engine::ParticleSystem>()->GetOrder(), 100);
    // Delay and duration make 1.5 seconds, which speed 2 shortens to .75, so the effect still
    // plays at .7 and has ended at .8.
    Pass(.7f);
    EXPECT_TRUE(first->Playing());
    Pass(.1f);
    EXPECT_FALSE(first->Playing());
    EXPECT_FALSE(life);
    EXPECT_EQ(manager->Play("once", {}), first);
    EXPECT_EQ(first->Transform()->GetLocalScale().x, 2);
}

TEST_F(ParticlesManagerTests, EachEffectHasItsOwnLookAndLayer) {
    const int loot = int(Engine::SortingLayer::Loot);
    auto particles = [](ParticlesEffect* effect) { return effect->SceneObject()->Get<Engine::ParticleSystem>(); };
    EXPECT_EQ(int(particles(manager->Play("once", {}))->GetLayer()), 0);
    EXPECT_EQ(int(particles(manager->Play("once", {}, 5, loot))->GetLayer()), loot);
    EXPECT_TRUE(particles(manager->Play("round", {}))->IsLooping());
}

TEST_F(ParticlesManagerTests, ATrailFollowsWhatItBelongsToAndThinsOutBehindIt) {
    Engine::Templates::Load(
        "trail", R"({"Particles": {"Duration": 1, "Loops": true, "Rate": 50, "Life": [0.3, 0.3]}})");
    container->GetTransform().SetLocalRotation(30);
    ParticlesEffect* trail = manager->Play("trail", {});
    const auto* particles = trail->SceneObject()->Get<Engine::ParticleSystem>();
    trail->SetPosition({5, 6, 0});
    trail->SetRotation(90);
    EXPECT_NEAR((trail->Transform()->GetPosition().XY() - Engine::Vec2(5, 6)).Length(), 0, .001f);
    EXPECT_NEAR(trail->Transform()->GetWorldRotation(), 90, .001f) << "however the board lies";
    // At 50 a second and .3 seconds of life about 15 particles are alive at once. Some outlast the
    // soft stop by a tenth of a second, none by .4 seconds.
    Pass(.5f);
    EXPECT_GT(particles->CountLiving(), 10);
    trail->StopSoft();
    Pass(.1f);
    EXPECT_GT(particles->CountLiving(), 2) << "what was left behind stays a moment";
    Pass(.3f);
    EXPECT_EQ(particles->CountLiving(), 0);
}

TEST_F(ParticlesManagerTests, LoopsStopSoftlyOnce) {
    int errors = 0;
    Engine::Log::Listen(
        [&errors](Engine::LogLevel level, const std::string&) { errors += level == Engine::LogLevel::Error; });
    ParticlesEffect* effect = manager->Play("round", {});
    Pass(5);
    EXPECT_TRUE(effect->Playing());
    effect->StopSoft();
    EXPECT_EQ(errors, 0);
    effect->StopSoft();
    EXPECT_EQ(errors, 1);
    Pass(.9f);
    EXPECT_TRUE(effect->Playing());
    Pass(.2f);
    EXPECT_FALSE(effect->Playing());
    effect->StopHard();
    EXPECT_EQ(errors, 2);

    ParticlesEffect *one = manager->Play("round", {}), *other = manager->Play("round", {});
    one->StopSoft();
    // Stopping by name passes over the one that is already stopping, so no error is added, unlike
    // a second StopSoft on the effect itself.
    manager->StopSoft("round");  // whoever of them still goes on
    Pass(1.1f);
    EXPECT_FALSE(one->Playing() || other->Playing());
    EXPECT_EQ(errors, 2);
}

}  // namespace
