#pragma once

#include <string>
#include <string_view>

#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "frame/packs/pack_settings.h"

namespace DAvevorizi {

// The name of the file that holds a bundle.
inline std::string HashedBundleName(std::string_view bundle) {
    return Engine::Md5::HexOf(Engine::ToLower(bundle));
}

inline const std::string& BundleKey() { return packs->key; }

}  // namespace DAvevorizi
