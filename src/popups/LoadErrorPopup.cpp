#include "popups/LoadErrorPopup.h"
#include "engine/App.h"

namespace Games {

void LoadErrorPopup::Open()
{
    auto* popup = CreateToOpen<LoadErrorPopup>("LoadErrorPopup");
    popup->SetTextFile("load_error_popup_texts");
    popup->LoadAndShow();
}

void LoadErrorPopup::Appear()
{
    SetText("Title", "LoadErrorPopup_Title");
    SetText("Desc", "LoadErrorPopup_Desc");
    SetButton("BtnOk", "LoadErrorPopup_BtnOk");
    InformationPopup::Appear();
}

void LoadErrorPopup::OnButton(const std::string&) { Engine::App::Quit(); }

}  // namespace Games
