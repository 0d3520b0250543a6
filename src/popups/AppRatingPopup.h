#pragma once
#include "interface/popups/InformationPopups.h"

namespace Games {

/// Asks for a rating.
class AppRatingPopup final : public InformationPopup {
public:
    static void Open(Engine::Call<void()> onClose = {});
    void Appear() override;

private:
    void OnButton(const std::string& name) override;
};

}  // namespace Games
