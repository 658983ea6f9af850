#include "tools/pack/asset_files.h"

#include <cctype>
#include <map>
#include <set>

#include "engine/base/error.h"
#include "engine/base/json.h"
#include "engine/base/text.h"

using namespace Engine;

namespace {

const std::map<std::string, const char*, std::less<>> classes{
    {".txt", "TextAsset"}, {".json", "TextAsset"},  {".csv", "TextAsset"}, {".ini", "TextAsset"},
    {".xml", "TextAsset"}, {".bytes", "TextAsset"}, {".lua", "TextAsset"}, {".png", "Texture"},
    {".jpg", "Texture"},   {".jpeg", "Texture"},    {".wav", "AudioClip"}, {".ogg", "AudioClip"},
    {".mp3", "AudioClip"}, {".ttf", "Font"},        {".otf", "Font"},      {".mp4", "VideoClip"},
    {".shader", "Shader"}};

std::string MustRead(const Path& file) {
    auto bytes = ReadFile(file);
    if (!bytes) throw Error("can't read " + file.string());
    return *bytes;
}

Json MustParse(const Path& file, const std::string& text) {
    auto json = Json::Parse(text);
    if (!json) throw Error(file.string() + ": " + json.error());
    return *json;
}

// Each picture can also be shown as a sprite.
void AddSprite(BundleWriter& bundle, const Path& picture, const std::string& name) {
    Json sprite = Json::Object{{"texture", name}};
    if (Path beside = SpriteFile(picture); std::filesystem::exists(beside)) {
        const Json facts = MustParse(beside, MustRead(beside));
        for (const auto& [fact, value] : facts.Members()) sprite.Set(fact, value);
    }
    bundle.Add("Sprite", name, sprite.Write());
}

}  // namespace

Path SpriteFile(const Path& picture) { return picture.string() + ".json"; }

bool IsForPeople(const Path& file) {
    std::string name = file.filename().string();
    bool besidePicture = file.extension() == ".json" &&
                         std::filesystem::exists(Path(file).replace_extension()) &&
                         classes.contains(ToLower(file.stem().extension().string()));
    bool isEditorsCopy = name.ends_with('~') || (name.starts_with('#') && name.ends_with('#'));
    return name.starts_with('.') || name.ends_with(".md") || name.ends_with(".svg") || isEditorsCopy ||
           besidePicture;
}

bool IsCompressed(const Path& file) {
    static const std::set<std::string> extensions{".png", ".jpg", ".jpeg", ".ogg", ".mp3", ".mp4"};
    return extensions.contains(ToLower(file.extension().string()));
}

std::string DataClass(const Path& file) {
    std::string name = file.stem().extension().string();
    bool isClass =
        file.extension() == ".json" && name.size() > 1 && std::isupper(static_cast<unsigned char>(name[1]));
    return isClass ? name.substr(1) : "";
}

void AddAssets(BundleWriter& bundle, const Path& file, std::string name, ReadableFiles& readable) {
    std::string extension = ToLower(file.extension().string()), bytes = MustRead(file);
    std::string className = DataClass(file);
    auto cut = [&](std::size_t length) { name.resize(name.size() - length); };
    if (!className.empty()) {
        cut(className.size() + 1 + extension.size());
    } else {
        auto found = classes.find(extension);
        if (found == classes.end())
            throw Error(file.string() + ": there is no class of assets for this file");
        className = found->second;
        if (extension != ".lua") cut(extension.size());  // Scripts are asked for with it.
    }
    // It is there even when it is damaged, so whoever names it isn't wrong, too.
    try {
        bundle.Add(className, name, bytes);
    } catch (const ArgumentError& error) {
        throw Error(file.string() + ": " + error.what());
    }
    if (className == "Texture") AddSprite(bundle, file, name);
    if (extension == ".json") MustParse(file, bytes);
    readable.Check(file, className, bytes);
}
