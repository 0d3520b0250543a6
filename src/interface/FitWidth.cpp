#include "interface/FitWidth.h"
#include "engine/Camera.h"
#include "engine/Fields.h"
#include "engine/Transform.h"

namespace Games {

static Engine::Registered<FitWidth> registered("FitWidth");

void FitWidth::Describe(Engine::Fields& f) { f("Width", Width); }

void FitWidth::Enabled() {
    Engine::Screen::OnChange().Add(this, &FitWidth::Fit);
    Fit();
}
void FitWidth::Disabled() { Engine::Screen::OnChange().Remove(this, &FitWidth::Fit); }

void FitWidth::Fit() { GetTransform().SetLocalScale(std::min(1.f, Engine::Camera::GetView().width / Width)); }

}  // namespace Games
