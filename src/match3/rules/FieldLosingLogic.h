#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// What happens after a loss: more moves, the level anew, or home.
class FieldLosingLogic : public FieldPart {
public:
    using FieldPart::FieldPart;
    ~FieldLosingLogic() { Clear(); }

    /// Handles a loss; the board waits.
    bool Active() const;
    void Start();
    void Clear() override;

private:
    void OnCloseAllPopups();
    void AcceptLosing();
    void AddStepsAndResume(int steps);

    int loss = 0;  // popups may answer when their loss is over
};

}  // namespace Games
