/*
 * Gives scripts what the device knows or does: platform and time zone, pictures made from bytes,
 * the clipboard, system prompts and byte strings. The short prompt forms both end in the one that
 * takes lists, where labels and callbacks are paired by their place. A bad table is logged and
 * gives nothing, while unequal lists of labels and callbacks throw to the caller.
 */
#include <charconv>

#include "engine/base/clock.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "engine/device/clipboard.h"
#include "engine/device/system_prompt.h"
#include "frame/base/log.h"
#include "script/lua/list.h"
#include "script/lua_utility.h"

namespace DAvevorizi {

using Engine::Application;

bool LuaUtility::IsEditor() { return Application::Platform() == Engine::Platform::WindowsEditor; }
bool LuaUtility::IsDevelopmentBuild() { return Application::IsDevelopmentBuild(); }

std::string LuaUtility::GetDateTimeUTC() {
    // The offset is in seconds east of UTC, and the division drops the rest towards zero: 19800
    // (five and a half hours) gives 5, -12600 gives -3.
    int hours = static_cast<int>(Engine::Clock::Local(Engine::Clock::Now()).tm_gmtoff / 3600);
    // Negative numbers bring their own sign, so a plus is put only before zero and above: "+0",
    // "-5".
    return (hours < 0 ? "" : "+") + std::to_string(hours);
}

Engine::Ref<Engine::Sprite> LuaUtility::ByteToSprite(std::string_view bytes, Vector2 /*size*/) {
    if (bytes.empty()) return nullptr;
    auto sprite = Engine::Asset::Make<Engine::Sprite>();
    sprite->texture = Engine::Texture::Decode(bytes);
    sprite->area = {0, 0, static_cast<float>(sprite->texture->Width()),
                    static_cast<float>(sprite->texture->Height())};
    sprite->pivot = {0, 0};
    return sprite;
}

Engine::Ref<Engine::Texture> LuaUtility::CreateTexture2D(int width, int height, int /*textureFormat*/,
                                                         bool /*mipmap*/) {
    return Engine::Asset::Make<Engine::Texture>(width, height);
}

void LuaUtility::CopyTextToClipboard(const std::string& text) { Engine::Clipboard::SetText(text); }

void LuaUtility::ShowNativePopForm(const std::string& title, const std::string& content,
                                   const std::string& confirm) {
    // The empty callback keeps both lists equally long; pressing the button then just closes the
    // prompt's business.
    ShowNativePopForm(title, content, {confirm}, {nullptr});
}

void LuaUtility::ShowNativePopForm(const std::string& title, const std::string& content,
                                   const std::string& confirm, const std::string& cancel,
                                   const PopFormAction& onConfirm, const PopFormAction& onCancel) {
    ShowNativePopForm(title, content, {confirm, cancel}, {onConfirm, onCancel});
}

void LuaUtility::ShowNativePopForm(const std::string& title, const std::string& content,
                                   const std::vector<std::string>& labels,
                                   const std::vector<PopFormAction>& callbacks) {
    if (labels.size() != callbacks.size()) throw Engine::ArgumentError("each button needs a callback");
    Engine::SystemPrompt prompt{.title = title, .message = content, .buttons = {}};
    for (std::size_t i = 0; i < labels.size(); ++i)
        prompt.buttons.push_back({labels[i], [pressed = callbacks[i]] {
                                      // The closure holds its own copy of the callback, since the
                                      // press can come after this call and the caller's list are
                                      // gone.
                                      if (pressed) pressed();
                                  }});
    Engine::SystemPrompt::Show(std::move(prompt));
}

std::optional<Lua::Bytes> LuaUtility::LuaTableToByteArray(const Lua::Table& table) {
    if (!table) return std::nullopt;
    try {
        Lua::Bytes bytes;
        // Entries are read as text, so numbers and strings of digits both pass: {1, '20', 255}
        // gives the bytes 01 14 ff.
        for (const auto& text : table.As<std::vector<std::string>>()) {
            std::uint8_t byte = 0;
            auto read = std::from_chars(text.data(), text.data() + text.size(), byte);
            // The error code catches "256", "-1" and an empty text; the end pointer catches "12a",
            // where reading stops after the 12.
            if (read.ec != std::errc() || read.ptr != text.data() + text.size())
                throw Engine::ArgumentError('"' + text + "\" is no byte");
            bytes.text += static_cast<char>(byte);
        }
        return bytes;
    } catch (const std::exception& error) {
        Log::Error(std::string("LuaTableToByteArray Exception: ") + error.what());
        return std::nullopt;
    }
}

}  // namespace DAvevorizi
