#include <gmock/gmock.h>

#include "engine/assets/resources.h"
#include "engine/base/settings.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/bundle_name.h"
#include "tests/support/log_capture.h"
#include "tools/packed_content/packed_content.h"

using namespace Engine;

namespace SetUp {
void All();
}

// Only the host knows which components and fields there are, so the packer can't refuse a wrong one.
TEST(Content, FitsTheHostsClasses) {
    LogCapture log;
    Settings::Load("settings/host");
    Settings::Set("debug.overlay", true);  // Some components are for developers.
    World world;
    SetUp::All();

    const Path assets = PackedContent() / "package/assets";
    std::vector<std::shared_ptr<Bundle>> bundles{Bundle::FromFile((assets / "resources").string())};
    Resources::Open(bundles.front());
    for (const auto& file : std::filesystem::directory_iterator(assets / "PubUI"))
        bundles.push_back(Bundle::FromFile(file.path().string()));
    for (const auto& file : std::filesystem::directory_iterator(PackedContent() / "abs"))
        bundles.push_back(Bundle::FromMemory(
            DAvevorizi::AesFast::Decrypt(ReadFile(file.path()).value(), DAvevorizi::BundleKey())));

    int templates = 0;
    for (const auto& bundle : bundles)
        for (const auto& asset : bundle->LoadAll())
            templates += dynamic_cast<Template*>(asset.Get()) != nullptr;
    world.Step(0.02f);  // What the set-ups left to do needs the resources.
    EXPECT_GT(templates, 50);
    EXPECT_THAT(log.Texts(LogKind::Error), testing::IsEmpty());
    Resources::Open(nullptr);
    Settings::Clear();
}
