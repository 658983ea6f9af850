#pragma once

#include <string>
#include <vector>

#include "engine/draw/mesh.h"
#include "engine/scene/component.h"

namespace Pemba::UI {

class RichText;

// Reworks some characters of the rich text on the same object, each time when their mesh was filled.
class TextEffect : public Engine::Component {
public:
    // From the first to the last character. The text with the lower priority is worked on first.
    void Set(int beginIndex, int endIndex, std::string parameter, int priority);
    int Priority() const { return priority_; }
    virtual void SetPriority(int priority) { priority_ = priority; }

    virtual void ModifyMesh(Engine::Mesh& mesh);

protected:
    // The visible characters of one line that it works on.
    struct Run {
        int first, last;
        float lineTop, lineHeight;  // In units.
    };
    virtual void ProcessCharactersAtLine(Engine::Mesh& mesh, const Run& run) = 0;
    virtual void OnParameterRebuild() {}

    RichText& Text() const;
    const std::string& Parameter() const { return parameter_; }
    std::vector<std::string> Values() const;  // The parameter's parts between commas.
    // As many of them as are colours, as transparent as the text.
    std::vector<Engine::Color> ParseColors(std::size_t most) const;
    static int ParseInt(const std::vector<std::string>& values, std::size_t index, int otherwise);
    static float ParseFloat(const std::vector<std::string>& values, std::size_t index, float otherwise);

private:
    int beginIndex_ = 0, endIndex_ = 0, priority_ = 0;
    std::string parameter_;
    float alpha_ = 1;  // The text's, when the parameter was read.
    bool parameterDirty_ = true;
    mutable Engine::Ref<RichText> text_;
};

}  // namespace Pemba::UI
