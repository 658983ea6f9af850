/*
 * Shows one shared config object as a row and passes clicks on its buttons to virtual handlers.
 * Init() stores the config and calls Refresh(), which a derived row can override to show more than
 * the name. Edit and remove must be supplied by the derived class, while select does nothing
 * unless it is overridden. The row shares ownership of the config, so a change made to that object
 * elsewhere appears only after another Refresh().
 */
#pragma once

#include <memory>

#include "engine/scene/view.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace LevelEditor {

// A row for one thing that the level defines: its name, which is a button, too, and buttons to edit it and to
// take it away.
template <class Config>
class LibraryItem : public Engine::Component {
public:
    std::shared_ptr<Config> config;

    void Init(const std::shared_ptr<Config>& shown) {
        config = shown;
        Refresh();
    }
    virtual void Refresh() { view->m_DisplayNameText->SetText(config->name.value_or("")); }

    void HighLight() { Tint({0.5f, 0.5f, 0.5f, 1}, {}); }
    void CancelHighLight() { Tint({}, m_TextColor); }

    void OnCreated() override {
        // Read before anything tints the row, so that CancelHighLight() can bring back the colour
        // that the label had at its creation.
        m_TextColor = view->m_DisplayNameText->Color();
        view->editButton->onClick.Add({this, &LibraryItem::OnEditButtonClickHandle});
        view->selectButton->onClick.Add({this, &LibraryItem::OnSelectButtonClickHandle});
        view->removeButton->onClick.Add({this, &LibraryItem::OnRemoveButtonClickHandle});
    }

protected:
    virtual void OnEditButtonClickHandle() = 0;
    virtual void OnSelectButtonClickHandle() {}
    virtual void OnRemoveButtonClickHandle() = 0;

    struct Parts {
        Engine::SceneObject& row;
        Engine::Ref<Engine::Button> editButton = row.Need("Edit"), selectButton = row.Need("Select");
        Engine::Ref<Engine::Button> removeButton = row.Need("Remove");
        Engine::Ref<Engine::Label> m_DisplayNameText = row.Need("Select/Text");
        Engine::Ref<Engine::Image> m_BgImage = row.Need(""), selectImage = row.Need("Select");
    };
    Engine::View<Parts> view{*this};

private:
    void Tint(Engine::Color ground, Engine::Color text) {
        view->m_BgImage->SetColor(ground);
        view->selectImage->SetColor(ground);
        view->m_DisplayNameText->SetColor(text);
    }

    Engine::Color m_TextColor;
};

}  // namespace LevelEditor
