/*
 * Opens bundles, finds their assets by name and class, and reads an asset when it is wanted. The
 * constructor reads only the index and enters the bundle in a shared list, through which
 * references between bundles are resolved. Find goes through Load to Read, which may search again
 * for what an asset refers to. The asynchronous calls first gather entries that a worker can
 * unpack, put the results into those entries on the main thread, and then take the same Load path,
 * which finds them there. One mutex guards the reads, since workers share the streams.
 */
#include "engine/assets/bundle.h"

#include <algorithm>
#include <limits>
#include <mutex>
#include <set>

#include "engine/assets/asset_kinds.h"
#include "engine/assets/bundle_format.h"
#include "engine/assets/resources.h"
#include "engine/base/log.h"
#include "engine/base/main_thread.h"
#include "engine/base/text.h"
#include "engine/base/worker.h"
#include "engine/device/application.h"
#include "engine/scene/theme.h"

namespace Engine {
namespace {

// Never destroyed, because bundles may outlive it at the end of the program.
std::vector<Bundle*>& open = *new std::vector<Bundle*>;

Bundle* FindOpen(std::string_view name) {
    std::string wanted = ToLower(name);
    auto found =
        std::ranges::find(open, wanted, [](const Bundle* bundle) { return ToLower(bundle->Name()); });
    return found == open.end() ? nullptr : *found;
}

// The worker reads from the same streams.
std::mutex reading;

std::string ReadExactly(Stream& stream, std::int64_t start, std::int64_t length) {
    // Held over both Seek and Read, or another thread could move the position between them.
    std::lock_guard guard(reading);
    // Comparing with Length() - length avoids a sum that could overflow. With 100 bytes in the
    // stream, start 95 and length 10 fail because 95 > 90. The length is checked first, so the
    // difference can't be negative.
    if (start < 0 || length < 0 || length > stream.Length() || start > stream.Length() - length)
        throw Error("the bundle is damaged");
    std::string bytes(static_cast<std::size_t>(length), '\0');
    stream.Seek(start);
    if (stream.Read(bytes) != bytes.size()) throw Error("the bundle is shorter than it was");
    return bytes;
}

std::int64_t PlaceInFile(std::int64_t dataStart, std::int64_t start) {
    // Checked before adding, because the start comes from the file and the sum of signed numbers
    // must not overflow.
    if (start < 0 || start > std::numeric_limits<std::int64_t>::max() - dataStart)
        throw Error("the bundle is damaged");
    return dataStart + start;
}

void VisitTexts(const Json& json, const std::function<void(const std::string&)>& visit) {
    if (json.IsText()) visit(json.ToText());
    for (const Json& item : json.Items()) VisitTexts(item, visit);
    for (const auto& [name, value] : json.Members()) VisitTexts(value, visit);
}

}  // namespace

// A bundle is a mark, four bytes of index length with the lowest first, the index as JSON, and
// then the assets' bytes. Length bytes 2C 01 00 00 give 44 + 256 = 300, so the assets begin 300
// bytes after the head. Entry starts count from there.
std::int64_t Bundle::ReadIndex(Stream& stream, Index& index) {
    std::string head = ReadExactly(stream, 0, bundleHeadLength);
    if (!head.starts_with(bundleMark)) throw Error("this is no bundle");
    std::int64_t length = 0;
    for (std::size_t i = 0; i < 4; ++i)
        length |= std::int64_t{static_cast<unsigned char>(head[bundleMark.size() + i])} << 8 * i;
    index = ReadJson<Index>(ReadExactly(stream, bundleHeadLength, length));
    return static_cast<std::int64_t>(bundleHeadLength) + length;
}

bool Bundle::IsWhole(Stream& stream) try {
    Index index;
    // What is left for assets after the index. With 100 bytes of room, start 90 and length 10 just
    // fit, and start 91 doesn't. Only the ranges are checked, not whether an asset's bytes make
    // sense.
    const std::int64_t room = stream.Length() - ReadIndex(stream, index);
    return std::ranges::all_of(index.assets, [room](const Entry& entry) {
        return entry.start >= 0 && entry.length >= 0 && entry.length <= room &&
               entry.start <= room - entry.length;
    });
} catch (const Error&) {
    return false;
}

std::vector<Bundle::Stored> Bundle::ReadStored(Stream& stream) {
    Index index;
    const std::int64_t dataStart = ReadIndex(stream, index);
    std::vector<Stored> all;
    for (const Entry& entry : index.assets)
        all.push_back({entry.className, entry.name,
                       ReadExactly(stream, PlaceInFile(dataStart, entry.start), entry.length)});
    return all;
}

Bundle::Bundle(std::shared_ptr<Stream> stream) : stream_(std::move(stream)) {
    dataStart_ = ReadIndex(*stream_, index_);
    // Thrown before the bundle enters the list, so a refused one leaves nothing behind there.
    if (FindOpen(index_.name)) throw Error("the bundle " + index_.name + " is loaded already");
    // These pointers lead into index_.assets, so that vector must not grow or be reordered from
    // here on.
    for (Entry& entry : index_.assets) byName_.emplace(ToLower(entry.name), &entry);
    open.push_back(this);
}

Bundle::~Bundle() { Unload(LoadedAssets::Keep); }

std::shared_ptr<Bundle> Bundle::FromStream(std::shared_ptr<Stream> stream) {
    try {
        // The constructor is private, so make_shared can't call it.
        return std::shared_ptr<Bundle>(new Bundle(std::move(stream)));
    } catch (const std::exception& error) {
        Log::Error(std::string("can't load a bundle: ") + error.what());
        return nullptr;
    }
}

std::shared_ptr<Bundle> Bundle::FromMemory(std::string bytes) {
    return FromStream(std::make_shared<MemoryStream>(std::move(bytes)));
}

std::shared_ptr<Bundle> Bundle::FromFile(std::string_view address, std::int64_t offset) {
    std::shared_ptr<Stream> stream;
    try {
        auto file = Application::FileOf(address);
        if (!file) throw Error(std::string(address) + " names no file");
        stream = std::make_shared<FileStream>(*file, offset);
    } catch (const std::exception& error) {
        Log::Error(std::string("can't load a bundle: ") + error.what());
        return nullptr;
    }
    return FromStream(std::move(stream));
}

void Bundle::Unload(LoadedAssets assets) {
    // Worker jobs that are already queued hold their own share of the stream and can still finish
    // reading.
    stream_ = nullptr;
    std::erase(open, this);
    if (assets == LoadedAssets::Unload)
        for (Entry& entry : index_.assets)
            if (const auto& asset = entry.loaded.Get()) asset->Unload();
    // Goes before the entries, to which its pointers lead.
    byName_.clear();
    index_.assets.clear();
}

Ref<Asset> Bundle::Find(std::string_view name, WantedClass wanted) {
    auto find = [&](std::string_view lowerName) -> Ref<Asset> {
        auto [first, last] = byName_.equal_range(lowerName);
        // One picture is both a texture and a sprite, so the class decides before the order does.
        for (auto at = first; at != last; ++at)
            if (at->second->className == wanted.name) return Load(*at->second);
        // No entry has exactly the wanted class, so each candidate is loaded and tested until one
        // fits. Without a test, only the exact class counts.
        for (auto at = first; at != last && wanted.fits; ++at)
            if (Ref<Asset> asset = Load(*at->second); asset && wanted.fits(*asset)) return asset;
        return nullptr;
    };
    std::string lowerName = ToLower(name);
    auto found = find(lowerName);
    auto dot = lowerName.rfind('.');
    // The full name comes first, and only the last extension is dropped: "icon.large.png" is tried
    // as such and then as "icon.large".
    return found || dot == lowerName.npos ? found : find(lowerName.substr(0, dot));
}

std::shared_ptr<AssetRequest> Bundle::FindAsync(std::string name, WantedClass wanted) {
    // The bare this stays valid because the job that Ask posts holds the bundle until the load has
    // run.
    return Ask({name}, [this, name, wanted] {
        Ref<Asset> asset = Find(name, wanted);
        return asset ? std::vector{asset} : std::vector<Ref<Asset>>();
    });
}

std::vector<Ref<Asset>> Bundle::LoadAll() {
    std::vector<Ref<Asset>> all;
    for (Entry& entry : index_.assets)
        if (Ref<Asset> asset = Load(entry)) all.push_back(asset);
    return all;
}

std::shared_ptr<AssetRequest> Bundle::LoadAllAsync() {
    std::vector<std::string> names;
    for (const Entry& entry : index_.assets) names.push_back(entry.name);
    return Ask(std::move(names), [this] { return LoadAll(); });
}

// What a worker unpacks before a request is answered, so that the answer takes no time.
struct Bundle::Unpacking {
    struct Packed {
        std::shared_ptr<Bundle> bundle;
        std::string name, className;
        std::int64_t start, length;
        // Keeps the unpacked asset alive until the answer has run, since the bundle's entry refers
        // to it only weakly.
        Ref<Asset> asset;
    };
    std::vector<Packed> packed;
    // Bundle and name of what was visited already, so that assets which refer to each other don't
    // make the collecting go round forever.
    std::set<std::string> seen;
    std::size_t left = 0;
    std::function<void()> answer;

    void Start(const std::shared_ptr<Unpacking>& self) {
        // Set before the first job starts. Three packed entries give 3, and the third Finish
        // brings it to 0 and answers. It changes only on the main thread, so it needs no lock.
        left = packed.size();
        if (!left) return answer();
        for (std::size_t i = 0; i < packed.size(); ++i)
            // Only the main thread may let go of the bundles, so the job hands on all that it holds.
            Worker::Run([i, unpack = AssetKinds::UnpackingOf(packed[i].className),
                         stream = packed[i].bundle->stream_, start = packed[i].start,
                         length = packed[i].length, self]() mutable {
                FinishAsset finish;
                try {
                    // The lock is released once the bytes are read, so the long unpacking doesn't
                    // hold up other reads.
                    finish = unpack(ReadExactly(*stream, start, length));
                } catch (const std::exception&) {
                    // The answer meets the same error, and tells it.
                }
                MainThread::Post([i, finish = std::move(finish), self = std::move(self)] {
                    self->Finish(self->packed[i], finish);
                });
            });
    }

    void Finish(Packed& one, const FinishAsset& finish) {
        // Empty when reading or unpacking failed. It is still counted below, or the answer would
        // never come.
        if (finish) {
            one.asset = finish();
            one.bundle->Keep(one.name, one.className, one.asset);
        }
        if (--left == 0) answer();
    }
};

std::shared_ptr<AssetRequest> Bundle::Ask(std::vector<std::string> names,
                                          std::function<std::vector<Ref<Asset>>()> load) {
    // The caller gets the request before the work begins, and so has time to add a listener to
    // completed.
    auto request = std::make_shared<AssetRequest>();
    MainThread::Post(
        [bundle = shared_from_this(), names = std::move(names), load = std::move(load), request] {
            auto unpacking = std::make_shared<Unpacking>();
            for (const std::string& name : names) bundle->CollectPacked(name, *unpacking);
            unpacking->answer = [bundle, load, request] {
                // Result and flag are set before the event, so that listeners find the request
                // finished.
                request->assets_ = load();
                request->done_ = true;
                request->completed();
            };
            unpacking->Start(unpacking);
        });
    return request;
}

// Of that name, and of all that it names itself.
void Bundle::CollectPacked(const std::string& name, Unpacking& found) {
    // An unloaded bundle has no stream, and so nothing to unpack.
    if (!stream_ || !found.seen.insert(index_.name + '@' + name).second) return;
    auto [first, last] = byName_.equal_range(ToLower(name));
    // What isn't here is looked for among the built-in resources, as FindReferred does.
    if (first == last && Resources::Opened() && Resources::Opened().get() != this)
        return Resources::Opened()->CollectPacked(name, found);
    for (; first != last; ++first) {
        const Entry& entry = *first->second;
        // What this asset refers to isn't followed either.
        if (entry.loaded.Get()) continue;
        bool packed = AssetKinds::UnpackingOf(entry.className);
        bool refers =
            entry.className == "Template" || entry.className == "Sprite" || entry.className == "Theme";
        if (!packed && !refers) continue;
        std::string bytes;
        try {
            if (packed)
                found.packed.push_back({shared_from_this(), entry.name, entry.className,
                                        PlaceInFile(dataStart_, entry.start), entry.length});
            if (refers) bytes = ReadBytes(entry);
        } catch (const std::exception&) {
            continue;  // The answer meets the same error, and tells it.
        }
        if (auto json = Json::Parse(bytes))
            VisitTexts(*json, [&](const std::string& text) {
                // Any text in the JSON may be a name, and one that matches no entry adds nothing.
                // "Common@icon" leads to "icon" in the open bundle "Common", a text without the
                // sign stays in this bundle, and one that begins with a dollar sign leads to the
                // theme.
                auto at = text.find('@');
                Bundle* other = at == text.npos ? this : FindOpen(text.substr(0, at));
                if (text.starts_with('$'))
                    CollectPacked(Theme::assetName, found);
                else if (other)
                    other->CollectPacked(at == text.npos ? text : text.substr(at + 1), found);
            });
    }
}

// Somebody may have loaded it in the meantime.
void Bundle::Keep(const std::string& name, std::string_view className, const Ref<Asset>& asset) {
    auto [first, last] = byName_.equal_range(ToLower(name));
    // An entry that has its asset already keeps it, so that later loads go on giving the same
    // object.
    for (; first != last; ++first)
        if (Entry& entry = *first->second; entry.className == className && !entry.loaded.Get()) {
            asset->name = entry.name;
            entry.loaded = asset;
        }
}

std::string Bundle::ReadBytes(const Entry& entry) const {
    return ReadExactly(*stream_, PlaceInFile(dataStart_, entry.start), entry.length);
}

Ref<Asset> Bundle::Load(Entry& entry) {
    // The reference is weak: once nobody holds the asset, the next call reads it from the stream
    // again.
    if (const auto& asset = entry.loaded.Get()) return asset;
    try {
        return Read(entry);
    } catch (const std::exception& error) {
        Log::Error("can't load " + entry.name + " from the bundle " + index_.name + ": " + error.what());
        damaged();
        return nullptr;
    }
}

Ref<Asset> Bundle::Read(Entry& entry) {
    // Suppose A refers to B and B to A. Reading A marks it, reading B asks for A again, and this
    // throws. The inner Load logs the error and gives null for that reference, so the recursion
    // ends.
    if (entry.loading) throw Error("it refers back to itself");
    struct Mark {
        bool& loading;
        explicit Mark(bool& flag) : loading(flag) { loading = true; }
        // Runs also when reading throws, or a later try would be taken for a circle.
        ~Mark() { loading = false; }
    } mark(entry.loading);
    Ref<Asset> asset = AssetKinds::Read(
        entry.className, ReadBytes(entry), entry.name,
        [this](const std::string& name, std::string_view className, ReferenceSource::Fits fits) {
            return FindReferred(name, {className, fits});
        });
    entry.loaded = asset;
    return asset;
}

Ref<Asset> Bundle::FindReferred(const std::string& name, WantedClass wanted) {
    // A name with a bundle is looked up in that bundle alone. A plain one is tried here first and
    // then among the built-in resources, so a bundle's own asset wins over a built-in one.
    if (auto at = name.find('@'); at != name.npos) {
        Bundle* other = FindOpen(name.substr(0, at));
        return other ? other->Find(name.substr(at + 1), wanted) : nullptr;
    }
    auto found = Find(name, wanted);
    return found ? found : Resources::Find(name, wanted);
}

}  // namespace Engine
