#pragma once
#include "engine/Renderer.h"
#include "foundation/tweens/OwnTween.h"
#include "locations/Location.h"
#include "locations/M3Preload.h"
#include "locations/panels/GlintmereM3Panels.h"
#include "locations/panels/M3Shadow.h"
#include "match3/board/M3ResBridge.h"
#include "match3/rules/IM3Level.h"
#include "match3/rules/M3LocationData.h"
#include "wealth/rewards/Reward.h"
#include <memory>

namespace Games {

class Field;

/// Plays levels: owns the board and its background, and keeps the books of lives, attempts and rewards.
class GlintmereM3Location : public Location, public IM3Level {
    std::unique_ptr<GlintmereM3Panels> panels;

public:
    /// From the screen's middle to the board's.
    static constexpr Engine::Vec2 FieldOffset{0, -.474f};
    static constexpr float TasksCompleteDelay = .2f;

    GlintmereM3Panels& Panels = *panels;
    M3Shadow Shadow;
    M3LocationData Data;
    M3Preload Preload;
    std::unique_ptr<Games::Field> Field;
    Reward LastWinReward;  // all that the last won level has paid

    /// The board on the screen; none elsewhere.
    static Games::Field* FindPlayedField();

    explicit GlintmereM3Location(LocationId id);
    ~GlintmereM3Location() override;

    void Load() override;
    std::vector<std::string> GetIdsToLoad() override;
    void AddToScene() override;
    void CreateSceneObject() override;
    void Start() override;
    void Stop() override;
    void RemoveFromScene() override;
    void OnBackKeyClick() override;

    /// Since it was last shown.
    bool Won() const { return won; }
    void OnLevelStartWin() override;
    void OnLevelTasksComplete(Engine::Call<void()> startLastBlast) override;
    void OnLevelWin(int totalCoins) override;
    void OnLevelLose(FieldStatus why, Engine::Call<void(int)> resume, Engine::Call<void()> giveUp) override;
    void OnLevelGivenUp() override;
    void AskToExit(Engine::Call<void()> stay, Engine::Call<void()> leave) override;
    void StopAskingToExit() override;
    void Exit() override;
    bool AllowsCell(int col, int row) const override;
    bool IsTeaching() const override;
    void OnMatch() override;
    /// The player gives the level up, after a loss or before.
    virtual void OnLevelLoseOrExit(bool lose);
    void ChangeBgVisability();

protected:
    GlintmereM3Location(LocationId id, std::string_view prefabName, std::unique_ptr<GlintmereM3Panels> panels,
        const IM3ResBridge& assets);
    /// From the screen's middle to the board's.
    virtual Engine::Vec2 GetFieldOffset() const;
    /// A step of the funnel of new players, in the first level.
    virtual void TellFirstLevel(std::string_view event);
    virtual void OnAttempt();
    /// The life comes back, the level is done, and what it pays stands in LastWinReward. False when it doesn't count.
    bool CountWin();
    /// Level 0 and one that holds no life change nothing.
    bool Counts() const;
    void LeaveWon();

private:
    void FollowScreen(bool on);
    void OnScreenChange();
    void CenterField();
    void OpenPanels();
    void OnPanelsAppearComplete();
    void StartLevel();
    void OnWinPopupClosed();

    bool won = false;
    OwnTween tasksCompleteWaiter;
    Engine::Ref<Engine::SpriteRenderer> bg;
};

}  // namespace Games
