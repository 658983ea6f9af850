#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/error.h"

// Something that reads bytes from outside. Each has a file in targets/, which gives it its name:
//
//     static const FuzzTarget target(__FILE__, {"{}", "[1]"}, [](std::string_view bytes) {
//         Engine::Json::Parse(bytes);
//     });
//
// The texts are good inputs to start from; one that ends in "*" stands for the files that begin so:
// "content/resources/Art/*". An Engine::Error is a fine answer to bad bytes. What else ends the call is a
// finding.
struct FuzzTarget {
    FuzzTarget(std::string_view file, std::vector<std::string> seeds, void (*read)(std::string_view bytes));

    std::string name;
    std::vector<std::string> seeds;
    void (*read)(std::string_view bytes);
};
