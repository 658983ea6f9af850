#include "engine/scene/template.h"

#include <cctype>

#include "engine/scene/asset_json.h"
#include "engine/scene/scene_object.h"

namespace Engine {
namespace {

class TemplateReader : public AssetReferences {
public:
    using AssetReferences::AssetReferences;

    std::unique_ptr<SceneObject> Read(const Json& tree) {
        auto root = std::make_unique<SceneObject>(std::string());
        root_ = root.get();
        Build(tree, *root);
        // Every node stands now, so that any field can refer to any of them.
        for (const auto& [component, description, fields, place] : components_) {
            try {
                description->read(*component, *fields, {UnknownFields::Refuse, this});
            } catch (const FieldError& error) {
                throw error.Inside(place);
            }
        }
        return root;
    }

    Object& FindNode(const std::string& path, std::string_view wantedClass, Fits fits) override {
        Ref<SceneObject> node = path.empty() ? Ref<SceneObject>(root_) : root_->Child(path);
        if (!node) throw FieldError("", "there is no object \"" + path + '"');
        if (fits(*node)) return *node;
        for (const auto& component : node->GetAll<Component>())
            if (fits(*component)) return *component;
        throw FieldError("", "there is no " + std::string(wantedClass) + " on \"" + path + '"');
    }

private:
    struct Pending {
        Component* component;
        const ComponentClass* description;
        const Json* fields;
        std::string place;
    };

    void Build(const Json& node, SceneObject& object) {
        if (!node.IsObject()) throw FieldError("", "expected an object");
        for (const auto& [name, value] : node.Members()) {
            try {
                Take(name, value, object);
            } catch (const FieldError& error) {
                throw error.Inside(name);
            }
        }
    }

    void Take(const std::string& name, const Json& value, SceneObject& object) {
        if (!name.empty() && std::isupper(static_cast<unsigned char>(name[0])))
            return AddComponents(name, value, object);
        if (name == "children") return AddChildren(value, object);
        if (name == "name") return Set<std::string>(value, [&](auto text) { object.SetName(text); });
        if (name == "active") return Set<bool>(value, [&](bool active) { object.SetActive(active); });
        if (name == "layer") return ReadValue(value, object.layer);
        if (name == "tag") return ReadValue(value, object.tag);
        if (name == "position") return ReadValue(value, object.transform.localPosition);
        if (name == "rotation")
            return Set<Vector3>(value, [&](Vector3 angles) { object.transform.SetLocalAngles(angles); });
        if (name == "scale") return ReadValue(value, object.transform.localScale);
        throw FieldError("", "there is no such field");
    }

    template <class T>
    static void Set(const Json& from, auto set) {
        T value{};
        ReadValue(from, value);
        set(value);
    }

    void AddChildren(const Json& list, SceneObject& object) {
        if (!list.IsArray()) throw FieldError("", "expected a list");
        for (std::size_t i = 0; i < list.Items().size(); ++i) {
            auto child = std::make_unique<SceneObject>(std::string());
            child->SetParent(&object);
            std::string place = place_;
            place_ += "children[" + std::to_string(i) + "].";
            try {
                Build(list.Items()[i], *child.release());
            } catch (const FieldError& error) {
                throw error.Inside("[" + std::to_string(i) + "]");
            }
            place_ = place;
        }
    }

    // A list stands for several components of one class.
    void AddComponents(const std::string& className, const Json& fields, SceneObject& object) {
        const ComponentClass* description = ComponentClass::Find(className);
        if (!description || !description->make) throw FieldError("", "there is no such component");
        auto add = [&](const Json& one) {
            components_.push_back({&object.Attach(*description), description, &one, place_ + className});
        };
        if (!fields.IsArray()) return add(fields);
        for (const Json& one : fields.Items()) add(one);
    }

    SceneObject* root_ = nullptr;
    std::string place_;
    std::vector<Pending> components_;
};

}  // namespace

Template::Template(std::unique_ptr<SceneObject> root) : root_(std::move(root)) { name = root_->Name(); }
Template::~Template() = default;

Ref<Template> Template::Read(std::string_view text, const std::string& file, const AssetFinder& assets) {
    auto tree = Json::Parse(text);
    if (!tree) throw ArgumentError(file + ": " + tree.error());
    try {
        return Asset::Make<Template>(TemplateReader(assets).Read(*tree));
    } catch (const FieldError& error) {
        throw ArgumentError(file + ": " + error.what());
    }
}

}  // namespace Engine
