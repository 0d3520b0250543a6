#include "interface/tooltips/TooltipView.h"
#include "core/Game.h"
#include "engine/Templates.h"
#include "interface/InterfacesManager.h"
#include "interface/MobileAdaptationScreen.h"

namespace Games {

void TooltipView::Show() {
    showing = true;
    if (sceneObject) sceneObject->SetActive(true);
    else CreateSceneObject();
    if (side == TooltipSide::Auto) side = GetSide(offset);
    Fill();
    UpdateView();
    tween.Reset();
    tween->Scale(background.Get(), .7f, 1, AppearDuration).SetEase(EaseType::BackOut);
}

void TooltipView::Hide() {
    showing = false;
    if (sceneObject) sceneObject->SetActive(false);
}

void TooltipView::CreateSceneObject() {
    sceneObject = Engine::Templates::Instantiate(prefabName, &Game::Interfaces->CanvasTooltips()->GetObject());
    sceneObject->SetName(prefabName);
    background = sceneObject->Need<Engine::Image>("Bg");
    arrow = background->GetObject().Find("Arrow");
}

void TooltipView::UpdateView() {
    if (arrow) arrow->SetActive(arrowVisible);
    if (!target) return;
    const Engine::Vec2 at = GetPosition();
    sceneObject->GetTransform().SetLocalPosition(Engine::Vec3(at, 0));
    if (arrow && arrowVisible) PointArrow(GameCoords::WorldToCanvas(target->GetTransform().GetPosition().XY()) - at);
}

void TooltipView::PointArrow(Engine::Vec2 target) {
    constexpr float Corner = 60;
    const float inset = side == TooltipSide::Top ? 10 : 5;  // below the picture lies its shadow
    const Engine::Vec2 half = background->GetObject().GetRect()->GetSize() / 2;
    const bool beside = side == TooltipSide::Left || side == TooltipSide::Right;
    auto along = [](float to, float most) { return std::clamp(to, -std::max(0.f, most), std::max(0.f, most)); };
    Engine::Vec2 place = beside ? Engine::Vec2(half.x - inset, along(target.y, half.y - Corner))
                                : Engine::Vec2(along(target.x, half.x - Corner), half.y - inset);
    if (side == TooltipSide::Right) place.x = -place.x;
    if (side == TooltipSide::Top) place.y = -place.y;
    // The picture points down.
    const float turn = side == TooltipSide::Top ? 0
        : side == TooltipSide::Left             ? 90
        : side == TooltipSide::Right            ? -90
                                                : 180;
    arrow->GetTransform().SetLocalPosition(Engine::Vec3(place, 0));
    arrow->GetTransform().SetLocalRotation(turn);
}

TooltipSide TooltipView::GetSide(Engine::Vec2 offset) {
    const float height = std::abs(offset.y);
    if (height <= offset.x) return TooltipSide::Right;
    if (height < -offset.x) return TooltipSide::Left;
    return offset.y < 0 ? TooltipSide::Bottom : TooltipSide::Top;
}

Engine::Vec2 TooltipView::GetPosition() const {
    const Engine::Vec2 half = background->GetObject().GetRect()->GetSize() / 2;
    Engine::Vec2 at = GameCoords::WorldToCanvas(target->GetTransform().GetPosition().XY()) + offset;
    switch (side) {
        case TooltipSide::Left:
            at.x -= half.x;
            break;
        case TooltipSide::Right:
            at.x += half.x;
            break;
        case TooltipSide::Top:
            at.y += half.y;
            break;
        default:
            at.y -= half.y;
            break;
    }
    // Beside an element at the screen's edge it moves in.
    const float most = std::max(0.f, MobileAdaptationScreen::Canvas()->GetSize().x / 2 - half.x - screenMargin);
    at.x = std::clamp(at.x, -most, most);
    return at;
}

void RewardTooltipView::Fill() {
    static constexpr float Step = 150, Padding = 50, Width = 640;
    auto* text = background->GetObject().Need<Engine::Text>("Text");
    text->SetText(this->text);
    const Engine::Vec2 written = this->text.empty() ? Engine::Vec2() : text->GetPreferredSize(Width);
    const float width = std::max(written.x, Step * float(items.size())) + Padding * 2;
    const float height = written.y + (items.empty() ? 0 : Step) + Padding + (this->text.empty() ? 0 : 10);
    background->GetObject().GetRect()->SetSize({width, height});
    text->GetObject().GetRect()->SetSize(written + Engine::Vec2(4, 4));
    text->GetObject().GetRect()->SetAnchoredPosition({0, -Padding / 2 - written.y / 2});
    for (std::size_t i = 0; i < items.size(); i++) {
        const Engine::Ref<Engine::SceneObject> item = views.emplace_back(
            Engine::Templates::Instantiate("RewardTooltipItem", background->GetObject().Find("Items")));
        item->Need<Engine::Image>("Icon")->SetSprite(items[i].Icon);
        item->Need<Engine::Text>("Count")->SetText(items[i].Text);
        item->GetTransform().SetLocalPosition({Step * (float(i) - float(items.size() - 1) / 2), 0, 0});
    }
}
void RewardTooltipView::Hide() {
    TooltipView::Hide();
    for (auto& view : std::exchange(views, {}))
        if (view) view->Destroy();
}

void TextTooltipView::Fill() {
    static constexpr float Padding = 90;
    auto* text = background->GetObject().Need<Engine::Text>("Text");
    text->SetText(this->text);
    Engine::RectTransform* rect = background->GetObject().GetRect();
    rect->SetSize({text->GetPreferredSize().x + Padding, rect->GetSize().y});
}

}  // namespace Games
