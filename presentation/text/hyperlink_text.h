#pragma once

#include "engine/ui/label.h"
#include "engine/ui/pointer_event.h"
#include "engine/ui/widget_event.h"

// A text with links in it. "<url>https://cats.example</url>" is one that shows its address,
// "<textLink text = 7>a gift</textLink>" one that hands out the 7.
class HyperlinkText : public Engine::Label, public Engine::ClickHandler {
public:
    Engine::WidgetEvent<std::string> onHrefClick;  // Told what the clicked link hands out.

    std::string ShownText() const override { return shown_; }
    void SetText(const std::string& text) override;
    void FillMesh(Engine::Mesh& mesh) override;
    void OnPointerClick(Engine::PointerEvent& event) override;

    void Fields(auto& io) {
        Label::Fields(io);
        io("onHrefClick", onHrefClick.bindings);
    }
    void OnCreated() override { GetOutputText(); }

private:
    struct HrefInfo {
        std::size_t start, end;  // Its characters in the shown text.
        std::string value;
        std::vector<Engine::Rect> boxes;  // One for each line that it takes.
    };

    void GetOutputText();
    int LineOf(std::size_t character) const;

    std::string shown_;
    std::vector<HrefInfo> hrefInfos;  // All addresses come first.
};
