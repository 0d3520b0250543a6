/*
 * Shows a chip cover as an swf clip and, when it bursts, plays a sound, particles and that clip.
 */
#include "match3/items/wells/Web.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"

namespace Games {

static ItemKind<Web> web(
    ItemType::Web, {.Views = {ViewType::M3WebView}, .Particles = {{"m3_web_destroy_particles", 3}}});

M3View* Web::CreateView() { return M3View::Create<SwfView>(ViewType::M3WebView); }

void Web::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    ChipCover::Draw(parent, position);
    // PlayBurst names no clip of its own and plays the one set here, so Draw must come before it.
    Swf()->SetAnim("m3_web_destroy");
}

void Web::PlayBurst(Engine::Call<void()> onComplete) {
    Game::Sounds->Play("m3_web_destroy_sound");
    Field->View->PlayParticles("m3_web_destroy_particles", View->PosGlobal());
    // The end of the clip, not of the sound or the particles, reports completion.
    Swf()->Play(std::move(onComplete));
}

}  // namespace Games
