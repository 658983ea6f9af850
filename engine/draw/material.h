#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/matrix.h"
#include "engine/draw/shader.h"
#include "engine/draw/texture.h"

namespace Engine {

// A shader with the values that it reads. What shows the material follows each change.
//
// A value is set in whatever form suits and arrives in the form that the shader declares. One that was never
// set is 0, a missing texture is white. A keyword is a bool in the shader.
class Material : public Asset {
public:
    explicit Material(Ref<Engine::Shader> shader = nullptr);  // Without a shader it changes nothing.
    static Ref<Material> Of(const Ref<Engine::Shader>& shader) { return Make<Material>(shader); }
    Ref<Material> Copy() const;
    // From a file like {"shader": "R41/DarkNight", "values": {"_Size": 0.2, "_Color": "#ff8800"}, "keywords":
    // ["_GREY"]}.
    static Ref<Material> Read(std::string_view json, const std::string& name, const AssetFinder& assets);

    // In the scene it lies under everything else, for nothing shines through it.
    bool opaque = false;

    const Ref<Engine::Shader>& Shader() const { return state_->shader; }
    void SetShader(Ref<Engine::Shader> shader);

    bool Has(const std::string& name) const { return Find(name) != nullptr; }
    float Float(const std::string& name) const;
    void SetFloat(const std::string& name, float number) { Set({name, {number}}); }
    int Int(const std::string& name) const { return WholeOf(Float(name)); }
    void SetInt(const std::string& name, int number) { SetFloat(name, static_cast<float>(number)); }
    Engine::Color Color(const std::string& name) const;
    void SetColor(const std::string& name, Engine::Color color);
    Vector4 Vector(const std::string& name) const;
    void SetVector(const std::string& name, Vector4 vector);
    std::vector<Vector4> VectorArray(const std::string& name) const;
    void SetVectorArray(const std::string& name, const std::vector<Vector4>& vectors);
    void SetFloatArray(const std::string& name, std::vector<float> numbers) {
        Set({name, std::move(numbers)});
    }
    void SetMatrix(const std::string& name, const Matrix& matrix);
    Ref<Engine::Texture> Texture(const std::string& name) const;
    void SetTexture(const std::string& name, const Ref<Engine::Texture>& texture) {
        Set({name, {}, 1, texture});
    }
    // Instead of the one that the material lies on.
    Ref<Engine::Texture> MainTexture() const { return Texture(mainTexture); }
    void SetMainTexture(const Ref<Engine::Texture>& texture) { SetTexture(mainTexture, texture); }

    bool Keyword(const std::string& name) const { return Float(name) != 0; }
    void SetKeyword(const std::string& name, bool on) { SetFloat(name, on); }

    // Everything as it stands now. Who draws keeps it, and later changes don't reach the picture that is on
    // its way.
    struct Value {
        std::string name;
        std::vector<float> numbers;
        int width = 1;  // How many numbers belong together.
        Ref<Engine::Texture> texture;
        bool operator==(const Value&) const = default;
    };
    struct State {
        Ref<Engine::Shader> shader;
        std::vector<Value> values;

        const Value* Find(std::string_view name) const;
    };
    const std::shared_ptr<const State>& Now() const { return state_; }

    // 0 for what is no number.
    static int WholeOf(float number) {
        return static_cast<int>(std::min(2e9f, std::max(-2e9f, number == number ? number : 0)));
    }

    static constexpr const char* mainTexture = "_MainTex";

private:
    const Value* Find(const std::string& name) const { return state_->Find(name); }
    void Set(Value value);

    std::shared_ptr<const State> state_;
};

}  // namespace Engine
