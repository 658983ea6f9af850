#pragma once

#include <initializer_list>

#include "debug/gui/controls.h"
#include "debug/pages/debugger_window.h"
#include "debug/pages/value_text.h"

namespace DAvevorizi {

// Base of the pages that may be longer than the window.
class ScrollableDebuggerWindowBase : public IDebuggerWindow {
public:
    void OnDraw() final {
        Gui::ScrollView all(this);
        OnDrawScrollableWindow();
    }

protected:
    static constexpr float TitleWidth = 240;

    virtual void OnDrawScrollableWindow() = 0;

    // A row of a title and a value, and a frame of such rows under a heading.
    struct Item {
        const char* title;
        ValueText content;
    };
    static void DrawItem(const Item& item) {
        Gui::Title(item.title, TitleWidth);
        Gui::Label(item.content.text);
    }
    static void DrawItems(std::initializer_list<Item> items) {
        for (const Item& item : items) DrawItem(item);
    }
    static void DrawItems(const char* heading, std::initializer_list<Item> items) {
        Gui::Heading(heading);
        Gui::Box box;
        DrawItems(items);
    }
};

}  // namespace DAvevorizi
