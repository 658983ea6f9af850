/*
 * Lets the game read files of the app package piece by piece. CreateAsset finds the file and wraps
 * a PackagedFile in a bridge object, whose methods pass their calls on to it. The position is kept
 * here rather than in the stream, and Read and Seek keep it between zero and the length.
 */
#include <algorithm>
#include <fstream>
#include <memory>

#include "native/bridge/java.h"
#include "native/device/packaged_files.h"

namespace Java {
namespace {

class PackagedFile {
public:
    explicit PackagedFile(const Engine::Path& file)
        : in_(file, std::ios::binary), length_(static_cast<std::int64_t>(file_size(file))) {
        if (!in_) throw Engine::Error("can't open " + file.string());
    }

    std::int64_t Length() const { return length_; }
    std::int64_t Position() const { return position_; }
    Bytes Read(int count) {
        // Never asks for more than is left: at position 8 of 10, a count of 100 gives 2 bytes. At
        // the end, or for a negative count, the result is empty.
        auto wanted = std::clamp<std::int64_t>(count, 0, length_ - position_);
        std::string bytes(static_cast<std::size_t>(wanted), '\0');
        in_.seekg(position_);
        // After Close the seek above fails and the stream stays in that state, so even a read of
        // no bytes ends here.
        if (!in_.read(bytes.data(), wanted)) throw Engine::Error("the file can't be read or is closed");
        position_ += wanted;
        return {std::move(bytes)};
    }
    std::int64_t Seek(std::int64_t offset, int origin) {
        // Origin 0 counts from the start, 1 from the current position and any other value from the
        // end. With length 10, an offset of -2 from the end gives 8.
        std::int64_t start = origin == 0 ? 0 : origin == 1 ? position_ : length_;
        return position_ = std::clamp<std::int64_t>(start + offset, 0, length_);
    }
    void Close() { in_.close(); }

private:
    std::ifstream in_;
    std::int64_t length_, position_ = 0;
};

}  // namespace

void RegisterAssetReader() {
    const std::string name = "com.brasko.assetreader.AssetReader";
    Register(name, {
                       {"IsAssetExist",
                        [](const std::string& path) {
                            auto file = FindPackaged(path);
                            return file && is_regular_file(*file);
                        }},
                       {"CreateAsset",
                        [=](const std::string& path) {
                            auto found = FindPackaged(path);
                            if (!found || !is_regular_file(*found)) return Object();
                            // The methods below share the file, so it lives as long as one of them
                            // does.
                            auto file = std::make_shared<PackagedFile>(*found);
                            return Object(
                                name, {
                                          {"GetLength", [=] { return file->Length(); }},
                                          {"GetPos", [=] { return file->Position(); }},
                                          {"Read", [=](int count) { return file->Read(count); }},
                                          {"Seek", [=](std::int64_t offset,
                                                       int origin) { return file->Seek(offset, origin); }},
                                          {"Close", [=] { file->Close(); }},
                                      });
                        }},
                   });
}

}  // namespace Java
