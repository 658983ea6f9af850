#pragma once

#include "engine/scene/scene_object.h"

namespace LevelEditor {

// One of the panels that lie over each other in the same place. Its class's `instance` is empty while there
// is none.
template <class T>
class Panel : public Engine::Component {
public:
    static inline Engine::Ref<T> instance;

    void OnCreated() override { instance = static_cast<T*>(this); }

    void ToFront() { Owner().SetSiblingIndex(Owner().Parent()->ChildCount() - 1); }
    bool InFront() const { return Owner().SiblingIndex() + 1 == Owner().Parent()->ChildCount(); }
};

// A panel that lies above all others while it is open; the board then takes no input. Its file has it active,
// so that everything in it is created.
//
// What is made inside before it opens is created only then. So open it first and fill it afterwards.
template <class T>
class Popup : public Panel<T> {
public:
    void OnCreated() override {
        Panel<T>::OnCreated();
        Close();
    }

    void Open() {
        Panel<T>::ToFront();
        Engine::Component::Owner().SetActive(true);
    }
    void Close() { Engine::Component::Owner().SetActive(false); }
    bool IsOpen() const { return Engine::Component::Owner().ActiveSelf(); }
};

}  // namespace LevelEditor
