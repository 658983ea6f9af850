#include "engine/draw/material.h"

#include <gmock/gmock.h>

#include "engine/draw/painter.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/world.h"
#include "tests/support/log_capture.h"

using namespace Engine;

namespace {

constexpr Pixel red{255, 0, 0, 255};

Ref<Material> With(const std::string& shader) {
    return Material::Of(Asset::Make<Shader>(shader, "Shaders/test"));
}

// What the material makes of a red picture.
Pixel Shown(const Ref<Material>& material) {
    auto texture = Asset::Make<Texture>(4, 4);
    texture->SetPixels(std::vector<Pixel>(16, red));
    Mesh mesh;
    mesh.AddRectangle({0, 0, 4, 4}, {0, 0, 4, 4}, {});
    DrawList list;
    list.Add(mesh, {}, texture, {0, 0, 4, 4}, 1, material);
    Painter painter;
    painter.Paint(list, 4, 4);
    return painter.Picture()->At(1, 1);
}

}  // namespace

TEST(Material, BringsEachValueInTheFormThatTheShaderDeclares) {
    auto material = With(R"(
        uniform float _Red; uniform int _Count; uniform vec2 _Places[3]; uniform bool _ON, _GLOBAL;
        uniform mat4 _Matrix; uniform sampler2D _Other;
        void main() {
            float green = _Places[1].y + float(_Count) / 10.0;
            shown = vec4(_Red, green, _ON && _GLOBAL ? texture(_Other, point).b : 0.0, 1.0) * _Matrix[0][0];
        })");
    auto blue = Asset::Make<Texture>(1, 1);
    blue->Set(0, 0, {0, 0, 255, 255});
    material->SetColor("_Red", {0.2f, 0.9f, 0.9f, 0.9f});
    material->SetInt("_Count", 2);
    material->SetVectorArray("_Places", {{}, {0.9f, 0.6f}});
    material->SetMatrix("_Matrix", {});
    material->SetTexture("_Other", blue);
    material->SetKeyword("_ON", true);
    EXPECT_EQ(Shown(material), (Pixel{51, 204, 0, 255}));
    Shader::Global().SetKeyword("_GLOBAL", true);
    EXPECT_EQ(Shown(material), (Pixel{51, 204, 255, 255}));
    Shader::Global().SetKeyword("_GLOBAL", false);

    auto copy = material->Copy();
    copy->SetFloat("_Red", 1);
    EXPECT_EQ(material->Color("_Red"), (Color{0.2f, 0.9f, 0.9f, 0.9f}));
    EXPECT_EQ(Shown(copy).r, 255);
}

TEST(Material, ShowsPlainAndNamesTheLineWhenItsShaderIsWrong) {
    LogCapture log;
    for (const char* shader : {"\nvoid main() { shown = wrong; }",
                               "\n#vertex\nvoid main() { wrong(); }\n#fragment\nvoid main() {}"}) {
        auto material = With(shader);
        EXPECT_FALSE(material->Shader()->Supported());
        EXPECT_EQ(Shown(material), red);
    }
    EXPECT_THAT(log.Texts(), testing::ElementsAre(testing::StartsWith("Shaders/test.shader:2"),
                                                  testing::StartsWith("Shaders/test.shader:3")));
}

TEST(Material, IsReadFromAFile) {
    AssetFinder none;
    EXPECT_THROW(Material::Read(R"({"shader": "No/Such"})", "cat", none), ArgumentError);
    EXPECT_THROW(Material::Read(R"({"shader": "", "values": {"_A": [1, 2, 3, 4, 5]}})", "cat", none),
                 ArgumentError);
}

TEST(Renderer, ChangesACopyOfASharedMaterial) {
    World world;
    auto& first = SceneObject::Create("first").Add<SpriteRenderer>();
    auto& second = SceneObject::Create("second").Add<SpriteRenderer>();
    auto shared = With("void main() { shown = vec4(1); }");
    first.SetMaterial(shared);
    second.SetMaterial(shared);
    first.Material()->SetFloat("_Light", 1);
    EXPECT_EQ(first.Material()->Float("_Light"), 1);
    EXPECT_FALSE(second.SharedMaterial()->Has("_Light"));
    second.SharedMaterial()->SetFloat("_Light", 2);
    EXPECT_EQ(shared->Float("_Light"), 2);
}
