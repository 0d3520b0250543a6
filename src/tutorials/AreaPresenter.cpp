/*
 * Places one lit area of a tutorial over a board, an object or a fixed spot, and sizes its masks,
 * arrow and animation to match. The constructor makes the parts and calls Reposition, which finds
 * the rectangle in canvas places, keeps it in rect and turns it into world units for the masks.
 * Hit tests, the arrow and HasMoved all rely on that kept rectangle, so it is as fresh as the last
 * Reposition. Spread comes before all this, when an area names a kind of item rather than cells.
 */
#include "tutorials/AreaPresenter.h"
#include "core/Game.h"
#include "engine/Enum.h"
#include "foundation/resources/Res.h"
#include "interface/MobileAdaptationScreen.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldView.h"
#include "match3/rules/FieldUserListener.h"
#include "tutorials/SpecCoords.h"

namespace Games {

using Engine::Rect, Engine::Vec2;

// Cells have small corners; buttons and panels are as round as they are large.
static constexpr float CellRounding = .22f, ObjectRounding = .36f, AroundObject = 24;

static std::string_view PrefabName(AreaType type) {
    switch (type) {
        case AreaType::Circle:
            return "CircleTutorialArea";
        case AreaType::Custom:
            return "CustomTutorialArea";
        case AreaType::Field:
            return "FieldTutorialArea";
        default:
            return "RectangleTutorialArea";
    }
}

/// Of what points: in levels it is as large as the cells, elsewhere as the interface.
static float PointerScale() { return MobileAdaptationScreen::IsMatch3() ? 1 : MobileAdaptationScreen::RelativeScale(); }

// The order matters: the target gives the rectangle, the tiles are scaled by their index, and the
// arrow is placed by Reposition, so all three must exist before it runs. The target is looked up
// only here. Without a template the rest is skipped, and the other methods have to bear an empty
// object, arrow and anim.
AreaPresenter::AreaPresenter(Engine::SceneObject* container, const TutorialAreaSettings& settings)
    : settings(settings), object(Res::Prefabs->Instantiate(PrefabName(settings.Type), container)) {
    if (!object) return;
    if (!this->settings.SpecCoords.empty())
        if (const Engine::Transform* found = SpecCoords::GetTarget(this->settings.SpecCoords))
            target = &found->GetObject();
    auto* mask = object->GetBelow<Engine::SpriteMask>();
    if (mask && this->settings.Type == AreaType::Custom)
        mask->SetSprite(Res::Sprites->Find(this->settings.MaskSpritePath));
    if (HasTiles()) MakeTiles();
    if (this->settings.Arrow) arrow = Arrow::Create(this->settings.Arrow->Type, container);
    Reposition();
    if (this->settings.Anim) {
        anim = std::make_unique<TutorialAnimView>();
        anim->Init(*this->settings.Anim, object.Get(), PointerScale());
    }
    if (arrow) arrow->PlayEffect();
}

// Returns the area unchanged unless it is a Field area with SpecCoords and a field is being
// played. A name that is no ItemType, or a kind that no cell holds, gives an empty list.
std::vector<TutorialAreaSettings> AreaPresenter::Spread(const TutorialAreaSettings& settings) {
    const Field* field = GlintmereM3Location::FindPlayedField();
    if (settings.Type != AreaType::Field || settings.SpecCoords.empty() || !field) return {settings};
    std::vector<TutorialAreaSettings> areas;
    auto type = Engine::EnumParse<ItemType>(settings.SpecCoords);
    if (!type) return areas;
    const FieldCells& cells = *field->Cells;
    const IntRect playable = field->UserListener->GetCellsAreaForView();
    auto has = [&](int col, int row) {
        const Cell* cell = cells.Find(playable.x + col, playable.y + row);
        return cell && cell->Items.Has(*type);
    };
    for (int row = 0; row <= playable.height; row++)
        for (int col = 0; col <= playable.width; col++) {
            if (!has(col, row)) continue;
            // Items in columns 2, 3 and 4 of row 1 give X = 2, Y = 1, Width = 3. The same columns
            // in row 2 then only raise Height to 2, as 1 + 1 == 2. SpecCoords is cleared, or the
            // constructor would look for a target by that name.
            TutorialAreaSettings run = settings;
            run.SpecCoords.clear();
            run.X = float(col), run.Y = float(row), run.Height = 1;
            while (has(col, row)) col++;
            run.Width = float(col) - run.X;
            // Equal rows under one another are one area.
            auto above = std::ranges::find_if(
                areas, [&](const auto& a) { return a.X == run.X && a.Width == run.Width && a.Y + a.Height == run.Y; });
            if (above == areas.end()) areas.push_back(run);
            else above->Height++;
        }
    return areas;
}

AreaPresenter::~AreaPresenter() {
    // The animation was set up on the object, so it goes first. The arrow hangs in the container
    // and destroys its own object.
    anim.reset();
    if (object) object->Destroy();
}

void AreaPresenter::Reposition() {
    if (!object) return;
    rect = FindRect();
    object->GetTransform().SetPosition(MobileAdaptationScreen::UIPosToWorld(rect.Center()));
    // The rectangle is in canvas units, the masks in world units.
    Scale(rect.Size() * MobileAdaptationScreen::Canvas()->GetWorldScale().x);
    if (arrow) PlaceArrow();
}

// With SpecCoords, X and Y are an offset from the target's middle. A target of 100 by 60 at (200,
// 50), with no offset or size given, makes 124 by 84 and a rectangle from (138, 8). A target that
// is missing gives an empty rectangle, which holds no point.
Rect AreaPresenter::FindRect() const {
    if (settings.Type == AreaType::Field) return FindFieldRect();
    Vec2 middle(settings.X, settings.Y), size(settings.Width, settings.Height);
    if (!settings.SpecCoords.empty()) {
        if (!target) return {};
        middle = middle + MobileAdaptationScreen::WorldToUIPos(SpecCoords::GetMiddle(target->GetTransform()));
        // As large as what it stands at, when it doesn't say.
        if (size == Vec2() && target->GetRect()) size = target->GetRect()->GetSize() + Vec2(AroundObject, AroundObject);
    }
    return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
}

Rect AreaPresenter::FindFieldRect() const {
    const Field* field = GlintmereM3Location::FindPlayedField();
    if (!field || !field->View->SceneTransform) return {};
    const IntRect playable = field->UserListener->GetCellsAreaForView();
    const Engine::Transform& board = *field->View->SceneTransform;
    // A board's cells stand around its corner cell's middle, rows downwards.
    const float left = playable.x + settings.X - .5f, top = playable.y + settings.Y - .5f;
    // Rows grow downwards and y upwards, hence -row. For a playable part at (1, 2) and an area
    // with X = 2, Y = 0, 3 wide and 1 high, left is 2.5 and top 1.5, so low is column 2.5, row 2.5
    // and high is column 5.5, row 1.5.
    auto corner = [&](float col, float row) {
        return MobileAdaptationScreen::WorldToUIPos(board.TransformPoint(Vec2(col, -row) * Cell::Size));
    };
    const Vec2 low = corner(left, top + settings.Height), high = corner(left + settings.Width, top);
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// Compares with the rectangle of the last Reposition, so it stays true until that is called again.
// Areas without a target say false even if the board moves.
bool AreaPresenter::HasMoved() const { return target && !(FindRect() == rect); }

// Also true from the start when SpecCoords named something that wasn't found.
bool AreaPresenter::HasLostTarget() const {
    return !settings.SpecCoords.empty() && (!target || !target->IsActiveInScene());
}

// The edges themselves are outside.
bool AreaPresenter::IsPointInArea(Vec2 p) const {
    return p.x > rect.x && p.x < rect.Right() && p.y > rect.y && p.y < rect.Top();
}

// The far ends are left out: X = 2 and Width = 3 cover columns 2, 3 and 4.
bool AreaPresenter::HasCell(int col, int row) const {
    return settings.Type == AreaType::Field && col >= settings.X && col < settings.X + settings.Width &&
        row >= settings.Y && row < settings.Y + settings.Height;
}

/// Each cell is lit in the picture's shape.
void AreaPresenter::MakeTiles() {
    while (object->GetChildCount()) object->GetChild(0)->Destroy();
    for (int i = 0; i < int(settings.Width) * int(settings.Height); i++)
        Res::Prefabs->Instantiate(PrefabName(AreaType::Custom), object.Get())
            ->Need<Engine::SpriteMask>()
            ->SetSprite(Res::Sprites->Find(settings.MaskSpritePath));
}

// A picture of 200 counts as 2 units, so a size of 3 needs a scale of 1.5. Without a mask or
// sprite nothing changes.
static void Fit(const Engine::SpriteMask* mask, Vec2 size) {
    if (!mask || !mask->GetSprite()) return;
    const Vec2 picture = mask->GetSprite()->size / 100;
    mask->GetTransform().SetLocalScale({size.x / picture.x, size.y / picture.y, 1});
}

/// Rounded corners come from two bars and four discs: masks add up.
void AreaPresenter::Scale(Vec2 size) {
    if (HasTiles()) {
        const Vec2 cell(size.x / settings.Width, size.y / settings.Height);
        for (int i = 0; i < object->GetChildCount(); i++) {
            Engine::SceneObject* tile = object->GetChild(i);
            const int cols = int(settings.Width);
            // Tile 4 of an area 3 wide and 2 high is in column 1, row 1, with its middle at (1.5,
            // 1.5) - (1.5, 1) = (0, .5) cells from the area's middle.
            tile->GetTransform().SetLocalPosition(Vec2(float(i % cols) + .5f, float(i / cols) + .5f) * cell - size / 2);
            Fit(tile->Get<Engine::SpriteMask>(), cell);
        }
        return;
    }
    Engine::SceneObject* wide = object->Find("Wide");
    // Templates without bars have a single mask, stretched to the whole size.
    if (!wide) return Fit(object->GetBelow<Engine::SpriteMask>(), size);
    const float side = std::min(size.x, size.y);
    // At a target, 100 by 40 gives a radius of 14.4, bars of 100 by 11.2 and 71.2 by 40, and discs
    // at 35.6 and 5.6 from the middle. Elsewhere the radius is capped at half the shorter side, or
    // a bar's size would turn negative.
    const float radius =
        target ? side * ObjectRounding : std::min(CellRounding * MobileAdaptationScreen::RelativeScale(), side / 2);
    wide->Need<Engine::SpriteMask>()->SetSize({size.x, size.y - 2 * radius});
    object->Need<Engine::SpriteMask>("High")->SetSize({size.x - 2 * radius, size.y});
    for (int i = 0; i < 4; i++) {
        Engine::SceneObject* corner = object->Need(std::string("Corner") + char('1' + i));
        const Vec2 at = size / 2 - Vec2(radius, radius);
        // Bit 0 chooses right, bit 1 upper: Corner1 is lower left, Corner2 lower right, Corner3
        // upper left, Corner4 upper right.
        corner->GetTransform().SetLocalPosition(Vec2(i & 1 ? at.x : -at.x, i & 2 ? at.y : -at.y));
        if (const Engine::Sprite* disc = corner->Need<Engine::SpriteMask>()->GetSprite())
            corner->GetTransform().SetLocalScale(2 * radius / (disc->size.x / 100));
    }
}

// The arrow stands at the edge opposite to where it points, so that it points into the area: Up
// starts at the lower edge, Left at the right one.
Vec2 AreaPresenter::GetStartArrowPosition(ArrowDirection direction) const {
    const Vec2 middle = rect.Center();
    switch (direction) {
        case ArrowDirection::Up:
            return {middle.x, rect.y};
        case ArrowDirection::Down:
            return {middle.x, rect.Top()};
        case ArrowDirection::Left:
            return {rect.Right(), middle.y};
        case ArrowDirection::Right:
            return {rect.x, middle.y};
        default:
            return middle;
    }
}

void AreaPresenter::PlaceArrow() {
    // Hides the member of the same name, hence this->arrow below. Settings are present here,
    // because the member is made only when they are.
    const TutorialArrowSettings& arrow = *settings.Arrow;
    Vec2 offset(arrow.OffsetX, arrow.OffsetY);
    if (MobileAdaptationScreen::IsMatch3()) offset = MobileAdaptationScreen::InvertedConvertByCanvasScale(offset);
    else if (settings.UseStretching) offset = MobileAdaptationScreen::ConvertByCanvasRatio(offset, true, false);
    this->arrow->SetPositionAndDirection(
        MobileAdaptationScreen::UIPosToWorld(GetStartArrowPosition(arrow.Direction) + offset), arrow.Direction);
    this->arrow->SetLocalScale(arrow.Scale * PointerScale());
}

// The presenter still owns both, so the pointers must not be used after it is gone.
void AreaPresenter::AddTransparent(std::vector<ITransparent*>& to) const {
    if (arrow) to.push_back(arrow.get());
    if (anim) to.push_back(anim.get());
}

}  // namespace Games
