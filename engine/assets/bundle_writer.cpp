#include "engine/assets/bundle_writer.h"

#include "engine/assets/bundle_format.h"
#include "engine/base/text.h"

namespace Engine {

void BundleWriter::Add(std::string_view className, std::string_view name, std::string_view bytes) {
    if (!known_.emplace(className, ToLower(name)).second)
        throw ArgumentError(Format("the bundle {0} has two of the class {1} that are called {2}", index_.name,
                                   className, name));
    index_.assets.push_back({.name = std::string(name),
                             .className = std::string(className),
                             .start = static_cast<std::int64_t>(data_.size()),
                             .length = static_cast<std::int64_t>(bytes.size())});
    data_ += bytes;
}

std::string BundleWriter::Write() const {
    std::string index = WriteValue(index_).Write();
    std::string file(bundleMark);
    for (int shift = 0; shift < 32; shift += 8) file += static_cast<char>(index.size() >> shift);
    file.reserve(file.size() + index.size() + data_.size());
    return file.append(index).append(data_);
}

std::vector<Bundle::Stored> BundleWriter::List(Stream& stream, const std::set<std::string_view>& classes) {
    Bundle::Index index;
    const std::int64_t dataStart = Bundle::ReadIndex(stream, index);
    std::vector<Bundle::Stored> all;
    for (const auto& entry : index.assets) {
        auto& asset = all.emplace_back(entry.className, entry.name);
        if (!classes.contains(entry.className)) continue;
        if (entry.start < 0 || entry.length < 0 || entry.length > stream.Length())
            throw Error("the bundle " + index.name + " is damaged");
        asset.bytes.resize(static_cast<std::size_t>(entry.length));
        stream.Seek(dataStart + entry.start);
        if (stream.Read(asset.bytes) != asset.bytes.size())
            throw Error("the bundle " + index.name + " is damaged");
    }
    return all;
}

}  // namespace Engine
