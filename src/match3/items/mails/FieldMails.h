#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

class MailBox;
class Task;

/// The mail boxes share one goal; when its last bird has left, all close.
class FieldMails : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() override;
    /// A bird leaves that box; `taskId` is its place in the goal's collecting.
    void OnGeneratorHit(MailBox* box, int taskId);
    /// Waits for boxes that still have birds.
    void Close();
    void UpdateGeneratorsPower(int power);
    void Clear() override { closed = false; }

private:
    bool closed = false;
};

}  // namespace Games
