#pragma once

#include "engine/ui/widget_event.h"
#include "kit/ui/pub_text.h"
#include "kit/ui/rich_text/tag_parser.h"
#include "kit/ui/rich_text/text_effect.h"

namespace Pemba::UI {

// A translated text with tags in it. Beside <b>, <i>, <color=red> and <size=30>:
//
//     <a=shop>a link</a>            <u>underlined</u>, <u=red>, <u=red,blue>
//     <c=red,#00f>shaded</c>        <s>struck out</s>
//     <g=red,blue>each letter</g>   <w=3,1,2>waving</w>           <img=paws,0,3,0.1> a moving picture
//
// A text whose tags don't close in order is shown as it is.
class RichText : public BKPublic::UI::PubText {
public:
    struct SpriteGroup {
        std::string name;
        std::vector<Engine::Ref<Engine::Sprite>> sprites;
        void Fields(auto& io) {
            io("name", name);
            io("sprites", sprites);
        }
    };

    Engine::WidgetEvent<std::string> onLink;  // With the clicked link's parameter.

    void SetText(const std::string& text) override;
    std::string ShownText() const override { return shown_; }

    const SpriteGroup* GetSpriteGroup(std::string_view name) const;  // Of two with one name the later one.
    void SetSpriteGroup(SpriteGroup group) { m_SpriteGroups.push_back(std::move(group)); }

    void FillMesh(Engine::Mesh& mesh) override;
    void OnCreated() override;
    void Fields(auto& io) {
        PubText::Fields(io);
        io("m_SpriteGroups", m_SpriteGroups);
        io("m_OnLink", onLink.bindings);
    }

private:
    void UpdateText();
    void AddEffect(const TaggedText::Element& element, int priority);

    std::string shown_;
    std::vector<SpriteGroup> m_SpriteGroups;
    // Effects stay on the object, and serve the next text that needs them.
    std::vector<Engine::Ref<TextEffect>> m_UsedEffects, m_UnusedEffects;
};

}  // namespace Pemba::UI
