#include "kit/ui/rich_text/text_effect.h"

#include "engine/base/color_text.h"
#include "engine/base/text.h"
#include "kit/ui/rich_text/rich_text.h"

namespace Pemba::UI {

void TextEffect::Set(int beginIndex, int endIndex, std::string parameter, int priority) {
    beginIndex_ = beginIndex;
    endIndex_ = endIndex;
    parameter_ = std::move(parameter);
    SetPriority(priority);
    parameterDirty_ = true;
}

RichText& TextEffect::Text() const {
    if (!text_) text_ = Owner().Get<RichText>();
    return *text_;
}

void TextEffect::ModifyMesh(Engine::Mesh& mesh) {
    float alpha = Text().Color().a;
    if (std::exchange(parameterDirty_, false) || alpha != alpha_) {
        alpha_ = alpha;
        OnParameterRebuild();
    }
    // Blanks and tags have nothing to show, nor have lines that don't fit.
    auto isEmpty = [&](int character) {
        auto corner = mesh.vertices.begin() + character * 4;
        return corner[0].position.x == corner[1].position.x;
    };
    const auto& lines = Text().Characters().Lines();
    const float unit = 1 / Text().PixelsPerUnit();
    int end = static_cast<int>(Text().Characters().Characters().size()) - 2;
    for (auto line = lines.rbegin(); line != lines.rend() && end >= beginIndex_; ++line) {
        int first = std::max(line->firstCharacter, beginIndex_), last = std::min(end, endIndex_);
        end = line->firstCharacter - 1;
        while (first <= last && isEmpty(first)) ++first;
        while (first <= last && isEmpty(last)) --last;
        if (first <= last)
            ProcessCharactersAtLine(mesh, {first, last, line->top * unit, line->height * unit});
    }
}

std::vector<std::string> TextEffect::Values() const { return Engine::Split(parameter_, ","); }

std::vector<Engine::Color> TextEffect::ParseColors(std::size_t most) const {
    std::vector<Engine::Color> colors;
    if (alpha_ <= 0) return colors;
    for (const std::string& part : Values()) {
        auto color = Engine::ColorFromText(part);
        if (!color || colors.size() == most) break;
        color->a *= alpha_;
        colors.push_back(*color);
    }
    return colors;
}

int TextEffect::ParseInt(const std::vector<std::string>& values, std::size_t index, int otherwise) {
    if (index >= values.size()) return otherwise;
    return Engine::ParseNumber<int>(values[index]).value_or(otherwise);
}

float TextEffect::ParseFloat(const std::vector<std::string>& values, std::size_t index, float otherwise) {
    if (index >= values.size()) return otherwise;
    auto number = Engine::ParseNumber<float>(values[index]);
    return number && std::isfinite(*number) ? *number : otherwise;
}

}  // namespace Pemba::UI
