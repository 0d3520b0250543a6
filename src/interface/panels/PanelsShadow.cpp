/*
 * Makes the shadow sprite on the first call and afterwards only wakes it and moves it to the given
 * parent, stretching it along the top each time.
 */
#include "interface/panels/PanelsShadow.h"
#include "engine/Templates.h"
#include "foundation/display/SpritesUtils.h"

namespace Games {

void PanelsShadow::Show(Engine::SceneObject* parent) {
    if (spriteRenderer) {
        spriteRenderer->GetObject().SetActive(true);
        spriteRenderer->GetObject().SetParent(parent);
    } else {
        spriteRenderer = Engine::Templates::Instantiate<Engine::SpriteRenderer>("SpriteRenderer", parent);
        // Nothing is kept, so the next call tries the template again.
        if (!spriteRenderer) return;
        spriteRenderer->SetSprite(TextureName);
        spriteRenderer->GetObject().SetName("LocationShadow");
        spriteRenderer->SetOrder(1);
    }
    SpritesUtils::StretchTop(spriteRenderer.Get());
}

}  // namespace Games
