#include "kit/ui/rich_text/rich_text.h"

#include <ranges>

#include "engine/base/log.h"
#include "kit/ui/rich_text/colours.h"
#include "kit/ui/rich_text/emoji.h"
#include "kit/ui/rich_text/line.h"
#include "kit/ui/rich_text/link.h"
#include "kit/ui/rich_text/wobbly.h"

namespace Pemba::UI {
namespace {

const Engine::ComponentClass& ClassOf(TagEffect effect) {
    using Engine::ComponentClass;
    switch (effect) {
        case TagEffect::Link:
            return ComponentClass::Of<Link>();
        case TagEffect::Colour:
            return ComponentClass::Of<Colour>();
        case TagEffect::Gradient:
            return ComponentClass::Of<Gradient>();
        case TagEffect::Emoji:
            return ComponentClass::Of<Emoji>();
        case TagEffect::Strike:
            return ComponentClass::Of<Strike>();
        case TagEffect::Underline:
            return ComponentClass::Of<Underline>();
        case TagEffect::Wobbly:
            return ComponentClass::Of<Wobbly>();
        case TagEffect::None:
            break;
    }
    throw Engine::ArgumentError("this tag has no effect");
}

}  // namespace

void RichText::SetText(const std::string& text) {
    if (text == Text()) return;
    PubText::SetText(text);
    UpdateText();
}

// A copy of a text brings the effects of the original along.
void RichText::OnCreated() {
    m_UsedEffects = Owner().GetAll<TextEffect>();
    PubText::OnCreated();
    UpdateText();
}

void RichText::UpdateText() {
    std::ranges::move(m_UsedEffects, std::back_inserter(m_UnusedEffects));
    m_UsedEffects.clear();
    std::erase(m_UnusedEffects, nullptr);

    auto tagged = ParseText(Text());
    SetReadsTags(tagged.has_value());
    shown_ = tagged ? tagged->shown : Text();
    MarkAll();
    if (tagged)
        for (std::size_t i = tagged->elements.size(); i-- > 0;)
            AddEffect(tagged->elements[i], static_cast<int>(i));
    for (const auto& effect : m_UnusedEffects)
        if (effect->Enabled()) effect->SetEnabled(false);
}

void RichText::AddEffect(const TaggedText::Element& element, int priority) {
    const Engine::ComponentClass& type = ClassOf(element.effect);
    auto fits = [&](const Engine::Ref<TextEffect>& effect) { return &effect->Class() == &type; };
    auto unused = std::ranges::find_if(m_UnusedEffects | std::views::reverse, fits);
    Engine::Ref<TextEffect> effect;
    if (unused == m_UnusedEffects.rend()) {
        effect = dynamic_cast<TextEffect&>(Owner().Attach(type));
    } else {
        effect = *unused;
        m_UnusedEffects.erase(std::next(unused).base());
        effect->SetEnabled(true);
    }
    effect->Set(element.begin, element.end, element.param, priority);
    m_UsedEffects.push_back(effect);
}

const RichText::SpriteGroup* RichText::GetSpriteGroup(std::string_view name) const {
    auto groups = m_SpriteGroups | std::views::reverse;
    auto found = std::ranges::find(groups, name, &SpriteGroup::name);
    return found == groups.end() ? nullptr : &*found;
}

void RichText::FillMesh(Engine::Mesh& mesh) {
    PubText::FillMesh(mesh);
    try {
        std::ranges::stable_sort(m_UsedEffects, {}, [](const auto& effect) { return effect->Priority(); });
        for (const auto& effect : m_UsedEffects)
            if (effect->Running()) effect->ModifyMesh(mesh);
    } catch (const std::exception& error) {
        Engine::Log::Error(std::string("具体报错位置是:") + error.what());
    }
}

}  // namespace Pemba::UI
