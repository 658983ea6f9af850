#include "tools/pack/build_content.h"

#include <set>

#include "engine/assets/bundle_manifest.h"
#include "engine/base/fields.h"
#include "engine/base/log.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/bundle_name.h"
#include "kit/foundation/files/ini_file.h"
#include "tools/pack/asset_files.h"
#include "tools/pack/asset_names.h"
#include "tools/pack/missing_texts.h"
#include "tools/pack/zip_writer.h"

using namespace Engine;
using DAvevorizi::HashedBundleName;

namespace {

using Files = std::map<std::string, Path>;  // By their path from the folder, with "/".

// What version control and editors keep beside the content: a folder ".git", a link ".#cat.lua" that leads
// nowhere.
bool IsHidden(const Path& path) { return ("/" + path.generic_string()).contains("/."); }

Files FilesIn(const Path& folder) {
    Files files;
    if (!std::filesystem::is_directory(folder)) return files;
    constexpr auto withLinks = std::filesystem::directory_options::follow_directory_symlink;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, withLinks)) {
        const Path name = entry.path().lexically_relative(folder);
        if (IsHidden(name)) continue;
        if (!entry.exists()) throw Error(entry.path().string() + ": this link leads nowhere");
        if (entry.is_regular_file() && !IsForPeople(entry.path()))
            files[name.generic_string()] = entry.path();
    }
    return files;
}

std::string ThereIsAnother(const Path& file, const Path& first) {
    return file.string() + ": there is a " + first.string() + ", too";
}

// The members of two JSON objects, as files of the same name in two features have them: texts of a language,
// say.
std::string Merge(const Path& first, const Path& second) {
    auto read = [](const Path& file) {
        auto json = Json::Parse(ReadFile(file).value());
        if (!json) throw Error(file.string() + ": " + json.error());
        return *json;
    };
    Json merged = read(first);
    for (const auto& [name, value] : read(second).Members()) {
        if (merged.Find(name))
            throw Error(second.string() + ": " + first.string() + " has a \"" + name + "\", too");
        merged.Set(name, value);
    }
    return merged.WriteIndented();
}

class Builder {
public:
    Builder(const Path& content, const Path& out)
        : content_(content), abs_(out / "abs"), out_(out), readable_(out / "decoded.txt") {
        if (!std::filesystem::is_directory(content)) throw Error("there is no folder " + content.string());
        for (const char* old : {"abs", "package", "merged"}) std::filesystem::remove_all(out / old);
        std::filesystem::create_directories(abs_);
        std::filesystem::create_directories(assets_);
    }

    void Build() {
        auto files = FilesOf("bundles");
        files["lua/Features.lua"] = ListFeatures();
        AddLevels(files);
        const auto bundles = FindBundles(files), packages = FindBundles(FilesOf("kit"));
        const Bundles resources{{AssetNames::resources, FilesOf("resources")}};
        for (const auto& [name, files] : bundles) Keep(name, Pack(name, files));
        for (const auto& [name, files] : resources) ReplaceFile(assets_ / name, Pack(name, files));
        for (const auto& [id, files] : packages) {
            if (id.find('/') == id.npos)
                ReplaceFile(assets_ / "PubUI" / id, Pack(id, files));
            else
                for (const auto& [name, file] : files)
                    mistakes_.Add(file.string() + ": a package of the kit has no folders");
        }
        for (const auto& [name, file] : FilesOf("packaged"))
            ReplaceFile(assets_ / name, ReadFile(file).value());

        FindMistypedFolders();
        for (const Files& texts : {files, resources.begin()->second})
            for (const std::string& missing : MissingTexts(texts)) Log::Warning(missing);

        for (const auto* known : {&resources, &packages})
            for (const auto& [name, files] : *known) Collect(name, files);
        WriteManifest(bundles);
        mistakes_.Gather([&] { WriteUpdateFile(); });
        WritePackages();
        mistakes_.Tell();
        readable_.Remember();
        std::string names;
        for (const auto& [hashed, name] : names_) names += hashed + ' ' + name + '\n';
        ReplaceFile(out_ / "names.txt", names);
    }

private:
    using Bundles = std::map<std::string, Files>;

    std::set<Path> Features() const {
        std::set<Path> features;
        if (auto all = content_ / "features"; std::filesystem::is_directory(all))
            for (const auto& entry : std::filesystem::directory_iterator(all))
                if (entry.is_directory() && !IsHidden(entry.path().filename())) features.insert(entry.path());
        return features;
    }

    void FindMistypedFolders() {
        for (const Path& feature : Features())
            for (const auto& entry : std::filesystem::directory_iterator(feature))
                if (const Path name = entry.path().filename();
                    entry.is_directory() && !IsHidden(name) && !packed_.contains(name))
                    mistakes_.Add(entry.path().string() + ": nothing is packed from a folder of this name");
    }

    // What one of the content's folders holds, with what the folders of that name in the features add.
    Files FilesOf(const std::string& folder) {
        packed_.insert(folder);
        Files files = FilesIn(content_ / folder);
        for (const Path& feature : Features())
            for (const auto& [name, file] : FilesIn(feature / folder)) {
                auto [known, added] = files.emplace(name, file);
                if (added) continue;
                if (file.extension() != ".json" || !DataClass(file).empty()) {
                    mistakes_.Add(ThereIsAnother(file, known->second));
                    continue;
                }
                mistakes_.Gather([&] {
                    Path merged = merged_ / folder / name;
                    ReplaceFile(merged, Merge(known->second, file));
                    known->second = merged;
                });
            }
        return files;
    }

    // What the level editor wrote for the game. Scripts of the same name go before it.
    void AddLevels(Files& scripts) {
        std::string leftOut;
        for (const auto& [name, file] : FilesIn(content_ / "levels/Assets/Lua/Config")) {
            if (std::string fault = name.starts_with("Match/") ? FaultOf(file) : ""; !fault.empty()) {
                Log::Warning("not packed: " + fault);
                if (file.extension() == ".lua") leftOut += '\n' + fault;
                continue;
            }
            auto [known, added] = scripts.emplace("lua/Config/" + name, file);
            if (!added) Log::Warning(file.string() + " isn't packed: there is a " + known->second.string());
        }
        ReplaceFile(out_ / "left_out.txt", leftOut);
    }

    // A merge or a killed save may have damaged a level. Only the editor writes it anew, and that needs
    // packed content to start.
    std::string FaultOf(const Path& level) {
        BundleWriter trial("lua");
        try {
            AddAssets(trial, level, "level", readable_);
            return "";
        } catch (const Error& error) {
            return error.what();
        }
    }

    // Each folder with files in it is a bundle; only the scripts' folders are all one.
    Bundles FindBundles(const Files& files) {
        Bundles bundles;
        for (const auto& [name, file] : files) {
            auto slash = name.rfind('/');
            if (slash == name.npos) {
                mistakes_.Add(file.string() + ": a file must lie in the folder of a bundle");
            } else if (!name.starts_with("lua/")) {
                bundles[name.substr(0, slash)][name.substr(slash + 1)] = file;
            } else {
                auto [known, added] =
                    bundles["lua"].emplace(ToLower(ReplaceAll(name.substr(4), "/", "_")), file);
                if (!added) mistakes_.Add(ThereIsAnother(file, known->second));
            }
        }
        return bundles;
    }

    std::string Pack(const std::string& bundle, const Files& files) {
        BundleWriter writer(bundle);
        for (const auto& [name, file] : files)
            mistakes_.Gather([&] { AddAssets(writer, file, name, readable_); });
        std::string packed = writer.Write();
        assetNames_.Add(bundle, packed);
        return packed;
    }

    AssetNames::Needs Collect(const std::string& bundle, const Files& files) {
        AssetNames::Needs needs;
        for (const auto& [name, file] : files) assetNames_.Collect(bundle, file, needs, mistakes_);
        return needs;
    }

    // Tells the scripts which features have one that begins them.
    Path ListFeatures() const {
        std::string list = "return {";
        for (const Path& feature : Features()) {
            std::string name = feature.filename().string();
            if (std::filesystem::exists(feature / "bundles/lua" / (name + ".lua")))
                list += '\'' + name + "', ";
        }
        ReplaceFile(merged_ / "Features.lua", list + "}\n");
        return merged_ / "Features.lua";
    }

    void Keep(const std::string& bundle, std::string_view bytes) {
        std::string hashed = HashedBundleName(bundle);
        if (!names_.emplace(hashed, bundle).second)
            mistakes_.Add("two bundles are called " + bundle + ", but for the case of letters");
        ReplaceFile(abs_ / hashed, DAvevorizi::AesFast::Encrypt(bytes, DAvevorizi::BundleKey()));
    }

    // Tells which bundles each one needs; and, for patches, what it needs of the resources.
    void WriteManifest(const Bundles& bundles) {
        std::string needed;
        for (const auto& [name, files] : bundles) {
            std::string hashed = HashedBundleName(name);
            auto needs = Collect(name, files);
            std::set<std::string> others;
            for (const std::string& other : needs.bundles)
                if (std::string known = HashedBundleName(other); names_.contains(known)) others.insert(known);
            others.erase(hashed);
            manifest_.bundles[hashed].assign(others.begin(), others.end());
            for (const std::string& resource : needs.resources) needed += name + '\t' + resource + '\n';
        }
        ReplaceFile(out_ / "needed.txt", needed);
        BundleWriter writer("assetbundles");
        writer.Add("BundleManifest", BundleManifest::assetName, WriteValue(manifest_).Write());
        Keep("assetbundles", writer.Write());
    }

    void WriteUpdateFile() {
        BKPublic::IniFile update;
        update.Load(content_ / "version.ini");
        for (const char* number : {"PatchVersion", "CommonVersion", "VersionCode"})
            if (const auto& value = update["Setting"][number]; value.Value && !value.TryConvertInt())
                throw Error("version.ini: " + std::string(number) + " is no number: " + value.GetString());
        for (const auto& [hashed, name] : names_) {
            std::string bytes = ReadFile(abs_ / hashed).value();
            update["MD5"].Set(hashed, Md5::HexOf(bytes, HexCase::Upper));
            update["SIZE"].Set(hashed, bytes.size());
        }
        update.Save(assets_ / "update.ini");
    }

    void WritePackages() {
        Files full{{"update.ini", assets_ / "update.ini"}}, mini;
        for (const auto& [hashed, name] : names_) full[hashed] = abs_ / hashed;
        WriteZip(assets_ / "r41.zip", full);

        auto add = [&](const std::string& hashed) { mini[hashed] = abs_ / hashed; };
        add(HashedBundleName("assetbundles"));
        for (const std::string& line : Split(ReadFile(content_ / "mini.txt").value_or(""), "\n")) {
            std::string name(Trim(line)), hashed = HashedBundleName(name);
            if (name.empty()) continue;
            if (!names_.contains(hashed)) {
                mistakes_.Add("mini.txt: there is no bundle " + name);
                continue;
            }
            add(hashed);
            for (const std::string& needed : manifest_.AllDependencies(hashed)) add(needed);
        }
        WriteZip(assets_ / "r41mini.zip", mini);
    }

    Path content_, abs_, out_, assets_ = out_ / "package/assets", merged_ = out_ / "merged";
    std::set<Path> packed_;                     // The folders that were asked for.
    std::map<std::string, std::string> names_;  // By hashed name.
    BundleManifest manifest_;
    AssetNames assetNames_;
    ReadableFiles readable_;
    Mistakes mistakes_;
};

}  // namespace

void BuildContent(const Path& content, const Path& out) { Builder(content, out).Build(); }
