#pragma once
#include "interface/popups/InformationPopups.h"

namespace Games {

class Reward;
class RewardItem;

/// Says that something was bought, or wasn't.
class PurchasePopup final : public InformationPopup {
public:
    Engine::Call<void()> OnClose;
    std::string DescId;
    /// To be shown as bought; may be none. Its pictures may fly home when the popup closes.
    void SetBought(const Reward* reward, bool fliesHome);
    void Appear() override;
    void Disappear() override;
    void Clear() override;
    void OnAppearComplete() override;
    void OnBlackScreenClick() override;

private:
    const Reward* bought = nullptr;
    bool fliesHome = false;
    std::vector<const RewardItem*> items;
    std::vector<Engine::SceneObject*> pictures;  // of the items
};

/// Opens it, at most one at a time.
class PurchasePopupController {
public:
    /// The callback comes once it has closed. `whyNot` ends the id of the text when nothing was bought.
    static void Open(bool success, Engine::Call<void()> callback = {}, const Reward* bought = nullptr,
        bool fliesHome = false, std::string_view whyNot = "_Desc");
    static void Close();
};

}  // namespace Games
