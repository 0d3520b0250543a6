/*
 * Binds a view to a clip renderer and the player that drives it. FindParts sets up both when the
 * scene object is created or taken over; SetAnim then loads a clip, stopped at its first frame,
 * for the play methods. Clear unloads it before the view is parked.
 */
#include "match3/board/SwfView.h"

namespace Games {

void SwfView::SetAnim(const Engine::Clip* to) {
    Anim->Stop();
    // Drops the rate that an earlier PlayAnimWithFps has left on the player.
    Anim->SetFps(0);
    Anim->SetMc(to);
    Anim->SetFrame(0);
}

void SwfView::SetAnimReverse(std::string_view name) {
    SetAnim(name);
    // Frames count from 0: the last of 12 is 11.
    Anim->SetFrame(Anim->GetFrames() - 1);
}

void SwfView::Clear() {
    if (Anim) {
        Anim->Stop();
        // The cast picks the overload that takes a clip pointer.
        Anim->SetMc(static_cast<const Engine::Clip*>(nullptr));
    }
    M3View::Clear();
}

void SwfView::CreateSceneObject() {
    M3View::CreateSceneObject();
    FindParts();
}

void SwfView::InsertInfo(Engine::SceneObject* object) {
    M3View::InsertInfo(object);
    FindParts();
}

void SwfView::FindParts() {
    Engine::SceneObject* swf = SceneObject->Find("Swf");
    if (!swf)
        swf = SceneObject->Get<Engine::ClipRenderer>() ? SceneObject : Engine::SceneObject::Create("Swf", SceneObject);
    clip = swf->GetOrAdd<Engine::ClipRenderer>();
    Anim.emplace(clip);
}

void SwfView::ApplyDepth(int to) { clip->SetOrder(to); }
void SwfView::ApplyLayer(Engine::SortingLayer layer) { clip->SetLayer(layer); }

void SwfView::SetMasked(bool to) {
    M3View::SetMasked(to);
    if (clip) clip->SetMasked(to);
}

void SwfView::SetAlpha(float to) {
    M3View::SetAlpha(to);
    if (clip) clip->SetAlpha(to);
}

void SwfView::SetSpriteColor(Engine::Color color) { clip->SetColor(color); }

}  // namespace Games
