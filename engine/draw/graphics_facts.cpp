/*
 * Asks OpenGL once for its names and limits and keeps the answer for the whole process. The first
 * Read may start the device, so it belongs on the main thread; a later GraphicsDevice::Renew
 * doesn't make it ask again.
 */
#include "engine/draw/graphics_facts.h"

#include <GLES3/gl3.h>

#include <string_view>

#include "engine/draw/graphics_device.h"

namespace Engine {
namespace {

int Number(GLenum what) {
    GLint number = 0;
    glGetIntegerv(what, &number);
    return number;
}

std::string Text(GLenum what) {
    // glGetString gives null on an error, and a std::string can't be made from that.
    const GLubyte* text = glGetString(what);
    return text ? reinterpret_cast<const char*>(text) : "";
}

GraphicsFacts Ask() {
    if (!GraphicsDevice::Ready()) return {};
    return {.name = Text(GL_RENDERER),
            .vendor = Text(GL_VENDOR),
            .version = Text(GL_VERSION),
            .level = Number(GL_MAJOR_VERSION) * 10 + Number(GL_MINOR_VERSION),
            .largestTexture = Number(GL_MAX_TEXTURE_SIZE),
            .largestCubeMap = Number(GL_MAX_CUBE_MAP_TEXTURE_SIZE),
            .renderTargets = Number(GL_MAX_DRAW_BUFFERS),
            .mirrorsOnce = Text(GL_EXTENSIONS).contains("GL_EXT_texture_mirror_clamp_to_edge")};
}

}  // namespace

const GraphicsFacts& GraphicsFacts::Read() {
    static const GraphicsFacts facts = Ask();  // A device stays the same.
    return facts;
}

}  // namespace Engine
