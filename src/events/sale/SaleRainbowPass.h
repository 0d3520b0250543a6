#pragma once
#include "engine/Async.h"
#include "events/YarEvent.h"
#include "events/sale/SaleSettings.h"
#include "events/sale/SaleStates.h"
#include "interface/icons/IconController.h"

namespace Games {

class SaleRainbowPass;

/// Its icon at the home screen's edge.
class SaleRainbowPassIconController final : public IconController {
public:
    explicit SaleRainbowPassIconController(SaleRainbowPass& sale)
        : IconController("SaleRainbowPassIcon", {IconLocation::Right, 1}), sale(sale) {}
    bool Enabled() override;
    void OnIconClick() override;
    std::int64_t EndTime() const override;

private:
    SaleRainbowPass& sale;
};

/// A row of offers that open one after another: some free, some for a video, some for coins or money. It ends early
/// when all that can be bought has been, and never while something is being paid for.
class SaleRainbowPass final : public YarEvent {
public:
    SaleRainbowPass(YarEventSharedId sid, const SaleSettings& settings, SaleStates& states)
        : YarEvent(sid, states), Settings(settings), States(states) {}
    const SaleSettings& Settings;
    SaleStates& States;

    /// Keeps the sale from ending while it lives. May outlast the sale.
    class Hold {
    public:
        explicit Hold(SaleRainbowPass& sale) : sid(sale.SharedId) { sale.holds++; }
        Hold(const Hold&) = delete;
        ~Hold();

    private:
        const YarEventSharedId sid;
    };
    /// True when it was paid and credited. May outlast the sale.
    Engine::Async<bool> BuySlot(const SaleSlotSettings& slot);
    void OpenPopup();

    float GetProgress() const override;
    void TryComplete() override;
    void TrackStart(std::int64_t time) override;
    bool TryOpenPopup() override;

private:
    SaleRainbowPassIconController iconController{*this};
    int holds = 0;
};

}  // namespace Games
