#pragma once
#include "engine/Text.h"
#include "foundation/tweens/OwnTween.h"
#include <string>
#include <string_view>

namespace Games {

/// Shows a whole number in a text and counts to a new one, with a sound.
class TmpCounterEffect {
public:
    static constexpr float Duration = .3f;
    static constexpr std::string_view Sound = "count_score_sound";

    TmpCounterEffect() = default;
    TmpCounterEffect(const TmpCounterEffect&) = delete;
    virtual ~TmpCounterEffect() = default;

    void Init(Engine::Text* text);
    /// At once, ending a change that runs; one that leads to this number anyway goes on.
    void SetCount(int count);
    void ChangeCount(int count);
    /// Changes to what a balance shows. One that is credited and hidden in the same moment stays as it is, silently.
    void Follow(int count) { count == this->count ? SetCount(count) : ChangeCount(count); }
    void SetText(std::string_view text);
    void ActivateSound() { soundEnabled = true; }
    void DeactivateSound() { soundEnabled = false; }
    float CalcCount(float progress) const;
    int GetCount() const { return count; }
    const Engine::Text* View() const { return tmp.Get(); }

protected:
    virtual std::string GetCounterText() const;
    int count = 0;

private:
    void ShowCount(int count);
    void UpdateCount(float progress);
    void OnChangeComplete();

    Engine::Ref<Engine::Text> tmp;
    OwnTween tween;
    int countFrom = 0, countTo = 0;
    bool soundEnabled = true;
};

/// The number and its limit in a pattern: "[num]/[limit]".
class TmpLimitedCounterEffect : public TmpCounterEffect {
public:
    void Init(Engine::Text* text, std::string_view textPattern);
    /// Shown with the next count.
    void SetLimit(int value) { limit = value; }

protected:
    std::string GetCounterText() const override;

private:
    int limit = 0;
    std::string counterPattern;
};

}  // namespace Games
