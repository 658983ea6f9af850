#include "engine/base/settings.h"
#include "frame/base/utility_aes.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/bundle_name.h"
#include "tests/fuzz/target.h"

// The cipher of a save file, and that of a pack.
static const FuzzTarget target(__FILE__, {"tests/fuzz/save/*"}, [](std::string_view bytes) {
    [[maybe_unused]] static const bool ready = (Engine::Settings::Load("settings/host"), true);
    constexpr std::string_view key = "sixteen bytes, 1";
    try {
        DAvevorizi::Utility::AES::DecryptStringFromBytes(bytes, key, key);
    } catch (const Engine::Error&) {
    }
    DAvevorizi::AesFast::Decrypt(bytes, DAvevorizi::BundleKey());
});
