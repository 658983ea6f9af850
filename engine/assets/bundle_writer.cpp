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
    return file + index + data_;
}

}  // namespace Engine
