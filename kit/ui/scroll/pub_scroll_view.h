#pragma once

#include "kit/ui/gamepad/gamepad_list.h"
#include "kit/ui/scroll/horizontal_scroll_view.h"
#include "kit/ui/scroll/vertical_scroll_view.h"

namespace BKPublic::UI {

// A list of any length through which a gamepad walks. What is selected is an entry, not the object that shows
// it just now: a move to one that has no object yet brings it into sight, and selects it when it gets there.
template <class List>
class PubScrollView : public GamepadList<List> {
public:
    std::vector<Engine::Ref<Engine::SceneObject>> attachObjects;  // Hints which keys do it.
    float scrollSpeed = 200;  // In which the list follows the selection, in units a second.

    using List::InitScrollView;
    void InitScrollView(const ScrollView::Templates& templates, int count, ScrollView::SetItemData setData,
                        ScrollView::ChooseTemplate chooser, float delay, ScrollView::Filled afterDelay,
                        ScrollView::ItemLeft poolOut) override;
    void SetSelect(bool select) override;
    void SetAttachShow(bool show) override;
    void OnLateFrame(float step) override;

    void Fields(auto& io) {
        GamepadList<List>::Fields(io);
        io("attachObjects", attachObjects);
        io("scrollSpeed", scrollSpeed);
    }

protected:
    using typename GamepadList<List>::Item;

    void CallDataFun(int index, Engine::LayoutRect& item) override;
    int ItemsPerRow() override { return this->ContentConstraintCount(); }
    bool TryMoveItem(int offset, int dir) override;
    void Begin() override;
    void Choose(const Item& item) override;

private:
    Item ObjectOf(int index) const;  // Empty while the entry isn't near the view.
    void BringIntoView();

    int selectIdx_ = -1;    // The selected entry.
    bool awaited_ = false;  // It has no object yet.
};

class PubVerticalScrollView : public PubScrollView<VerticalScrollView> {};
class PubHorizontalScrollView : public PubScrollView<HorizontalScrollView> {};

}  // namespace BKPublic::UI
