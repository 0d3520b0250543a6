/*
 * Turns a hit on a mail box into a flying bird, and closes all boxes together once the task is
 * complete and no box has a bird waiting.
 */
#include "match3/items/mails/FieldMails.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/items/mails/Mail.h"
#include "match3/items/mails/MailBox.h"

namespace Games {

static ItemsOf<MailBox> Boxes(const Field* field) { return field->Items->Find<MailBox>(ItemType::MailBox); }

void FieldMails::Prepare() { closed = false; }

void FieldMails::OnGeneratorHit(MailBox* box, int taskId) {
    Task* task = box->GetTask();
    if (closed || !task) return;
    Field->Items->Create<Mail>(ItemType::Mail)->Fly(box, task, taskId);
    if (task->Completed) Close();
}

void FieldMails::Close() {
    if (closed) return;
    // SendBird takes its id off the list before it comes here, so the box of the last bird no
    // longer counts as active.
    for (const MailBox* box : Boxes(Field))
        if (box->IsActive()) return;
    closed = true;
    for (MailBox* box : Boxes(Field)) box->Close();
}

void FieldMails::UpdateGeneratorsPower(int power) {
    for (MailBox* box : Boxes(Field)) box->SetPower(power);
}

}  // namespace Games
