#pragma once
#include "engine/ScrollList.h"
#include "events/YarEventPopup.h"
#include "events/mini_event/PickingRubiesProgressBar.h"

namespace Games {

class PickingRubies;

/// What the popups of the collecting event share: its title and the current tier.
class PickingRubiesPopup : public YarEventPopup {
public:
    std::vector<std::string> GetIdsToLoad() override;
    void CreateSceneObject() override;
    void Appear() override;
    void Clear() override;

protected:
    void OpenFor(PickingRubies& event);
    PickingRubies* YarEvent() const { return GetEvent<PickingRubies>(); }

private:
    PickingRubiesProgressBar progressBar;
};

/// Tells of the event when it has begun.
class PickingRubiesInfoPopup final : public PickingRubiesPopup {
public:
    static void Open(PickingRubies& event);
    void Appear() override;
    /// The text for so many items, with the event's item in the grammar of the language.
    static std::string GetItemNumeral(int count, const PickingRubiesM3Settings& item);

private:
    void OnButton(const std::string& name) override;
    Engine::Ref<Engine::SceneObject> image;
    std::string imagePrefab;
    YarEffects imageEffects;  // it comes later than the popup's own
};

/// The whole ladder, the first tier at the bottom.
class PickingRubiesMainPopup final : public PickingRubiesPopup, public Engine::ScrollList::Source {
public:
    static void Open(PickingRubies& event);
    void CreateSceneObject() override;
    void Appear() override;

    int GetNumberOfCells() override;
    float GetCellViewSize(int index) override { return 196; }
    Engine::SceneObject* GetCellView(Engine::ScrollList& list, int index) override;

private:
    Engine::Ref<Engine::ScrollList> scroller;
};

/// One tier in the list.
class PickingRubiesMainPopupScrollerItem : public Engine::Component {
public:
    static constexpr std::string_view PrefabName = "PickingRubiesMainPopupReward";
    void Redraw(const PickingRubies& event, int tier, Engine::ScrollView* view);

    PickingRubiesMainPopupScrollerItem() = default;
    PickingRubiesMainPopupScrollerItem(const PickingRubiesMainPopupScrollerItem& o) : Component(o) {}

private:
    std::unique_ptr<PickingRubiesRewardView> rewardView;
};

}  // namespace Games
