#pragma once

#include "engine/scene/scene_object.h"
#include "kit/ui/pub_button.h"

namespace BKPublic::UI {

// What a dialog opens and closes: it shows and hides its object.
class UIBehavior : public Engine::Component {
public:
    virtual void Open() { Owner().SetActive(true); }
    virtual void Close() { Owner().SetActive(false); }
    bool Opening() const { return Owner().Active(); }

protected:
    void MoveToFront();
};

// One page of a dialog. A dialog shows one at a time.
class PanelBase : public UIBehavior {
public:
    void Open() override;
};

// A dialog of a family, whose DialogManager makes one of each class. A class tells its template:
//
//     class DialogLogin : public DialogBase {
//     public:
//         static constexpr auto prefab = "prefab/login";
class DialogBase : public UIBehavior {
public:
    void Open() override;
    void Close() override;

    // Closes all other panels, but doesn't open this one yet.
    template <class T>
    T& GetPanel() {
        auto panel = Owner().GetInside<T>(Engine::Inactive::Include);
        if (!panel) RefusePanel(Engine::FullTypeName<T>());
        CloseOtherPanels(*panel);
        return *panel;
    }
    template <class T>
    void OpenPanel() {
        static_cast<PanelBase&>(GetPanel<T>()).Open();
    }

    // Whether the screen is dimmed when nothing else is open.
    virtual bool DimsTheGame() const { return true; }

private:
    void SoftMask() const;
    [[noreturn]] void RefusePanel(std::string_view type) const;
    void CloseOtherPanels(const PanelBase& panel) const;
};

// From now on the event tells this one only, apart from what the widget's template names.
template <class... Args>
void Rewire(Engine::WidgetEvent<Args...>& event, const typename Engine::Event<Args...>::Handler& handler) {
    event.Clear();
    event.Add(handler);
}

}  // namespace BKPublic::UI
