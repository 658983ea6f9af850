/*
 * Tries a file with the decoder for its class, or with Lua's compiler when it is a script, and
 * throws when that fails; the decoded result is dropped. Digests of what passed are kept in
 * known_, which the constructor fills from the list and Remember writes back, so an unchanged file
 * costs only a digest next time. One mutex guards known_ and the decoders, except that pictures
 * are decoded outside it.
 */
#include "tools/pack/readable_files.h"

#include <lua.hpp>

#include <map>
#include <memory>

#include "engine/audio/audio_clip.h"
#include "engine/base/crypto.h"
#include "engine/draw/font.h"
#include "engine/draw/picture_file.h"
#include "engine/film/video_clip.h"
#include "tools/pack/whole_lines.h"

using namespace Engine;

namespace {

// An Ogg file is a row of pages, each with its length. To players one that was cut short is just a shorter
// sound.
bool EndsWithAWholePage(std::string_view ogg) {
    constexpr std::size_t head = 27;  // Its last byte tells how many lengths follow.
    std::size_t at = 0;
    while (at + head < ogg.size()) {
        const auto count = static_cast<unsigned char>(ogg[at + head - 1]);
        const std::string_view lengths = ogg.substr(at + head, count);
        // A page with the lengths 255 and 10 moves `at` by 27 + 2 + 265 = 294. When the file is
        // cut inside it, `at` lands past the end and the sizes differ.
        at += head + count;
        for (unsigned char length : lengths) at += length;
    }
    return at == ogg.size();
}

void ReadSound(std::string_view bytes, const std::string& name) {
    AudioClip::Read(bytes, name);
    if (bytes.starts_with("OggS") && !EndsWithAWholePage(bytes))
        throw ArgumentError("the sound was cut short");
}

using Decode = void (*)(std::string_view bytes, const std::string& name);
const std::map<std::string, Decode, std::less<>> decoders{
    {"Texture", [](std::string_view bytes, const std::string&) { ReadPicture(bytes); }},
    {"AudioClip", &ReadSound},
    {"VideoClip", [](std::string_view bytes, const std::string&) { VideoClip::Unpack(bytes); }},
    {"Font", [](std::string_view bytes, const std::string&) { Font::Decode(bytes); }}};

void DecodeFile(const Path& file, std::string_view bytes, Decode decode) try {
    decode(bytes, "it");
} catch (const Error& error) {
    throw Error(file.string() + ": " + error.what());
}

void Compile(const Path& file, std::string_view text) {
    static const std::unique_ptr<lua_State, decltype(&lua_close)> lua(luaL_newstate(), lua_close);
    // Drops the chunk or message that the last call left on the shared state's stack.
    lua_settop(lua.get(), 0);
    if (luaL_loadbuffer(lua.get(), text.data(), text.size(), "="))  // The error then begins with ":12: ".
        throw Error(file.string() + lua_tostring(lua.get(), -1));
}

}  // namespace

ReadableFiles::ReadableFiles(const Path& list, const std::string& packer)
    : list_(list), packer_(Md5::HexOf(packer)) {
    const auto lines = WholeLines(list);
    // Another packer's list is ignored, so everything is checked again.
    if (!lines.empty() && lines.front() == packer_) known_.insert(lines.begin() + 1, lines.end());
}

void ReadableFiles::Check(const Path& file, std::string_view className, std::string_view bytes) {
    const bool isScript = file.extension() == ".lua";
    auto decoder = decoders.find(className);
    if (decoder == decoders.end() && !isScript) return;
    std::string digest = Md5::HexOf(bytes).append(className);  // An empty script is fine, a picture isn't.
    std::unique_lock guard(locker_);
    if (known_.contains(digest)) return;
    if (className == "Texture") guard.unlock();  // The others' libraries serve one thread.
    if (isScript)
        Compile(file, bytes);
    else
        DecodeFile(file, bytes, decoder->second);
    // Reached only when nothing was thrown, so a bad file is tried again at the next packing.
    if (!guard) guard.lock();
    known_.insert(digest);
}

// Takes no lock: call it when no thread is in Check. The first line is what the constructor
// compares.
void ReadableFiles::Remember() const {
    std::string digests = packer_ + '\n';
    for (const std::string& digest : known_) digests += digest + '\n';
    ReplaceFile(list_, digests);
}
