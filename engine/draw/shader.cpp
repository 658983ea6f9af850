#include "engine/draw/shader.h"

#include <cmath>

#include "engine/assets/resources.h"
#include "engine/draw/graphics_device.h"
#include "engine/draw/material.h"
#include "engine/draw/shader_program.h"
#include "engine/scene/world.h"

namespace Engine {

Shader::Shader(std::string source, const std::string& shaderName)
    : source_(std::move(source)), moves_(source_.contains("_Time")) {
    name = shaderName;
}
Shader::~Shader() = default;

Ref<Shader> Shader::Read(std::string_view source, const std::string& name, const AssetFinder&) {
    auto shader = Make<Shader>(std::string(source), name);
    // The device takes its time with a new shader, so it gets it now and not in the middle of the game.
    if (GraphicsDevice::Started()) shader->Supported();
    return shader;
}

Ref<Shader> Shader::Find(const std::string& name) { return Resources::Load<Shader>("Shaders/" + name); }

bool Shader::Supported() const { return ShaderProgram::Of(*this) != nullptr; }

Material& Shader::Global() {
    static Ref<Material> global;
    if (!global) global = Material::Of(nullptr);
    return *global;
}

float Shader::Time() {
    constexpr double round = 4 * 60 * 60;  // After days a float would move in jerks.
    return World::Exists() ? static_cast<float>(std::fmod(World::Current().time.sinceStart, round)) : 0;
}

}  // namespace Engine
