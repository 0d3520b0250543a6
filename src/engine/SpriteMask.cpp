/*
 * Keeps a mask's sprite together with its name, and has the mask in the draw list just while it is
 * enabled. The name is what gets stored; reading the fields looks the sprite up again.
 */
#include "engine/DrawList.h"
#include "engine/Fields.h"
#include "engine/Log.h"

namespace Engine {

static Registered<SpriteMask> registered("SpriteMask");

void SpriteMask::SetSprite(const Sprite* to) {
    sprite = to;
    spriteName = to ? to->name : std::string();
}
void SpriteMask::SetSize(Vec2 to) { size = to; }
void SpriteMask::SetRange(SortingLayer newLayer, int newFrom, int newTo) {
    layer = newLayer, from = newFrom, to = newTo;
}

void SpriteMask::Describe(Fields& f) {
    f("Sprite", spriteName)("Size", size)("Layer", layer)("From", from)("To", to);
    // The pointer is no field, so it is found anew from the name; an unknown name is logged and
    // leaves the mask without a sprite.
    if (f.IsReading() && !spriteName.empty()) {
        sprite = Sprites::Find(spriteName);
        if (!sprite) Log::Error("There is no sprite {0}", spriteName);
    }
}

void SpriteMask::Enabled() { DrawList::Add(this); }
void SpriteMask::Disabled() { DrawList::Remove(this); }

}  // namespace Engine
