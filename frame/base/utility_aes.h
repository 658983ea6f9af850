#pragma once

#include "frame/base/utility.h"

namespace DAvevorizi {

// The cipher of the scripts' save files: AES in CBC mode. Empty arguments, wrong keys and damaged bytes throw
// an ArgumentError.
class Utility::AES {
public:
    // From a password and a base64 salt, by default the setting "saves.salt". Saves can only be read with the
    // salt they were written with.
    static std::string CreateKey(std::string_view password, int keySize, std::string_view salt = "");

    static std::string EncryptStringToBytes(std::string_view inputData, std::string_view key,
                                            std::string_view iV);
    static std::string DecryptStringFromBytes(std::string_view inputData, std::string_view key,
                                              std::string_view iV);
};

}  // namespace DAvevorizi
