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
    static const ComponentClass* const classes[] = {
        // In the order of the effects, whose first is none.
        nullptr,
        &ComponentClass::Of<Link>(),
        &ComponentClass::Of<Colour>(),
        &ComponentClass::Of<Gradient>(),
        &ComponentClass::Of<Emoji>(),
        &ComponentClass::Of<Strike>(),
        &ComponentClass::Of<Underline>(),
        &ComponentClass::Of<Wobbly>(),
    };
    return *classes[static_cast<int>(effect)];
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
