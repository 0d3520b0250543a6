/*
 * Checks how two background pictures are stretched over the camera's view on tall, squarish and
 * wide screens. The camera is sized before each check, because both stretches are compared with
 * the view it gives.
 */
#include "engine/Camera.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "engine/Static.h"
#include "foundation/display/SpritesUtils.h"

using namespace Games;
using Engine::Camera, Engine::Screen, Engine::Rect, Engine::Vec2;

TEST(DisplayTests, PicturesFillEveryScreen) {
    Engine::Sprites::LoadAtlas("atlases/backgrounds.json");
    auto* picture = Engine::SceneObject::Create("Picture")->Add<Engine::SpriteRenderer>();
    for (Vec2 screen : {Vec2(1080, 1920), Vec2(1080, 2640), Vec2(1536, 2048), Vec2(1920, 1080)})
        for (const char* name : {"bg_level", "m3_bg"}) {
            SCOPED_TRACE(Engine::Format("{0} at {1} x {2}", name, screen.x, screen.y));
            Screen::SetSize(screen);
            // The size follows the screen's proportions: 1080 by 1920 gives 9.6, 1920 by 1080
            // about 3.04.
            Camera::SetSize(5.4f * screen.y / screen.x);
            const Rect view = Camera::GetView();
            picture->SetSprite(name);
            SpritesUtils::StretchCenter(picture);
            const Rect shown = picture->GetBounds();
            // The picture may reach past the view's left and lower edges but may not end inside
            // them; .001 allows for rounding.
            EXPECT_LE(shown.x, view.x + .001f);
            EXPECT_LE(shown.y, view.y + .001f);
            EXPECT_NEAR(shown.width / shown.height, picture->GetSprite()->size.x / picture->GetSprite()->size.y, .001f);

            SpritesUtils::StretchTop(picture);
            EXPECT_NEAR(picture->GetBounds().width, view.width, .001f);
            EXPECT_NEAR(picture->GetTransform().GetPosition().y, view.y + view.height, .001f);
        }
    Engine::Scene::Clear();
    Engine::StaticBase::ClearAll();
}
