#include "tools/pack/build_content.h"

#include <algorithm>
#include <future>
#include <mutex>
#include <set>
#include <thread>

#include "engine/assets/bundle_manifest.h"
#include "engine/base/fields.h"
#include "engine/base/log.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/bundle_aes_stream.h"
#include "frame/packs/bundle_name.h"
#include "kit/foundation/files/ini_file.h"
#include "tools/pack/asset_files.h"
#include "tools/pack/asset_names.h"
#include "tools/pack/last_build.h"
#include "tools/pack/missing_texts.h"
#include "tools/pack/packed_folder.h"
#include "tools/pack/zip_writer.h"

using namespace Engine;
using DAvevorizi::HashedBundleName;

namespace {

using Files = std::map<std::string, Path>;  // By their path from the folder, with "/".

const Path assets = "package/assets", updateFile = assets / "update.ini";
constexpr unsigned mostWorkers = 8;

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

// The members of several JSON objects, as files of the same name in features have them: texts of a language,
// say.
std::string Merge(const std::vector<Path>& files, Mistakes& mistakes) {
    Json::Object merged;
    std::map<std::string, Path> owners;
    for (const Path& file : files) {
        auto json = Json::Parse(ReadFile(file).value());
        if (!json) mistakes.Add(file.string() + ": " + json.error());
        for (const auto& [name, value] : json.value_or(Json()).Members()) {
            if (auto [owner, isNew] = owners.emplace(name, file); isNew)
                merged.emplace_back(name, value);
            else
                mistakes.Add(file.string() + ": " + owner->second.string() + " has a \"" + name + "\", too");
        }
    }
    return Json(std::move(merged)).WriteIndented();
}

// Of such a bundle an archive would be hardly smaller, and packing it takes most of the time.
bool AreMostlyCompressed(const Files& files) {
    std::uintmax_t all = 0, compressed = 0;
    for (const auto& [name, file] : files) {
        const auto size = std::filesystem::file_size(file);
        all += size;
        if (IsCompressed(file)) compressed += size;
    }
    return compressed > all / 2;
}

// Large content takes long to read, to decode and to digest, so several threads do it.
void ForEachAtOnce(const auto& items, auto work) {
    std::mutex picking;
    auto next = items.begin();
    auto pick = [&] {
        const std::lock_guard guard(picking);
        return next == items.end() ? nullptr : &*next++;
    };
    std::vector<std::future<void>> workers;
    for (unsigned i = 0; i < std::clamp(std::thread::hardware_concurrency(), 1u, mostWorkers); ++i)
        workers.push_back(std::async(std::launch::async, [&] {
            while (const auto* item = pick()) work(*item);
        }));
    for (auto& worker : workers) worker.get();
}

class Builder {
public:
    Builder(const Path& content, const Path& out, const LastBuild& last)
        : last_(last), content_(content), out_(out), readable_(out / "decoded.txt", LastBuild::Packer()) {
        if (!std::filesystem::is_directory(content)) throw Error("there is no folder " + content.string());
        std::filesystem::remove(out / updateFile);  // Without it nobody takes the folder for finished.
    }

    // The bundles that it made.
    std::vector<LastBuild::Made> Build() {
        auto files = FilesOf("bundles");
        files["lua/Features.lua"] = ListFeatures();
        AddLevels(files);
        const auto bundles = FindBundles(files), packages = FindBundles(FilesOf("kit"));
        const Bundles resources{{AssetNames::resources, FilesOf("resources")}};
        ForEachAtOnce(bundles, [this](const auto& bundle) {
            const auto& [name, files] = bundle;
            Keep(name, files, [&] { return Pack(name, files); });
        });
        for (const auto& [name, files] : resources) Carry(name, name, files);
        for (const auto& [id, files] : packages) {
            if (id.find('/') == id.npos)
                Carry("PubUI/" + id, id, files);
            else
                for (const auto& [name, file] : files)
                    mistakes_.Add(file.string() + ": a package of the kit has no folders");
        }
        for (const auto& [name, file] : FilesOf("packaged"))
            out_.Write(assets / name, ReadFile(file).value());

        FindMistypedFolders();
        for (const auto* known : {&resources, &packages})
            for (const auto& [name, files] : *known) Collect(name, files);
        WriteManifest(bundles);
        std::string update;
        mistakes_.Gather([&] { update = ListForUpdates(); });
        const PackedFiles first = FirstPackage();
        mistakes_.Tell();
        readable_.Remember();
        for (const Files& texts : {files, resources.begin()->second})
            for (const std::string& missing : MissingTexts(texts)) Log::Warning(missing);

        PackedFiles all{{"update.ini", {out_.Write(updateFile, update)}}};
        for (const auto& [hashed, bundle] : kept_) all[hashed] = bundle.file;
        WriteZip(out_.PlaceFor(assets / "r41.zip"), all);
        WriteZip(out_.PlaceFor(assets / "r41mini.zip"), first);
        std::string names;
        for (const auto& [hashed, bundle] : kept_) names += hashed + ' ' + bundle.name + '\n';
        out_.Write("names.txt", names);
        for (const char* folder : {"abs", "package", "merged"}) out_.RemoveOthersIn(folder);

        std::vector<LastBuild::Made> made;
        for (const auto& [hashed, bundle] : kept_)
            made.push_back({bundle.file.path, bundle.sources, bundle.digest});
        return made;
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
        std::map<std::string, std::vector<Path>> joined;
        for (const Path& feature : Features())
            for (const auto& [name, file] : FilesIn(feature / folder)) {
                auto [known, added] = files.emplace(name, file);
                if (added) continue;
                if (file.extension() != ".json" || !DataClass(file).empty()) {
                    mistakes_.Add(ThereIsAnother(file, known->second));
                    continue;
                }
                auto& pieces = joined[name];
                if (pieces.empty()) pieces.push_back(known->second);
                pieces.push_back(file);
            }
        for (const auto& [name, pieces] : joined)
            files[name] = out_.Write(Path("merged") / folder / name, Merge(pieces, mistakes_));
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
        out_.Write("left_out.txt", leftOut);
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
        return writer.Write();
    }

    // The app package has it as it is.
    void Carry(const std::string& place, const std::string& bundle, const Files& files) {
        FileStream packed(out_.Write(assets / place, Pack(bundle, files)));
        assetNames_.Add(bundle, packed);
    }

    AssetNames::Needs Collect(const std::string& bundle, const Files& files) {
        AssetNames::Needs needs;
        for (const auto& [name, file] : files) assetNames_.Collect(bundle, file, needs, mistakes_);
        return needs;
    }

    // Tells the scripts which features have one that begins them.
    Path ListFeatures() {
        std::string list = "return {";
        for (const Path& feature : Features()) {
            const std::string name = feature.filename().string(), script = ToLower(name + ".lua");
            if (std::ranges::any_of(FilesIn(feature / "bundles/lua"),
                                    [&](const auto& file) { return ToLower(file.first) == script; }))
                list += Json(name).Write() + ", ";  // Lua reads it, too.
        }
        return out_.Write("merged/Features.lua", list + "}\n");
    }

    // Enciphered, as it lies on a device. The last build's stays where nothing changed that it was made of.
    void Keep(const std::string& bundle, const Files& files, auto pack) {
        const std::string hashed = HashedBundleName(bundle), sources = last_.SourcesOf(bundle, files);
        const Path file = out_.PlaceFor("abs/" + hashed);
        auto digest = files.empty() ? std::nullopt : last_.DigestOf(file, sources);
        if (!digest) {
            const std::string stored = DAvevorizi::AesFast::Encrypt(pack(), DAvevorizi::BundleKey());
            out_.Write("abs/" + hashed, stored);
            digest = Md5::HexOf(stored, HexCase::Upper);
        }
        DAvevorizi::BundleAesStream packed(std::make_unique<FileStream>(file), DAvevorizi::BundleKey());
        assetNames_.Add(bundle, packed);

        const Kept kept{.name = bundle,
                        .sources = sources,
                        .digest = *digest,
                        .size = std::filesystem::file_size(file),
                        .file = {file, AreMostlyCompressed(files) ? Shrinks::No : Shrinks::Yes}};
        const std::lock_guard guard(keeping_);
        if (!kept_.emplace(hashed, kept).second)
            mistakes_.Add("two bundles are called " + bundle + ", but for the case of letters");
    }

    // Tells which bundles each one needs; and, for patches, what it needs of the resources.
    void WriteManifest(const Bundles& bundles) {
        std::string needed;
        for (const auto& [name, files] : bundles) {
            std::string hashed = HashedBundleName(name);
            auto needs = Collect(name, files);
            std::set<std::string> others;
            for (const std::string& other : needs.bundles)
                if (std::string known = HashedBundleName(other); kept_.contains(known)) others.insert(known);
            others.erase(hashed);
            manifest_.bundles[hashed].assign(others.begin(), others.end());
            for (const std::string& resource : needs.resources) needed += name + '\t' + resource + '\n';
        }
        out_.Write("needed.txt", needed);
        BundleWriter writer("assetbundles");
        writer.Add("BundleManifest", BundleManifest::assetName, WriteValue(manifest_).Write());
        Keep("assetbundles", {}, [&] { return writer.Write(); });
    }

    std::string ListForUpdates() const {
        BKPublic::IniFile update;
        update.Load(content_ / "version.ini");
        for (const char* number : {"PatchVersion", "CommonVersion", "VersionCode"})
            if (const auto& value = update["Setting"][number]; value.Value && !value.TryConvertInt())
                throw Error("version.ini: " + std::string(number) + " is no number: " + value.GetString());
        for (const auto& [hashed, bundle] : kept_) {
            update["MD5"].Set(hashed, bundle.digest);
            update["SIZE"].Set(hashed, bundle.size);
        }
        return update.ToText();
    }

    // What shows the progress while all the others are installed.
    PackedFiles FirstPackage() {
        PackedFiles first;
        auto add = [&](const std::string& hashed) { first[hashed] = kept_.at(hashed).file; };
        add(HashedBundleName("assetbundles"));
        for (const std::string& line : Split(ReadFile(content_ / "mini.txt").value_or(""), "\n")) {
            std::string name(Trim(line)), hashed = HashedBundleName(name);
            if (name.empty()) continue;
            if (!kept_.contains(hashed)) {
                mistakes_.Add("mini.txt: there is no bundle " + name);
                continue;
            }
            add(hashed);
            for (const std::string& needed : manifest_.AllDependencies(hashed)) add(needed);
        }
        return first;
    }

    struct Kept {
        std::string name, sources, digest;
        std::uintmax_t size;
        PackedFile file;
    };

    const LastBuild& last_;
    Path content_;
    PackedFolder out_;
    std::set<Path> packed_;             // The folders that were asked for.
    std::map<std::string, Kept> kept_;  // The bundles, by hashed name.
    std::mutex keeping_;
    BundleManifest manifest_;
    AssetNames assetNames_;
    ReadableFiles readable_;
    Mistakes mistakes_;
};

}  // namespace

void BuildContent(const Path& content, const Path& out) {
    const LastBuild last(content, out);
    if (last.StillHolds()) return;
    // A file that changes from now on, while it is read say, gets another time than the one just noted.
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    last.Remember(Builder(content, out, last).Build());
}
