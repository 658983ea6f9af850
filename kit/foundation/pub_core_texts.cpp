#include "engine/base/crypto.h"
#include "engine/base/files.h"
#include "engine/base/text.h"
#include "kit/foundation/converter.h"
#include "kit/foundation/files/file_system_manager.h"
#include "kit/foundation/files/gzip.h"
#include "kit/foundation/pub_core.h"
#include "kit/foundation/texts/text_encoding.h"

namespace BKPublic {
namespace {

std::string MapCharacters(std::string_view text, auto change) {
    std::u32string characters = Engine::ToUtf32(text);
    for (char32_t& c : characters) c = change(c);
    return Engine::ToUtf8(characters);
}

constexpr char32_t wideSpace = 0x3000, wideShift = 0xFEE0;

}  // namespace

std::string PubCore::MD5(const std::optional<std::string>& sStr) const {
    if (!sStr) throw Engine::MissingArgumentError("MD5() fail, error:the text is missing");
    return Engine::Md5::HexOf(*sStr);
}

std::string PubCore::Base64EncodeString(const std::string& sCodeType, const std::string& sStr) const {
    return Engine::ToBase64(ToEncoding(sCodeType, sStr));
}

std::string PubCore::Base64DecodeString(const std::string& sCodeType, const std::string& sStr) const {
    std::string bytes = Engine::FromBase64(sStr);
    try {
        return FromEncoding(sCodeType, bytes);
    } catch (const Engine::ArgumentError&) {
        return sStr;
    }
}

std::string PubCore::SB2DB(const std::string& str) const {
    return MapCharacters(str, [](char32_t c) { return c == ' ' ? wideSpace : c < 127 ? c + wideShift : c; });
}

std::string PubCore::DB2SB(const std::string& str) const {
    return MapCharacters(str, [](char32_t c) {
        return c == wideSpace ? U' ' : c > wideShift + ' ' && c < wideShift + 127 ? c - wideShift : c;
    });
}

std::string PubCore::AddMosaic(const std::string& cSymbol, const std::string& sStr, int iStartPos,
                               int iEndPos) const {
    int length = static_cast<int>(Engine::Utf16Length(sStr)), start = std::min(iStartPos, length);
    if (start < 0 || iEndPos < start || iEndPos > length)
        throw Engine::ArgumentError("the positions don't lie in the text");
    std::string hidden = Engine::Utf16Substr(sStr, 0, static_cast<std::size_t>(start));
    for (int i = start; i < iEndPos; ++i) hidden += cSymbol;
    return hidden + Engine::Utf16Substr(sStr, static_cast<std::size_t>(iEndPos));
}

std::string PubCore::Process(const std::string& sStr) const {
    return XB::International::Converter::Process(sStr);
}

std::string PubCore::ReverseProcess(const std::string& sStr) const {
    return XB::International::Converter::ReverseProcess(sStr);
}

std::string PubCore::FillVerNum(const std::string& strIn) const {
    std::string version = strIn;
    for (auto parts = Engine::Split(strIn, ".").size(); parts < 3; ++parts) version += ".0";
    return version;
}

std::string PubCore::CompressBytes(const std::string& bytes) const { return Gzip(bytes); }

std::string PubCore::DeCompressString(const std::string& bytes, int /*bufferSize*/) const {
    return Gunzip(bytes);
}

std::string PubCore::ReadData(const std::string& sPath) const {
    auto bytes = Engine::ReadFile(sPath);
    if (!bytes) throw Engine::Error("can't read " + sPath);
    return Engine::DecodeText(*bytes);
}

void PubCore::SaveData(const std::string& sPath, const std::string& oData) const {
    Engine::ReplaceFile(sPath, oData);
}

bool PubCore::IsEmptyFile(const std::string& path) const {
    return FileSystemManager::Instance()
        ->fileLoader->ReadAllText(path, ReadMode::CheckALL)
        .value_or("")
        .empty();
}

}  // namespace BKPublic
