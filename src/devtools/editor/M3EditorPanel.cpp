/*
 * Lays controls into a scroll view in rows, from left to right, and starts a new row when the next
 * control would pass the right edge. The public Add methods get their control from Add, which
 * places it at next and moves next on, and then give it its text, look or listener.
 * CreateSceneObject has to run first, since it finds the scroll view, and Clear empties it before
 * another filling.
 */
#include "devtools/editor/M3EditorPanel.h"
#include "engine/Templates.h"
#include "engine/Text.h"

namespace Games {

void M3EditorPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    scroll = SceneObject()->GetBelow<Engine::ScrollView>();
}

void M3EditorPanel::Clear() {
    // This relies on Destroy taking the child out of its parent at once; otherwise the loop would
    // not end.
    Engine::SceneObject* content = scroll->GetContent();
    while (content->GetChildCount()) content->GetChild(0)->Destroy();
    next = {};
    rowHeight = 0;
}

// Calling it twice leaves no empty row, as next.x is already 0 the second time.
void M3EditorPanel::StartRow() {
    if (next.x > 0) next = {0, next.y + rowHeight + Space};
    rowHeight = 0;
}

Engine::SceneObject* M3EditorPanel::Add(std::string_view prefab, float width) {
    Engine::RectTransform& content = *scroll->GetContent()->GetRect();
    Engine::SceneObject* control = Engine::Templates::Instantiate(prefab, &content.GetObject());
    Engine::Vec2 size = control->GetRect()->GetSize();
    if (width > 0) size.x = width;
    // A control wider than the content stays at the left edge of its row instead of moving down
    // for ever.
    if (next.x + size.x > content.GetWidth()) StartRow();
    control->GetRect()->PlaceFromTopLeft(next, size);
    next.x += size.x + Space;
    rowHeight = std::max(rowHeight, size.y);
    content.SetHeight(next.y + rowHeight);
    control->Each<InteractiveObject>([this](InteractiveObject& target) { target.SetScrollRect(scroll.Get()); });
    return control;
}

void M3EditorPanel::AddText(std::string_view text, float width) { Add("M3EditorText", width)->Get<Engine::Text>()->SetText(text); }

YarButton* M3EditorPanel::AddButton(std::string_view caption, float width, Engine::Call<void()> click, bool on) {
    auto* button = Add("M3EditorButton", width)->Get<YarButton>();
    button->SetText(caption);
    if (on) button->SetTexture("btn_green");
    button->OnClickListeners.Add(std::move(click));
    return button;
}

YarButton* M3EditorPanel::AddIcon(std::string_view sprite, std::string_view mark, Engine::Call<void()> click, bool on, bool faint) {
    auto* button = Add("M3EditorIcon", 0)->Get<YarButton>();
    button->SetTexture(sprite);
    button->SetText(mark);
    if (faint) button->GetImage()->SetAlpha(.4f);
    button->GetObject().Find("Selected")->SetActive(on);
    button->OnClickListeners.Add(std::move(click));
    return button;
}

void M3EditorPanel::AddNumber(std::string_view caption, int value, int min, int max, Engine::Call<void(int)> change) {
    Engine::SceneObject* object = Add("M3EditorNumber", 0);
    object->Find("Caption")->Get<Engine::Text>()->SetText(caption);
    auto* number = object->Get<NumberField>();
    // The value is set before the listener is added, so the first filling doesn't count as a
    // change.
    number->Set(value, min, max);
    number->OnChangeListeners.Add(std::move(change));
}

InputField* M3EditorPanel::AddField(std::string_view text, float width) {
    auto* field = Add("M3EditorField", width)->Get<InputField>();
    field->SetText(text);
    return field;
}

}  // namespace Games
