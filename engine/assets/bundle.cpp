#include "engine/assets/bundle.h"

#include <algorithm>

#include "engine/assets/asset_kinds.h"
#include "engine/assets/bundle_format.h"
#include "engine/assets/resources.h"
#include "engine/base/log.h"
#include "engine/base/main_thread.h"
#include "engine/base/text.h"
#include "engine/device/application.h"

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

std::string ReadExactly(Stream& stream, std::int64_t start, std::int64_t length) {
    if (start < 0 || length < 0 || length > stream.Length() || start > stream.Length() - length)
        throw Error("the bundle is damaged");
    std::string bytes(static_cast<std::size_t>(length), '\0');
    stream.Seek(start);
    if (stream.Read(bytes) != bytes.size()) throw Error("the bundle is shorter than it was");
    return bytes;
}

}  // namespace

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
    const std::int64_t room = stream.Length() - ReadIndex(stream, index);
    return std::ranges::all_of(index.assets, [room](const Entry& entry) {
        return entry.start >= 0 && entry.length >= 0 && entry.length <= room &&
               entry.start <= room - entry.length;
    });
} catch (const Error&) {
    return false;
}

Bundle::Bundle(std::shared_ptr<Stream> stream) : stream_(std::move(stream)) {
    dataStart_ = ReadIndex(*stream_, index_);
    if (FindOpen(index_.name)) throw Error("the bundle " + index_.name + " is loaded already");
    for (Entry& entry : index_.assets) byName_.emplace(ToLower(entry.name), &entry);
    open.push_back(this);
}

Bundle::~Bundle() { Unload(LoadedAssets::Keep); }

std::shared_ptr<Bundle> Bundle::FromStream(std::shared_ptr<Stream> stream) {
    try {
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
    stream_ = nullptr;
    std::erase(open, this);
    if (assets == LoadedAssets::Unload)
        for (Entry& entry : index_.assets)
            if (const auto& asset = entry.loaded.Get()) asset->Unload();
    byName_.clear();
    index_.assets.clear();
}

Ref<Asset> Bundle::Find(std::string_view name, WantedClass wanted) {
    auto find = [&](std::string_view lowerName) -> Ref<Asset> {
        auto [first, last] = byName_.equal_range(lowerName);
        // One picture is both a texture and a sprite, so the class decides before the order does.
        for (auto at = first; at != last; ++at)
            if (at->second->className == wanted.name) return Load(*at->second);
        for (auto at = first; at != last && wanted.fits; ++at)
            if (Ref<Asset> asset = Load(*at->second); asset && wanted.fits(*asset)) return asset;
        return nullptr;
    };
    std::string lowerName = ToLower(name);
    auto found = find(lowerName);
    auto dot = lowerName.rfind('.');
    return found || dot == lowerName.npos ? found : find(lowerName.substr(0, dot));
}

std::shared_ptr<AssetRequest> Bundle::FindAsync(std::string name, WantedClass wanted) {
    return Ask([this, name = std::move(name), wanted] {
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
    return Ask([this] { return LoadAll(); });
}

std::shared_ptr<AssetRequest> Bundle::Ask(std::function<std::vector<Ref<Asset>>()> load) {
    auto request = std::make_shared<AssetRequest>();
    MainThread::Post([bundle = shared_from_this(), load = std::move(load), request] {
        request->assets_ = load();
        request->done_ = true;
        request->completed();
    });
    return request;
}

Ref<Asset> Bundle::Load(Entry& entry) {
    if (const auto& asset = entry.loaded.Get()) return asset;
    try {
        return Read(entry);
    } catch (const std::exception& error) {
        Log::Error("can't load " + entry.name + " from the bundle " + index_.name + ": " + error.what());
        return nullptr;
    }
}

Ref<Asset> Bundle::Read(Entry& entry) {
    if (entry.loading) throw Error("it refers back to itself");
    struct Mark {
        bool& loading;
        explicit Mark(bool& flag) : loading(flag) { loading = true; }
        ~Mark() { loading = false; }
    } mark(entry.loading);
    if (entry.start < 0 || entry.start > stream_->Length() - dataStart_) throw Error("the bundle is damaged");
    std::string bytes = ReadExactly(*stream_, dataStart_ + entry.start, entry.length);
    Ref<Asset> asset = AssetKinds::Read(
        entry.className, bytes, entry.name,
        [this](const std::string& name, std::string_view className, ReferenceSource::Fits fits) {
            return FindReferred(name, {className, fits});
        });
    entry.loaded = asset;
    return asset;
}

Ref<Asset> Bundle::FindReferred(const std::string& name, WantedClass wanted) {
    if (auto at = name.find('@'); at != name.npos) {
        Bundle* other = FindOpen(name.substr(0, at));
        return other ? other->Find(name.substr(at + 1), wanted) : nullptr;
    }
    auto found = Find(name, wanted);
    return found ? found : Resources::Find(name, wanted);
}

}  // namespace Engine
