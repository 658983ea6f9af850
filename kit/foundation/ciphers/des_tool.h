#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace BKPublic::GamePlatform {

// The cipher of reports: DES with the first 8 characters of a key. A shorter, weak or non-ASCII key and a
// damaged text throw an ArgumentError.
class DesTool {
public:
    using Bytes = std::vector<std::uint8_t>;

    static std::string Encrypt(const std::string& strIn, const std::string& sKey);  // In hexadecimal.
    static Bytes Encrypt(const Bytes& array, const std::string& sKey);
    static Bytes Decrypt(const Bytes& array, const std::string& sKey);
    static std::string Byte2Hex(const Bytes& values);  // In lower case.
};

}  // namespace BKPublic::GamePlatform
