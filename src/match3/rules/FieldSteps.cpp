#include "match3/rules/FieldSteps.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldUserListener.h"

namespace Games {

void FieldSteps::Init(int steps) {
    total = left = steps;
    if (view) view->SetCount(left);
}

void FieldSteps::Dec() {
    left--;
    if (view) view->ChangeCount(left);
    if (left <= 0) Field->OnStepsComplete();
}

void FieldSteps::Add(int steps) {
    total += steps;
    left += steps;
    if (view) view->SetCount(left);
}

void FieldSteps::SetView(Engine::Text* text) {
    if (!view) view.emplace();
    view->Init(text);
    view->SetCount(left);
}

void FieldSteps::SetLeft(int steps) {
    left = steps + 1;
    Field->UserListener->DoStep();
}

}  // namespace Games
