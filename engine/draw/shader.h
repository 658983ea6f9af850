#pragma once

#include <memory>
#include <string>

#include "engine/base/asset.h"
#include "engine/scene/template.h"

namespace Engine {

class Material;
class ShaderProgram;

// What colours the pixels of everything that a material lies on. docs/shaders.md tells how to write one.
class Shader : public Asset {
public:
    Shader(std::string source, const std::string& name);
    ~Shader() override;
    static Ref<Shader> Read(std::string_view source, const std::string& name, const AssetFinder& others);
    // One of the app's own, "R41/DarkNight": it lies in the resources' folder Shaders. None when there is
    // none.
    static Ref<Shader> Find(const std::string& name);

    // False when it has a mistake, which is logged with its line, or when nothing can be drawn here.
    bool Supported() const;

    bool Moves() const { return moves_; }  // Looks at the time, so that no two pictures are the same.

    // Its values and keywords count for all shaders, where a material says nothing else.
    static Material& Global();
    static float Time();  // In seconds, as shaders see it. Begins anew every four hours.

private:
    friend class ShaderProgram;

    std::string source_;
    bool moves_;
    struct Built {
        int life = 0;  // Of the device.
        std::unique_ptr<ShaderProgram> program;
    };
    mutable Built built_;
};

}  // namespace Engine
