#include "tools/pack/zip_writer.h"

#include <zip.h>

#include "engine/base/error.h"

void WriteZip(const Engine::Path& archive, const std::map<std::string, Engine::Path>& files) {
    constexpr std::time_t sameTime = 1'500'000'000;
    int code = 0;
    zip_t* zip = zip_open(archive.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &code);
    if (!zip) throw Engine::Error("can't create " + archive.string());
    for (const auto& [name, file] : files) {
        zip_source_t* source = zip_source_file(zip, file.c_str(), 0, -1);
        zip_int64_t index = source ? zip_file_add(zip, name.c_str(), source, ZIP_FL_ENC_UTF_8) : -1;
        if (index < 0) {
            zip_source_free(source);
            zip_discard(zip);
            throw Engine::Error("can't pack " + file.string());
        }
        zip_file_set_mtime(zip, static_cast<zip_uint64_t>(index), sameTime, 0);
    }
    if (zip_close(zip) == 0) return;
    std::string reason = zip_strerror(zip);
    zip_discard(zip);
    throw Engine::Error("can't write " + archive.string() + ": " + reason);
}
