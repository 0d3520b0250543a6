#pragma once
#include "engine/Async.h"
#include "engine/ScrollList.h"
#include "events/YarEventPopup.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/buttons/BtnAds.h"
#include "interface/effects/RewardTileCollectEffect.h"
#include <optional>

namespace Games {

class SaleRainbowPass;
struct SaleSlotSettings;

/// The offers that aren't bought yet. Only the first can be; the next one opens when it is gone.
class SaleRainbowPassPopup final : public YarEventPopup, public Engine::ScrollList::Source {
public:
    static constexpr float SlotHeight = 216, SlotHideDelay = 1, SlotHideDuration = .25f, ScrollDuration = .25f;
    static void Open(SaleRainbowPass& sale);

    void CreateSceneObject() override;
    void Appear() override;
    void OnAppearComplete() override;
    void Clear() override;

    int GetNumberOfCells() override { return Phase() >= PopupPhase::Open ? int(slots.size()) : 0; }
    float GetCellViewSize(int index) override;
    Engine::SceneObject* GetCellView(Engine::ScrollList& list, int index) override;

private:
    /// The frame ends below the last offer, and the popup stays in the screen's middle.
    void FitFrame();
    void OnAdChangeAvailable(bool ready);
    void OnStoreOpened(bool);
    void OnBuyClick(int index);
    Engine::Async<> Buy(int index);
    /// With all that the player is told about it. True when it was paid.
    Engine::Async<bool> Pay(SaleRainbowPass* sale, const SaleSlotSettings* slot);

    struct Slot {
        const SaleSlotSettings* settings;
        float height = 1;  // of its row: 0 once it is bought
        bool locked = false, taken = false;
        float scale = 1;  // shrinks to 0 before its row closes
    };
    std::vector<Slot> slots;
    Engine::Ref<Engine::ScrollList> scroller;
    int purchasing = -1;
    int opening = 0;          // tells a purchase whether it still is the same
    Engine::Source<> closed;  // what a purchase has opened over it
    MouseLocker input{"SaleRainbowPassPopup"};
    OwnTween slotTween;
    std::optional<RewardTileCollectEffect> tiles;
};

/// One offer: up to four rewards, the price's button, and a padlock while it can't be bought.
class SaleRainbowPassSlot : public Engine::Component {
public:
    static constexpr std::string_view PrefabName = "SaleRainbowPassSlot", UnlockSound = "raccoon_disappear_sound";
    static constexpr int NumColors = 7;        // offers go through those of the rainbow
    static constexpr float LockedScale = .8f;  // of the button with the price
    static constexpr float UnlockDuration = .55f, AppearDuration = .35f, AppearStep = .05f;

    void Redraw(const SaleSlotSettings& slot, bool locked, bool purchasing, Engine::ScrollView* view,
        Engine::Call<void()> onBuy);
    /// Only whether there is a video to play.
    void RedrawVideo(bool purchasing);
    void PlayAppear(float delay);
    /// The padlock jumps off.
    void PlayUnlock();

    SaleRainbowPassSlot() = default;
    SaleRainbowPassSlot(const SaleRainbowPassSlot& o) : Component(o) {}

protected:
    void Disabled() override { StopAnim(); }
    void Destroyed() override { StopAnim(); }

private:
    void StopAnim();
    OwnTween animTween;
    std::optional<Engine::Vec2> lockPlace;
};

}  // namespace Games
