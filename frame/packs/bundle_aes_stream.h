#pragma once

#include <memory>
#include <string>

#include "engine/base/stream.h"

namespace DAvevorizi {

// Reads a stored pack as if it were plain. Only the head is kept in memory.
class BundleAesStream : public Engine::Stream {
public:
    // Throws when the pack's head is damaged or the key is wrong.
    BundleAesStream(std::unique_ptr<Engine::Stream> source, std::string_view key);

    // Throws when the file has become shorter meanwhile.
    std::size_t Read(std::span<char> to) override;
    std::int64_t Seek(std::int64_t offset, Engine::SeekFrom from = Engine::SeekFrom::Start) override;
    std::int64_t Length() const override { return m_Length; }
    std::int64_t Position() const override { return m_curPos; }

private:
    std::unique_ptr<Engine::Stream> m_rdStream;
    std::string m_BaseInfo;  // The plain head, or the whole of a small pack.
    std::int64_t m_Length = 0;
    std::string m_mixSrc;
    std::int64_t m_curPos = 0;
};

}  // namespace DAvevorizi
