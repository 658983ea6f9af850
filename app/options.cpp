#include "app/options.h"

#include <charconv>

extern const char* const optionsText;  // options.txt, which ./run shows as well.

namespace {

using Engine::Path;

std::expected<float, std::string> ReadSeconds(const std::string& text) {
    float seconds = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), seconds);
    if (error != std::errc() || end != text.data() + text.size() || seconds < 0)
        return std::unexpected("--seconds wants a number, not \"" + text + '"');
    return seconds;
}

}  // namespace

std::expected<Options, std::string> Options::Read(const std::vector<std::string>& arguments) {
    Options options;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string& name = arguments[i];
        if (name == "--headless") {
            options.headless = true;
            continue;
        }
        if (name == "--offline") {
            options.offline = true;
            continue;
        }
        if (name == "--editor") {
            bool named = i + 1 < arguments.size() && !arguments[i + 1].starts_with("--");
            options.editor = named ? arguments[++i] : "";
            if (named && !std::filesystem::is_directory(*options.editor))
                return std::unexpected("there is no folder " + options.editor->string());
            continue;
        }
        if (name == "--debug") {
            options.debug = true;
            continue;
        }
        bool folder = name == "--storage" || name == "--package";
        if (!folder && name != "--settings" && name != "--seconds" && name != "--screenshot")
            return std::unexpected("unknown option " + name);
        if (++i == arguments.size()) return std::unexpected(name + " wants a value");
        const std::string& value = arguments[i];
        if (name == "--package" && !std::filesystem::is_directory(value))
            return std::unexpected("there is no folder " + value);
        if (name == "--settings" && !std::filesystem::is_regular_file(value))
            return std::unexpected("there is no file " + value);

        if (name == "--storage") options.storage = value;
        if (name == "--package") options.package = value;
        if (name == "--settings") options.settings.push_back(value);
        if (name == "--screenshot") options.screenshot = value;
        if (name == "--seconds") {
            auto seconds = ReadSeconds(value);
            if (!seconds) return std::unexpected(seconds.error());
            options.seconds = *seconds;
        }
    }
    return options;
}

const char* Options::Help() { return optionsText; }
