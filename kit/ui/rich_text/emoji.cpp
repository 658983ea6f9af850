/*
 * Lays a picture over a character of the text and can run through several sprites.
 * OnParameterRebuild reads the group, the first and last index and the seconds per sprite.
 * ModifyMesh measures the character and asks for ShowIcon before the next drawing, which sets the
 * sprite and size and shows the icon. From then on OnFrame changes the sprite.
 */
#include "kit/ui/rich_text/emoji.h"

#include "kit/ui/rich_text/rich_text.h"

namespace Pemba::UI {

using Engine::Layout;

void Emoji::OnEnabled() {
    // The icon is made once and only hidden when the effect is disabled, so it is still there the
    // next time.
    if (m_Icon) return;
    auto& object = Engine::SceneObject::Create("emoticon", &Owner());
    object.layer = Owner().layer;
    object.SetActive(false);
    m_Icon = object.Add<Emoticon>();
    m_Icon->SetIgnoresPointer(true);
    // The pivot is the lower left corner, the same corner of the character that the icon is placed
    // at.
    m_Icon->Frame().SetPivot({0, 0});
}

void Emoji::OnDisabled() {
    // A call that is still waiting would show the icon again.
    Layout::BeforeDrawing().Remove({this, &Emoji::ShowIcon});
    if (m_Icon) m_Icon->Owner().SetActive(false);
}

void Emoji::OnDestroyed() {
    if (m_Icon) m_Icon->Owner().Destroy();
}

void Emoji::OnParameterRebuild() {
    auto values = Values();
    m_SpriteGroupName = values.empty() ? "" : values.front();
    m_SpriteBeginIndex = m_SpriteCurrentIndex = ParseInt(values, 1, 0);
    // Without a last index it is the first one, and the picture stands still. The values 2, 5 and
    // 0.1 show sprites 2 to 5, a tenth of a second each, and begin again at 2.
    m_SpriteEndIndex = ParseInt(values, 2, m_SpriteBeginIndex);
    m_SpriteDuration = ParseFloat(values, 3, 0);
    m_SpriteDeltaTime = 0;
}

void Emoji::ModifyMesh(Engine::Mesh& mesh) {
    size_ = 0;  // It may be on a line that isn't shown.
    TextEffect::ModifyMesh(mesh);
    // Removed first, so that several changes of the mesh before one drawing leave a single call.
    Layout::BeforeDrawing().Remove({this, &Emoji::ShowIcon});
    Layout::BeforeDrawing().Add({this, &Emoji::ShowIcon});
}

void Emoji::ProcessCharactersAtLine(Engine::Mesh& mesh, const Run& run) {
    auto corner = mesh.vertices.begin() + run.first * 4;
    if (!m_Icon) return;
    m_Icon->Owner().transform.localPosition = {corner[3].position.x, corner[3].position.y - 2, 0};
    m_Icon->SetColorAlphas(corner[0].color.a, corner[1].color.a, corner[2].color.a, corner[3].color.a);
    // The character's width serves as both sides of the square icon. At 0 the icon stays hidden.
    size_ = corner[1].position.x - corner[0].position.x;
}

void Emoji::ShowIcon() {
    Layout::BeforeDrawing().Remove({this, &Emoji::ShowIcon});
    if (!m_Icon) return;
    ShowSprite();
    m_Icon->Frame().SetSize({size_, size_});
    m_Icon->Owner().SetActive(size_ > 0);
    m_Icon->MarkVertices();
}

void Emoji::ShowSprite() {
    const auto* group = Text().GetSpriteGroup(m_SpriteGroupName);
    Engine::Ref<Engine::Sprite> sprite;
    // An index past the end shows the last sprite, and an unknown or empty group shows none.
    if (group && !group->sprites.empty())
        sprite = group->sprites[std::min<std::size_t>(m_SpriteCurrentIndex, group->sprites.size() - 1)];
    if (m_Icon && m_Icon->Sprite() != sprite) m_Icon->SetSprite(sprite);
}

void Emoji::OnFrame(float step) {
    if (m_SpriteBeginIndex >= m_SpriteEndIndex) return;
    m_SpriteDeltaTime += step;
    if (m_SpriteDeltaTime < m_SpriteDuration) return;
    // The rest is carried over: after 0.13 seconds of 0.1, the next sprite starts with 0.03.
    m_SpriteDeltaTime -= m_SpriteDuration;
    m_SpriteCurrentIndex =
        m_SpriteCurrentIndex < m_SpriteEndIndex ? m_SpriteCurrentIndex + 1 : m_SpriteBeginIndex;
    ShowSprite();
}

}  // namespace Pemba::UI
