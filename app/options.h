#pragma once

#include <expected>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/files.h"

// What the command line asks for.
struct Options {
    bool headless = false;  // No window; pictures are drawn all the same.
    bool offline = false;   // The device reports no network.
    bool debug = false;     // With the debug overlay.
    std::optional<Engine::Path> storage, package;
    std::optional<Engine::Path> editor;  // The project whose levels a designer edits; "" for the sample.
    std::vector<Engine::Path> settings;
    std::optional<float> seconds;            // Then it quits.
    std::optional<Engine::Path> screenshot;  // Of the last frame, as PNG.

    // The error is a sentence for the one who typed the command.
    static std::expected<Options, std::string> Read(const std::vector<std::string>& arguments);
    static const char* Help();
};
