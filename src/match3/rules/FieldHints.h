#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// Shows a possible move to a player who waits.
class FieldHints : public FieldPart {
public:
    using FieldPart::FieldPart;

    bool AfterReShuffle() const { return afterReShuffle; }
    void SetAfterReshuffle(bool to) { afterReShuffle = to; }
    /// True when a hint is shown from now on.
    bool TryStartEnabledHint() { return true; }
    bool TryStartAdditionalEnabledHint() { return false; }
    void Stop() {}
    void Clear() {}

private:
    bool afterReShuffle = false;
};

}  // namespace Games
