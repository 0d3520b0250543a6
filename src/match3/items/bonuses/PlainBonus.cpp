/*
 * Gives a bonus kind a looping clip and a two-step pop when it appears, with no firing of its own.
 * The view type and the index of the clip's name are template arguments, so another kind needs
 * just one more registration. The pop has a tween apart from the one in the base, which times the
 * creation.
 */
#include "match3/items/bonuses/BonusChip.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/Field.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/SwfView.h"

namespace Games {

/// A bonus that looks like one and clears only its own cell, for kinds that can't fire yet.
template <ViewType Look, int ClipString, class Base = BonusChip> class PlainBonus : public Base {
public:
    M3View* CreateView() override { return M3View::Create<SwfView>(Look); }
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override {
        Base::Draw(parent, position);
        // The members of Base need `this->` here, as Base is a template parameter.
        const std::string& clip = ItemsViewsSettings::Get(this->Type).GetString(ClipString);
        static_cast<SwfView*>(this->View)->PlayAnimInfin(std::string_view(clip));
    }
    void PlayAppearEffect() override {
        const FieldSettings& s = this->Field->Settings;
        Engine::Transform* view = this->View->SceneTransform;
        const float grow = s.MatchBonusScaleToMaxDuration, settle = s.MatchBonusScaleToNormalDuration;
        appearing = YarTween::Reset(appearing, YarTweenGroup::Match3, {this, &PlainBonus::StopAppearing});
        appearing->Scale(view, s.MatchBonusScaleMin, s.MatchBonusScaleMax, grow).SetEase(s.MatchBonusScaleEaseToMax);
        // Both scalings are in one tween, so the delay makes the second wait for the first: with
        // .2 to grow and .1 to settle, the pop lasts .3.
        appearing->Scale(view, s.MatchBonusScaleMax, 1, settle).SetEase(s.MatchBonusScaleEaseToNormal).SetDelay(grow);
    }
    void Clear() override {
        // Before the base, as the tween still works on the view's transform.
        StopAppearing();
        Base::Clear();
    }

private:
    void StopAppearing() {
        // Serves as the tween's end and as an early stop. The pointer is emptied first, so a
        // second call finds nothing to kill.
        if (YarTween* done = std::exchange(appearing, nullptr)) done->Kill();
    }
    YarTween* appearing = nullptr;
};

static ItemKind<PlainBonus<ViewType::M3SpinnerView, 5>> spinner(ItemType::Spinner);

}  // namespace Games
