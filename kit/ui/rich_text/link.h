#pragma once

#include "engine/ui/pointer_event.h"
#include "kit/ui/rich_text/text_effect.h"

namespace Pemba::UI {

// Characters that can be clicked. The text hands out the parameter.
class Link : public TextEffect, public Engine::ClickHandler {
public:
    void ModifyMesh(Engine::Mesh& mesh) override;
    void OnPointerClick(Engine::PointerEvent& event) override;

protected:
    void ProcessCharactersAtLine(Engine::Mesh& mesh, const Run& run) override;

private:
    std::vector<Engine::Rect> m_AreaList;  // One for each line.
};

}  // namespace Pemba::UI
