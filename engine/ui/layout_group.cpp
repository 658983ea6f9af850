#include "engine/ui/layout_group.h"

#include "engine/ui/layout_element.h"

namespace Engine {

std::vector<LayoutRect*> LayoutGroup::Children() const {
    std::vector<LayoutRect*> children;
    for (std::size_t i = 0; i < Owner().ChildCount(); ++i) {
        const SceneObject& object = Owner().Child(i);
        auto child = object.Get<LayoutRect>();
        auto element = object.Get<LayoutElement>();
        if (child && child->Running() && !(element && element->IgnoresLayout()))
            children.push_back(child.Get());
    }
    return children;
}

float LayoutGroup::Room(Axis axis) const {
    return axis == Axis::Horizontal ? Frame().Width() - padding_.left - padding_.right
                                    : Frame().Height() - padding_.top - padding_.bottom;
}

float LayoutGroup::StartOf(Axis axis, float length) const {
    int place = static_cast<int>(alignment_);
    float share = static_cast<float>(axis == Axis::Horizontal ? place % 3 : place / 3) / 2;
    return (axis == Axis::Horizontal ? padding_.left : padding_.top) + (Room(axis) - length) * share;
}

void LayoutGroup::Place(LayoutRect& child, Axis axis, float start, float size) {
    Vector2 min = child.AnchorMin(), max = child.AnchorMax(), whole = child.Size(),
            position = child.Position();
    if (axis == Axis::Horizontal) {
        min.x = max.x = 0;
        whole.x = size;
        position.x = start + size * child.Pivot().x;
    } else {
        min.y = max.y = 1;
        whole.y = size;
        position.y = -start - size * (1 - child.Pivot().y);
    }
    if (min != child.AnchorMin() || max != child.AnchorMax()) child.SetAnchors(min, max);
    if (whole != child.Size()) child.SetSize(whole);
    if (position != child.Position()) child.SetPosition(position);
}

LayoutWish LineLayout::WishOf(const LayoutRect& child, Axis axis) const {
    int index = static_cast<int>(axis);
    LayoutWish wish;
    if (controls_[index]) {
        wish = Layout::WishOf(child, axis);
    } else {
        float size = axis == Axis::Horizontal ? child.Size().x : child.Size().y;
        wish = {size, size, 0};
    }
    if (stretches_[index]) wish.flexible = std::max(1.0f, wish.flexible);
    return wish;
}

void LineLayout::MeasureLayout(Axis axis) {
    float padding =
        axis == Axis::Horizontal ? Padding().left + Padding().right : Padding().top + Padding().bottom;
    LayoutWish sum{0, 0, 0};
    auto children = Children();
    for (LayoutRect* child : children) {
        LayoutWish wish = WishOf(*child, axis);
        if (axis == along_)
            sum = {sum.least + wish.least, sum.preferred + wish.preferred, sum.flexible + wish.flexible};
        else
            sum = {std::max(sum.least, wish.least), std::max(sum.preferred, wish.preferred),
                   std::max(sum.flexible, wish.flexible)};
    }
    if (axis == along_ && !children.empty()) padding += spacing_ * static_cast<float>(children.size() - 1);
    wishes_[static_cast<int>(axis)] = {sum.least + padding, sum.preferred + padding, sum.flexible};
}

void LineLayout::ApplyLayout(Axis axis) {
    auto children = Children();
    bool controls = controls_[static_cast<int>(axis)];
    float room = Room(axis);
    if (axis != along_) {
        for (LayoutRect* child : children) {
            LayoutWish wish = WishOf(*child, axis);
            float most = wish.flexible > 0 ? room : wish.preferred;
            float size = std::clamp(room, wish.least, std::max(wish.least, most));
            if (!controls) size = wish.preferred;
            Place(*child, axis, StartOf(axis, size), size);
        }
        return;
    }

    LayoutWish sum{0, 0, 0};
    std::vector<LayoutWish> wishes;
    for (LayoutRect* child : children) {
        const LayoutWish& wish = wishes.emplace_back(WishOf(*child, axis));
        sum = {sum.least + wish.least, sum.preferred + wish.preferred, sum.flexible + wish.flexible};
    }
    float gaps = spacing_ * static_cast<float>(std::max<std::size_t>(children.size(), 1) - 1);
    // Between the least and the preferred size all give way alike; what is left over goes to the flexible
    // ones.
    float give = sum.preferred > sum.least
                     ? std::clamp((room - gaps - sum.least) / (sum.preferred - sum.least), 0.0f, 1.0f)
                     : 1;
    float rest = std::max(0.0f, room - gaps - sum.preferred);
    float share = sum.flexible > 0 ? rest / sum.flexible : 0;
    float length = gaps + sum.least + (sum.preferred - sum.least) * give + share * sum.flexible;
    float start = StartOf(axis, length);
    for (std::size_t i = 0; i < children.size(); ++i) {
        const LayoutWish& wish = wishes[i];
        float place = wish.least + (wish.preferred - wish.least) * give + share * wish.flexible;
        // An uncontrolled child keeps its size in the middle of its place.
        float size = controls ? place : wish.preferred;
        Place(*children[i], axis, start + (place - size) / 2, size);
        start += place + spacing_;
    }
}

GridLayout::Cells GridLayout::CountCells(int children, int columnsThatFit) const {
    auto lines = [&](int perLine) { return std::max(1, (children + perLine - 1) / perLine); };
    int given = std::max(1, constraintCount_);
    if (constraint_ == GridConstraint::Columns) return {given, lines(given)};
    if (constraint_ == GridConstraint::Rows) return {lines(given), given};
    return {columnsThatFit, lines(columnsThatFit)};
}

LayoutWish GridLayout::Wish(Axis axis) const {
    int children = static_cast<int>(Children().size());
    int fit = std::max(1, static_cast<int>((Room(Axis::Horizontal) + spacing_.x + 0.001f) /
                                           std::max(1.0f, cellSize_.x + spacing_.x)));
    // Free to choose, it wants to be about square, and no narrower than a column.
    if (axis == Axis::Horizontal && constraint_ == GridConstraint::None)
        fit = std::max(1, static_cast<int>(std::ceil(std::sqrt(static_cast<float>(children)))));
    auto [columns, rows] = CountCells(children, fit);
    auto length = [](int count, float cell, float gap) {
        return static_cast<float>(count) * (cell + gap) - gap;
    };
    if (axis == Axis::Vertical) {
        float height = Padding().top + Padding().bottom + length(rows, cellSize_.y, spacing_.y);
        return {height, height, -1};
    }
    float padding = Padding().left + Padding().right;
    float width = padding + length(columns, cellSize_.x, spacing_.x);
    return {constraint_ == GridConstraint::None ? padding + cellSize_.x : width, width, -1};
}

void GridLayout::ApplyLayout(Axis axis) {
    auto children = Children();
    int count = static_cast<int>(children.size());
    bool across = axis == Axis::Horizontal;
    float cell = across ? cellSize_.x : cellSize_.y, gap = across ? spacing_.x : spacing_.y;
    int fit = std::max(1, static_cast<int>((Room(Axis::Horizontal) + spacing_.x + 0.001f) /
                                           std::max(1.0f, cellSize_.x + spacing_.x)));
    auto [columns, rows] = CountCells(count, fit);
    int lines = across ? std::min(columns, std::max(1, count)) : std::min(rows, std::max(1, count));
    float start = StartOf(axis, static_cast<float>(lines) * (cell + gap) - gap);
    for (int i = 0; i < count; ++i) {
        int column = firstAxis_ == Axis::Horizontal ? i % columns : i / rows;
        int row = firstAxis_ == Axis::Horizontal ? i / columns : i % rows;
        Place(*children[static_cast<std::size_t>(i)], axis,
              start + static_cast<float>(across ? column : row) * (cell + gap), cell);
    }
}

}  // namespace Engine
