#pragma once

#include "engine/draw/sprite_renderer.h"

// Gives a sprite one colour, or a course of colours between two places or around one. Places are points of
// its texture, from (0, 0) to (1, 1).
class PureColor : public Engine::Component {
public:
    bool enablePureColor = true;
    Engine::Color m_color;

    bool enableLerpColor = false;
    Engine::Color m_colorA, m_colorB;
    Engine::Vector2 m_posA, m_posB;

    bool enableRadiusColor = false;
    Engine::Color m_colorInner, m_colorOutter;
    Engine::Vector2 m_pos;
    float m_radius = 0;

    void OnFrame(float step) override;
    void Fields(auto& io) {
        io("enablePureColor", enablePureColor);
        io("m_color", m_color);
        io("enableLerpColor", enableLerpColor);
        io("m_colorA", m_colorA);
        io("m_colorB", m_colorB);
        io("m_posA", m_posA);
        io("m_posB", m_posB);
        io("enableRadiusColor", enableRadiusColor);
        io("m_colorInner", m_colorInner);
        io("m_colorOutter", m_colorOutter);
        io("m_pos", m_pos);
        io("m_radius", m_radius);
    }

private:
    Engine::Ref<Engine::Material> m_pureColorMat;
};
