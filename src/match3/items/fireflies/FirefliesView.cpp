#include "match3/items/fireflies/FirefliesView.h"
#include "engine/Random.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/fireflies/FieldFireflies.h"
#include "match3/items/fireflies/FireflyView.h"

namespace Games {

void FirefliesView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    parts = {SceneObject->Find("Swf"), SceneObject->Find("PlaceToSpawnBugs"), SceneObject->Find("OverlaySwf")};
    overlay.emplace(parts[2]);
    for (int i = 0; i < PlacesCount; i++) {
        places[i] = parts[1]->GetChild(i);
        shadows[i].Init(places[i]->Find("Shadow"), i + 1);
    }
}

void FirefliesView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    M3View::Draw(parent, position);
    for (Engine::SceneObject* part : parts) part->GetTransform().SetLocalScale(1);
    SetAnim("m3_firefly_busket_tap");
    overlay->Stop();
    overlay->SetFrame(0);
    SetDepth(ViewDepth::Blocks);
}

void FirefliesView::ShowBugs(int count, int color) {
    for (int i = std::min(count, PlacesCount); i-- > 0;) {
        auto* bug = M3View::Create<FireflyView>(ViewType::M3FireflyView);
        bug->Color = color;
        bug->Place = i;
        bug->Draw(places[i], {});
        bug->SetDepth(Depth());
        bug->SetAlpha(Alpha());
        bugs.push_back(bug);
        shadows[i].SetColor(color);
    }
}

/// How long the one at that place in a row of fireflies waits for its turn.
static float Stagger(const FieldSettings& settings, int index, int count) {
    const float part = EaseFunctions::Calculate(settings.FireflyHitOrTapAnimDelayEase, float(index + 1) / float(count));
    return settings.FireflyHitOrTapAnimDelay * float(count - 1) * part;
}

void FirefliesView::SwitchColor(int color) {
    ListUtils::Shuffle(bugs);
    for (int i = 0; i < int(bugs.size()); i++) {
        const float delay = Stagger(Field->Settings, i, int(bugs.size()));
        bugs[i]->SwitchColor(Field, color, delay);
        shadows[bugs[i]->Place].SwitchColor(Field, color, delay);
    }
}

void FirefliesView::PlayTapEffect() {
    if (std::exchange(lockTapAnim, true)) return;
    Play([this] { lockTapAnim = false; });
    overlay->Play();
    ListUtils::Shuffle(bugs);
    for (int i = 0; i < int(bugs.size()); i++)
        bugs[i]->PlayTapEffect(Field, Stagger(Field->Settings, i, int(bugs.size())));
}

void FirefliesView::CollectRandomBug() {
    if (bugs.empty()) return;
    const auto found = bugs.begin() + Engine::Random::Range(0, int(bugs.size()));
    FireflyView* bug = *found;
    bugs.erase(found);
    shadows[bug->Place].PlayHideEffect(Field);
    Field->Fireflies->FlyToTaskAndDie(bug);
}

void FirefliesView::PlayHitEffect() {
    const FieldSettings& settings = Field->Settings;
    lockTapAnim = true;
    SetDepth(ViewDepth::Blocks + 1);
    hitTween.Reset();
    for (Engine::SceneObject* part : parts) {
        part->GetTransform().SetLocalScale(1);
        hitTween->Scale(part, 0.f, settings.FireflyBasketDestroyDuration)
            .SetEase(settings.FireflyBasketDestroyEase)
            .SetDelay(settings.FireflyBasketDestroyDelay);
    }
    hitTween->DoAfter(settings.FireflyBasketDestroyParticlesDelay, {this, &FirefliesView::PlayHitParticles});
}

void FirefliesView::PlayHitParticles() {
    Field->View->PlayParticles(
        "m3_firefly_basket_hit_particles", PosGlobal() + Engine::Vec3(Cell::SizeHalf, -Cell::SizeHalf, 0));
}

void FirefliesView::ApplyDepth(int to) {
    SwfView::ApplyDepth(to);
    overlay->SetSortingOrder(to);
    for (auto& shadow : shadows) shadow.SetDepth(to);
    for (FireflyView* bug : bugs) bug->SetDepth(to);
}

void FirefliesView::SetAlpha(float to) {
    SwfView::SetAlpha(to);
    if (!overlay) return;
    overlay->GetClip()->SetAlpha(to);
    for (auto& shadow : shadows) shadow.SetAlpha(to);
    for (FireflyView* bug : bugs) bug->SetAlpha(to);
}

void FirefliesView::Clear() {
    for (FireflyView* bug : bugs) bug->Kill();
    bugs.clear();
    for (auto& shadow : shadows) shadow.Clear();
    hitTween.Kill();
    if (overlay) overlay->Stop();
    lockTapAnim = false;
    Field = nullptr;
    SwfView::Clear();
}

}  // namespace Games
