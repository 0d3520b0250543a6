#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/M3View.h"
#include <array>

namespace Games {

struct FieldSettings;

/// The shadows of two views that fly together: the higher they fly, the farther off and the darker.
class M3BonusesUnionEffectShadows final : public M3View {
public:
    void SetSprites(std::string_view first, std::string_view second);
    void Start(
        const FieldSettings& settings, Engine::Transform* common, Engine::Transform* first, Engine::Transform* second);

    void Clear() override;
    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;

private:
    struct Shadow {
        Engine::Ref<Engine::SpriteRenderer> sprite;
        Engine::Transform* target = nullptr;
    };
    void Update();

    const FieldSettings* settings = nullptr;
    Engine::Transform* target = nullptr;
    std::array<Shadow, 2> shadows;
    OwnTween tween{YarTweenGroup::Match3};
};

/// Two bonuses that circle each other. It owns their views but for one.
class M3BonusesUnionEffect final : public M3View {
public:
    static M3BonusesUnionEffect* Create() { return M3View::Create<M3BonusesUnionEffect>(ViewType::M3BonusesUnion); }

    /// The left one is in front.
    void SetViews(M3View* left, M3View* right);
    void SetViewDoNotKill(M3View* view) { keptView = view; }
    void SetShadows(std::string_view left, std::string_view right) { shadows->SetSprites(left, right); }
    /// Takes both to their places side by side.
    void Prepare(const FieldSettings& settings, float duration);
    /// Lets them circle for that long at least.
    void TryStartRotate(float totalDuration);

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void ApplyDepth(int depth) override;

private:
    void MoveAside(float duration);
    void UpdateRotatingDuration(float total);
    void Rotate();
    void Swap();

    const FieldSettings* settings = nullptr;
    M3View *left = nullptr, *right = nullptr, *keptView = nullptr;
    M3BonusesUnionEffectShadows* shadows = nullptr;
    OwnTween tween{YarTweenGroup::Match3};
    bool rotating = false;
    float rotatingDuration = 0;  // of half a turn
};

}  // namespace Games
