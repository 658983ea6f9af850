#include "tools/pack/asset_names.h"

#include <algorithm>
#include <array>

#include "engine/assets/bundle_writer.h"
#include "engine/base/text.h"
#include "engine/scene/template.h"
#include "engine/scene/theme.h"
#include "tools/pack/asset_files.h"

using namespace Engine;

namespace {

// The members of data files whose texts are names of assets, in whatever class. Other texts may be some, too.
constexpr std::array<std::string_view, 14> assetMembers{
    "include",  "sprite", "sprites", "texture",    "textures",  "pictures", "font",
    "material", "clip",   "clips",   "controller", "animation", "playable", "asset"};

struct Mention {
    std::string text;
    bool isAsset;
    int line;
    std::string node = {};  // A path in the template that the text names.
};

// All texts of a data file, from its top to its end.
class Mentions {
public:
    explicit Mentions(const std::string& file) : file_(file) {
        if (auto json = Json::Parse(file)) Visit(*json, false);
    }
    std::vector<Mention> all;

private:
    void Visit(const Json& json, bool isAsset) {
        if (json.IsText()) {
            Pass(json.ToText());
            all.push_back({json.ToText(), isAsset, line_});
        }
        for (const Json& item : json.Items()) Visit(item, isAsset && item.IsText());
        for (const auto& [name, value] : json.Members()) {
            Pass(name);
            if (name == "shader" && value.IsText()) {  // Of a material.
                all.push_back({"Shaders/" + value.ToText(), true, line_});
                continue;
            }
            if (const Json* included = json.Find("include"); included && name == "set")
                for (const auto& [path, changes] : value.Members())
                    all.push_back({included->ToText(), true, line_, path});
            Visit(value,
                  std::ranges::find(assetMembers, name) != assetMembers.end() || (isAsset && value.IsText()));
        }
    }

    // Texts with escapes aren't found; the next one leads back to the right line.
    void Pass(const std::string& text) {
        auto found = file_.find('"' + text + '"', at_);
        if (found == file_.npos) return;
        line_ += static_cast<int>(std::count(file_.begin() + at_, file_.begin() + found, '\n'));
        at_ = found;
    }

    const std::string& file_;
    std::size_t at_ = 0;
    int line_ = 1;
};

constexpr char beforeNode = ':';  // In "Parts/Panel:ButtonClose".

}  // namespace

bool AssetNames::Names::Has(std::string_view asset) const {
    std::string name = ToLower(asset);
    return assets.contains(name) || assets.contains(name.substr(0, name.rfind('.')));
}

bool AssetNames::Names::ThemeHas(std::string_view value) const {
    return theme->IsNull() || std::ranges::any_of(theme->Members(), [&](const Json::Member& kind) {
               return kind.second.Find(value) != nullptr;
           });
}

const AssetNames::Names* AssetNames::Find(std::string_view bundle) const {
    auto found = bundles_.find(ToLower(bundle));
    return found == bundles_.end() ? nullptr : &found->second;
}

void AssetNames::Add(const std::string& bundle, Stream& packed) {
    Names names;
    std::map<std::string, Json> templates;
    for (const auto& asset : BundleWriter::List(packed, {TypeName<Theme>(), TypeName<Template>()})) {
        names.assets.insert(ToLower(asset.name));
        if (asset.className == TypeName<Theme>()) names.theme = Json::Parse(asset.bytes).value_or(Json());
        if (asset.className == TypeName<Template>() && bundle == resources)
            templates[ToLower(asset.name)] = Json::Parse(asset.bytes).value_or(Json());
    }
    const std::lock_guard guard(adding_);
    bundles_[ToLower(bundle)] = std::move(names);
    templates_.merge(templates);
}

// Null when there is none, or it is damaged.
const Json& AssetNames::Included(const Json& node) const {
    static const Json none;
    auto found = templates_.find(ToLower(node["include"].ToText()));
    return found == templates_.end() ? none : found->second;
}

bool AssetNames::HasNode(const Json& node, std::string_view path, int depth) const {
    if (depth == 100) return false;  // It includes itself.
    const Json& included = Included(node);
    if (!included.IsNull() && HasNode(included, path, depth + 1)) return true;
    auto leadsTo = [&](const std::string& name, const Json& child) {
        if (name.empty() || !path.starts_with(name)) return false;
        std::string_view rest = path.substr(name.size());
        return rest.empty() || (rest[0] == '/' && HasNode(child, rest.substr(1), depth + 1));
    };
    return std::ranges::any_of(node["children"].Items(),
                               [&](const Json& child) {
                                   const std::string& own = child["name"].ToText();
                                   return leadsTo(own.empty() ? Included(child)["name"].ToText() : own,
                                                  child);
                               }) ||
           std::ranges::any_of(node["set"].Members(), [&](const Json::Member& changed) {
               return path != changed.first && leadsTo(changed.first, changed.second);
           });
}

bool AssetNames::HasResource(const std::string& need) const {
    const Names* names = Find(resources);
    if (!names) return false;
    if (need.starts_with('$')) return names->theme && names->ThemeHas(need.substr(1));
    if (auto node = need.find(beforeNode); node != need.npos) {
        auto found = templates_.find(ToLower(need.substr(0, node)));
        return found != templates_.end() &&
               (found->second.IsNull() || HasNode(found->second, need.substr(node + 1)));
    }
    return names->Has(need);
}

void AssetNames::Collect(const std::string& bundle, const Path& file, Needs& needs,
                         Mistakes& mistakes) const {
    const std::string className = DataClass(file);
    const bool isScript = file.extension() == ".lua";
    if (className.empty() && !isScript) return;
    const std::string text = ReadFile(file).value();
    if (isScript) return CollectFromScript(text, needs);
    const Names& own = *Find(bundle);
    for (const auto& [name, isAsset, line, node] : Mentions(text).all) {
        auto refuse = [&](const std::string& reason) {
            mistakes.Add(file.string() + ':' + std::to_string(line) + ": " + reason);
        };
        if (!node.empty()) {
            if ((own.Has(name) && bundle != resources) || !HasResource(name))
                continue;  // Only the resources' templates are known that well.
            if (std::string need = name + beforeNode + node; HasResource(need))
                needs.resources.insert(need);
            else
                refuse("there is no object \"" + node + "\" in " + name);
        } else if (className == "Template" && name.starts_with('$') && !name.starts_with("$$")) {
            if (!(own.theme ? own.ThemeHas(name.substr(1)) : HasResource(name)))
                refuse("the theme has no \"" + name.substr(1) + '"');
            else if (!own.theme)
                needs.resources.insert(name);
        } else if (auto at = name.find('@'); at != name.npos) {
            const Names* other = Find(name.substr(0, at));
            if (other) needs.bundles.insert(name.substr(0, at));
            if (isAsset && !(other && other->Has(name.substr(at + 1)))) refuse("there is no " + name);
        } else if (own.Has(name) || name.empty()) {
            continue;
        } else if (HasResource(name)) {
            if (isAsset || name.contains('/')) needs.resources.insert(name);
        } else if (isAsset) {
            refuse("there is no \"" + name + "\" in this bundle or among the resources");
        }
    }
}

void AssetNames::CollectFromScript(std::string_view text, Needs& needs) const {
    for (const std::string& piece : Split(ReplaceAll(std::string(text), "\"", "'"), "'"))
        if (piece.contains('/') && HasResource(piece)) needs.resources.insert(piece);
}
