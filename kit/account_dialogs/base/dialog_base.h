#pragma once

#include "engine/scene/view.h"
#include "engine/ui/input_field.h"
#include "kit/foundation/text_map.h"
#include "kit/ui/pub_button.h"
#include "kit/ui/pub_text.h"
#include "kit/ui/pub_toggle.h"

namespace BKPublic::DaDed::Vessel::UI {

using BKPublic::UI::PubButton;
using BKPublic::UI::PubText;
using BKPublic::UI::PubToggle;
using Engine::InputField;
using Engine::Ref;
using Engine::SceneObject;

// What the account kit opens and closes: it shows and hides its object.
class QLDialogBehavior : public Engine::Component {
public:
    virtual void Open() { Owner().SetActive(true); }
    virtual void Close() { Owner().SetActive(false); }
    bool Opening() const { return Owner().Active(); }

    // A short message over all dialogs.
    static void PopMsg(const std::string& msg, const TextMap& paramDict = {}, float time = 3);

protected:
    void MoveToFront();
};

// One page of a dialog. A dialog shows one at a time.
class PanelBase : public QLDialogBehavior {
public:
    void Open() override;
};

// There is one dialog of each class; QLUIManager makes it. A class tells its template:
//
//     class DialogLogin : public DialogBase {
//     public:
//         static constexpr auto prefab = "prefab/login";
class DialogBase : public QLDialogBehavior {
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
    [[noreturn]] void RefusePanel(std::string_view type) const;
    void CloseOtherPanels(const PanelBase& panel) const;
};

// From now on the event tells this one only, apart from what the widget's template names.
template <class... Args>
void Rewire(Engine::WidgetEvent<Args...>& event, const typename Engine::Event<Args...>::Handler& handler) {
    event.Clear();
    event.Add(handler);
}

}  // namespace BKPublic::DaDed::Vessel::UI
