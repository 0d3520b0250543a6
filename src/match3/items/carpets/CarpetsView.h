#pragma once
#include "foundation/clips/AnimUnity.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/SpriteView.h"
#include "match3/board/SwfView.h"
#include "match3/items/carpets/CarpetsWaves.h"

namespace Engine {
class ParticleSystem;
class Text;
}  // namespace Engine

namespace Games {

class Field;

/// The boat in a pool, with the number of chips that are still wanted.
class CarpetsShipView final : public SwfView {
public:
    Games::Field* Field = nullptr;

    void SetColor(int color);
    void SetPower(int count);
    void PlaySwing();
    void PlayHit();
    void PlayDestroy();
    void PlayTapEffect();

    void Clear() override;
    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;
    void SetAlpha(float alpha) override;

private:
    void Stop();

    int color = 0;
    Engine::Ref<Engine::Text> text;
    std::optional<AnimUnity> textAnim;
    std::optional<AnimSwf> tapEffect;
    Engine::Ref<Engine::ClipRenderer> tapClip;
    OwnTween tapDelay{YarTweenGroup::Match3}, hit{YarTweenGroup::Match3};
    bool tapEffectLocked = false;
};

/// A pool: its tiles, waves and boat in one sorting group.
class CarpetsView : public SpriteView {
public:
    CarpetsShipView* Ship = nullptr;

    virtual void ShowWaves(const WaveSpawnerData& settings, ItemSize size);
    void ShowShip(Games::Field* field, Engine::Vec3 center, int color);
    virtual void SetCounterOnCenter(Engine::Vec3 center) {}
    /// Marks it as one of the chosen group. Only in the editor.
    virtual void ActivateEffect(bool show) {}
    /// Another cell of the pool.
    void AddTile(SpriteView* tile) { tiles.push_back(tile); }

    void Clear() override;
    void CreateSceneObject() override;
    void SetAlpha(float alpha) override;

private:
    std::vector<SpriteView*> tiles;
    CarpetsWaves waves;
};

/// In the level editor, where sparks mark the chosen group.
class CarpetsViewEditor final : public CarpetsView {
public:
    void ShowWaves(const WaveSpawnerData& settings, ItemSize size) override;
    void SetCounterOnCenter(Engine::Vec3 center) override;
    void ActivateEffect(bool show) override;

    void Clear() override;
    void CreateSceneObject() override;

private:
    Engine::Ref<Engine::ParticleSystem> effectSelected;
    Engine::Vec2 baseShapeSize;  // of a single cell
    float baseRate = 0;
};

}  // namespace Games
