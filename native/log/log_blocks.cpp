#include "native/log/log_blocks.h"

#include <libdeflate.h>

#include <cstdint>
#include <cstring>
#include <memory>
#include <optional>
#include <random>

#include "engine/base/crypto.h"
#include "engine/base/error.h"

namespace NativeLog {
namespace {

constexpr std::string_view mark = "XLB1";
constexpr std::uint32_t mostGrowth = 1032;  // Deflate can't pack tighter.

struct BlockHead {
    char mark[4];
    std::uint8_t compressed, enciphered;
    std::uint16_t unused;
    std::uint32_t textLength, storedLength, checksum;
    std::uint32_t start[4];  // The cipher's first partner block, another one each time.
};

std::string_view StartOf(const BlockHead& head) {
    return {reinterpret_cast<const char*>(head.start), sizeof head.start};
}

std::string Deflate(std::string_view text) {
    std::unique_ptr<libdeflate_compressor, decltype(&libdeflate_free_compressor)> compressor(
        libdeflate_alloc_compressor(1), libdeflate_free_compressor);
    std::string packed(libdeflate_deflate_compress_bound(compressor.get(), text.size()), '\0');
    packed.resize(libdeflate_deflate_compress(compressor.get(), text.data(), text.size(), packed.data(),
                                              packed.size()));
    return packed;
}

std::optional<std::string> Inflate(std::string_view packed, std::uint32_t length) {
    if (length / mostGrowth > packed.size()) return std::nullopt;
    std::unique_ptr<libdeflate_decompressor, decltype(&libdeflate_free_decompressor)> decompressor(
        libdeflate_alloc_decompressor(), libdeflate_free_decompressor);
    std::string text(length, '\0');
    auto result = libdeflate_deflate_decompress(decompressor.get(), packed.data(), packed.size(), text.data(),
                                                text.size(), nullptr);
    return result == LIBDEFLATE_SUCCESS ? std::optional(std::move(text)) : std::nullopt;
}

std::optional<std::string> Unpack(const BlockHead& head, std::string_view stored, std::string_view key) {
    if (libdeflate_crc32(0, stored.data(), stored.size()) != head.checksum) return std::nullopt;
    std::string text(stored);
    if (head.enciphered) try {
            text = Engine::Decipher(Engine::Cipher::AesCbc, key, text, StartOf(head));
        } catch (const Engine::ArgumentError&) {
            return std::nullopt;
        }
    return head.compressed ? Inflate(text, head.textLength) : text;
}

}  // namespace

std::string PackBlock(std::string_view text, Compress compress, std::string_view key) {
    BlockHead head{};
    std::memcpy(head.mark, mark.data(), mark.size());
    std::string stored = compress == Compress::Yes ? Deflate(text) : std::string(text);
    if (!key.empty()) {
        std::random_device random;
        for (auto& word : head.start) word = random();
        stored = Engine::Encipher(Engine::Cipher::AesCbc, key, stored, StartOf(head));
    }
    head.compressed = compress == Compress::Yes;
    head.enciphered = !key.empty();
    head.textLength = static_cast<std::uint32_t>(text.size());
    head.storedLength = static_cast<std::uint32_t>(stored.size());
    head.checksum = libdeflate_crc32(0, stored.data(), stored.size());
    return std::string(reinterpret_cast<const char*>(&head), sizeof head) + stored;
}

LogText ReadBlocks(std::string_view file, std::string_view key) {
    LogText log;
    while (!file.empty()) {
        BlockHead head;
        if (file.starts_with(mark) && file.size() >= sizeof head) {
            std::memcpy(&head, file.data(), sizeof head);
            auto stored = file.substr(sizeof head, head.storedLength);
            if (auto text = Unpack(head, stored, key)) {
                log.text += *text;
                file.remove_prefix(sizeof head + stored.size());
                continue;
            }
        }
        auto next = std::min(file.find(mark, 1), file.size());
        log.damagedBytes += next;
        file.remove_prefix(next);
    }
    return log;
}

}  // namespace NativeLog
