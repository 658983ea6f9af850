#pragma once

#include "engine/draw/material.h"
#include "engine/scene/component.h"

// A roller blind on a sprite, which shows some of its cells. When their number changes it gives way a little,
// and then rolls to its new place, one lower corner before the other.
class BlindWindowController : public Engine::Component {
public:
    int GetOffsetDir() const { return m_offsetDir; }  // It rolls up 0, left 1, down 2 or right 3.
    void SetOffsetDir(int val);
    // Where the sprite lies in its texture: left, right, bottom and top, from 0 to 1.
    Engine::Vector4 GetLeftRightBottomTopCoord() const { return m_LeftRightBottomTopCoord; }
    void SetLeftRightBottomTopCoord(Engine::Vector4 val);
    int GetCurGridNum() const { return m_curGridCnt; }
    void SetCurGridNum(int val);
    int GetTotalGridNum() const { return m_totalGridNum; }
    void SetTotalGridNum(int val);

    void OnStart() override;
    void Fields(auto& io) {
        io("m_blindWindowSH", m_blindWindowSH);
        io("m_offsetDir", m_offsetDir);
        io("m_curGridCnt", m_curGridCnt);
        io("m_totalGridNum", m_totalGridNum);
        io("m_pullDownDuration", m_pullDownDuration);
        io("m_pullDownOffset", m_pullDownOffset);
        io("m_pullDuration", m_pullDuration);
        io("m_Speed", m_Speed);
        io("m_LeftRightBottomTopCoord", m_LeftRightBottomTopCoord);
        io("m_LeftRightCornerSpeed", m_LeftRightCornerSpeed);
    }

private:
    float RolledUp() const;  // The part that should be.
    void Roll();
    Engine::Routine PullAndRebound();
    void ShowOffset(float left, float right) { m_mat->SetVector("_AnimationOffset", {left, right, 0, 0}); }

    Engine::Ref<Engine::Shader> m_blindWindowSH;
    int m_offsetDir = 0, m_curGridCnt = 5, m_totalGridNum = 5;
    float m_pullDownDuration = 0.5f, m_pullDownOffset = 0.05f, m_pullDuration = 0.8f, m_Speed = 1;
    Engine::Vector4 m_LeftRightBottomTopCoord{0, 1, 0, 1};
    Engine::Vector2 m_LeftRightCornerSpeed{1, 0.7f};

    Engine::Ref<Engine::Material> m_mat;
    float m_curOffset = 0, m_targetOffset = 0;  // Which part of it is rolled up.
};
