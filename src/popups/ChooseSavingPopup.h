#pragma once
#include "interface/popups/InformationPopups.h"
#include <array>
#include <string>

namespace Games {

class GameState;

enum class ChooseSavingType { Local, Server };
struct ChooseSavingData {
    ChooseSavingType Type = ChooseSavingType::Local;
    const GameState* State = nullptr;
    Engine::Call<void()> OnChoose;
    std::string DebugMessage;
};

/// Lets the player choose between two saves. It closes only through a choice, or when it can't be shown.
class ChooseSavingPopup final : public InformationPopup {
public:
    static ChooseSavingPopup* Open(
        ChooseSavingData first, ChooseSavingData second, Engine::Call<void()> onNotShown = {});
    void Appear() override;
    void Disappear() override { OnDisappearComplete(); }
    void OnBlackScreenClick() override;
    void Clear() override;

private:
    static constexpr int none = -1;
    Engine::SceneObject* Item(int index) const;
    void Show(int index);
    void Select(int index);
    void OnButton(const std::string& name) override;

    std::array<ChooseSavingData, 2> data;
    int selected = none;
};

}  // namespace Games
