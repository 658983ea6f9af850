/*
 * Divides a fixed width by the object's scale: at an x scale of 2, XWidth becomes 0.1 / 2 = 0.05.
 */
#include "presentation/scene/hunting/draw_grid_tool.h"

#include "engine/base/log.h"
#include "engine/base/text.h"

void DrawGridTool::Set() {
    if (!material) material = Owner().Need<Engine::Renderer>("").Material();
    const float x = 0.1f / Place().localScale.x, y = 0.1f / Place().localScale.z;
    material->SetFloat("XWidth", x);
    material->SetFloat("YWidth", y);
    Engine::Log::Error(Engine::Format("{0}   {1}", x, y));
}
