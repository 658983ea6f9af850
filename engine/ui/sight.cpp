/*
 * Records the shown graphics with their picture, colour and mesh points on the screen, and later
 * compares the record with a fresh one.
 */
#include "engine/ui/sight.h"

#include <algorithm>

#include "engine/ui/layout.h"

namespace Engine {

Sight::Sight() {
    for (const ShownGraphic& shown : Layout::Shown()) {
        const Ref<Texture> picture = shown.graphic->Picture();
        if (!picture && !shown.takesPointer) continue;  // The caret, which nobody looks for.
        Seen& seen = seen_.emplace_back(shown.graphic, picture, shown.graphic->Color());
        for (const Vertex& vertex : shown.graphic->CurrentMesh().vertices)
            seen.points.emplace_back(shown.place(vertex.position), vertex.texturePoint);
    }
}

bool Sight::IsRestored() const {
    std::vector<Seen> gone, fresh = Sight().seen_;
    // Graphics that still exist leave the comparison, even if they moved or changed; only vanished
    // and new ones remain.
    for (const Seen& before : seen_)
        if (!before.graphic)
            gone.push_back(before);
        else
            std::erase_if(fresh, [&](const Seen& now) { return now.graphic == before.graphic; });
    // Number and order count too: two different graphics that return in swapped order do not
    // match.
    return std::ranges::equal(gone, fresh, &Seen::LooksLike);
}

}  // namespace Engine
