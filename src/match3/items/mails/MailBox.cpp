/*
 * Runs a house that answers each accepted hit with one bird. Hit tells the task at once and queues
 * the id it gets back; after a random delay of up to .3 seconds SendBird takes the oldest id and
 * has FieldMails launch the bird. The task is looked up in Draw, and without it, or once it is
 * completed, no bird is sent. The field activity lasts while ids wait in the queue.
 */
#include "match3/items/mails/MailBox.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/SwfView.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/mails/FieldMails.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<MailBox> mailBox(ItemType::MailBox, {.Views = {ViewType::M3SwfView}, .Prefabs = {"BirdHouse"}});

M3View* MailBox::CreateView() { return houseView = M3View::Create<SwfView>(ViewType::M3SwfView); }

void MailBox::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    houseView->SetDepth(ViewDepth::Blocks);
    houseView->SetAnim("m3_birdhouse_bird_out");
    if (Field->Editing) return;
    task = Field->Tasks->Find(TaskType::DestroyMails);
    if (!task) Engine::Log::Error("Set task!");
    Power = task ? task->Count : 0;
}

void MailBox::Hit() {
    // Stands before the checks, so the hit is cancelled for a closed box as well.
    CellHitting->CancelHit();
    if (closed || !task || task->Completed) return;
    Game::Sounds->Play("m3_bird_house_hit_sound");
    PlayTapEffect();  // the house shakes at once, the bird looks out when it is ready
    if (View) Field->View->PlayParticles("m3_bird_house_hit_particles", View->PosGlobal());
    // Reckoned before the task is told of this hit: with a Count of 5 all boxes get power 4.
    Field->Mails->UpdateGeneratorsPower(task->Count - 1);
    activity.TryStart(Field);
    taskIds.push_back(task->DecCountWithEffect());
    if (!delays) delays.Reset();
    delays->DoAfter(Engine::Random::Range(0.f, .3f), {this, &MailBox::SendBird});
}

void MailBox::HitByCaterpillar(const Hitting& hitting) {
    if (Cell) Cell->SetHitting(hitting);
    Hit();
}

void MailBox::SendBird() {
    TapEffectLocked = true;
    houseView->PlayAnim("m3_birdhouse_bird_out", {this, &MailBox::BirdOut});
    // The delays are random, so the entries may fire in another order than the hits came. Each
    // takes the oldest id, whichever hit had started it.
    const int taskId = taskIds.front();
    taskIds.erase(taskIds.begin());
    Field->Mails->OnGeneratorHit(this, taskId);
    if (taskIds.empty()) activity.TryStop(Field);
}

void MailBox::BirdOut() {
    TapEffectLocked = false;
    // Close leaves out its clip while the bird is looking out, and it is played here instead.
    if (closed) houseView->PlayAnim("m3_birdhouse_close");
    else houseView->SetAnim("m3_birdhouse_bird_out");
}

void MailBox::Close() {
    Engine::Log::Info("Close");
    closed = true;
    if (houseView && !TapEffectLocked) houseView->PlayAnim("m3_birdhouse_close");
    if (Cell) Cell->AddHardLock(CellHardLocks::Showel);
}

void MailBox::PlayTapEffect() {
    if (houseView && !TapEffectLocked) houseView->PlayAnim(closed ? "m3_birdhouse_click_closed" : "m3_birdhouse_click");
}

void MailBox::Clear() {
    // Comes before the ids are cleared: a SendBird after that would read the front of an empty
    // list.
    delays.Kill();
    activity.TryStop(Field);
    taskIds.clear();
    task = {};
    closed = false;
    houseView = nullptr;
    Item::Clear();
}

}  // namespace Games
