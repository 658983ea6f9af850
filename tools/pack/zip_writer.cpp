/*
 * Packs files from the disk into a zip archive with libzip. The map's sorted names and one shared
 * time keep the order and dates of the files out of the result.
 */
#include "tools/pack/zip_writer.h"

#include <zip.h>

#include "engine/base/error.h"

void WriteZip(const Engine::Path& archive, const PackedFiles& files) {
    constexpr std::time_t sameTime = 1'500'000'000;
    int code = 0;
    zip_t* zip = zip_open(archive.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &code);
    if (!zip) throw Engine::Error("can't create " + archive.string());
    for (const auto& [name, file] : files) {
        zip_source_t* source = zip_source_file(zip, file.path.c_str(), 0, -1);
        zip_int64_t index = source ? zip_file_add(zip, name.c_str(), source, ZIP_FL_ENC_UTF_8) : -1;
        if (index < 0) {
            // Until zip_file_add succeeds the source is still ours to free; null is fine here.
            zip_source_free(source);
            zip_discard(zip);
            throw Engine::Error("can't pack " + file.path.string());
        }
        const auto added = static_cast<zip_uint64_t>(index);
        zip_file_set_mtime(zip, added, sameTime, 0);
        // The library's own choice, level 9, takes four times as long and saves a few percent.
        zip_set_file_compression(zip, added, file.shrinks == Shrinks::Yes ? ZIP_CM_DEFLATE : ZIP_CM_STORE, 6);
    }
    // Only closing reads the files and writes the archive. When it fails, the handle stays and
    // owns the message, which is therefore copied before the discard.
    if (zip_close(zip) == 0) return;
    std::string reason = zip_strerror(zip);
    zip_discard(zip);
    throw Engine::Error("can't write " + archive.string() + ": " + reason);
}
