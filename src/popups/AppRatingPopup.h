#pragma once
#include "interface/popups/InformationPopups.h"

namespace Games {

class RaccoonPanel;

/// Asks for a rating.
class AppRatingPopup final : public InformationPopup {
public:
    static void Open(Engine::Call<void()> onClose = {});
    std::vector<std::string> GetIdsToLoad() override;
    void Appear() override;
    void Disappear() override;
    void Clear() override;

private:
    RaccoonPanel* raccoon = nullptr;
    void OnButton(const std::string& name) override;
};

}  // namespace Games
