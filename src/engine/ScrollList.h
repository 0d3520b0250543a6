#pragma once
#include "engine/ScrollView.h"
#include <map>
#include <string>
#include <vector>

namespace Engine {

/// Rows from top to bottom, of which only the visible ones exist. A row that scrolls out is switched off and serves
/// again. Stands beside a ScrollView; its rows lie under that one's content.
class ScrollList : public Component {
public:
    /// Where the rows come from.
    struct Source {
        virtual int GetNumberOfCells() = 0;
        /// A row of height 0 takes no place at all.
        virtual float GetCellViewSize(int index) = 0;
        /// Takes one from the list (TakeCell) and fills it.
        virtual SceneObject* GetCellView(ScrollList& list, int index) = 0;

    protected:
        ~Source();

    private:
        friend ScrollList;
        Ref<ScrollList> list;  // which forgets it when it goes first
    };
    float Spacing = 0, Top = 0, Bottom = 0;

    void SetSource(Source* to);
    /// A row of that template: one that isn't needed any more, else a new one.
    SceneObject* TakeCell(std::string_view templateId);

    /// Everything anew, at the start. The visible rows exist when it returns.
    void Reload();
    /// Numbers and heights anew; the place stays.
    void Resize();

    /// Moves so that a point of a row (0 its upper edge, 1 the lower one) lies at a point of the view below Top.
    void JumpTo(int index, float viewPoint = 0, float cellPoint = 0, float seconds = 0, Call<void()> onEnd = {});
    /// The row when it is visible.
    SceneObject* FindCell(int index) const;
    ScrollView* GetView() const { return view.Get(); }
    void Describe(Fields& f) override;

    ScrollList() = default;
    ScrollList(const ScrollList& o) : Component(o), Spacing(o.Spacing), Top(o.Top), Bottom(o.Bottom) {}

protected:
    void Created() override;
    void Destroyed() override;
    void LateUpdate() override;

private:
    struct Shown {
        int index;
        Ref<SceneObject> cell;
    };
    void Bind();
    void Measure();
    void ShowVisible();
    void Park(SceneObject* cell);

    Source* source = nullptr;
    Ref<ScrollView> view;
    std::vector<float> starts, ends;  // upper and lower edges of the rows
    std::vector<Shown> shown;
    std::map<std::string, std::vector<Ref<SceneObject>>, std::less<>> waiting;
    std::map<Object*, std::string> kinds;
    float height = 0;  // of the view, when it was last looked at
    bool updating = false;
};

}  // namespace Engine
