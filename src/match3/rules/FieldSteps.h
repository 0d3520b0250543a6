#pragma once
#include "interface/effects/TmpCounterEffect.h"
#include "match3/board/FieldPart.h"
#include <optional>

namespace Games {

/// The moves of the level and the number that shows them.
class FieldSteps : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Init(int steps);
    /// Spends one. The last one stops the player.
    void Dec();
    void Add(int steps);
    /// The text on the level's panel.
    void SetView(Engine::Text* text);
    /// For debugging.
    void SetLeft(int steps);
    void Clear() override { total = left = 0; }

    /// None when no panel shows them.
    const Engine::Text* View() const { return view ? view->View() : nullptr; }
    int Left() const { return left; }
    int Total() const { return total; }
    int Done() const { return total - left; }

private:
    std::optional<TmpCounterEffect> view;
    int total = 0, left = 0;
};

}  // namespace Games
