#pragma once

#include "engine/scene/pace.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/scroll_rect.h"
#include "kit/ui/scroll/item_pool.h"

namespace BKPublic::UI {

enum class ScrollbarVisibility { Permanent, AutoHide, AutoHideAndExpandViewport };

// A list of any length, along one axis. Only the items in sight exist as objects: what leaves the view comes
// back with the data of what enters it. Its content is a row, a column or a grid whose upper left corner is
// its pivot; a fitter gives it the size of the items that it holds.
//
//     list.InitScrollView(itemTemplate, 300, [&](int index, auto item) { ... });
//
// Without InitScrollView it is a plain scroll view, which moves whatever its content was given.
//
// A gamepad's selection hooks in by overriding InitScrollView and CallDataFun. It finds the data index of the
// content's child i at ItemTypeStart() + i, and brings others into sight with KeepItemInView.
class ScrollView : public Engine::Widget,
                   public Engine::DragHandler,
                   public Engine::WheelHandler,
                   public Engine::Scroller,
                   public Engine::LayoutControl,
                   public Engine::LayoutStages {
public:
    using SetItemData = Engine::Delegate<void(int index, Engine::Ref<Engine::LayoutRect> item)>;
    using ItemLeft = Engine::Delegate<void(Engine::Ref<Engine::LayoutRect> item)>;
    using ChooseTemplate = Engine::Delegate<std::string(int index)>;
    using Filled = Engine::Delegate<void()>;
    using Templates = std::vector<Engine::Ref<Engine::SceneObject>>;

    // Opens the list with its first entries: at once, or one after the other with a delay in seconds.
    virtual void InitScrollView(const Templates& templates, int count, SetItemData setData,
                                ChooseTemplate chooser = {}, float delay = atOnce, Filled afterDelay = {},
                                ItemLeft poolOut = {});
    void InitScrollView(Engine::SceneObject& itemTemplate, int count, SetItemData setData,
                        ChooseTemplate chooser = {}, float delay = atOnce, Filled afterDelay = {},
                        ItemLeft poolOut = {}) {
        InitScrollView(Templates{itemTemplate}, count, std::move(setData), std::move(chooser), delay,
                       std::move(afterDelay), std::move(poolOut));
    }
    static constexpr float atOnce = -1;

    int TotalCount = 0;     // After a change of it the list wants a refresh.
    bool IsCycled = false;  // Behind the last entry comes the first one. Not for grids, and without bars.
    int ReuseSize = 5;      // Spare items that are kept of each template.
    SetItemData SetDataFunc;
    ItemLeft DelPoolInItem;  // Told of each item that leaves the content.

    // Fills the list anew from its first entry, or gives the items in sight their data again.
    void RefreshAll();
    void DelayRefreshAll();
    void RefreshCurrent();
    void Clean();

    void JumpToIndex(int index);
    void JumpToBottom();
    void JumpToPercent(float fraction);
    void HandleMove(int index);                   // Jumps only as far as it takes to see the entry.
    void ScrollToIndex(int index, float speed);   // Glides there, with so many units a second.
    void KeepItemInView(int index, float speed);  // Glides by a row when the entry isn't in sight.
    bool ItemInView(int index) const;             // With all of its row.
    void Reveal(const Engine::LayoutRect& item) override;

    // 0 at the start of the list and 1 at its end, as far as the items in sight tell how large others are.
    Engine::Vector2 NormalizedPosition() const;
    void SetNormalizedPosition(float value, Engine::Axis axis);
    float GetPercent() const;  // As of the last frame in which the list moved.
    Engine::WidgetEvent<Engine::Vector2> onValueChanged;

    bool horizontal = true, vertical = true;  // The axes along which the content moves.
    Engine::MovementType movementType = Engine::MovementType::Elastic;
    float elasticity = 0.1f;  // Seconds in which it springs back.
    float RubberScale = 1;    // How hard an edge holds against the finger.
    bool inertia = true;
    float decelerationRate = 0.135f;  // What a second leaves of its speed.
    float scrollSensitivity = 1;
    Engine::Vector2 velocity;  // Units a second.
    void StopMovement() { velocity = {}; }

    const Engine::Ref<Engine::LayoutRect>& Content() const { return content_; }
    int GetContentCount() const { return content_ ? static_cast<int>(content_->Owner().ChildCount()) : 0; }
    int ItemTypeStart() const { return itemTypeStart_; }  // The data index of the content's first child.
    int ItemTypeEnd() const { return itemTypeEnd_; }      // The one behind its last child.
    int FilterItemIdx(int index) const;                   // In a cyclic list, the entry that stands there.
    Engine::LayoutRect& Viewport() const { return viewport_ ? *viewport_ : Frame(); }
    void SetViewport(Engine::Ref<Engine::LayoutRect> viewport);

    float ContentSpacing();
    void SetSpacing(float spacing);
    int ContentConstraintCount();  // How many items stand side by side.
    void SetContentConstraintCount(int count) { constraintCount_ = count; }
    // For a grid: how many cells stand side by side, or how large the view is.
    void SetLayoutGroupCount(int count, bool updateSize);
    void SetContentSize(float width, float height, bool updateCount);

    void SetHorizontalScrollbar(Engine::Ref<Engine::ScrollBar> bar) {
        SetBar(Engine::Axis::Horizontal, std::move(bar));
    }
    void SetVerticalScrollbar(Engine::Ref<Engine::ScrollBar> bar) {
        SetBar(Engine::Axis::Vertical, std::move(bar));
    }

    void OnPotentialDrag(Engine::PointerEvent& event) override;
    void OnBeginDrag(Engine::PointerEvent& event) override;
    void OnDrag(Engine::PointerEvent& event) override;
    void OnEndDrag(Engine::PointerEvent& event) override;
    void OnWheel(Engine::PointerEvent& event) override;
    void ApplyLayout(Engine::Axis axis) override;
    void AfterLayout() override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame(float step) override;

    static void Operations(auto& list) {
        list("JumpToIndex", &ScrollView::JumpToIndex);
        list("JumpToBottom", &ScrollView::JumpToBottom);
        list("JumpToPercent", &ScrollView::JumpToPercent);
    }
    void Fields(auto& io) {
        io("IsCycled", IsCycled);
        io("ReuseSize", ReuseSize);
        io("RubberScale", RubberScale);
        io("SelfAdaptionGridContent", SelfAdaptionGridContent);
        io("m_ContentSpacing", spacing_);
        io("m_ContentConstraintCount", constraintCount_);
        io("m_Content", content_);
        io("m_Horizontal", horizontal);
        io("m_Vertical", vertical);
        io("m_MovementType", movementType);
        io("m_Elasticity", elasticity);
        io("m_Inertia", inertia);
        io("m_DecelerationRate", decelerationRate);
        io("m_ScrollSensitivity", scrollSensitivity);
        io("m_Viewport", viewport_);
        io("m_HorizontalScrollbar", bars_[0].bar);
        io("m_HorizontalScrollbarVisibility", bars_[0].visibility);
        io("m_HorizontalScrollbarSpacing", bars_[0].spacing);
        io("m_VerticalScrollbar", bars_[1].bar);
        io("m_VerticalScrollbarVisibility", bars_[1].visibility);
        io("m_VerticalScrollbarSpacing", bars_[1].spacing);
        io("m_OnValueChanged", onValueChanged.bindings);
    }

protected:
    explicit ScrollView(Engine::Axis along) : along_(along) {}

    virtual void CallDataFun(int index, Engine::LayoutRect& item);
    bool Glides() const { return glide_.Running(); }

    bool SelfAdaptionGridContent = false;
    const Engine::Ref<Engine::GridLayout>& Grid() const { return grid_; }

private:
    // A stretch along an axis, counted as the list runs: from the left or from the top.
    struct Span {
        float start, end;
        float Length() const { return end - start; }
    };
    static Span Along(Engine::Axis axis, const Engine::Rect& area);
    Span Along(const Engine::Rect& area) const { return Along(along_, area); }
    // The content's shift that brings what lies so much further along the list to the same place.
    static Engine::Vector2 Vector(Engine::Axis axis, float extent) {
        return axis == Engine::Axis::Horizontal ? Engine::Vector2{-extent, 0} : Engine::Vector2{0, extent};
    }
    Engine::Vector2 GetVector(float extent) const { return Vector(along_, extent); }

    // The ends of the content. Each gives the extent of the row that it added or removed, 0 for none.
    float NewItemAtEnd();
    float NewItemAtStart();
    float DeleteItemAtStart();
    float DeleteItemAtEnd();
    Engine::Ref<Engine::LayoutRect> InstantiateNextItem(int index);
    void ReturnToPool(Engine::SceneObject& item);
    void ClearContent();
    bool IsPlain() const { return !pool_.IsOpen(); }
    float GetSize(const Engine::LayoutRect& item);
    float NewRow();  // At the end, or else at the start.
    Engine::Ref<Engine::LayoutRect> Item(int child) const;
    void Fill();
    bool FillsAtOnce() const { return std::abs(delayCreateItemTime_ - atOnce) < 0.0001f; }
    void FillFrom(int index, float size);
    void PutToStart();
    Engine::Routine DelayCreateItem(float size);

    bool UpdateItems();
    template <class Add, class Trim, class Remove>
    bool UpdateBound(float gap, const Add& add, const Trim& trim, const Remove& remove);

    struct Range {
        int start, end;  // The entries next to those in sight.
        bool Holds(int index) const { return start < index && index < end; }
    };
    Range VisibleRange() const;
    void GlideTo(int index, float speed, Engine::Pace pace);
    Engine::Routine Glide(int index, float speed, Engine::Pace pace);

    enum class Recycle { No, Yes };
    void UpdateBounds(Recycle recycle);
    void UpdatePrevData();
    Engine::Rect GetBounds(const Engine::LayoutRect& rect) const;  // In the viewport's units.
    Engine::Rect GetBounds4Item(int index) const;
    void SetContentAnchoredPosition(Engine::Vector2 position);
    void Shift(Engine::Vector2 by);  // Not as a movement: a finger on it holds on to the new place.
    Engine::Vector2 CalculateOffset() const;
    void MeasureSpeed(double time);
    void StayInside();  // For a content that never goes beyond its edges.
    void EnsureLayout();
    bool HasPosition() const;
    float StartOfList(Engine::Axis axis) const;  // Where the first entry would lie.
    float LengthOfList(Engine::Axis axis) const;
    float SpringOrRoll(float place, float missing, float& speed, float step) const;

    struct Bar {
        Engine::Ref<Engine::ScrollBar> bar;
        ScrollbarVisibility visibility = ScrollbarVisibility::Permanent;
        float spacing = 0;
    };
    Bar& BarOf(Engine::Axis axis) { return bars_[static_cast<int>(axis)]; }
    const Bar& BarOf(Engine::Axis axis) const { return bars_[static_cast<int>(axis)]; }
    void SetBar(Engine::Axis axis, Engine::Ref<Engine::ScrollBar> bar);
    void Listen(Engine::Axis axis, bool on);
    void FollowHorizontalBar(float value) { SetNormalizedPosition(value, Engine::Axis::Horizontal); }
    void FollowVerticalBar(float value) { SetNormalizedPosition(1 - value, Engine::Axis::Vertical); }
    void UpdateScrollbars(Engine::Vector2 offset);
    void UpdateScrollbarVisibility();
    bool ScrollingNeeded(Engine::Axis axis) const;
    bool ExpandsViewport(Engine::Axis axis) const;
    float RoomFor(Engine::Axis axis) const;  // What the bar takes of the view.
    void LayOutViewport(float right, float bottom);

    const Engine::Axis along_;
    Engine::Ref<Engine::LayoutRect> content_, viewport_;
    Engine::Ref<Engine::GridLayout> grid_;
    Engine::Ref<Engine::LineLayout> line_;
    Bar bars_[2];
    float spacing_ = -1;
    int constraintCount_ = 0;

    ItemPool pool_;
    std::string defaultItemName_;
    ChooseTemplate chooser_;
    float delayCreateItemTime_ = atOnce;
    Filled callbackAfterDelayInit_;
    bool fillsWhenShown_ = false;
    int itemTypeStart_ = 0, itemTypeEnd_ = 0;
    float threshold_ = 0;  // How far outside the view a row has to be before it goes.
    int normalContentChildCount_ = 0;

    bool dragging_ = false, layoutBuilt_ = false;
    Engine::DrawSpeed drawSpeed_;
    Engine::Vector2 pointerStart_, contentStart_, prevPosition_, percentPosition_;
    Engine::Rect contentBounds_, viewBounds_, prevContentBounds_, prevViewBounds_;
    Engine::RoutineHandle glide_;
};

}  // namespace BKPublic::UI
