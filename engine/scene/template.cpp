/*
 * Turns the JSON text of a template into a tree of prototype objects. Template::Read parses the
 * text, ThemeReader makes a copy with the theme's values filled in, and TemplateReader goes over
 * that copy in two passes: the first makes the objects and components and sets the nodes' own
 * fields, the second reads the fields of the components. A FieldError gathers its place on the way
 * up and leaves Template::Read as an ArgumentError that begins with the file.
 */
#include "engine/scene/template.h"

#include <algorithm>
#include <cctype>

#include "engine/scene/asset_json.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/theme.h"

namespace Engine {
namespace {

template <class T>
T& FindAssetOf(ReferenceSource& source, const std::string& name) {
    auto fits = [](Object& object) { return dynamic_cast<T*>(&object) != nullptr; };
    // A cast to a reference throws std::bad_cast when the source returns an object of another
    // class.
    return dynamic_cast<T&>(source.FindAsset(name, TypeName<T>(), fits));
}

// Puts the theme's values in place of their names, and lets no number through that is beyond all reason.
class ThemeReader {
public:
    explicit ThemeReader(ReferenceSource& assets) : assets_(assets) {}

    // Works down through lists and objects and gives a new value. Member names are copied as they
    // are, so "$" has a meaning in values only.
    Json Apply(const Json& json) {
        if (json.IsText()) return Apply(json.ToText());
        if (json.IsArray()) {
            Json::Array items;
            // The size before the push is the index of this item, so the first one is "[0]".
            for (const Json& item : json.Items())
                items.push_back(Inside('[' + std::to_string(items.size()) + ']', item));
            return items;
        }
        if (json.IsObject()) {
            Json::Object members;
            for (const auto& [name, value] : json.Members()) members.emplace_back(name, Inside(name, value));
            return members;
        }
        // Sums of larger ones soon have no end.
        if (std::abs(json.ToNumber()) > 1e12) throw FieldError("", "expected a smaller number");
        return json;
    }

private:
    Json Apply(const std::string& text) {
        if (!text.starts_with('$')) return text;
        std::string name = text.substr(1);
        if (name.starts_with('$')) return name;  // "$$5" is the text "$5".
        // Looked up at the first "$" name and then kept, so a template without such names needs no
        // theme.
        if (!theme_) theme_ = FindAssetOf<Theme>(assets_, Theme::assetName);
        const Json* value = theme_->Find(name);
        if (!value) throw FieldError("", "the theme has no \"" + name + '"');
        // Goes in as it stands: a "$" name inside the theme's value is not replaced in turn, so
        // values cannot lead in circles.
        return *value;
    }

    // Each level adds its own step while the error passes. A bad value in the first child's
    // "layer" gets "layer", then "[0]", then "children".
    Json Inside(const std::string& place, const Json& value) {
        try {
            return Apply(value);
        } catch (const FieldError& error) {
            throw error.Inside(place);
        }
    }

    ReferenceSource& assets_;
    Ref<Theme> theme_;
};

// Reads one template and is also the source that component fields ask for the nodes and assets
// they refer to. It gathers state in root_, place_ and components_, so each template needs a
// reader of its own.
class TemplateReader : public AssetReferences {
public:
    using AssetReferences::AssetReferences;

    std::unique_ptr<SceneObject> Read(const Json& plain) {
        // Must live until the loop below is done, because each Pending points into this copy.
        const Json tree = ThemeReader(*this).Apply(plain);
        auto root = Make(tree);
        // Not an owner: FindNode needs it to follow paths while the local still holds the tree.
        root_ = root.get();
        Build(tree, *root);
        // Every node stands now, so that any field can refer to any of them.
        for (const auto& [component, description, fields, place] : components_) {
            try {
                description->Read(*component, *fields, {UnknownFields::Refuse, this});
            } catch (const FieldError& error) {
                // The nested Within calls have returned by now, so the whole path noted back then
                // is added at once.
                throw error.Inside(place);
            }
        }
        return root;
    }

    Object& FindNode(const std::string& path, std::string_view wantedClass, Fits fits) override {
        Ref<SceneObject> node = path.empty() ? Ref<SceneObject>(root_) : root_->Child(path);
        if (!node) throw FieldError("", "there is no object \"" + path + '"');
        // The node itself is tried before its components. Of several components that fit, the
        // first one is taken.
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

    // A new object, or a copy of what the node includes.
    std::unique_ptr<SceneObject> Make(const Json& node) {
        const Json* included = node.Find("include");
        // The name stays empty unless the node has a "name" member.
        if (!included) return std::make_unique<SceneObject>(std::string());
        try {
            Detail::Expect(included->IsText(), "the name of a template");
            // The node gets its own copy, so what it changes does not reach the included template.
            return FindAssetOf<Template>(*this, included->ToText()).Root().Prototype();
        } catch (const FieldError& error) {
            throw error.Inside("include");
        }
    }

    void Build(const Json& node, SceneObject& object) {
        if (!node.IsObject()) throw FieldError("", "expected an object");
        // Taken before any member is read, so that components added by this node are not mistaken
        // for included ones.
        auto included = object.GetAll<Component>();
        for (const auto& [name, value] : node.Members())
            Within(name, [&] {
                // An empty name gives '\0' here and ends in Take as an unknown field. The cast is
                // needed because isupper is undefined for negative characters.
                if (std::isupper(static_cast<unsigned char>(name[0])))
                    AddComponents(name, value, object, included);
                else
                    Take(name, value, object);
            });
    }

    // What goes wrong in `work`, now or when the fields are read, is told with that place in the file.
    void Within(const std::string& place, const auto& work) {
        std::string outer = place_;
        // Steps are joined with a dot, except before an index: "children", "[0]" and "Image"
        // become "children[0].Image".
        place_ += (place[0] == '[' || outer.empty() ? "" : ".") + place;
        try {
            work();
        } catch (const FieldError& error) {
            throw error.Inside(place);
        }
        // Skipped after an error, which ends the whole reading anyway.
        place_ = std::move(outer);
    }

    void Take(const std::string& name, const Json& value, SceneObject& object) {
        if (name == "include") return;  // The object is a copy of it.
        if (name == "set") return SetParts(value, object);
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

    // For fields that are changed through a setter. The value is read completely first, so an
    // error leaves the object as it was.
    template <class T>
    static void Set(const Json& from, auto set) {
        T value{};
        ReadValue(from, value);
        set(value);
    }

    void AddChildren(const Json& list, SceneObject& object) {
        Detail::Expect(list.IsArray(), "a list");
        for (std::size_t i = 0; i < list.Items().size(); ++i)
            Within('[' + std::to_string(i) + ']', [&] {
                const Json& node = list.Items()[i];
                SceneObject& child = *Make(node).release();
                // From here on the parent owns the released child. This comes before Build, so
                // that an error in there frees the child together with the tree.
                child.SetParent(&object, KeepPlace::No);
                Build(node, child);
            });
    }

    void SetParts(const Json& parts, SceneObject& object) {
        Detail::Expect(parts.IsObject(), "paths and what to set there");
        for (const auto& [path, changes] : parts.Members())
            Within(path, [&] {
                // The path starts at this object, not at the root. Only what exists at this moment
                // is found, such as included parts, but not children that a later member adds.
                auto part = object.Child(path);
                if (!part) throw FieldError("", "there is no such object");
                // Make alone acts on "include", and it is not called for parts. Take would pass
                // over the member without a word.
                if (changes.Find("include")) throw FieldError("include", "only a new object can include");
                Build(changes, *part);
            });
    }

    // A list stands for several components of one class. What was included is changed, the rest is new.
    void AddComponents(const std::string& className, const Json& fields, SceneObject& object,
                       const std::vector<Ref<Component>>& included) {
        const ComponentClass* description = ComponentClass::Find(className);
        if (!description || !description->make) throw FieldError("", "there is no such component");
        auto next = included.begin();
        auto add = [&](const Json& one) {
            // `next` only moves forward, so each entry gets a component of its own. With two
            // included ones and a list of three, the first two entries change those and the third
            // attaches a new one.
            next = std::find_if(next, included.end(),
                                [&](const auto& known) { return description->fits(*known); });
            Component& component = next == included.end() ? object.Attach(*description) : **next++;
            components_.push_back({&component, description, &one, place_});
        };
        // Anything but a list describes a single component. An empty list adds none.
        if (!fields.IsArray()) return add(fields);
        for (const Json& one : fields.Items()) add(one);
    }

    SceneObject* root_ = nullptr;
    std::string place_;
    std::vector<Pending> components_;
};

}  // namespace

// The root must not be null, since its name becomes the asset's name. It is read from root_
// because the parameter has been moved from.
Template::Template(std::unique_ptr<SceneObject> root) : root_(std::move(root)) { name = root_->Name(); }
// Defined here because the header only declares SceneObject, and unique_ptr needs the whole class
// to delete it.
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
