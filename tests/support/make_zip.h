#pragma once

#include <zip.h>

#include <filesystem>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

// Writes an archive of those names and contents. A name that ends in "/" is a folder.
inline std::string MakeZip(const std::filesystem::path& path,
                           const std::vector<std::pair<std::string, std::string>>& entries) {
    zip_t* archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    for (const auto& [name, bytes] : entries) {
        if (name.ends_with('/'))
            zip_dir_add(archive, name.c_str(), ZIP_FL_ENC_UTF_8);
        else
            zip_file_add(archive, name.c_str(), zip_source_buffer(archive, bytes.data(), bytes.size(), 0),
                         ZIP_FL_ENC_UTF_8);
    }
    // An archive without entries isn't written by the library.
    if (zip_close(archive) != 0) throw std::runtime_error("can't write " + path.string());
    return path;
}
