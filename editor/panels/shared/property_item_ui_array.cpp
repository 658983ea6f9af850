/*
 * Opens a list of switches at its edit button and reports each flip. Open() activates the list,
 * lets the derived class fill it through OnShowItems(), and only then sizes and places it, since
 * the height follows from the content. A flip is stored in m_Data before it is reported, so the
 * switches are right when the list is opened again.
 */
#include "editor/panels/shared/property_item_ui_array.h"

#include "engine/ui/label.h"

namespace LevelEditor {
namespace {

constexpr float longestList = 250;

}  // namespace

void PropertyItemUIArrayBase::OnCreated() {
    view->m_EditorButton->onClick.Add({this, &PropertyItemUIArrayBase::Open});
    view->blocker->onClick.Add({this, &PropertyItemUIArrayBase::Close});
}

void PropertyItemUIArrayBase::Open() {
    view->blocker->Owner().SetActive(true);
    view->list->Owner().SetActive(true);
    OnShowItems(*view->container);

    Engine::LayoutRect& list = *view->list;
    const Engine::LayoutRect& button = view->m_EditorButton->Frame();
    const float frame = list.Height() - view->container->Above()->Height();
    // Four switches of 25 take 100 plus the frame; twelve would need 300 and stop at 250 plus the
    // frame.
    list.SetHeight(std::min(longestList, view->container->Height()) + frame);
    list.SetPosition(button.Position() - Engine::Vector2{0, button.Height() + 2});
    if (list.Corners()[0].y < 0)  // No room below: it opens upwards.
        list.SetPosition(button.Position() + Engine::Vector2{0, list.Height() + 2});
}

void PropertyItemUIArrayBase::Close() {
    view->list->Owner().SetActive(false);
    view->blocker->Owner().SetActive(false);
}

void PropertyItemUIArrayBool::SetConfig(Engine::OrderedMap<std::string, bool> data,
                                        Properties displayNameMap) {
    m_Data = std::move(data);
    m_displayNameMap = std::move(displayNameMap);
}

void PropertyItemUIArrayBool::OnShowItems(Engine::LayoutRect& container) {
    while (container.Owner().ChildCount()) container.Owner().Child(0).DestroyNow();
    // This RowList ends with the call while its rows stay in the container, so the next opening
    // can't clear them through it and removes the children by hand.
    RowList<Engine::Toggle> switches(container, {{}, {0, -25}}, "BoolToggle");
    switches.Show(m_Data, [this](Engine::Toggle& toggle, const auto& choice) {
        const auto& [entry, on] = choice;
        const std::string* label = m_displayNameMap.Find(entry);
        toggle.Owner().Need<Engine::Label>("Text").SetText(label ? *label : entry);
        toggle.SetIsOnSilently(on);
        toggle.onValueChanged.Add([this, entry](bool now) {
            m_Data[entry] = now;
            OnValueChange(entry, now);
        });
    });
}

}  // namespace LevelEditor
