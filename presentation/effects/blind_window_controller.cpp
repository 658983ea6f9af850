/*
 * Keeps in m_curOffset how far the blind is rolled up. A new number of cells goes through Roll,
 * which sets the target and starts PullAndRebound to move there over several frames. Before
 * OnStart there is no material, so the setters only store their values, and OnStart hands them to
 * the shader.
 */
#include "presentation/effects/blind_window_controller.h"

#include "engine/draw/sprite_renderer.h"
#include "engine/scene/world.h"

using namespace Engine;

void BlindWindowController::OnStart() {
    m_mat = Material::Of(m_blindWindowSH);
    Owner().Need<SpriteRenderer>("").SetMaterial(m_mat);
    m_curOffset = m_targetOffset = RolledUp();
    ShowOffset(m_curOffset, m_curOffset);
    SetLeftRightBottomTopCoord(m_LeftRightBottomTopCoord);
    SetOffsetDir(m_offsetDir);
}

float BlindWindowController::RolledUp() const {
    // 5 of 5 cells give 1 - 5/6, about 0.17. The added 1 keeps a part rolled up even then, and
    // lets a total of 0 through without dividing by 0.
    return 1 - static_cast<float>(m_curGridCnt) / static_cast<float>(m_totalGridNum + 1);
}

void BlindWindowController::SetOffsetDir(int val) {
    m_offsetDir = val;
    if (m_mat) m_mat->SetInt("_Direction", val);
}

void BlindWindowController::SetLeftRightBottomTopCoord(Vector4 val) {
    m_LeftRightBottomTopCoord = val;
    if (m_mat) m_mat->SetVector("_UV_LRBT", val);
}

void BlindWindowController::SetCurGridNum(int val) {
    m_curGridCnt = val;
    Roll();
}

void BlindWindowController::SetTotalGridNum(int val) {
    m_totalGridNum = val;
    Roll();
}

void BlindWindowController::Roll() {
    if (!m_mat) return;  // It starts where it belongs.
    m_targetOffset = RolledUp();
    StartRoutine(PullAndRebound());
}

Routine BlindWindowController::PullAndRebound() {
    const FrameTime& clock = World::Current().time;
    const float pulled = m_curOffset - m_pullDownOffset;
    for (float time = 0; time < m_pullDownDuration && std::abs(m_curOffset - pulled) >= 0.005f;) {
        time += clock.step;
        // Each frame covers a part of what is left, not of the whole way. At speed 1, after 0.1 of
        // 0.5 seconds, that part is 0.2.
        m_curOffset = Lerp(m_curOffset, pulled, m_Speed * time / m_pullDownDuration);
        ShowOffset(m_curOffset, m_curOffset);
        co_await NextFrame();
    }
    float left = m_curOffset, right = m_curOffset;
    for (float time = 0; time < m_pullDuration;) {
        time += clock.step;
        const float part = time / m_pullDuration;
        m_curOffset = Lerp(m_curOffset, m_targetOffset, m_Speed * part);
        // The corners start level and part by their speeds: halfway through the time, 1 and 0.7
        // cover 0.5 and 0.35 of what is left to each.
        left = Lerp(left, m_targetOffset, m_LeftRightCornerSpeed.x * part);
        right = Lerp(right, m_targetOffset, m_LeftRightCornerSpeed.y * part);
        ShowOffset(left, right);
        co_await NextFrame();
    }
}
