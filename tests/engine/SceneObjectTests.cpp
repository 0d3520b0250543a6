/*
 * Puts scene objects and their components through creation, switching, moving, cloning and
 * destruction and checks what the parts hear and in which order. Probe writes its callbacks into
 * the shared trace, which Take reads and empties; Ticking counts its updates; small local classes
 * throw or destroy objects in the middle of a pass. Updating and sweeping are separate calls, so
 * tests that want freed places used again call Scene::Sweep themselves.
 */
#include "engine/Event.h"
#include "engine/Fields.h"
#include "engine/Random.h"
#include "engine/SceneFixture.h"

using namespace Engine;

namespace {

struct Trace {
    std::string text;
};
Static<Trace> trace;

// Friendly and Other are described as fields, so a clone carries them over; Heard is not, and the
// clone test expects it empty in the copy.
class Probe : public Component {
public:
    Ref<SceneObject> Friendly;
    Ref<Probe> Other;
    Event<> Heard;
    void Describe(Fields& f) override { f("Friendly", Friendly)("Other", Other); }
    // One entry is the object's name, a sign and a space: "a+ " when the part of "a" is created,
    // then ^ for on, v for off and - for destroyed.
    void Note(const char* what) { trace->text += GetObject().GetName() + what + " "; }

protected:
    void Created() override { Note("+"); }
    void Enabled() override { Note("^"); }
    void Disabled() override { Note("v"); }
    void Destroyed() override { Note("-"); }
};

class Ticking : public Component {
public:
    int Ticks = 0;

protected:
    void Update() override { Ticks++; }
};

class SceneTests : public SceneFixture {
protected:
    // Leaves the trace empty, so that each expectation sees only what came since the last one.
    std::string Take() { return std::exchange(trace->text, {}); }
};

TEST_F(SceneTests, PartsHearOfTheirLifeParentsFirst) {
    auto* root = SceneObject::CreateLoose("a");
    root->Add<Probe>();
    auto* child = SceneObject::Create("b", root);
    child->Add<Probe>();
    auto* sleeping = SceneObject::Create("c", root);
    sleeping->SetActive(false);
    sleeping->Add<Probe>();
    EXPECT_EQ(Take(), "");
    root->SetParent(nullptr);
    EXPECT_EQ(Take(), "a+ a^ b+ b^ ");
    root->SetActive(false);
    // Switching off runs from the child up to the parent. "c" says nothing, as it was already off
    // by itself.
    EXPECT_EQ(Take(), "bv av ");
    sleeping->SetActive(true);
    // Its own switch is on now, but its parent is still off, and only both together wake it.
    EXPECT_EQ(Take(), "");
    root->SetActive(true);
    // Created comes with the first time a part is really on, so "c" is heard with + only here.
    EXPECT_EQ(Take(), "a^ b^ c+ c^ ");
    root->Destroy();
    // All parts are switched off before the first one is destroyed: children before the parent in
    // the first round, the parent first in the second.
    EXPECT_EQ(Take(), "bv cv av a- b- c- ");
}

/// Leaves its object when that is switched.
class Leaving : public Component {
    void Enabled() override {
        if (LeavesWhenOn) GetObject().Remove(this);
    }
    void Disabled() override {
        // Removing a working part calls Disabled too. The flag is set before the removal, and is
        // already set when Enabled removes the part, so Remove is not called twice.
        if (!std::exchange(LeavesWhenOn, true)) GetObject().Remove(this);
    }

public:
    bool LeavesWhenOn = false;
};

TEST_F(SceneTests, APartThatLeavesDoesntHoldBackTheNext) {
    auto* object = SceneObject::Create("a");
    object->Add<Leaving>();
    auto* ticking = object->Add<Ticking>();
    // Leaving drops out of the component list while the object is walking through it; Ticking, the
    // next in line, must still be switched off.
    object->SetActive(false);
    EXPECT_FALSE(ticking->IsWorking());
    Scene::Update();
    EXPECT_EQ(ticking->Ticks, 0);

    object = SceneObject::CreateLoose("b");
    // The object is loose so that the flag can be set before Enabled is called.
    object->Add<Leaving>()->LeavesWhenOn = true;
    ticking = object->Add<Ticking>();
    object->SetParent(nullptr);
    Scene::Update();
    EXPECT_EQ(ticking->Ticks, 1);
}

TEST_F(SceneTests, RefReadsNoneAfterDestructionAlsoWhenThePlaceIsUsedAgain) {
    auto* object = SceneObject::Create("a");
    Ref<SceneObject> ref = object;
    Ref<Probe> part = object->Add<Probe>();
    object->Destroy();
    EXPECT_FALSE(ref);
    EXPECT_FALSE(part);
    // Gives the places of the destroyed ones free. The ten new objects may then take them, and the
    // old references must not lead to the newcomers.
    Scene::Sweep();
    for (int i = 0; i < 10; i++) SceneObject::Create("b")->Add<Probe>();
    EXPECT_FALSE(ref);
    EXPECT_FALSE(part);
}

TEST_F(SceneTests, CloneLeadsInnerReferencesIntoTheCopyAndDropsListeners) {
    auto* outside = SceneObject::Create("outside");
    auto* root = SceneObject::Create("root");
    auto* child = SceneObject::Create("child", root);
    auto* probe = child->Add<Probe>();
    probe->Friendly = root;
    probe->Other = probe;
    probe->Heard.Add([] {});
    // "outside" is not below "root", so the copy has to keep pointing at the same object instead
    // of a copied one.
    root->Add<Probe>()->Friendly = outside;
    auto* copy = root->Clone()->Find("child")->Get<Probe>();
    EXPECT_EQ(copy->Friendly.Get(), copy->GetObject().GetParent());
    EXPECT_EQ(copy->Other.Get(), copy);
    EXPECT_TRUE(copy->Heard.IsEmpty());
    EXPECT_EQ(copy->GetObject().GetParent()->Get<Probe>()->Friendly.Get(), outside);
}

TEST_F(SceneTests, EachOfManyPartsRefersToItsOwnCopy) {
    std::vector<SceneObject*> gone;  // whose places are taken anew, in another order
    for (int i = 0; i < 50; i++) gone.push_back(SceneObject::Create("gone"));
    // 7 and 50 share no factor, so i * 7 % 50 meets each index once: 0, 7, 14 … 49, 6 and so on.
    // The places are freed in a scattered order, and clones can't count on lying in the order of
    // their originals.
    for (int i = 0; i < 50; i++) gone[std::size_t(i * 7 % 50)]->Destroy();
    Scene::Sweep();
    auto* popup = SceneObject::Create("popup");
    for (int i = 0; i < 20; i++) {
        auto* button = SceneObject::Create("button", popup);
        button->Add<Probe>()->Friendly = button;
    }
    for (SceneObject* button : popup->Clone()->GetChildren()) EXPECT_EQ(button->Get<Probe>()->Friendly.Get(), button);
}

TEST_F(SceneTests, ThousandObjectsComeAndGoInCallbacks) {
    class Chaos : public Component {
    protected:
        void Update() override {
            // Happens in two of three cases. Destroying the parent takes this object along in the
            // middle of its own Update, and the lines below still use it, so it has to stay in
            // memory until Scene::Sweep.
            if (Random::Range(0, 3) && GetObject().GetParent()) GetObject().GetParent()->Destroy();
            // The limit keeps the scene from growing without end, as each newcomer makes others in
            // turn.
            for (int i = 0; i < 2 && Scene::CountObjects() < 1000; i++)
                SceneObject::Create("x", Random::Range(0, 2) ? &GetObject() : nullptr)->Add<Chaos>();
            if (!Random::Range(0, 4)) GetObject().SetActive(false);
        }
        void Disabled() override {
            if (!Random::Range(0, 4)) GetObject().Destroy();
        }
    };
    Random::Seed(1);
    for (int i = 0; i < 200; i++) {
        SceneObject::Create("seed")->Add<Chaos>();
        Scene::Update();
        Scene::Sweep();
    }
    Scene::Clear();
    EXPECT_EQ(Scene::CountObjects(), 0);
}

TEST_F(SceneTests, ReparentingKeepsEitherPose) {
    auto* holder = SceneObject::Create("holder");
    holder->GetTransform().SetLocalPosition(Vec3(10, 0, 2));
    // With a z scale of 0 no local depth can be found by dividing, yet the object is expected to
    // keep its z of 1 below.
    holder->GetTransform().SetLocalScale({2, 2, 0});
    holder->GetTransform().SetLocalRotation(90);
    auto* object = SceneObject::Create("object");
    object->GetTransform().SetLocalPosition(Vec3(4, 3, 1));
    object->SetParent(holder);
    EXPECT_NEAR(object->GetTransform().GetPosition().x, 4, 1e-4);
    EXPECT_NEAR(object->GetTransform().GetPosition().z, 1, 1e-4);
    EXPECT_NEAR(object->GetTransform().GetWorldScale().x, 1, 1e-4);
    EXPECT_NEAR(object->GetTransform().GetWorldRotation(), 0, 1e-3);
    object->SetParent(nullptr);
    object->GetTransform().SetLocalPosition(Vec3(4, 3, 1));
    object->SetParent(holder, Keep::Local);
    // The local place (4, 3) is doubled to (8, 6), turned by 90 degrees to (-6, 8) and moved by 10
    // along x, which ends at (4, 8).
    EXPECT_NEAR(object->GetTransform().GetPosition().x, 10 - 6, 1e-4);
    EXPECT_NEAR(object->GetTransform().GetPosition().y, 8, 1e-4);
}

TEST_F(SceneTests, RoutineDiesWithItsObject) {
    auto* object = SceneObject::Create("a");
    auto* probe = object->Add<Probe>();
    // Static, because the lambda is gone after the Run statement while its coroutine goes on:
    // anything captured would be gone with it. It is set to 0 apart from that, as a static is
    // initialised only once.
    static int steps;
    steps = 0;
    probe->Run([]() -> Async<> {
        for (;;) {
            steps++;
            co_await NextFrame();
        }
    }());
    ResumeFrameWaiters();
    ResumeFrameWaiters();
    // One step is made at once, before the first wait, and one more by each of the two resumes.
    EXPECT_EQ(steps, 3);
    object->SetActive(false);
    ResumeFrameWaiters();
    EXPECT_EQ(steps, 3);
}

TEST_F(SceneTests, ARoutineOfASwitchedOffPartDoesntGoOn) {
    auto* object = SceneObject::Create("a");
    auto* probe = object->Add<Probe>();
    object->SetActive(false);
    static int steps;
    steps = 0;
    probe->Run([]() -> Async<> {
        co_await NextFrame();
        steps++;
    }());
    ResumeFrameWaiters();
    EXPECT_EQ(steps, 0);
}

TEST_F(SceneTests, AFaultInOnePartCostsNoOther) {
    class Faulty : public Component {
    protected:
        void Update() override { throw std::runtime_error("broken"); }
    };
    SceneObject::Create("a")->Add<Faulty>();
    auto* ticking = SceneObject::Create("b")->Add<Ticking>();
    const int logged = Log::ExceptionsCount();
    EXPECT_NO_THROW(Scene::Update());
    EXPECT_EQ(ticking->Ticks, 1);
    EXPECT_EQ(Log::ExceptionsCount(), logged + 1);
}

TEST_F(SceneTests, SiblingsKeepTheOrderThatTheyAreGiven) {
    auto* parent = SceneObject::Create("parent");
    auto* first = SceneObject::Create("x", parent);
    auto* second = SceneObject::Create("x", parent);
    EXPECT_LT(first->GetTreeOrder(), second->GetTreeOrder());
    second->SetAsFirstSibling();
    EXPECT_GT(first->GetTreeOrder(), second->GetTreeOrder()) << "what is drawn above follows at once";
    // "second" is at index 0 now, so its copy goes to 1 and pushes "first" to 2.
    EXPECT_EQ(second->Clone()->GetSiblingIndex(), 1) << "a copy stands beside its original";
    // Both children are called "x"; the search takes the one that comes first among the siblings.
    EXPECT_EQ(Scene::Find("parent/x"), second);
    parent->SetActive(false);
    EXPECT_FALSE(Scene::Find("parent"));
    auto* shown = SceneObject::Create("parent");
    EXPECT_EQ(Scene::Find("parent"), shown) << "a hidden one doesn't stand in the way";
}

TEST_F(SceneTests, APartIsSwitchedOffAndRemovedByItself) {
    auto* object = SceneObject::CreateLoose("a");
    auto* probe = object->Add<Probe>();
    auto* ticking = object->Add<Ticking>();
    // Switched off while still loose, so that not even Created is heard when the object enters the
    // scene.
    probe->SetEnabled(false);
    object->SetParent(nullptr);
    EXPECT_EQ(Take(), "") << "it was off before its object came";
    probe->SetEnabled(true);
    EXPECT_EQ(Take(), "a+ a^ ");
    object->Remove(probe);
    EXPECT_EQ(Take(), "av a- ");
    ticking->SetEnabled(false);
    Scene::Update();
    EXPECT_EQ(ticking->Ticks, 0);
}

TEST_F(SceneTests, WhatIsParkedRests) {
    auto* object = SceneObject::Create("a");
    auto* ticking = object->Add<Ticking>();
    object->SetParent(Scene::Hidden());
    Scene::Update();
    EXPECT_EQ(ticking->Ticks, 0);
    object->SetParent(nullptr);
    Scene::Update();
    EXPECT_EQ(ticking->Ticks, 1);
}

TEST_F(SceneTests, NothingHangsUnderItself) {
    auto* outer = SceneObject::Create("outer");
    auto* inner = SceneObject::Create("inner", outer);
    // Tries its own child first and then itself; both must be refused and leave "outer" at the
    // top.
    for (SceneObject* to : {inner, outer}) {
        outer->SetParent(to);
        EXPECT_FALSE(outer->GetParent());
        if (outer->GetParent()) std::abort();  // the tree has become a ring
    }
    EXPECT_EQ(inner->GetParent(), outer);
}

TEST_F(SceneTests, ACardThatTurnsGetsNarrow) {
    auto& card = SceneObject::Create("card")->GetTransform();
    card.SetLocalAngles({0, 60, 0});
    // A turn by 60 degrees about the y axis leaves cos 60° = 0.5 of the width and all of the
    // height.
    EXPECT_NEAR(card.GetWorldScale().x, .5f, 1e-4);
    EXPECT_NEAR(card.GetWorldScale().y, 1, 1e-4);
}

TEST_F(SceneTests, AnchorsFollowTheParentAtOnce) {
    auto* parent = SceneObject::Create("p", nullptr, SceneObject::Kind::Rect);
    parent->GetRect()->SetSizeDelta({200, 100});
    auto* rect = SceneObject::Create("c", parent, SceneObject::Kind::Rect)->GetRect();
    rect->SetAnchors({0, 0}, {1, 1});
    rect->SetOffsets({10, 20}, {-30, -5});
    // The anchors span the whole parent, so the offsets cut from its edges: 200 - 10 - 30 = 160
    // and 100 - 20 - 5 = 75.
    EXPECT_EQ(rect->GetSize(), Vec2(160, 75));
    parent->GetRect()->SetSizeDelta({300, 100});
    EXPECT_EQ(rect->GetSize(), Vec2(260, 75));
    // The parent is 300 wide about its middle, so its left edge is at -150; then come the offset
    // of 10 and half of the width of 260.
    EXPECT_NEAR(rect->GetPosition().x, -150 + 10 + 130, 1e-3);
    rect->PlaceFromTopLeft({5, 6}, {50, 20});
    EXPECT_NEAR(rect->GetPosition().x, -150 + 5 + 25, 1e-3);
    // Measured downwards from the top edge at 50: 6 of distance and half of the height of 20 lead
    // to the centre at 34.
    EXPECT_NEAR(rect->GetPosition().y, 50 - 6 - 10, 1e-3);
}

}  // namespace
