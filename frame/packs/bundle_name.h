#pragma once

#include <string>
#include <string_view>

#include "engine/base/crypto.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"

namespace DAvevorizi {

// The name of the file that holds a bundle.
inline std::string HashedBundleName(std::string_view bundle) {
    return Engine::Md5::HexOf(Engine::ToLower(bundle));
}

// All bundles are enciphered with this one.
inline const std::string& BundleKey() { return Engine::Settings::Text("packs.key"); }

}  // namespace DAvevorizi
