#pragma once
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"
#include "foundation/utils/Publisher.h"
#include <vector>

namespace Games {

/// What a sector is worth.
enum class SectorsBarValuesMode {
    TransformChildsNames,  // the number in its name
    ChildIndex             // its place, from 0
};

/// A strip of sectors, each with a value, and an arrow that swings along it. Finds them in "Area/Sectors" and
/// "Area/Arrow".
class SectorsBar {
public:
    /// With the value under the arrow.
    Publisher<int> OnChange;

    explicit SectorsBar(SectorsBarValuesMode valuesMode = SectorsBarValuesMode::TransformChildsNames)
        : valuesMode(valuesMode) {}
    SectorsBar(const SectorsBar&) = delete;
    ~SectorsBar() { Stop(); }
    void CreateSceneObject(Engine::SceneObject* bar);
    /// 0 is the left end, 1 the right one. Ends a swing.
    void SetProgress(float to);
    void SetProgressWithoutStop(float to);
    int GetValue(float progress) const;
    int CurrentValue() const { return currentValue; }
    /// From where the arrow stands to the right end, and then to and fro: a sweep takes the duration.
    void Yoyo(float duration);
    void Stop();
    bool Swings() const { return tween; }

private:
    struct Sector {
        float width;
        int value;
    };
    void OnYoyoToEnd();
    SectorsBarValuesMode valuesMode;
    std::vector<Sector> sectors;
    Engine::Ref<Engine::SceneObject> arrow;
    float sectorsWidth = 0, currentProgress = 0, yoyoDuration = 1;
    int currentValue = 0;
    OwnTween tween;
};

}  // namespace Games
