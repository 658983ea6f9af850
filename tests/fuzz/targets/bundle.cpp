#include "engine/assets/bundle.h"

#include "engine/assets/bundle_writer.h"
#include "engine/base/log.h"
#include "tests/fuzz/target.h"
#include "tests/support/set_up.h"

namespace {

std::string Sample() {
    Engine::BundleWriter writer("sample");
    writer.Add("TextAsset", "rain", "cats hate rain");
    writer.Add("Template", "tip", R"({"name": "Tip", "children": [{"LayoutRect": {"size": [1, 2]}}]})");
    return writer.Write();
}

const FuzzTarget target(__FILE__, {Sample()}, [](std::string_view bytes) {
    SetUp::engine_ui();
    if (auto bundle = Engine::Bundle::FromMemory(std::string(bytes))) {
        bundle->LoadAll();
        bundle->Unload(Engine::LoadedAssets::Unload);
    }
});

}  // namespace
