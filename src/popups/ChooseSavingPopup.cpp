#include "popups/ChooseSavingPopup.h"
#include "core/Game.h"
#include "core/LocalizationNumbers.h"
#include "core/ServerTime.h"
#include "core/TextsManager.h"
#include "core/state/GameState.h"
#include "engine/Log.h"
#include "foundation/display/GameObjectUtils.h"

namespace Games {

ChooseSavingPopup* ChooseSavingPopup::Open(
    ChooseSavingData first, ChooseSavingData second, Engine::Call<void()> onNotShown) {
    auto* popup = CreateToOpen<ChooseSavingPopup>("ChooseSavingPopup");
    popup->data = {std::move(first), std::move(second)};
    popup->callback = std::move(onNotShown);
    popup->SetTextFile("choose_saving_popup_texts");
    popup->LoadAndShow();
    return popup;
}

void ChooseSavingPopup::Appear() {
    SetText("Title", "ChooseSavingPopup_Title");
    SetText("Desc", "ChooseSavingPopup_Desc");
    SetButton("BtnOk", "ChooseSavingPopup_BtnOk");
    Show(0);
    Show(1);
    Select(none);
    InformationPopup::Appear();
}

Engine::SceneObject* ChooseSavingPopup::Item(int index) const {
    return SceneObject()->Find("Item" + std::to_string(index + 1));
}

void ChooseSavingPopup::Show(int index) {
    const ChooseSavingData& choice = data[std::size_t(index)];
    const GameState& state = *choice.State;
    auto set = [item = Item(index)](std::string_view name, std::string_view text) {
        if (auto* field = GameObjectUtils::Find<Engine::Text>(item, name)) field->SetText(text);
    };
    std::string level = Game::Texts->Get("ChooseSavingPopup_ItemLevel", "[level]",
        LocalizationNumbers::ToStringLocalized(state.GetNumLevelsCompleted() + 1));
    std::string coins = "<sprite=2> " + LocalizationNumbers::ToStringLocalized(state.GetCoins());
    if (!choice.DebugMessage.empty())
        coins += Engine::Format("  <sprite=0> {0}\nv: {1} ({2})", state.GetLives(), state.Version, choice.DebugMessage);
    set("Title", Game::Texts->Get(Engine::Format("ChooseSavingPopup_ItemTitle{0}", choice.Type)));
    set("DescLevel", level);
    set("DescCoins", coins);
    set("Time", ServerTime::UnixToLocalStr(state.Time));
    Engine::SceneObject *time = Item(index)->Need("Time"), *title = Item(index)->Need("Title");
    if (const bool hasTime = state.Time > 0; time->IsActive() != hasTime) {
        time->SetActive(hasTime);
        const float closer = hasTime ? 15 : -15;  // to the level below
        title->GetTransform().SetLocalPosition(title->GetTransform().GetLocalPosition().XY() + Engine::Vec2(0, closer));
    }
}

void ChooseSavingPopup::Select(int index) {
    selected = index;
    for (int i : {0, 1})
        if (auto* mark = GameObjectUtils::Find(Item(i), "Mark")) mark->SetActive(i == selected);
    if (auto* button = GameObjectUtils::Find<YarButton>(SceneObject(), "BtnOk")) button->SetDisabled(selected == none);
}

void ChooseSavingPopup::OnButton(const std::string& name) {
    if (name != "BtnOk") {
        int index = name == "Item1" ? 0 : 1;
        return Select(index == selected ? none : index);
    }
    if (selected == none) return Engine::Log::Error("No saving selected");
    Hide(data[std::size_t(selected)].OnChoose);
}

void ChooseSavingPopup::OnBlackScreenClick() {
    if (Phase() == PopupPhase::Loading) InformationPopup::OnBlackScreenClick();
}

void ChooseSavingPopup::Clear() {
    data = {};
    InformationPopup::Clear();
}

}  // namespace Games
