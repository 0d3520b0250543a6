#include "popups/LoadErrorPopup.h"
#include "core/Game.h"
#include "core/Localization.h"
#include "core/TextsManager.h"
#include "engine/App.h"
#include "engine/Assets.h"
#include "engine/Files.h"
#include "foundation/resources/Res.h"

namespace Games {

/// Without the catalogue nothing is found by its name: what this popup shows is taken from where it ships.
static void TakeContent() {
    if (Res::Assets->Has("load_error_popup_texts")) return;
    Engine::Sprites::LoadAtlas("atlases/interface.json");
    if (auto text =
            Engine::Files::ReadShipped(Game::Localization->PreparePath("texts/load_error_popup_texts.json", true)))
        Game::Texts->Read(*text);
}

void LoadErrorPopup::Open() {
    TakeContent();
    auto* popup = CreateToOpen<LoadErrorPopup>("LoadErrorPopup");
    popup->SetTextFile("load_error_popup_texts");
    popup->LoadAndShow();
}

void LoadErrorPopup::Appear() {
    SetText("Title", "LoadErrorPopup_Title");
    SetText("Desc", "LoadErrorPopup_Desc");
    SetButton("BtnOk", "LoadErrorPopup_BtnOk");
    InformationPopup::Appear();
}

void LoadErrorPopup::OnButton(const std::string&) { Engine::App::Quit(); }

}  // namespace Games
