#include "devtools/ShowcasePopup.h"
#include "interface/effects/LoadingIconSprite.h"

namespace Games {

void ShowcasePopup::Open(Engine::Call<void()> onClose) {
    auto* popup = CreateToOpen<ShowcasePopup>("ShowcasePopup");
    popup->callback = std::move(onClose);
    popup->LoadAndShow();
}

void ShowcasePopup::CreateSceneObject() {
    InformationPopup::CreateSceneObject();
    Engine::SceneObject* bar = SceneObject()->Need("ProgressBar");
    const float width = bar->GetRect()->GetWidth();
    fill.emplace(bar->Need("Fill"));
    for (std::size_t i = 0; i < gifts.size(); i++) {
        Gift& gift = gifts[i];
        gift.Init("ShowcaseGift", bar);
        gift.SetPosition({width * (float(i + 1) / float(gifts.size()) - .5f), 0});
        gift.OnClickListeners.Add([&gift] {
            gift.Taken = true;
            gift.CheckVisibility();
        });
    }
    sectors.OnChange.Subscribe(&sectorChange);
    sectors.CreateSceneObject(SceneObject()->Need("SectorsBar"));
}

void ShowcasePopup::OnSector(int place) {
    fill->SetProgress(float(place) / float(gifts.size()));
    for (int i = 0; Gift & gift : gifts) {
        gift.Reached = place > i++;
        gift.CheckVisibility();
    }
}

void ShowcasePopup::Appear() {
    for (Gift& gift : gifts) gift.Taken = false;
    sectors.SetProgress(0);
    OnSector(0);
    SceneObject()->Need<YarButton>("Grey")->SetFakeDisabled(true);
    SceneObject()->Need<YarButton>("GreyByRed")->SetFakeDisabled(true);
    InformationPopup::Appear();
}
void ShowcasePopup::OnAppearComplete() {
    InformationPopup::OnAppearComplete();
    sectors.Yoyo(4);
    spinner = LoadingIcon::CreateSprite();
    spinner->SetLayer(Engine::SortingLayer::Interfaces)->SetOrderInLayer(1)->SetSize(120);
    spinner->Show(SceneObject()->Need("Spinner"), {}, .5f);
}
void ShowcasePopup::Clear() {
    sectors.Stop();
    if (spinner) std::exchange(spinner, nullptr)->Kill();
    InformationPopup::Clear();
}

}  // namespace Games
