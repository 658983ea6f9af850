/*
 * Hashes a file block by block and asks for its size, and turns a failure of either into an
 * Engine::Error that names the path.
 */
#include "frame/update/file_md5.h"

#include <cerrno>
#include <cstring>
#include <fstream>
#include <vector>

#include "engine/base/crypto.h"
#include "engine/base/error.h"
#include "engine/base/files.h"

namespace DAvevorizi {

std::string FileMD5::GetFileMD5(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    std::vector<char> block(64 * 1024);  // The system clears a larger one page by page, for each small file.
    Engine::Md5 digest;
    // A last, short read() fails, yet gcount() still tells its bytes: 100 KB come as 64 and then
    // 36.
    while (file.read(block.data(), std::ssize(block)) || file.gcount() > 0)
        digest.Add({block.data(), static_cast<std::size_t>(file.gcount())});
    // A file that didn't open never reaches its end, so it throws too.
    if (!file.eof()) throw Engine::Error("GetFileMD5() fail, error:" + path + ": " + std::strerror(errno));
    return Engine::ToHex(digest.Finish(), Engine::HexCase::Upper);
}

std::int64_t FileMD5::GetFileSize(const std::string& path) {
    std::error_code problem;
    auto size = std::filesystem::file_size(path, problem);
    if (problem) throw Engine::Error("GetFileSize() fail, error:" + path + ": " + problem.message());
    return static_cast<std::int64_t>(size);
}

}  // namespace DAvevorizi
