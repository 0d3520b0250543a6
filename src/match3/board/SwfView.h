/*
 * Offers ways to play a clip on the view's player. The PlayAnim variants load the clip with
 * SetAnim and start it in one call, while Play and PlayReverse go on with the clip already loaded.
 * All of them use Anim unchecked, so the scene object must have been created or inserted first.
 */
#pragma once
#include "foundation/clips/AnimSwf.h"
#include "match3/board/M3View.h"
#include <optional>

namespace Games {

/// A view of one clip: the template's child "Swf".
class SwfView : public M3View {
public:
    /// The player; there from the first draw on.
    std::optional<AnimSwf> Anim;

    /// Shows the clip's first frame.
    void SetAnim(std::string_view clip) { SetAnim(Engine::Clip::Find(clip)); }
    void SetAnim(const Engine::Clip* clip);
    /// Shows its last frame.
    void SetAnimReverse(std::string_view clip);
    void Play(Engine::Call<void()> onComplete = {}) { Anim->Play(std::move(onComplete)); }
    void Play(float duration, Engine::Call<void()> onComplete = {}) { Anim->Play(duration, std::move(onComplete)); }
    void PlayReverse(Engine::Call<void()> onComplete = {}) { Anim->PlayReverse(std::move(onComplete)); }
    // Clip may be a name or a clip pointer; the type picks the overload of SetAnim.
    template <class Clip> void PlayAnim(Clip clip, Engine::Call<void()> onComplete = {}) {
        SetAnim(clip);
        Play(std::move(onComplete));
    }
    template <class Clip> void PlayAnim(Clip clip, float duration, Engine::Call<void()> onComplete = {}) {
        SetAnim(clip);
        Play(duration, std::move(onComplete));
    }
    // Takes no callback, as a loop has no end to report.
    template <class Clip> void PlayAnimInfin(Clip clip) {
        SetAnim(clip);
        Anim->PlayLoop();
    }
    template <class Clip> void PlayAnimWithFps(Clip clip, int fps, Engine::Call<void()> onComplete = {}) {
        SetAnim(clip);
        // After SetAnim, which sets the rate to 0; the other way round the given fps would be
        // lost.
        Anim->SetFps(float(fps));
        Play(std::move(onComplete));
    }
    Engine::ClipRenderer* Clip() const { return clip; }

    void Clear() override;
    void CreateSceneObject() override;
    void InsertInfo(Engine::SceneObject* object) override;
    void ApplyDepth(int depth) override;
    void ApplyLayer(Engine::SortingLayer layer) override;
    void SetMasked(bool masked) override;
    void SetAlpha(float alpha) override;
    void SetSpriteColor(Engine::Color color) override;

private:
    void FindParts();
    // The renderer that Anim plays on, kept for order, layer, mask, alpha and colour. Null until
    // FindParts has run.
    Engine::ClipRenderer* clip = nullptr;
};

}  // namespace Games
