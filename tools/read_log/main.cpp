// Shows files of the native log: read_log [--settings FILE] LOG...
// The settings hold the key of enciphered ones.
#include <cstdio>
#include <exception>
#include <string_view>

#include "engine/base/files.h"
#include "engine/base/settings.h"
#include "native/log/log_blocks.h"
#include "native/log/log_key.h"

// Returns 0 when every log was whole, 1 when one was unreadable or damaged, and 2 for a wrong call
// or an exception.
int main(int count, char** arguments) try {
    int next = 1;
    // The settings come before the first log, since ReadBlocks needs the key from them. With only
    // `--settings FILE`, count and next are both 3, and the usage follows.
    if (count > 2 && std::string_view(arguments[1]) == "--settings") {
        Engine::Settings::Load(arguments[2]);
        next = 3;
    }
    if (next == count) {
        std::fputs("usage: read_log [--settings FILE] LOG...\n", stderr);
        return 2;
    }
    bool whole = true;
    for (; next < count; ++next) {
        auto file = Engine::ReadFile(arguments[next]);
        if (!file) {
            std::fprintf(stderr, "can't read %s\n", arguments[next]);
            whole = false;
            continue;
        }
        auto log = NativeLog::ReadBlocks(*file, NativeLog::log->key);
        std::fwrite(log.text.data(), 1, log.text.size(), stdout);
        // What could be read is printed even from a damaged log; complaints go to stderr, apart
        // from the text.
        if (log.damagedBytes == 0) continue;
        std::fprintf(stderr, "%s: %zu of %zu bytes are damaged or enciphered with another key\n",
                     arguments[next], log.damagedBytes, file->size());
        whole = false;
    }
    return whole ? 0 : 1;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 2;
}
