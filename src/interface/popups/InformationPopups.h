#pragma once
#include "engine/Text.h"
#include "interface/buttons/YarButton.h"
#include "interface/popups/Popup.h"
#include "wealth/BoosterId.h"

namespace Games {

class BoosterSettings;

/// Base of the small popups that say something and close.
class InformationPopup : public Popup {
public:
    void SetMouseListening(bool on) override;
    void OnBlackScreenClick() override { Hide(std::exchange(callback, {})); }
    void OnKeyBackClick() override { OnBlackScreenClick(); }
    void Clear() override;

protected:
    void SetText(std::string_view name, std::string_view textId);
    void SetButton(std::string_view name, std::string_view textId);
    // Words that aren't a text of their own.
    void WriteText(std::string_view name, std::string_view text);
    void WriteButton(std::string_view name, std::string_view text);
    /// The frame hangs from its upper edge.
    void SetFrameHeight(float height);
    /// Heard while the popup is open.
    virtual void OnButton(const std::string& name) { OnBlackScreenClick(); }
    Engine::Call<void()> callback;

private:
    void OnClick(Engine::SceneObject* button) { OnButton(button->GetName()); }
};

/// What gems are for.
class InfographicPopup final : public InformationPopup {
public:
    static void Open(Engine::Call<void()> onClose = {});
    void Appear() override;
};

/// Asks whether the player means to quit.
class GameExitPopup final : public InformationPopup {
public:
    static void Open();
    void Appear() override;

private:
    void OnButton(const std::string& name) override;
};

/// Stands for a section of the home screen that isn't there yet.
class ComingSoonPopup final : public InformationPopup {
public:
    std::string TitleTextId;
    void Appear() override;
    void SetCallback(Engine::Call<void()> callback) { this->callback = std::move(callback); }
    void OnBlackScreenClick() override;
    Engine::Call<void()> OnBtnCloseClick;
};

/// Opens it, at most one at a time.
class ComingSoonPopupController {
public:
    ComingSoonPopupController() = default;
    ComingSoonPopupController(const ComingSoonPopupController&) = delete;
    void Open(std::string_view titleTextId, Engine::Call<void()> callback);
    void Close();
    void SetCallback(Engine::Call<void()> callback) { this->callback = std::move(callback); }
    bool Opened() const { return popup; }

private:
    ComingSoonPopup* popup = nullptr;
    Engine::Call<void()> callback;
};

/// Explains something that the player can use.
class AboutItemPopup : public InformationPopup {
public:
    void Reborn(std::string_view name) override;
    void Appear() override;

protected:
    void Open(std::string_view descId, std::string_view icon, Engine::Call<void()> callback);

private:
    std::string desc, icon;
};

/// A tool, when the player first gets it.
class AboutBoosterPopup final : public AboutItemPopup {
public:
    static void Open(BoosterId id, Engine::Call<void()> callback = {});
    void Disappear() override;

private:
    const BoosterSettings* settings = nullptr;
};

/// A booster that is chosen before a level.
class AboutPrestartBoosterPopup final : public AboutItemPopup {
public:
    static void Open(PrestartBoosterId id, Engine::Call<void()> callback = {});
};

}  // namespace Games
