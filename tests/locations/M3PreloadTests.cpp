/*
 * Checks which views are foreseen from a level's JSON, and that preloading its particles twice
 * makes them once.
 */
#include "core/GameTest.h"
#include "foundation/tweens/YarTween.h"
#include "interface/particles/ParticlesManager.h"
#include "locations/M3Preload.h"
#include "match3/board/FieldJson.h"

using namespace Games;

TEST_F(GameTest, KnowsWhatALevelWillDraw) {
    const FieldJson level =
        *FieldJson::Load(R"({"Items": [{"Type": "Box"}, {"Type": "Box", "I": 1}, {"Type": "MailBox"}],
        "Emitters": {"Rules": [{"Id": 0, "Shooters": {"Stone": {}, "Snail": {}}}], "Items": [{"Type": "Emitter", "Queue": [{"Items": [{"Type": "TinCan"}]}]}]}})",
            "test");
    // Names come from the items, the shooters and the emitter's queue, and their order counts. Two
    // boxes give one M3BoxView, and the snail's two views precede the stone's though the JSON
    // lists Stone first.
    EXPECT_EQ(M3Preload::GetItemsIds(level),
        (std::vector<std::string>{
            "M3BoxView", "M3SwfView", "BirdHouse", "M3SnailView", "M3SnailPetardView", "M3StoneView", "M3TinCanView"}));

    Engine::SceneObject* parent = Engine::SceneObject::Create("Effects");
    ParticlesManager particles(parent, YarTweenGroup::Default, 0, 0);
    M3Preload preload;
    preload.PreloadParticles(level, particles);
    const auto made = parent->GetChildCount();
    EXPECT_GT(made, 0);
    preload.PreloadParticles(level, particles);
    EXPECT_EQ(parent->GetChildCount(), made) << "once is enough";
}
