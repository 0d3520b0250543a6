/*
 * Flies a bird from its box to the task's goal. Fly stores the task, its id and the starting
 * point, then waits .35 seconds; only StartFlight draws the item and sends it off, and the item is
 * killed on arrival. The field activity is started in Fly and stopped in Clear.
 */
#include "match3/items/mails/Mail.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/SwfView.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/mails/MailBox.h"

namespace Games {

static ItemKind<Mail> mail(ItemType::Mail, {.Task = TaskType::DestroyMails, .Views = {ViewType::M3SwfView}});

M3View* Mail::CreateView() { return M3View::Create<SwfView>(ViewType::M3SwfView); }

void Mail::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    static_cast<SwfView*>(View)->PlayAnimInfin("m3_birdhouse_bird_fly");
    View->SetDepth(ViewDepth::Panels + 1);
    View->SetLayer(Engine::SortingLayer::M3Panels);
}

void Mail::Fly(const MailBox* box, Task* to, int id) {
    task = to;
    taskId = id;
    from = box->View->Pos();
    activity.TryStart(Field);
    tween.Reset({this, &Mail::StartFlight});
    tween->Wait(.35f);
}

void Mail::StartFlight() {
    Draw(Field->View->SceneObject, from);
    FlyToTask(tween, task.Get(), {static_cast<Item*>(this), &Item::Kill});
}

void Mail::FlyToTask(OwnTween& flight, Task* goal, Engine::Call<void()> onComplete) {
    Item::FlyToTask(flight, goal, std::move(onComplete));
    // The picture looks to the left. It turns round without a moment in which it is too thin to be seen.
    if (View->PosGlobal().x > goal->GetGlobalPos().x) return;
    // The width goes from 1 to .35 in .07 seconds, then starts again at -.35 and reaches -1 in
    // .08, so the bird is mirrored after .15 seconds.
    flight->Scale(View->SceneTransform, {1, 1}, {.35f, 1}, .07f).SetEase(EaseType::SineIn);
    flight->Scale(View->SceneTransform, {-.35f, 1}, {-1, 1}, .08f).SetEase(EaseType::SineOut).SetDelay(.07f);
}

void Mail::Clear() {
    tween.Kill();
    // Needs both the id and the task, so it comes before they are reset; an id of 0 means there is
    // no effect to stop.
    if (taskId && task) task->StopCollectingEffect(taskId);
    taskId = 0;
    task = {};
    activity.TryStop(Field);
    Item::Clear();
}

}  // namespace Games
