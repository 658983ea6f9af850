#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/draw/draw_list.h"

namespace Engine {

// A shader as the graphics device runs it.
class ShaderProgram {
public:
    // None when the device can't run it; the reason is logged once.
    static ShaderProgram* Of(const Shader& shader);
    // For what has no material, or one whose shader doesn't work.
    static ShaderProgram& Plain();

    ShaderProgram(const std::string& source,
                  const std::string& name);  // Throws what is wrong with the source.
    ShaderProgram(const ShaderProgram&) = delete;
    ~ShaderProgram();

    // For what is painted next. The texture that it lies on is bound apart from this.
    void Use(const Matrix& toTarget, Vector2 targetSize, const DrawList::Look* look);

    static constexpr unsigned position = 0, texturePoint = 1, color = 2, texturePart = 3,
                              halvings = 4;  // What a corner brings.

private:
    struct Uniform {
        std::string name;
        int location, count;  // How many there are in an array.
        unsigned type;
    };
    void Link(unsigned vertexStage, unsigned fragmentStage, const std::string& name);
    void FindUniforms();
    static void Set(const Uniform& uniform, const Material::Value& value);

    int life_;  // Of the device.
    unsigned id_;
    std::vector<Uniform> uniforms_;
};

}  // namespace Engine
