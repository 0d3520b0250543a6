#include "interface/LocalizedText.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/Fields.h"
#include "engine/Text.h"

namespace Games {

static Engine::Registered<LocalizedText> registered("LocalizedText");

void LocalizedText::Describe(Engine::Fields& f) { f("Id", Id); }

void LocalizedText::Enabled() {
    auto* text = GetObject().Get<Engine::Text>();
    if (text && Game::Texts && Game::Texts->Has(Id)) text->SetText(Game::Texts->Get(Id));
}

}  // namespace Games
