#pragma once

#include <map>
#include <mutex>
#include <optional>
#include <set>

#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/stream.h"
#include "tools/pack/mistakes.h"

// Which assets the bundles have, and what their files name of each other.
class AssetNames {
public:
    static constexpr const char* resources = "resources";  // The bundle that every other one may use.

    void Add(const std::string& bundle, Engine::Stream& packed);  // From several threads, too.

    // What a file needs beside its own bundle.
    struct Needs {
        std::set<std::string> bundles;
        // Assets, objects in templates as "Parts/Panel:ButtonClose", and values of the theme as "$ink".
        std::set<std::string> resources;
    };
    // What it names and nobody has is a mistake.
    void Collect(const std::string& bundle, const Engine::Path& file, Needs& needs, Mistakes& mistakes) const;

    bool HasResource(const std::string& need) const;

private:
    struct Names {
        std::set<std::string> assets;
        std::optional<Engine::Json> theme;  // Null when it is damaged.
        bool Has(std::string_view asset) const;
        bool ThemeHas(std::string_view value) const;
    };
    const Names* Find(std::string_view bundle) const;
    const Engine::Json& Included(const Engine::Json& node) const;
    bool HasNode(const Engine::Json& node, std::string_view path, int depth = 0) const;
    void CollectFromScript(std::string_view text, Needs& needs) const;

    std::mutex adding_;
    std::map<std::string, Names> bundles_;           // Like the assets, in lower case.
    std::map<std::string, Engine::Json> templates_;  // Those of the resources. Null when damaged.
};
