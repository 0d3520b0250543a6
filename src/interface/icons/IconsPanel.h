#pragma once
#include "foundation/tweens/OwnTween.h"
#include "foundation/utils/Publisher.h"
#include "interface/icons/Icon.h"
#include "interface/icons/IconController.h"
#include "interface/panels/Panel.h"
#include <memory>

namespace Games {

/// The column of icons at one side of the home screen. Its template is the place of the first; the others stand below.
class IconsPanel final : public Panel {
public:
    static constexpr std::size_t ShowedCount = 4;
    IconsPanel(std::string_view prefabName, IconLocation side);
    ~IconsPanel() override;

    void Appear(float duration) override;
    void SetMouseListening(bool on) override;
    void Disappear(float duration) override;
    void OnDisappearComplete() override;

private:
    void Listen(bool on);
    void OnIconsChange();
    void OnIconRemove(IconController* controller);
    void Refresh();
    float HiddenX() const;

    const IconLocation side;
    std::vector<std::unique_ptr<Icon>> icons;  // also those that are leaving
    OwnTween refreshTween;
    Subscriber<> onChange{{this, &IconsPanel::OnIconsChange}};
    Subscriber<IconController*> onRemove{{this, &IconsPanel::OnIconRemove}};
};

}  // namespace Games
