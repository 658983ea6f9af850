/*
 * Reads vectors and bare file names out of text, and throws an ArgumentError quoting the whole
 * input when it doesn't fit.
 */
#include "frame/base/game_tool.h"

#include "engine/base/error.h"
#include "engine/base/text.h"

namespace DAvevorizi {

Engine::Vector3 GameTool::StringToVector3(std::string_view vector3String) {
    std::string text(vector3String);
    std::erase_if(text, [](char c) { return c == '(' || c == ')'; });
    auto pieces = Engine::Split(text, ",");
    // A missing piece and an unreadable one end in the same error; pieces behind the third are
    // ignored.
    auto number = [&](std::size_t i) {
        auto value = i < pieces.size() ? Engine::ParseNumber<float>(pieces[i]) : std::nullopt;
        if (!value) throw Engine::ArgumentError("no vector: " + std::string(vector3String));
        return *value;
    };
    return {number(0), number(1), number(2)};
}

std::string GameTool::FilePath2FileName(std::string_view filePath) {
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole path is the name.
    std::string_view name = filePath.substr(filePath.rfind('/') + 1);
    auto dot = name.find('.');
    if (dot == name.npos) throw Engine::ArgumentError("a file name without a dot: " + std::string(filePath));
    return std::string(name.substr(0, dot));
}

}  // namespace DAvevorizi
