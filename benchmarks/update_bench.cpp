#include <cstdlib>
#include <random>
#include <thread>

#include "benchmarks/ratio.h"
#include "frame/update/decompressor.h"
#include "tests/support/make_zip.h"
#include "tests/support/temp_folder.h"

namespace {

// Bytes that pack to about half, as pictures and scripts in a bundle do.
std::string Content(std::size_t size, unsigned seed) {
    std::minstd_rand random(seed);
    std::string bytes(size, 0);
    for (char& byte : bytes) byte = static_cast<char>(random() & 15);
    return bytes;
}

void Unpacking(const TempFolder& folder) {
    std::vector<std::pair<std::string, std::string>> entries;
    for (unsigned i = 0; i < 5000; ++i)
        entries.emplace_back("abs" + std::to_string(i % 16) + "/" + std::to_string(i), Content(40'000, i));
    std::string archive = MakeZip(folder / "r41.zip", entries);
    std::string unzip = "unzip -qo " + archive + " -d " + (folder / "theirs").string();
    Bench::Ratio(
        "unpacking a package of 5,000 files", "the unzip command", 0.12,
        [&] {
            DAvevorizi::Decompressor decompressor(archive, folder / "ours");
            decompressor.Start();
            while (!decompressor.Complete()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        },
        [&] {
            if (std::system(unzip.c_str()) != 0) throw std::runtime_error("unzip failed");
        },
        5);
}

}  // namespace

int main() {
    setenv("TZ", "UTC", 0);  // Otherwise the archive library asks for the zone's file with every entry.
    TempFolder folder;
    Unpacking(folder);
}
