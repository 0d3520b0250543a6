/*
 * Draws a line of smoke with its length in cells. Init measures the pieces as the scene has them,
 * for three cells. SetLength fits the pieces to a resting length, while Redraw slides the whole
 * line and cuts it at the limit; PlayEffect tweens Redraw alone and lets SetLength settle the
 * pieces at the end.
 */
#include "match3/items/dragons/DragonSmokeView.h"
#include "engine/SceneObject.h"

namespace Games {

void DragonSmokeView::Init(Engine::SceneObject* object) {
    line = object->Find("Line");
    limitX = object->Need("Limit")->GetTransform().GetLocalPosition().x;
    static constexpr const char* names[] = {"Start", "Mid", "End", "Single"};
    for (int i = 0; i < PiecesCount; i++) {
        Engine::SceneObject* piece = line->Need(names[i]);
        pieces[i].renderer = piece->Need<Engine::SpriteRenderer>();
        pieces[i].width = pieces[i].renderer->GetSize().x;
        pieces[i].x = piece->GetTransform().GetLocalPosition().x;
    }
    // The place at length zero: a line at 6 with a middle of 1.5 gives 1.5, and Redraw at length 3
    // brings back 6.
    lineX = line->GetTransform().GetLocalPosition().x - 3 * pieces[Mid].width;
}

void DragonSmokeView::SetLength(float to) {
    isSingle = to == 1;
    for (Piece& piece : pieces) piece.shownWidth = piece.width;
    Piece& middle = pieces[Mid];
    // Start and End take a cell each: length 5 leaves three middles, length 2 none.
    middle.shownWidth = middle.width * std::max(to - 2, 0.f);
    Engine::Transform& start = pieces[Start].renderer->GetTransform();
    // Keeps Start joined to the middle: at length 5 it moves two middle widths left, at 2 one
    // right.
    start.SetLocalPosition(
        Engine::Vec2(pieces[Start].x - (middle.shownWidth - middle.width), start.GetLocalPosition().y));
    Redraw(to);
    // Comes after Redraw, which switches the line on.
    line->SetActive(to >= 1);
}

void DragonSmokeView::Redraw(float to) {
    length = to;
    const float x = lineX + pieces[Mid].width * length;
    Engine::Transform& place = line->GetTransform();
    place.SetLocalPosition(Engine::Vec2(x, place.GetLocalPosition().y));
    line->SetActive(true);
    for (int i = 0; i < PiecesCount; i++) {
        Engine::SpriteRenderer* renderer = pieces[i].renderer;
        // A piece reaches from its place to the left.
        const float width = std::min(pieces[i].shownWidth, x + renderer->GetTransform().GetLocalPosition().x - limitX);
        // A piece 3 wide whose place is 2 past the limit is drawn 2 wide; one wholly behind it is
        // switched off.
        renderer->SetEnabled(IsUsed(i) && width > 0);
        if (width > 0) renderer->SetSize({width, renderer->GetSize().y});
    }
}

void DragonSmokeView::PlayEffect(int to, float duration, float delay) {
    const float target = float(to);
    // Read before Reset, which replaces the tween.
    const bool running = tween && tween->Active();
    tween.Reset([this, target] { SetLength(target); });
    auto redraw = [this](float value) { Redraw(value); };
    if (running) {
        // A hit during the effect goes on from the current length without a new stretch, in the
        // same total time.
        tween->FromTo(redraw, length, target, duration + delay);
        return;
    }
    // From 3 to 2 with an End of width 1, it first stretches to 3.1.
    const float jump = length + (target < length ? .1f : -.1f) * pieces[End].width;
    tween->FromTo(redraw, length, jump, duration * .2f).SetEase(EaseType::SineOut).SetDelay(delay);
    tween->FromTo(redraw, jump, target, duration * .8f).SetEase(EaseType::SineInOut).SetDelay(delay + duration * .2f);
}

void DragonSmokeView::SetDepth(int depth) {
    for (Piece& piece : pieces) piece.renderer->SetOrder(depth);
}

void DragonSmokeView::SetAlpha(float alpha) {
    for (Piece& piece : pieces)
        if (piece.renderer) piece.renderer->SetAlpha(alpha);
}

void DragonSmokeView::Stop() { tween.Kill(); }

}  // namespace Games
