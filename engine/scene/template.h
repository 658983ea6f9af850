#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/asset.h"
#include "engine/base/delegate.h"
#include "engine/base/fields.h"

namespace Engine {

class SceneObject;

// Gives the asset of that name and class, or nothing.
using AssetFinder =
    Delegate<Ref<Asset>(const std::string& name, std::string_view wantedClass, ReferenceSource::Fits fits)>;

// A tree of scene objects to make copies of. Its file is one object tree; a member with a capital letter is a
// component and its fields:
//
//     {
//         "name": "Tip",
//         "LayoutRect": {"size": [400, 200]},
//         "Image": {"sprite": "ui/panel"},
//         "TipDialog": {"text": "Tips/TipText"},
//         "children": [{"name": "Tips", "active": false}]
//     }
//
// A reference to an asset is its name; one to a node is its path from the root, "" for the root itself.
// "$ink" stands for that value of the theme.
//
// A node can include another template, set what differs in it, and add to it:
//
//     {
//         "include": "Parts/Button",
//         "name": "Ok",
//         "LayoutRect": {"position": [0, -80]},
//         "set": {"Text": {"Label": {"text": "OK"}}}
//     }
class Template : public Asset {
public:
    explicit Template(std::unique_ptr<SceneObject> root);
    ~Template() override;

    // Errors name the file and the place in it.
    static Ref<Template> Read(std::string_view text, const std::string& file, const AssetFinder& assets);

    // May be changed: later copies have the change.
    SceneObject& Root() const { return *root_; }

private:
    std::unique_ptr<SceneObject> root_;
};

}  // namespace Engine
