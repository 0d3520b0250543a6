/*
 * Sends a copy of a destroyed chip to the caterpillars of its colour that share the lowest order,
 * and holds the field busy until the last copy lands. TryCollect picks the targets and feeds them,
 * FlyCopy animates, and one count of copies in the air serves a single activity.
 */
#include "match3/items/caterpillar/FieldCaterpillar.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCollectFlying.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldTweens.h"
#include "match3/board/FieldView.h"
#include "match3/board/M3View.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/caterpillar/Caterpillar.h"
#include "match3/items/simplechips/SimpleChip.h"
#include <climits>

namespace Games {

void FieldCaterpillar::Clear() {
    activity.TryStop(Field);
    flying = 0;
}

bool FieldCaterpillar::TryCollect(Item* chip) {
    const auto caterpillars = Field->Items->Find<MultiCellItem>(ItemType::Caterpillar);
    // Testing for the head keeps body parts from drawing copies of their own; a head with no power
    // left takes nothing more.
    auto eats = [chip](
                    const MultiCellItem* one) { return one->IsHead() && one->Power > 0 && one->Color == chip->Color; };
    // With orders 2, 1 and 1 this becomes 1, and both caterpillars of order 1 get a copy. If none
    // eats it stays INT_MAX and the second loop sends nothing.
    int first = INT_MAX;
    for (const MultiCellItem* one : caterpillars)
        if (eats(one)) first = std::min(first, static_cast<const Caterpillar*>(one)->Order);
    for (MultiCellItem* one : caterpillars) {
        if (!eats(one) || static_cast<Caterpillar*>(one)->Order != first || !Field->CollectFlying->IsCanFly(one))
            continue;
        FlyCopy(chip, static_cast<Caterpillar*>(one));
        static_cast<Caterpillar*>(one)->TryCollect(chip);
    }
    return true;
}

void FieldCaterpillar::FlyCopy(Item* chip, Caterpillar* to) {
    const FieldSettings& s = Field->Settings;
    Field->SetUnstable();
    flying++;
    activity.TryStart(Field);
    auto* copy = static_cast<SimpleChip*>(chip->CreateClone());
    copy->Draw(Field->View->SceneObject, chip->CellHitting->Pos);
    copy->View->SetDepth(ViewDepth::Particles);

    auto* tween = Field->TweensHandler->GetTween<YarTween>();
    Field->TweensHandler->AddActionOnComplete(tween, [this, copy] {
        copy->Kill();
        // Three copies in flight count down 2, 1, 0, and just the last landing frees the field.
        if (--flying <= 0) activity.TryStop(Field);
    });
    // Chips of one match leave in turn: with a delay of 0.05, index 2 starts after 0.1.
    const float duration = s.ChipCollectDuration, delay = s.ChipCollectDelay * float(copy->IndexInMatch);
    const Engine::Vec3 from = copy->View->PosGlobal(),
                       below = from - Engine::Vec3(0, s.ChipCollectCellOffset * Cell::Size, 0);
    tween->MoveBezierGlobal(copy->View->SceneTransform, from, below, to->Cell->PosGlobal(), duration)
        .SetDelay(delay)
        .SetEase(s.ChipCollectEase);
    tween->Scale(copy->View->SceneTransform, .8f, duration).SetDelay(delay).SetEase(EaseType::QuadIn);
}

}  // namespace Games
