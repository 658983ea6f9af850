#pragma once

#include <string>

// A patch list that no disk has room for.
inline std::string EndlessPatchList() {
    std::string digests = "[MD5]\n", sizes = "\n[SIZE]\n";
    for (int i = 0; i < 10'000; ++i) {
        digests += std::to_string(i) + '=' + std::string(32, 'A') + '\n';
        sizes += std::to_string(i) + "=2000000000\n";
    }
    return digests + sizes;
}
