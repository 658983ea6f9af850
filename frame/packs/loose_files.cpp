/*
 * Finds a loose file for an asset by the class that is wanted and makes a new asset of it on each
 * call; a file that can't be read gives null without a word in the log.
 */
#include "frame/packs/loose_files.h"

#include "engine/assets/text_asset.h"
#include "engine/base/log.h"
#include "engine/device/application.h"
#include "engine/draw/picture_file.h"

namespace DAvevorizi {
namespace {

using Engine::Asset;
using Engine::Ref;

Ref<Asset> PictureOf(const Engine::Path& file, std::string_view bytes, bool asSprite) {
    try {
        auto texture = Engine::TextureOf(Engine::ReadPicture(bytes));
        return asSprite ? Ref<Asset>(Engine::Sprite::Of(*texture)) : Ref<Asset>(texture);
    } catch (const Engine::Error& error) {
        Engine::Log::Error(file.string() + ": " + error.what());
        return nullptr;
    }
}

}  // namespace

bool LooseFiles::Hold(const std::string& bundle) {
    // Without a data folder ResourceMgr looks for these bundles as packs, like the others.
    return bundle.starts_with("Editor/") && !Engine::Application::DataFolder().empty();
}

Ref<Asset> LooseFiles::Load(const std::string& bundle, const std::string& asset, Engine::WantedClass wanted) {
    auto place = Engine::PathInside(Engine::Application::DataFolder(), bundle + '/' + asset);
    if (!place) return nullptr;
    bool asSprite = wanted.name == Engine::TypeName<Engine::Sprite>();
    if (asSprite || wanted.name == Engine::TypeName<Engine::Texture>()) {
        // The ending is added to the whole name, so a dot in it does no harm: "icon.v2" becomes
        // "icon.v2.png".
        Engine::Path file = place->string() + ".png";
        auto bytes = Engine::ReadFile(file);
        return bytes ? PictureOf(file, *bytes, asSprite) : nullptr;
    }
    // Every class but the two above ends here, and .json wins when both files can be read.
    for (const char* ending : {".json", ".xml"})
        if (auto bytes = Engine::ReadFile(place->string() + ending))
            return Asset::Make<Engine::TextAsset>(*bytes);
    return nullptr;
}

}  // namespace DAvevorizi
