/*
 * Shows a long list with cells only for the rows in view. Measure turns the source's row sizes
 * into edges; ShowVisible compares these with the scroll offset, parks cells that left and asks
 * the source for those that came. The source in turn calls TakeCell, which hands out parked cells
 * of the same template first. Scrolling, a changed view height, Reload and Resize all lead to
 * ShowVisible.
 */
#include "engine/ScrollList.h"
#include "engine/Fields.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "engine/Templates.h"

namespace Engine {

static Registered<ScrollList> registered("ScrollList");

void ScrollList::Describe(Fields& f) { f("Spacing", Spacing)("Top", Top)("Bottom", Bottom); }
void ScrollList::Created() { Bind(); }
void ScrollList::Destroyed() {
    if (view) view->OnScroll.Remove(this, &ScrollList::ShowVisible);
}

void ScrollList::Bind() {
    // Reload may come before Created, so both bind; this check keeps the listener from being added
    // twice.
    if (view) return;
    view = GetObject().Get<ScrollView>();
    if (view) view->OnScroll.Add(this, &ScrollList::ShowVisible);
    else Log::Error("{0}: a list needs a ScrollView beside it", GetObject().GetName());
}

SceneObject* ScrollList::TakeCell(std::string_view templateId) {
    auto place = waiting.find(templateId);
    while (place != waiting.end() && !place->second.empty()) {
        SceneObject* cell = place->second.back().Get();
        place->second.pop_back();
        if (cell) return cell;
    }
    SceneObject* cell = Templates::Instantiate(templateId, view->GetContent());
    if (!cell) throw std::runtime_error(Format("The list {0} has no cell {1}", GetObject().GetName(), templateId));
    kinds[cell] = templateId;
    return cell;
}

void ScrollList::Park(SceneObject* cell) {
    if (!cell) return;
    cell->SetActive(false);
    waiting[kinds[cell]].push_back(cell);
}

void ScrollList::Measure() {
    int count = source ? source->GetNumberOfCells() : 0;
    starts.clear(), ends.clear();
    bool any = false;
    float at = Top;
    for (int i = 0; i < count; i++) {
        float size = source->GetCellViewSize(i);
        // Spacing goes before each row with a height except the first. Top 10, Spacing 5 and sizes
        // 20, 0, 30 give 10 to 30, 30 to 30 and 35 to 65.
        if (size > 0 && std::exchange(any, true)) at += Spacing;
        starts.push_back(at);
        ends.push_back(at += size);
    }
    if (view && view->GetContent()) view->GetContent()->GetRect()->SetHeight(at + Bottom);
}

ScrollList::Source::~Source() {
    if (list && list->source == this) list->source = nullptr;
}
void ScrollList::SetSource(Source* to) {
    source = to;
    if (to) to->list = this;
}

void ScrollList::Reload() {
    Bind();
    if (!view || !view->GetContent()) return;
    for (Shown& one : shown) Park(one.cell.Get());
    shown.clear();
    Measure();
    view->ScrollTo({}, 0);
    // ScrollTo tells its listeners only if the content moved; a list already at the start would
    // stay empty without this.
    ShowVisible();
}

void ScrollList::Resize() {
    if (!view) return Reload();
    Vec2 offset = view->GetOffset();
    for (Shown& one : shown) Park(one.cell.Get());
    shown.clear();
    Measure();
    Vec2 range = view->GetRange();
    view->SetOffset({offset.x, std::clamp(offset.y, 0.f, range.y)});
    ShowVisible();
}

void ScrollList::ShowVisible() {
    // A source that scrolls the view while it fills a cell comes back here, and must not change
    // shown in the middle of a pass.
    if (!source || !view || !view->GetContent() || updating) return;
    updating = true;
    struct Ending {  // also when a row's source throws
        bool& updating;
        ~Ending() { updating = false; }
    } ending{updating};
    height = GetObject().GetRect()->GetHeight();
    float from = view->GetOffset().y, to = from + height;
    auto visible = [&](int i) {
        return i < int(starts.size()) && ends[i] > from && starts[i] < to && ends[i] > starts[i];
    };
    // Before new rows are fetched, so that the cells freed here can serve them.
    std::erase_if(shown, [&](Shown& one) {
        if (visible(one.index)) return false;
        Park(one.cell.Get());
        return true;
    });
    // The first row that ends below the view's upper edge: with ends 30, 30, 65 and from 30 it is
    // row 2.
    int first = int(std::ranges::upper_bound(ends, from) - ends.begin());
    for (int i = first; i < int(starts.size()) && starts[i] < to; i++) {
        if (!visible(i) || FindCell(i)) continue;
        SceneObject* cell = source->GetCellView(*this, i);
        if (!cell) continue;
        RectTransform* rect = cell->GetRect();
        if (rect) {
            Vec2 size = rect->GetSize();
            rect->SetAnchors({rect->GetAnchorMin().x, 1}, {rect->GetAnchorMax().x, 1});
            rect->SetHeight(size.y);
            // Up is positive and the pivot is what gets placed: start 35, height 30 and pivot .5
            // give -50.
            rect->SetAnchoredPosition({rect->GetAnchoredPosition().x, -starts[i] - size.y * (1 - rect->GetPivot().y)});
        }
        shown.push_back({i, cell});
        cell->SetActive(true);
    }
}

void ScrollList::LateUpdate() {
    if (GetObject().GetRect()->GetHeight() != height) ShowVisible();
}

SceneObject* ScrollList::FindCell(int index) const {
    for (const Shown& one : shown)
        if (one.index == index) return one.cell.Get();
    return nullptr;
}

void ScrollList::JumpTo(int index, float viewPoint, float cellPoint, float seconds, Call<void()> onEnd) {
    if (!view || starts.empty()) return;
    index = std::clamp(index, 0, int(starts.size()) - 1);
    // With a row from 35 to 65, Top 10 and both points 0 this is 25, which leaves the row 10 below
    // the view's upper edge.
    float at = Lerp(starts[index], ends[index], cellPoint) - Lerp(Top, GetObject().GetRect()->GetHeight(), viewPoint);
    view->ScrollTo({0, std::clamp(at, 0.f, view->GetRange().y)}, seconds, std::move(onEnd));
    if (seconds <= 0) ShowVisible();
}

}  // namespace Engine
