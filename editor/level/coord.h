#pragma once

#include <array>
#include <functional>
#include <string>

#include "engine/base/fields.h"
#include "engine/base/text.h"

namespace LevelEditor {

// A cell of the board: x grows to the right and y upward, both from 0.
struct Coord {
    int x = 0, y = 0;

    bool operator==(const Coord&) const = default;
    Coord operator+(Coord o) const { return {x + o.x, y + o.y}; }
    Coord operator-(Coord o) const { return {x - o.x, y - o.y}; }
    bool GreaterEqualsThanZero() const { return x >= 0 && y >= 0; }  // False for noCell.
    std::string ToString() const { return Engine::Format("({0},{1})", x, y); }

    void Fields(auto& io) {
        io("x", x);
        io("y", y);
        // So sums with it stay in range.
        Engine::Detail::Expect(std::in_range<short>(x) && std::in_range<short>(y), "a cell near the board");
    }
};

constexpr Coord noCell{-1, -1};

// Its numbers are those of level files.
enum class Side { Null, Top, Bottom, Right, Left, TopRight, TopLeft, BottomRight, BottomLeft };

}  // namespace LevelEditor

template <>
struct std::hash<LevelEditor::Coord> {
    std::size_t operator()(LevelEditor::Coord c) const {
        return static_cast<unsigned>(c.x) ^ static_cast<unsigned>(c.y) << 2;
    }
};

template <>
struct Engine::FieldValue<std::array<LevelEditor::Coord, 2>> {
    static void Read(const Json& from, std::array<LevelEditor::Coord, 2>& to) {
        Detail::Expect(from.Items().size() == 2, "two cells");
        for (std::size_t i = 0; i < 2; ++i) ReadValue(from.Items()[i], to[i]);
    }
    static Json Write(const std::array<LevelEditor::Coord, 2>& cells) {
        return Json::Array{WriteValue(cells[0]), WriteValue(cells[1])};
    }
};
