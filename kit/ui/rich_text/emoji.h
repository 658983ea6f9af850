#pragma once

#include "kit/ui/rich_text/emoticon.h"
#include "kit/ui/rich_text/text_effect.h"

namespace Pemba::UI {

// A picture among the characters, from a group of the text: "paws" shows its first one, "paws,2" the third,
// "paws,0,3,0.1" four of them in turn, a tenth of a second each.
class Emoji : public TextEffect {
public:
    // After all that colours the characters, for it takes over how transparent they are.
    void SetPriority(int priority) override { TextEffect::SetPriority(priority + 50000); }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void OnFrame(float step) override;
    void ModifyMesh(Engine::Mesh& mesh) override;
    void Fields(auto& io) { io("icon", m_Icon); }  // A copy of the text has its own.

protected:
    void OnParameterRebuild() override;
    void ProcessCharactersAtLine(Engine::Mesh& mesh, const Run& run) override;

private:
    void ShowSprite();
    void ShowIcon();  // Once the text stands, and before all is drawn.

    std::string m_SpriteGroupName;
    int m_SpriteBeginIndex = 0, m_SpriteEndIndex = 0, m_SpriteCurrentIndex = 0;
    float m_SpriteDuration = 0, m_SpriteDeltaTime = 0, size_ = 0;
    Engine::Ref<Emoticon> m_Icon;
};

}  // namespace Pemba::UI
