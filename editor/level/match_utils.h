#pragma once

#include <algorithm>
#include <vector>

#include "editor/level/coord.h"

namespace LevelEditor {

class MatchUtils {
public:
    // Clockwise from the top.
    static constexpr Side allSides[] = {Side::Top,    Side::TopRight,   Side::Right, Side::BottomRight,
                                        Side::Bottom, Side::BottomLeft, Side::Left,  Side::TopLeft};
    static constexpr Side straightSides[] = {Side::Top, Side::Bottom, Side::Right, Side::Left};
    static constexpr Side slantedSides[] = {Side::TopLeft, Side::TopRight, Side::BottomRight,
                                            Side::BottomLeft};

    static int Rotate(int dir, int steps);  // Clockwise; -1 when it is no side.
    static int Mirrior(int dir);            // The opposite side; -1 when it is no side.
    static Side Mirrior(Side side);

    // 0 also for a value that the list hasn't.
    template <class T>
    static int GetListIndex(const T& value, const std::vector<T>& list) {
        auto found = std::ranges::find(list, value);
        return found == list.end() ? 0 : static_cast<int>(found - list.begin());
    }

    static Engine::Color GetColorByIndex(int index);
};

}  // namespace LevelEditor
