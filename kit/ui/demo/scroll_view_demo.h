#pragma once

#include "engine/ui/label.h"
#include "kit/ui/scroll/scroll_view.h"

namespace BKPublic::UI {

// Fills the scroll view beside it with copies of an item: "Button0", "Button1" and so on.
class ScrollViewTest : public Engine::Component {
public:
    void OnStart() override {
        Owner().Need<ScrollView>("").InitScrollView(
            *item_, count_, [](int index, Engine::Ref<Engine::LayoutRect> item) {
                std::string name = "Button" + std::to_string(index);
                item->Owner().SetName(name);
                item->Owner().GetInside<Engine::Label>(Engine::Inactive::Include)->SetText(name);
            });
    }
    void Fields(auto& io) {
        io("item", item_);
        io("count", count_);
    }

private:
    Engine::Ref<Engine::SceneObject> item_;
    int count_ = 50;
};

}  // namespace BKPublic::UI
