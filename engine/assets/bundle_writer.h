#pragma once

#include <set>
#include <string>
#include <string_view>

#include "engine/assets/bundle.h"

namespace Engine {

// Makes the file of a bundle. The same assets give the same bytes.
class BundleWriter {
public:
    explicit BundleWriter(std::string bundleName) { index_.name = std::move(bundleName); }

    void Add(std::string_view className, std::string_view name, std::string_view bytes);
    std::string Write() const;

    // What a written bundle holds, with the bytes of these classes only: a tool needn't read all the
    // pictures. Throws an Error when it is damaged.
    static std::vector<Bundle::Stored> List(Stream& stream, const std::set<std::string_view>& classes);

private:
    Bundle::Index index_;
    std::set<std::pair<std::string, std::string>> known_;  // Classes and names.
    std::string data_;
};

}  // namespace Engine
