#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/ui/layout_rect.h"

namespace BKPublic::UI {

// Marks an item of a scroll view with the template to whose spare items it returns.
class ReuseObject : public Engine::Component {
public:
    std::string reuseName;
    void Fields(auto& io) { io("reuseName", reuseName); }
};

// The items that a scroll view doesn't show just now. They stay active, far away from every screen, so that
// taking one costs little.
class ItemPool {
public:
    bool IsOpen() const { return static_cast<bool>(holder_); }
    // Forgets all items and begins anew with these templates.
    void Open(Engine::SceneObject& view, const std::vector<Engine::Ref<Engine::SceneObject>>& templates);

    // A spare item of that template or else a new one; nothing for an unknown name.
    Engine::Ref<Engine::SceneObject> Take(const std::string& name);
    // Keeps the item, or destroys it when there are so many spare ones already.
    void Return(Engine::SceneObject& item, int mostSpare);

private:
    void AddItemInPool(const Engine::SceneObject& original);

    Engine::Ref<Engine::SceneObject> holder_;
    // The first of each row is the master copy, which is never handed out.
    std::map<std::string, std::vector<Engine::Ref<Engine::SceneObject>>, std::less<>> items_;
};

}  // namespace BKPublic::UI
