/*
 * Checks materials by painting with them and by reading them back. With builds a material from
 * shader source, and Shown paints a red square with it and returns one pixel, so most expectations
 * are colours worked out from the shader's formula. The other tests cover shader errors, the
 * shaders in the content folder, JSON files and the sharing of materials between renderers.
 */
#include "engine/draw/material.h"

#include <gmock/gmock.h>

#include "engine/assets/bundle_writer.h"
#include "engine/assets/resources.h"
#include "engine/base/files.h"
#include "engine/draw/painter.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/world.h"
#include "tests/support/log_capture.h"
#include "tests/support/set_up.h"

using namespace Engine;

namespace {

constexpr Pixel red{255, 0, 0, 255};

// The second argument is the name that the expected log messages begin with.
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
    // The shader declares _Red as a float, so only the first of the four parts may arrive.
    material->SetColor("_Red", {0.2f, 0.9f, 0.9f, 0.9f});
    material->SetInt("_Count", 2);
    material->SetVectorArray("_Places", {{}, {0.9f, 0.6f}});
    material->SetMatrix("_Matrix", {});
    material->SetTexture("_Other", blue);
    material->SetKeyword("_ON", true);
    // Red is 0.2 * 255 = 51. Green is 0.6 from _Places[1].y plus 2 / 10 from _Count, so 0.8 * 255
    // = 204. Blue stays 0 because _GLOBAL isn't set yet, although _ON is.
    EXPECT_EQ(Shown(material), (Pixel{51, 204, 0, 255}));
    Shader::Global().SetKeyword("_GLOBAL", true);
    EXPECT_EQ(Shown(material), (Pixel{51, 204, 255, 255}));
    // The global values outlive this test, so the keyword is switched off again.
    Shader::Global().SetKeyword("_GLOBAL", false);

    auto copy = material->Copy();
    copy->SetFloat("_Red", 1);
    // The copy began with the same State, so this shows that its change didn't reach the original.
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
    // Exactly two messages: each shader may complain only once, although it is asked for its
    // support and then painted with.
    EXPECT_THAT(log.Texts(), testing::ElementsAre(testing::StartsWith("Shaders/test.shader:2"),
                                                  testing::StartsWith("Shaders/test.shader:3")));
}

TEST(Shader, WorksWhereverTheContentHasOne) {
    // The path is relative, so the test has to run in the folder that holds content; elsewhere the
    // iterator throws.
    for (const auto& file : std::filesystem::recursive_directory_iterator("content"))
        if (file.path().extension() == ".shader")
            EXPECT_TRUE(Asset::Make<Shader>(ReadFile(file.path()).value(), file.path().stem())->Supported());
}

TEST(Material, IsReadFromAFile) {
    SetUp::engine_draw();
    BundleWriter resources("resources");
    resources.Add("Shader", "Shaders/Cat/Light", "void main() { shown = vec4(1); }");
    Resources::Open(Bundle::FromMemory(resources.Write()));
    auto cat = Asset::Make<Texture>(1, 1);
    // Gives the same texture for whatever name is asked, so "_Mask" must end up as cat.
    AssetFinder finder = [&](const std::string&, std::string_view, ReferenceSource::Fits) {
        return Ref<Asset>(cat);
    };
    auto read = [&](const char* file) { return Material::Read(file, "cat", finder); };

    // The four values take the ways that a file can give one: a number, a colour's text, a single
    // row and a list of rows. Missing parts of a row are expected to be 0.
    auto material = read(R"({"shader": "Cat/Light", "keywords": ["_ON"], "textures": {"_Mask": "cat"},
                             "values": {"_A": 0.5, "_B": "#ff0000", "_C": [1, 2], "_D": [[1, 2], [3, 4]]}})");
    EXPECT_EQ(material->Shader(), Shader::Find("Cat/Light"));
    EXPECT_EQ(material->Float("_A"), 0.5f);
    EXPECT_EQ(material->Color("_B"), (Color{1, 0, 0, 1}));
    EXPECT_EQ(material->Vector("_C"), (Vector4{1, 2, 0, 0}));
    EXPECT_EQ(material->VectorArray("_D").at(1), (Vector4{3, 4, 0, 0}));
    EXPECT_EQ(material->Texture("_Mask"), cat);
    EXPECT_TRUE(material->Keyword("_ON"));
    // An unknown shader, five numbers where a row holds four, and a bool where a number belongs.
    for (const char* wrong :
         {R"({"shader": "No/Such"})", R"({"shader": "Cat/Light", "values": {"_A": [1, 2, 3, 4, 5]}})",
          R"({"shader": "Cat/Light", "values": {"_A": true}})"})
        EXPECT_THROW(read(wrong), ArgumentError) << wrong;
    // Takes the bundle away again, so that later tests don't find Cat/Light.
    Resources::Open(nullptr);
}

TEST(Renderer, ChangesACopyOfASharedMaterial) {
    World world;
    auto& first = SceneObject::Create("first").Add<SpriteRenderer>();
    auto& second = SceneObject::Create("second").Add<SpriteRenderer>();
    auto shared = With("void main() { shown = vec4(1); }");
    first.SetMaterial(shared);
    second.SetMaterial(shared);
    // Material() gives the first renderer a copy of its own before the change, so the second one
    // must not see _Light.
    first.Material()->SetFloat("_Light", 1);
    EXPECT_EQ(first.Material()->Float("_Light"), 1);
    EXPECT_FALSE(second.SharedMaterial()->Has("_Light"));
    // SharedMaterial() hands out the common object itself, so this change does show in shared.
    second.SharedMaterial()->SetFloat("_Light", 2);
    EXPECT_EQ(shared->Float("_Light"), 2);
}
