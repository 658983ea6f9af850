#pragma once

#include <vector>

#include "engine/draw/alignment.h"
#include "engine/ui/layout.h"

namespace Engine {

// Sets the children of its rectangle side by side.
class LayoutGroup : public Widget, public LayoutInput, public LayoutControl {
public:
    Border Padding() const { return padding_; }
    Engine::Alignment Alignment() const { return alignment_; }
    void SetAlignment(Engine::Alignment alignment) { Set(alignment_, alignment); }

    void OnEnabled() override { Layout::Mark(Frame()); }
    void OnDisabled() override { Layout::Mark(Frame()); }
    void OnAnimated() override { Layout::Mark(Frame()); }

protected:
    void Fields(auto& io) {
        io("padding", padding_);
        io("alignment", alignment_);
    }
    template <class T>
    void Set(T& field, T value) {
        if (field == value) return;
        field = value;
        Layout::Mark(Frame());
    }

    std::vector<LayoutRect*> Children() const;  // Those that it places.
    // What its padding leaves of the rectangle along the axis, and where a row of that length begins in it,
    // counted from the left or from the top.
    float Room(Axis axis) const;
    float StartOf(Axis axis, float length) const;
    // Counted from the left or from the top of the rectangle.
    static void Place(LayoutRect& child, Axis axis, float start, float size);

private:
    Border padding_;
    Engine::Alignment alignment_ = Engine::Alignment::UpperLeft;
};

// A row or a column. Children that are controlled get the size that they want; those that are stretched share
// what is left over.
class LineLayout : public LayoutGroup {
public:
    float Spacing() const { return spacing_; }
    void SetSpacing(float spacing) { Set(spacing_, spacing); }

    void MeasureLayout(Axis axis) override;
    LayoutWish Wish(Axis axis) const override { return wishes_[static_cast<int>(axis)]; }
    void ApplyLayout(Axis axis) override;

    void Fields(auto& io) {
        LayoutGroup::Fields(io);
        io("spacing", spacing_);
        io("controlWidth", controls_[0]);
        io("controlHeight", controls_[1]);
        io("stretchWidth", stretches_[0]);
        io("stretchHeight", stretches_[1]);
    }

protected:
    explicit LineLayout(Axis along) : along_(along) {}

private:
    LayoutWish WishOf(const LayoutRect& child, Axis axis) const;

    Axis along_;
    float spacing_ = 0;
    bool controls_[2] = {true, true}, stretches_[2] = {false, false};
    LayoutWish wishes_[2];
};

class RowLayout : public LineLayout {
public:
    RowLayout() : LineLayout(Axis::Horizontal) {}
};

class ColumnLayout : public LineLayout {
public:
    ColumnLayout() : LineLayout(Axis::Vertical) {}
};

enum class GridConstraint { None, Columns, Rows };

// Cells of one size, filled line by line.
class GridLayout : public LayoutGroup {
public:
    Vector2 CellSize() const { return cellSize_; }
    void SetCellSize(Vector2 size) { Set(cellSize_, size); }
    Vector2 Spacing() const { return spacing_; }
    void SetSpacing(Vector2 spacing) { Set(spacing_, spacing); }
    // How many columns or rows there are; without a constraint as many columns as fit.
    GridConstraint Constraint() const { return constraint_; }
    void SetConstraint(GridConstraint constraint) { Set(constraint_, constraint); }
    int ConstraintCount() const { return constraintCount_; }
    void SetConstraintCount(int count) { Set(constraintCount_, std::max(1, count)); }

    LayoutWish Wish(Axis axis) const override;
    void ApplyLayout(Axis axis) override;

    void Fields(auto& io) {
        LayoutGroup::Fields(io);
        io("cellSize", cellSize_);
        io("spacing", spacing_);
        io("constraint", constraint_);
        io("constraintCount", constraintCount_);
        io("firstAxis", firstAxis_);
    }

private:
    struct Cells {
        int columns, rows;
    };
    Cells CountCells(int children, int columnsThatFit) const;

    Vector2 cellSize_{100, 100}, spacing_;
    GridConstraint constraint_ = GridConstraint::None;
    int constraintCount_ = 2;
    Axis firstAxis_ = Axis::Horizontal;
};

}  // namespace Engine
