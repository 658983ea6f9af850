/*
 * Keeps a shader and its named values in a State that is never changed once it is in use. Each
 * setter ends in a new State that takes the old one's place, so whoever got the earlier one
 * through Now still sees it unchanged. The getters all read through Find and turn the stored
 * numbers into the form asked for. Material::Read fills a material from JSON by the same setters.
 */
#include "engine/draw/material.h"

#include <algorithm>
#include <map>

#include "engine/scene/asset_json.h"

namespace Engine {
namespace {

// A value as a file gives it: a number, a colour's text, up to four numbers, or a list of such rows.
struct Rows {
    std::vector<float> numbers;  // Four for each row.
};

// Only carries the file's content over to the material; Read unloads it afterwards.
struct MaterialFile : Asset {
    std::string shader;
    std::map<std::string, Rows> values;
    std::map<std::string, Ref<Texture>> textures;
    std::vector<std::string> keywords;
    bool opaque = false;

    void Fields(auto& io) {
        io("shader", shader);
        io("values", values);
        io("textures", textures);
        io("keywords", keywords);
        io("opaque", opaque);
    }
};

}  // namespace

template <>
struct FieldValue<Rows> {
    static void Read(const Json& from, Rows& to) {
        // Only the first item decides whether this is a list of rows. [1, 2] is one row and
        // becomes 1, 2, 0, 0; [[1, 2], [3, 4]] becomes 1, 2, 0, 0, 3, 4, 0, 0. An empty array
        // counts as one row of zeros.
        if (from.IsArray() && !from.Items().empty() && from.Items()[0].IsArray())
            for (const Json& row : from.Items()) Append(row, to);
        else
            Append(from, to);
    }

private:
    static void Append(const Json& from, Rows& to) {
        float parts[4] = {};
        if (from.IsArray()) {
            // Has to come before the loop, since parts has room for four.
            Detail::Expect(from.Items().size() <= 4, "at most four numbers");
            for (std::size_t i = 0; i < from.Items().size(); ++i) ReadValue(from.Items()[i], parts[i]);
        } else if (from.IsText()) {
            Color color;
            FieldValue<Color>::Read(from, color);
            std::ranges::copy(std::initializer_list{color.r, color.g, color.b, color.a}, parts);
        } else {
            ReadValue(from, parts[0]);
        }
        to.numbers.insert(to.numbers.end(), parts, parts + 4);
    }
};

// There is a State from the start, even without a shader, so state_ can be read without a check.
Material::Material(Ref<Engine::Shader> shader) : state_(std::make_shared<State>(std::move(shader))) {}

Ref<Material> Material::Read(std::string_view json, const std::string& name, const AssetFinder& assets) {
    auto file = ReadAssetJson<MaterialFile>(json, name, assets);
    auto shader = Engine::Shader::Find(file->shader);
    if (!shader) {
        // Copied before the file is unloaded, for the message still needs it.
        std::string wanted = file->shader;
        file->Unload();
        throw ArgumentError(name + ": shader: there is no shader \"" + wanted + '"');
    }
    auto material = Of(shader);
    for (auto& [value, rows] : file->values) material->Set({value, std::move(rows.numbers), 4});
    for (const auto& [value, texture] : file->textures) material->SetTexture(value, texture);
    for (const std::string& keyword : file->keywords) material->SetKeyword(keyword, true);
    material->opaque = file->opaque;
    file->Unload();
    return material;
}

Ref<Material> Material::Copy() const {
    auto copy = Make<Material>();
    copy->name = name;
    copy->opaque = opaque;
    // Both share one State until either is changed; the setter then replaces only its own
    // material's pointer.
    copy->state_ = state_;
    return copy;
}

const Material::Value* Material::State::Find(std::string_view name) const {
    auto found = std::ranges::find(values, name, &Value::name);
    return found == values.end() ? nullptr : &*found;
}

void Material::Set(Value value) {
    const Value* known = Find(value.name);
    // An equal value keeps the present State, so setting the same thing in each frame copies
    // nothing.
    if (known && *known == value) return;
    auto changed = std::make_shared<State>(*state_);
    // known points into the old State, so its distance from the start of the old values gives the
    // place in the copy: the third value has index 2. This must be done before state_ is replaced.
    if (known)
        changed->values[static_cast<std::size_t>(known - state_->values.data())] = std::move(value);
    else
        changed->values.push_back(std::move(value));
    state_ = std::move(changed);
}

void Material::SetShader(Ref<Engine::Shader> shader) {
    auto changed = std::make_shared<State>(*state_);
    changed->shader = std::move(shader);
    state_ = std::move(changed);
}

float Material::Float(const std::string& name) const { return Vector(name).x; }

Vector4 Material::Vector(const std::string& name) const {
    auto all = VectorArray(name);
    return all.empty() ? Vector4{} : all.front();
}
void Material::SetVector(const std::string& name, Vector4 v) { Set({name, {v.x, v.y, v.z, v.w}, 4}); }

Color Material::Color(const std::string& name) const {
    Vector4 v = Vector(name);
    return {v.x, v.y, v.z, v.w};
}
void Material::SetColor(const std::string& name, Engine::Color c) { SetVector(name, {c.r, c.g, c.b, c.a}); }

// Cuts the numbers into groups of the value's width and fills up with zeros. 5, 6 with width 1
// gives (5, 0, 0, 0) and (6, 0, 0, 0); a matrix of width 16 gives one vector of its first four
// numbers. The count of numbers has to be a multiple of the width. An unknown name or a bare
// texture gives an empty list, which Vector and Float turn into 0.
std::vector<Vector4> Material::VectorArray(const std::string& name) const {
    std::vector<Vector4> vectors;
    const Value* value = Find(name);
    if (!value) return vectors;
    for (std::size_t i = 0; i < value->numbers.size(); i += static_cast<std::size_t>(value->width)) {
        float parts[4] = {};
        for (std::size_t j = 0; j < 4 && j < static_cast<std::size_t>(value->width); ++j)
            parts[j] = value->numbers[i + j];
        vectors.push_back({parts[0], parts[1], parts[2], parts[3]});
    }
    return vectors;
}

void Material::SetVectorArray(const std::string& name, const std::vector<Vector4>& vectors) {
    Value value{name, {}, 4};
    for (const Vector4& v : vectors) value.numbers.insert(value.numbers.end(), {v.x, v.y, v.z, v.w});
    Set(std::move(value));
}

void Material::SetMatrix(const std::string& name, const Matrix& matrix) {
    Set({name, {matrix.numbers.begin(), matrix.numbers.end()}, 16});
}

Ref<Texture> Material::Texture(const std::string& name) const {
    const Value* value = Find(name);
    return value ? value->texture : nullptr;
}

}  // namespace Engine
