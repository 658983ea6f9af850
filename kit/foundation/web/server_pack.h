#pragma once

#include <ranges>
#include <string>
#include <string_view>

#include "engine/base/json.h"
#include "engine/base/text.h"

namespace BKPublic::XB::International {

// A text from a server with named parameters: ["$name was here", {"name": "Tom"}]. Any other text is a word
// without parameters.
struct ServerPack {
    std::string word;
    Engine::Json::Object parameters;

    static ServerPack Parse(const std::string& text);

    // Puts each parameter into the text as `render` shows it. The last comes first, for $a10 may follow $a1.
    template <class Render>
    std::string Fill(std::string text, const Render& render) const {
        for (const auto& [name, value] : std::views::reverse(parameters))
            text = Engine::ReplaceAll(std::move(text), "$" + name, render(value));
        return text;
    }
};

}  // namespace BKPublic::XB::International
