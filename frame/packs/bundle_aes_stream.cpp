/*
 * Serves plain bytes at plain positions from a stored pack. The constructor deciphers the head
 * once; Read then copies from it and takes what lies beyond from the source, undone by
 * AesFast::Mix. m_curPos counts plain bytes, and the source is sought anew for each read of the
 * rest.
 */
#include "frame/packs/bundle_aes_stream.h"

#include <algorithm>

#include "engine/base/error.h"
#include "engine/base/text.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/aes_tool.h"

namespace DAvevorizi {

BundleAesStream::BundleAesStream(std::unique_ptr<Engine::Stream> source, std::string_view key)
    : m_rdStream(std::move(source)) {
    auto stored = static_cast<std::size_t>(m_rdStream->Length());
    std::string head(std::min(stored, AesFast::EcptedSize), '\0');
    head.resize(m_rdStream->Read(head));
    if (stored <= AesFast::EcptedSize) {
        m_BaseInfo = AesTool::Decrypt(head, key);
        m_Length = static_cast<std::int64_t>(m_BaseInfo.size());
    } else {
        m_BaseInfo = AesFast::DecryptHead(head, key);
        // The padding of the head makes the stored pack 16 bytes longer: 20016 stored bytes are
        // 20000 plain ones.
        m_Length = static_cast<std::int64_t>(stored - AesFast::plusSize);
        m_mixSrc = AesFast::MakeMixSrc(m_BaseInfo);
    }
}

std::size_t BundleAesStream::Read(std::span<char> to) {
    to = to.first(std::min(to.size(), static_cast<std::size_t>(m_Length - m_curPos)));
    std::size_t fromHead = 0;
    if (auto place = static_cast<std::size_t>(m_curPos); place < m_BaseInfo.size())
        fromHead = m_BaseInfo.copy(to.data(), to.size(), place);
    m_curPos += static_cast<std::int64_t>(fromHead);
    std::span<char> rest = to.subspan(fromHead);
    // A small pack is whole in m_BaseInfo and ends here, so its empty m_mixSrc never reaches Mix,
    // which divides by its size.
    if (rest.empty()) return to.size();

    m_rdStream->Seek(m_curPos + static_cast<std::int64_t>(AesFast::plusSize));
    std::size_t came = m_rdStream->Read(rest);
    // The position has already passed the bytes from the head, but not the failed piece.
    if (came != rest.size())
        throw Engine::Error(
            Engine::Format("file read err atpos {0} with leght{1} {2} head", m_curPos, rest.size(), came));
    AesFast::Mix(rest, static_cast<std::size_t>(m_curPos), m_mixSrc);
    m_curPos += static_cast<std::int64_t>(came);
    return to.size();
}

std::int64_t BundleAesStream::Seek(std::int64_t offset, Engine::SeekFrom from) {
    return m_curPos = Target(offset, from);
}

}  // namespace DAvevorizi
