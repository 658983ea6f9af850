#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset_request.h"
#include "engine/base/delegate.h"
#include "engine/base/fields.h"
#include "engine/base/stream.h"

namespace Engine {

enum class LoadedAssets { Keep, Unload };

// Which assets are wanted: those that fit, or else exactly those of a class.
struct WantedClass {
    std::string_view name;
    ReferenceSource::Fits fits = nullptr;

    template <class T>
    static WantedClass Of() {
        return {TypeName<T>(), [](Object& object) { return dynamic_cast<T*>(&object) != nullptr; }};
    }
};

// A file of assets, read piece by piece as they are asked for. Asset names match without regard to case, and
// "tips.txt" also finds "tips". An asset may refer to one of another loaded bundle as "Bundle@asset", and to
// a built-in resource by its path.
//
// What goes wrong in a bundle is logged, and the answer is empty. A bundle that nobody holds is unloaded, and
// its assets stay.
class Bundle : public std::enable_shared_from_this<Bundle> {
public:
    // Nothing when the bytes are damaged, or while the same bundle is loaded already.
    static std::shared_ptr<Bundle> FromStream(std::shared_ptr<Stream> stream);
    static std::shared_ptr<Bundle> FromMemory(std::string bytes);
    // A path, or an address of a packaged file.
    static std::shared_ptr<Bundle> FromFile(std::string_view address, std::int64_t offset = 0);
    // Whether the stream holds a bundle up to its end. From any thread.
    static bool IsWhole(Stream& stream);
    // All that it holds, as it was written into it; for tools. Throws an Error when it is damaged.
    struct Stored {
        std::string className, name, bytes;
    };
    static std::vector<Stored> ReadStored(Stream& stream);
    ~Bundle();

    const std::string& Name() const { return index_.name; }

    Event<> damaged;  // It has an asset that can't be read.

    // The same object for as long as it lives.
    template <class T>
    Ref<T> Load(std::string_view name) {
        return Find(name, WantedClass::Of<T>()).template As<T>();
    }
    // The request is done in a later frame.
    template <class T>
    std::shared_ptr<AssetRequest> LoadAsync(std::string name) {
        return FindAsync(std::move(name), WantedClass::Of<T>());
    }
    std::vector<Ref<Asset>> LoadAll();
    std::shared_ptr<AssetRequest> LoadAllAsync();

    // It gives nothing any more, and may be loaded anew.
    void Unload(LoadedAssets assets);

    Ref<Asset> Find(std::string_view name, WantedClass wanted);
    std::shared_ptr<AssetRequest> FindAsync(std::string name, WantedClass wanted);

private:
    struct Entry {
        std::string name, className;
        std::int64_t start = 0, length = 0;
        void Fields(auto& io) {
            io("name", name);
            io("class", className);
            io("start", start);
            io("length", length);
        }
        WeakRef<Asset> loaded;
        bool loading = false;
    };
    struct Index {
        std::string name;
        std::vector<Entry> assets;
        void Fields(auto& io) {
            io("name", name);
            io("assets", assets);
        }
    };
    friend class BundleWriter;

    explicit Bundle(std::shared_ptr<Stream> stream);
    static std::int64_t ReadIndex(Stream& stream, Index& index);  // Where the assets' bytes begin.
    struct Unpacking;
    std::shared_ptr<AssetRequest> Ask(std::vector<std::string> names,
                                      std::function<std::vector<Ref<Asset>>()> load);
    void CollectPacked(const std::string& name, Unpacking& found);
    std::string ReadBytes(const Entry& entry) const;
    void Keep(const std::string& name, std::string_view className, const Ref<Asset>& asset);
    Ref<Asset> Load(Entry& entry);
    Ref<Asset> Read(Entry& entry);
    Ref<Asset> FindReferred(const std::string& name, WantedClass wanted);

    std::shared_ptr<Stream> stream_;
    std::int64_t dataStart_ = 0;
    Index index_;
    std::multimap<std::string, Entry*, std::less<>> byName_;  // In lower case.
};

}  // namespace Engine
