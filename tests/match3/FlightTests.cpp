#include "engine/Particles.h"
#include "interface/tasks/LevelTasksViews.h"
#include "match3/DrawnBoardTest.h"
#include "match3/board/FieldTweens.h"
#include "match3/board/ItemFlyActions.h"
#include "match3/board/ItemFlyActionsRotateBehaviour.h"
#include "match3/board/SpriteView.h"
#include "match3/items/fireflies/FireflyView.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/FieldUserListener.h"

using namespace Games;

TEST_F(DrawnBoardTest, TakesItsTweensBack) {
    FieldTweens& tweens = *field->TweensHandler;
    auto *a = tweens.GetTween<YarTween>(), *b = tweens.GetTween<YarTween>();
    EXPECT_NE(a, b);
    int done = 0;
    tweens.AddActionOnComplete(a, [&] { done++; });
    a->Wait(.1f);
    b->Wait(.1f);
    Pass(.2f);
    EXPECT_EQ(done, 1);
    auto *c = tweens.GetTween<YarTween>(), *d = tweens.GetTween<YarTween>();
    EXPECT_TRUE((c == a && d == b) || (c == b && d == a));
    tweens.AddActionOnComplete(c, [&] { tweens.Clear(); });
    c->Wait(.1f);
    Pass(.2f);
}

/// Lands after half a second.
class Flyer : public SpriteView, public IM3FlyingView {
public:
    bool Vanished = false;
    YarTween* Tween = nullptr;
    void FlyTo(Games::Field*, Engine::Vec3, Engine::Call<void()> onComplete) override {
        Tween = YarTween::Reset(Tween, std::move(onComplete));
        Tween->Wait(.5f);
    }
    void PlayDestroyEffect(Games::Field* field, Engine::Call<void()> onComplete) override {
        Vanished = true;
        FlyTo(field, {}, std::move(onComplete));
    }
    void Clear() override {
        if (Tween) std::exchange(Tween, nullptr)->Kill();
        SpriteView::Clear();
    }
};

TEST_F(DrawnBoardTest, LetsViewsFlyToTheirGoal) {
    Play({"12", "21"}, R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 1, "Count": 2}])");
    Settle();
    Task* task = field->Tasks->List[0];
    ItemFlyActions flights;
    flights.SetTask(task);
    auto start = [&] {
        auto* flyer = M3View::Create<Flyer>(ViewType::M3ButterflyView);
        flights.FlyToTaskAndDie(field.get(), flyer)->SetCompleteDelay(.4f);
        return flyer;
    };
    Flyer* first = start();
    EXPECT_EQ(task->Count, 1);
    EXPECT_EQ(task->Items.size(), 1u) << "the panel's number waits";
    EXPECT_EQ(field->CountActivities(), 1);
    Pass(.6f);
    EXPECT_EQ(field->CountActivities(), 0);
    EXPECT_EQ(task->Items.size(), 0u);
    EXPECT_FALSE(first->Killed()) << "its trail still shows";
    Pass(.5f);
    EXPECT_TRUE(first->Killed());
    EXPECT_EQ(flights.Count(), 0);

    Flyer* second = start();
    flights.Clear();
    EXPECT_TRUE(second->Killed());
    EXPECT_EQ(field->CountActivities(), 0);
    EXPECT_EQ(task->Items.size(), 0u);
    EXPECT_TRUE(start()->Vanished) << "nothing counts it any more";
    ASSERT_TRUE(task->Completed);
    flights.SetTask(task);
    EXPECT_TRUE(start()->Vanished) << "the number on the panel would rise again";
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(DrawnBoardTest, ChipsOfAGoalFlyAtOnceAlsoWhenTheyMakeABonus) {
    Play({"25134", "11211"}, R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 1, "Count": 9}])");
    Settle();
    const Task* task = field->Tasks->List[0];
    field->UserListener->TrySwap(At(2, 0), At(2, 1));
    float waited = 0;
    while (task->Count == 9 && waited < 2) Pass(.02f), waited += .02f;
    EXPECT_EQ(task->Count, 4) << "they count at once";
    EXPECT_EQ(task->Items.size(), 5u);
    const FieldSettings& settings = field->Settings;
    Pass(settings.ChipCollectDuration + settings.ChipCollectDelay * .75f);
    EXPECT_EQ(task->Items.size(), 4u) << "one after another";
    Pass(settings.ChipCollectDelay * 4);
    EXPECT_EQ(task->Items.size(), 0u);
    EXPECT_EQ(At(2, 1)->Chip->Type, ItemType::Sun);
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(DrawnBoardTest, TheNextChipsFallWhileOthersStillFlyToTheirGoal) {
    Play({"2", "1"}, R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 1, "Count": 9}])");
    Settle();
    Blast(0, 1);
    Pass(field->Settings.ChipDestroyDuration + .1f);
    EXPECT_EQ(field->Tasks->List[0]->Items.size(), 1u);
    EXPECT_TRUE(At(0, 1)->Chip);
}
TEST_F(DrawnBoardTest, WhatBreaksOffTrailsToItsGoal) {
    for (const char* type : {"ShellBox", "Flowers"}) {
        PlayWith(Engine::Format(R"({"I": 1, "J": 1, "Type": "{0}", "Power": 9, "Color": 9})", type),
            Engine::Format(R"({"Item": "{0}"}, {"Item": "Ice", "Count": 1})", type), Rows(3, "____"));
        const Task& task = *field->Tasks->List[0];
        const Engine::Vec2 box = At(1, 1)->PosGlobal().XY(), goal = task.GetGlobalPos().XY();
        std::vector<Engine::Vec2> way;
        Blast(1, 1);
        for (int i = 0; i < 150; i++, Frame())
            for (const Engine::SceneObject* trail : field->View->SceneObject->GetChildren())
                if (trail->IsActive() && trail->GetName().find("_fly") != std::string::npos && !task.Items.empty())
                    way.push_back(trail->GetTransform().GetPosition().XY());
        ASSERT_GT(way.size(), 20u) << type;
        EXPECT_LT((way.front() - box).Length(), 2 * Cell::Size) << type;
        EXPECT_LT((way.back() - goal).Length(), Cell::Size) << type;
        for (std::size_t i = 1; i < way.size(); i++) EXPECT_LT((way[i] - way[i - 1]).Length(), Cell::Size) << type;
        EXPECT_TRUE(task.Items.empty()) << type;
        ExpectQuiet();
    }
}

TEST(ItemFlyActionsRotateBehaviour, TurnsTheShorterWay) {
    Engine::SceneObject* object = Engine::SceneObject::Create("Turned");
    object->GetTransform().SetLocalRotation(350);
    {
        ItemFlyActionsRotateBehaviour turn(&object->GetTransform(), 0);
        turn.RotateToAngle(10, 0, 0);
        EXPECT_EQ(object->GetTransform().GetLocalRotation(), 370);
        turn.RotateToGlobalPosition({0, -5}, 0, 0);
        EXPECT_NEAR(object->GetTransform().GetLocalRotation(), 270, .01f);
    }
    Engine::Scene::Clear();
}

TEST_F(DrawnBoardTest, FirefliesTurnWithoutAJump) {
    Play({"12", "21"});
    for (int flight = 0; flight < 6; flight++) {
        auto* firefly = M3View::Create<FireflyView>(ViewType::M3FireflyView);
        firefly->Color = 1;
        firefly->Draw(field->View->SceneObject, {});
        firefly->FlyTo(field.get(), firefly->PosGlobal() + Engine::Vec3(.1f, 7, 0), {});
        float before = 0;
        for (int i = 0; i < 80; i++) {
            Frame();
            const float now = firefly->SceneTransform->GetLocalRotation();
            EXPECT_LT(std::abs(std::remainder(now - before, 360.f)), 30);
            before = now;
        }
        firefly->Kill();
    }
}

TEST_F(DrawnBoardTest, WhatAGoalAsksForFliesThereInOneSweepAndIsGoneAsTheNumberFalls) {
    Engine::Sprites::LoadAtlas("atlases/interface.json");
    struct Case {
        const char *items, *goal;
        int count;
        bool trail;
    };
    for (int level = 0; level < 2; level++)  // in the second with views that have flown before
        for (const Case& c :
            {Case{R"({"Type": "Candy"}, {"Type": "Web"}, {"Type": "Receiver"})", R"("Candy", "Count": 2)", 1, false},
                {R"({"Type": "Fireflies", "Power": 3})", R"("Fireflies")", 2, true},
                {R"({"Type": "ButterflyGround"})", R"("ButterflyGround")", 1, true},
                {R"({"Type": "MailBox"})", R"("Mail", "Count": 3)", 2, false}}) {
            SCOPED_TRACE(c.goal);
            PlayWith(c.items, Engine::Format(R"({"Item": {0}})", c.goal), {"__345", "__512"});
            Task* task = field->Tasks->List[0];
            auto* view =
                Engine::Templates::Instantiate("GlintmereM3TasksPanel")->GetBelow<LevelTasksViews>()->FindTaskView(0);
            view->GetTransform().SetPosition(Engine::Vec3(4, 9, 0));
            task->SetView(view);
            std::map<const Engine::Renderer*, Engine::Vec2> flying;
            int started = 0, landed = 0;
            bool trail = false;
            for (int blast = 0; blast < 2; blast++) Blast(0, 0);
            for (int frame = 0; frame < 180; frame++) {
                const auto before = std::exchange(flying, {});
                Frame();
                field->View->SceneObject->Each<Engine::Renderer>(
                    [&](const Engine::Renderer& part) {
                        const Engine::Rect place = part.GetBounds();
                        if (part.GetLayer() != Engine::SortingLayer::M3Panels || !part.IsEnabled()) return;
                        if (auto* sparks = dynamic_cast<const Engine::ParticleSystem*>(&part))
                            trail |= sparks->CountLiving() > 0;
                        else if (place.width > 0 && part.GetAlpha() > 0) flying[&part] = place.Center();
                    },
                    false);
                for (const auto& [part, place] : flying) {
                    const bool starts = !before.contains(part);
                    started += starts;
                    EXPECT_LT(
                        (place - (starts ? At(0, 0)->PosGlobal().XY() : before.at(part))).Length(), starts ? 1.5f : 1);
                }
                for (const auto& [part, place] : before) {
                    if (flying.contains(part)) continue;
                    landed++;
                    EXPECT_LT((place - task->GetGlobalPos().XY()).Length(), .5f);
                }
                EXPECT_EQ(int(task->Items.size()), c.count - landed) << "the number on the panel";
            }
            EXPECT_EQ(started, c.count);
            EXPECT_EQ(landed, c.count);
            EXPECT_EQ(trail, c.trail);
            task->SetView(nullptr);
            ExpectQuiet();
        }
}
