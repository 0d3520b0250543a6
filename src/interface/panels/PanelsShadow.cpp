#include "interface/panels/PanelsShadow.h"
#include "engine/Templates.h"
#include "foundation/display/SpritesUtils.h"

namespace Games {

void PanelsShadow::Show(Engine::SceneObject* parent) {
    if (SpriteRenderer) {
        SpriteRenderer->GetObject().SetActive(true);
        SpriteRenderer->GetObject().SetParent(parent);
    } else {
        SpriteRenderer = Engine::Templates::Instantiate<Engine::SpriteRenderer>("SpriteRenderer", parent);
        if (!SpriteRenderer) return;
        SpriteRenderer->SetSprite(TextureName);
        SpriteRenderer->GetObject().SetName("LocationShadow");
        SpriteRenderer->SetOrder(1);
    }
    SpritesUtils::StretchTop(SpriteRenderer.Get());
}

}  // namespace Games
