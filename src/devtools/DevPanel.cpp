/*
 * Lays out a panel's controls from left to right and wraps them into rows. The place for the next
 * control is kept in next; Add moves it on by the control's width and a gap, and StartRow takes it
 * to the row below. The other adding methods go through Add and then fill in what the prefab
 * holds. CreateSceneObject has to run first, since it finds the scroll view they build in.
 */
#include "devtools/DevPanel.h"
#include "engine/Templates.h"
#include "engine/Text.h"

namespace Games {

void DevPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    scroll = SceneObject()->GetBelow<Engine::ScrollView>();
}

void DevPanel::Clear() {
    // Takes the first child until none is left, so it relies on Destroy taking the child out at
    // once.
    Engine::SceneObject* content = scroll->GetContent();
    while (content->GetChildCount()) content->GetChild(0)->Destroy();
    next = {};
    rowHeight = 0;
}

void DevPanel::StartRow() {
    // A row that is still empty is used as it is, so a second call leaves no gap.
    if (next.x > 0) next = {0, next.y + rowHeight + space};
    rowHeight = 0;
}

Engine::SceneObject* DevPanel::Add(std::string_view prefab, float width) {
    Engine::RectTransform& content = *scroll->GetContent()->GetRect();
    Engine::SceneObject* control = Engine::Templates::Instantiate(prefab, &content.GetObject());
    Engine::Vec2 size = control->GetRect()->GetSize();
    // A width of 0 keeps the prefab's own.
    if (width > 0) size.x = width;
    // In a content 300 wide, a control of 100 at x 206 would end at 306, so it wraps. One wider
    // than the whole content stays at x 0.
    if (next.x + size.x > content.GetWidth()) StartRow();
    control->GetRect()->PlaceFromTopLeft(next, size);
    next.x += size.x + space;
    rowHeight = std::max(rowHeight, size.y);
    content.SetHeight(next.y + rowHeight);
    control->Each<InteractiveObject>([this](InteractiveObject& target) { target.SetScrollRect(scroll.Get()); });
    return control;
}

Engine::Text* DevPanel::AddText(std::string_view text, float width) {
    auto* added = Add("DevText", width)->Get<Engine::Text>();
    added->SetText(text);
    return added;
}

YarButton* DevPanel::AddButton(std::string_view caption, float width, Engine::Call<void()> click, bool on) {
    auto* button = Add("DevButton", width)->Get<YarButton>();
    button->SetText(caption);
    if (on) button->SetTexture("btn_green");
    button->OnClickListeners.Add(std::move(click));
    return button;
}

YarButton* DevPanel::AddIcon(
    std::string_view sprite, std::string_view mark, Engine::Call<void()> click, bool on, bool faint) {
    auto* button = Add("DevIcon", 0)->Get<YarButton>();
    button->SetTexture(sprite);
    button->SetText(mark);
    if (faint) button->GetImage()->SetAlpha(.4f);
    button->GetObject().Need("Selected")->SetActive(on);
    button->OnClickListeners.Add(std::move(click));
    return button;
}

void DevPanel::AddNumber(
    std::string_view caption, int value, int min, int max, Engine::Call<void(int)> change, int step) {
    // Up to 10 bytes of caption fit the least width, as 13.6 * 10 + 202 = 338; 20 bytes need 474.
    const float longCaption = 13.6f * float(caption.size()) + 202;
    Engine::SceneObject* object = Add("DevNumber", std::max(338.f, longCaption));
    object->Need<Engine::Text>("Caption")->SetText(caption);
    auto* number = object->Get<NumberField>();
    number->Set(value, min, max);
    number->Step = step;
    // Added after Set, so that the first value can't call it.
    number->OnChangeListeners.Add(std::move(change));
}

InputField* DevPanel::AddField(std::string_view text, float width) {
    auto* field = Add("DevField", width)->Get<InputField>();
    field->SetText(text);
    return field;
}

}  // namespace Games
