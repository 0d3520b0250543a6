#include "engine/App.h"
#include "engine/Input.h"
#include "engine/SceneObject.h"
#include <gtest/gtest.h>

using namespace Engine;

namespace {

class Teller : public Component {
public:
    std::string* Heard = nullptr;
    ~Teller() override {
        if (Heard) *Heard += "freed ";
    }

protected:
    void Update() override { *Heard += "update "; }
    void LateUpdate() override { *Heard += "late "; }
};

TEST(AppTests, AFrameGoesInItsOrderAndFreesWhatWasDestroyed) {
    std::string heard;
    AppOptions options;
    options.driven = options.headless = true;
    options.script = "/dev/null";
    auto start = [&heard] {
        auto* teller = SceneObject::Create("Teller")->Add<Teller>();
        teller->Heard = &heard;
        App::AddIntake([&heard] { return heard += "answers ", false; });
        PointerTarget::OnTouch().Add([&heard](Vec2) { heard += "touch "; });
        Input::Push({0, TouchPhase::Began, {}});
        App::Frame(1 / 60.f);
        teller->GetObject().Destroy();
        App::Frame(1 / 60.f);
        heard += "end";
    };
    App::Run(options, {.start = start, .update = [&heard] { heard += "game "; }});
    EXPECT_EQ(heard, "answers touch update game late answers game freed end");
}

}  // namespace
