/*
 * Runs the whole application loop for two driven frames to pin down the order of its stages, then
 * checks the ids a device is known by. The first test collects words from each stage in one
 * string; the others compare ids, and the last restores the options, file and statics it changed.
 */
#include "engine/App.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Input.h"
#include "engine/SceneObject.h"
#include "engine/Static.h"
#include <fstream>
#include <gtest/gtest.h>

using namespace Engine;

namespace {

class Teller : public Component {
public:
    std::string* Heard = nullptr;
    // Update and LateUpdate don't check for null, so Heard has to be set before the first frame.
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
        // The comma makes it return false, which ends the intake: "answers" is heard in the first
        // frame only.
        App::AddIntake([&heard] { return heard += "answers ", false; });
        PointerTarget::OnTouch().Add([&heard](Vec2) { heard += "touch "; });
        Input::Push({0, TouchPhase::Began, {}});
        App::Frame(1 / 60.f);
        // Destroyed between frames, the teller gets no further update, yet it is freed only at the
        // end of the second frame, after "game".
        teller->GetObject().Destroy();
        App::Frame(1 / 60.f);
        heard += "end";
    };
    App::Run(options, {.start = start, .update = [&heard] { heard += "game "; }});
    EXPECT_EQ(heard, "answers touch update game late answers game freed end");
}

TEST(AppTests, ADeviceIsKnownAgainAndKeepsItsOwnIdToItself) {
    std::string id = Device::GetId(), machine;
    std::ifstream("/etc/machine-id") >> machine;
    if (machine.size() != 32) GTEST_SKIP() << "this machine has no id";
    EXPECT_EQ(id.size(), 32u);
    EXPECT_EQ(id, Device::GetId());
    EXPECT_NE(id, machine);
}

TEST(AppTests, APlayerOfAnOlderVersionStaysKnownToTheServer) {
    // Drops an id that may already be held in memory, so that the one in the file is read.
    StaticBase::ClearAll();  // the game starts
    auto& options = const_cast<AppOptions&>(App::Options());
    const std::string id(32, 'a');
    Files::Write("device_id", id);
    options.driven = false;
    EXPECT_EQ(App::GetDeviceId(), id);
    // Puts back what later tests share: the option, the file and the held id.
    options.driven = true;
    Files::Delete("device_id");
    StaticBase::ClearAll();
}

}  // namespace
