#include "foundation/display/TmpCurved.h"
#include "engine/Fields.h"

namespace Games {

void TmpCurved::Describe(Engine::Fields& f) {
    f("Radius", Radius)("AngularOffset", AngularOffset)("ArcKoeff", ArcKoeff);
}

void TmpCurved::Update() {
    if (!tmp) tmp = GetObject().Get<Engine::Text>();
    if (tmp) tmp->SetArc({Radius, AngularOffset, ArcKoeff});
}

static Engine::Registered<TmpCurved> registered("TmpCurved");

}  // namespace Games
