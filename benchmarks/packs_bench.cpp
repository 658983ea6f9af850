/*
 * Compares reading an encrypted 256 MB file through the deciphering stream with plain reads of the
 * same file. Both sides open the file anew in each round and read it to its end.
 */
#include <fcntl.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <vector>

#include "benchmarks/ratio.h"
#include "engine/base/settings.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/bundle_aes_stream.h"

int main() {
    constexpr const char* key = "abcdefghijklmnopqrstuvwxy";
    Engine::Settings::Set("packs.fill", "#");
    // The process number in the name keeps runs at the same time apart.
    auto file = std::filesystem::temp_directory_path() / ("packs_bench-" + std::to_string(getpid()));
    // 256 << 20 is 268,435,456 bytes, all held in memory while they are enciphered.
    Engine::ReplaceFile(file, DAvevorizi::AesFast::Encrypt(std::string(256 << 20, 'c'), key));

    std::vector<char> block(64 << 10), ourBlock(1 << 20);
    Bench::Ratio(
        "reading a 256 MB pack through the deciphering stream, 1 MB at a time",
        "plain read() in 64 KB blocks", 1.25,
        [&] {
            DAvevorizi::BundleAesStream stream(std::make_unique<Engine::FileStream>(file), key);
            while (stream.Read(ourBlock) > 0) {
            }
        },
        [&] {
            int plain = open(file.c_str(), O_RDONLY);
            while (read(plain, block.data(), block.size()) > 0) {
            }
            close(plain);
        });
    std::filesystem::remove(file);
}
