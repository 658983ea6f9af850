/*
 * Builds shader programs from a shader's source and feeds them their values. The constructor
 * splits the source into two stages, puts the common declarations before each, compiles and links
 * them, and lists the uniforms that the program really uses. Use then looks up a value for each
 * listed uniform before something is painted. Programs belong to one life of the graphics device,
 * so Of and Plain build them anew when that has changed.
 */
#include "engine/draw/shader_program.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cctype>
#include <sstream>

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/draw/device_texture.h"
#include "engine/draw/graphics_device.h"

namespace Engine {
namespace {

// Comes first in both stages, since GLSL wants #version before anything else. Use fills in these
// uniforms, apart from _MainTex, which is bound elsewhere.
constexpr const char* both = R"(#version 300 es
precision highp float;
precision highp int;
uniform sampler2D _MainTex;
uniform vec4 _Time;
uniform vec2 _TargetSize;
uniform int _Pass;
)";
// The locations must agree with the constants in ShaderProgram. A vertex stage of its own has to
// call Place, or set the same outputs itself. With a target of 1334 x 750 and 100 pixels per unit,
// the position (767, 375) gets the place (1, 0), counted from the middle. The #line at the end
// makes the device count lines from the start of the shader's own text.
constexpr const char* vertexBegin = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 texturePoint;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 texturePart;
layout(location = 4) in float halvings;
uniform mat4 _ToTarget;
uniform float _PixelsPerUnit;
out vec2 point, place;
out vec4 tint;
flat out vec4 part;
flat out float halved;
void Place(vec3 at) {
    gl_Position = _ToTarget * vec4(at, 1.0);
    place = (at.xy - _TargetSize * 0.5) / _PixelsPerUnit;
    point = texturePoint;
    tint = color;
    part = texturePart;
    halved = halvings;
}
#line 1
)";
constexpr const char* vertexMain = "\nvoid main() { Place(position); }\n";
// The inputs must match the outputs of the vertex stage by name and type. Picture clamps the point
// to its part of the texture, so that neighbours on the same texture don't show at the edges.
constexpr const char* fragmentBegin = R"(
in vec2 point, place;
in vec4 tint;
flat in vec4 part;
flat in float halved;
out vec4 shown;
vec4 Picture(vec2 at) { return textureLod(_MainTex, clamp(at, part.xy, part.zw), halved); }
#line 1
)";
// Has no #vertex line, so Stages takes it all for the fragment stage and adds the usual vertex
// stage.
constexpr const char* plain = "void main() { shown = Picture(point) * tint; }";

// The lines of one stage and of both. The others stay empty, so that each keeps its number.
struct Stages {
    std::string vertex, fragment;

    explicit Stages(const std::string& source) {
        // The added line break lets a marker on the very first line count, too.
        bool hasVertex = ("\n" + source).contains("\n#vertex");
        bool forVertex = hasVertex, forFragment = true;
        std::istringstream lines(source);
        for (std::string line; std::getline(lines, line);) {
            bool begins = line.starts_with("#vertex") || line.starts_with("#fragment");
            if (begins) forVertex = line.starts_with("#vertex"), forFragment = !forVertex;
            vertex += (forVertex && !begins ? line : "") + '\n';
            fragment += (forFragment && !begins ? line : "") + '\n';
        }
        if (!hasVertex) vertex = vertexMain;
    }
};

// Devices begin each message with "0:7", for line 7 of the text; some put a word before it.
std::string WithPlaces(const std::string& log, const std::string& name) {
    std::string told;
    std::istringstream lines(log);
    for (std::string line; std::getline(lines, line);) {
        // For a shader named Fog, "ERROR: 0:7: oops" becomes "Fog.shader:7: oops". Lines without
        // such a place stay as they are.
        std::size_t at = line.find("0:");
        if (at != line.npos && at + 2 < line.size() && std::isdigit(static_cast<unsigned char>(line[at + 2])))
            line = name + ".shader:" + line.substr(at + 2);
        if (!line.empty()) told += (told.empty() ? "" : "\n") + line;
    }
    return told;
}

unsigned Compile(GLenum stage, const std::string& text, const std::string& name) {
    unsigned shader = glCreateShader(stage);
    const char* source = text.c_str();
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint works = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &works);
    if (works) return shader;
    char log[4000] = "";
    glGetShaderInfoLog(shader, sizeof log, nullptr, log);
    glDeleteShader(shader);
    throw Error(WithPlaces(log, name));
}

struct Shape {
    int parts;
    bool whole;  // Of whole numbers.
};
// A type that isn't listed, such as a sampler, has 0 parts, for which Set sends nothing.
Shape ShapeOf(GLenum type) {
    switch (type) {
        case GL_FLOAT:
            return {1, false};
        case GL_FLOAT_VEC2:
            return {2, false};
        case GL_FLOAT_VEC3:
            return {3, false};
        case GL_FLOAT_VEC4:
            return {4, false};
        case GL_FLOAT_MAT4:
            return {16, false};
        case GL_INT:
        case GL_BOOL:
            return {1, true};
        case GL_INT_VEC2:
        case GL_BOOL_VEC2:
            return {2, true};
        case GL_INT_VEC3:
        case GL_BOOL_VEC3:
            return {3, true};
        case GL_INT_VEC4:
        case GL_BOOL_VEC4:
            return {4, true};
        default:
            return {0, false};
    }
}

}  // namespace

ShaderProgram* ShaderProgram::Of(const Shader& shader) {
    if (!GraphicsDevice::Ready()) return nullptr;
    auto& [life, program] = shader.built_;
    // The new life is stored before building, so a shader that fails is tried and logged once in
    // each life and gives null after that.
    if (std::exchange(life, GraphicsDevice::Life()) == GraphicsDevice::Life()) return program.get();
    // Dropped before the attempt, so that a failure leaves null and not a program of an earlier
    // life.
    program.reset();
    try {
        program = std::make_unique<ShaderProgram>(shader.source_, shader.name);
    } catch (const Error& error) {
        Log::Error(error.what());
    }
    return program.get();
}

ShaderProgram& ShaderProgram::Plain() {
    // The pointer is never deleted, so no destructor calls the graphics device while the process
    // ends. Errors aren't caught here, unlike in Of.
    static auto& program = *new std::unique_ptr<ShaderProgram>;
    if (!program || program->life_ != GraphicsDevice::Life())
        program = std::make_unique<ShaderProgram>(plain, "plain");
    return *program;
}

ShaderProgram::ShaderProgram(const std::string& source, const std::string& name)
    : life_(GraphicsDevice::Life()), id_(glCreateProgram()) {
    Stages stages(source);
    unsigned vertex = 0, fragment = 0;
    try {
        vertex = Compile(GL_VERTEX_SHADER, std::string(both) + vertexBegin + stages.vertex, name);
        fragment = Compile(GL_FRAGMENT_SHADER, std::string(both) + fragmentBegin + stages.fragment, name);
        Link(vertex, fragment, name);
    } catch (...) {
        // The destructor doesn't run when a constructor throws, so the program is deleted here.
        // Stages that weren't made are still 0, which glDeleteShader ignores.
        glDeleteShader(vertex);
        glDeleteShader(fragment);
        glDeleteProgram(id_);
        throw;
    }
}

ShaderProgram::~ShaderProgram() {
    GraphicsDevice::Discard(life_, id_, [](unsigned id) { glDeleteProgram(id); });
}

void ShaderProgram::Link(unsigned vertexStage, unsigned fragmentStage, const std::string& name) {
    for (unsigned stage : {vertexStage, fragmentStage}) {
        glAttachShader(id_, stage);
        glDeleteShader(stage);  // It goes with the program.
    }
    glLinkProgram(id_);
    GLint works = 0;
    glGetProgramiv(id_, GL_LINK_STATUS, &works);
    char log[4000] = "";
    if (!works) {
        glGetProgramInfoLog(id_, sizeof log, nullptr, log);
        throw Error(name + ".shader: " + log);
    }
    FindUniforms();
}

void ShaderProgram::FindUniforms() {
    GLint count = 0;
    glGetProgramiv(id_, GL_ACTIVE_UNIFORMS, &count);
    glUseProgram(id_);
    // Textures besides the main one get the units 1, 2 and so on in the order of this list. Use
    // counts in the same way, so both loops must skip the same uniforms. The main texture keeps
    // unit 0, the value that samplers start with.
    for (int i = 0, unit = 1; i < count; ++i) {
        char name[256] = "";
        Uniform& uniform = uniforms_.emplace_back();
        glGetActiveUniform(id_, static_cast<GLuint>(i), sizeof name, nullptr, &uniform.count, &uniform.type,
                           name);
        uniform.location = glGetUniformLocation(id_, name);
        // Arrays are reported as "weights[0]", while materials are asked for "weights".
        uniform.name = std::string(name).substr(0, std::string(name).find('['));
        if (uniform.type == GL_SAMPLER_2D && uniform.name != Material::mainTexture)
            glUniform1i(uniform.location, unit++);
    }
}

void ShaderProgram::Use(const Matrix& toTarget, Vector2 targetSize, const DrawList::Look* look) {
    glUseProgram(id_);
    const float time = look ? look->time : 0;
    // These come before anything that a material sets under the same name. A time of 40 gives the
    // _Time (2, 40, 80, 120).
    const Material::Value own[] = {{"_ToTarget", {toTarget.numbers.begin(), toTarget.numbers.end()}, 16},
                                   {"_TargetSize", {targetSize.x, targetSize.y}, 2},
                                   {"_PixelsPerUnit", {look ? look->pixelsPerUnit : 1}},
                                   {"_Pass", {static_cast<float>(look ? look->pass : 0)}},
                                   {"_Time", {time / 20, time, time * 2, time * 3}, 4}};
    auto find = [&](const std::string& name) -> const Material::Value* {
        auto known = std::ranges::find(own, name, &Material::Value::name);
        if (known != std::end(own)) return known;
        // The material comes first, then the values for all shaders. Null means that nobody has
        // set it.
        const Material::Value* value = look && look->material ? look->material->Find(name) : nullptr;
        return value || !look || !look->global ? value : look->global->Find(name);
    };
    unsigned unit = 1;
    // Uniforms keep their values from one use to the next, so those without a value are set to 0,
    // or a former material's would show.
    for (const Uniform& uniform : uniforms_) {
        const Material::Value* value = find(uniform.name);
        if (uniform.type != GL_SAMPLER_2D)
            Set(uniform, value ? *value : Material::Value{});
        else if (uniform.name != Material::mainTexture)
            DeviceTexture::Bind(unit++, value ? value->texture.Get() : nullptr);
    }
}

// As many numbers as the shader declares: 0 for those that are missing.
void ShaderProgram::Set(const Uniform& uniform, const Material::Value& value) {
    auto [parts, whole] = ShapeOf(uniform.type);
    auto stride = static_cast<std::size_t>(parts), width = static_cast<std::size_t>(value.width);
    // Copies row by row, since a value's rows may be wider or narrower than the shader's. For an
    // array of two vec3 and a value of width 4, number 3 is row 1, part 0 and comes from place 4;
    // the fourth number of each row is left out. With a width of 2, each third part stays 0.
    std::vector<float> numbers(stride * static_cast<std::size_t>(uniform.count));
    for (std::size_t i = 0; i < numbers.size(); ++i) {
        std::size_t row = i / stride, part = i % stride, from = row * width + part;
        if (part < width && from < value.numbers.size()) numbers[i] = value.numbers[from];
    }
    std::vector<int> wholes(numbers.size());
    std::ranges::transform(numbers, wholes.begin(), Material::WholeOf);
    const float* from = numbers.data();
    int at = uniform.location, count = uniform.count;
    switch (parts) {
        case 1:
            whole ? glUniform1iv(at, count, wholes.data()) : glUniform1fv(at, count, from);
            break;
        case 2:
            whole ? glUniform2iv(at, count, wholes.data()) : glUniform2fv(at, count, from);
            break;
        case 3:
            whole ? glUniform3iv(at, count, wholes.data()) : glUniform3fv(at, count, from);
            break;
        case 4:
            whole ? glUniform4iv(at, count, wholes.data()) : glUniform4fv(at, count, from);
            break;
        case 16:
            // Not transposed, so the numbers must lie column by column.
            glUniformMatrix4fv(at, count, false, from);
            break;
        default:
            break;
    }
}

}  // namespace Engine
