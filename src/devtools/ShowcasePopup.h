#pragma once
#include "interface/bars/HorizontalFillBar.h"
#include "interface/bars/SectorsBar.h"
#include "interface/popups/InformationPopups.h"
#include "interface/popups/ProgressBarGiftIcon.h"
#include <array>
#include <optional>

namespace Games {

class LoadingIconSprite;

/// Pieces for popups that no popup of the game uses yet, alive and working together: the arrow swings along the strip,
/// the bar fills up to the sector under it, and gifts come up as the bar reaches them. A tap takes one.
class ShowcasePopup final : public InformationPopup {
public:
    static void Open(Engine::Call<void()> onClose = {});
    void CreateSceneObject() override;
    void Appear() override;
    void OnAppearComplete() override;
    void Clear() override;

private:
    class Gift final : public ProgressBarGiftIcon {
    public:
        void CheckVisibility() override { sceneObject->SetActive(Reached && !Taken); }
        bool Reached = false, Taken = false;
    };
    void OnSector(int place);

    SectorsBar sectors{SectorsBarValuesMode::ChildIndex};
    Subscriber<int> sectorChange{[this](int place) { OnSector(place); }};
    std::optional<HorizontalFillBar> fill;
    std::array<Gift, 3> gifts;
    LoadingIconSprite* spinner = nullptr;
};

}  // namespace Games
