#pragma once
#include "interface/buttons/BtnAds.h"
#include "interface/tasks/LevelTasksViews.h"
#include "popups/BtnPrestartBooster.h"

namespace Games {

/// The parts of the level-start popup's view.
class LevelStartPopupComponents : public Engine::Component {
public:
    Engine::Ref<Engine::Text> TitleTextField, TasksTextField, PrestartBoostersTextField;
    Engine::Ref<Engine::SceneObject> Stamps, TasksContainer, PrestartBoostersContainer, AdsContainer, BtnOkContainer;
    Engine::Ref<YarButton> BtnClose, BtnOk;
    Engine::Ref<Games::BtnAds> BtnAds;
    Engine::Ref<LevelTasksViews> TasksViews;
    std::vector<Engine::Ref<BtnPrestartBooster>> BtnPrestartBoosters;
    void Describe(Engine::Fields& f) override;
};

}  // namespace Games
