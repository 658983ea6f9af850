#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/delegate.h"

namespace BKPublic {

// The kit's data files outside of packages: those that an update brought, else those packed in the app. The
// answer for a file that is missing or can't be read is empty.
class PubFileLoader {
public:
    using Bytes = std::optional<std::string>;

    static inline std::string RelateUpate = "PubData";   // Their folder among the app's own files.
    static inline std::string RelateStream = "PubData";  // And the one in the app package.

    // A host may read the files itself, by their relative names, or decipher what was read from a path.
    static inline Engine::Delegate<Bytes(const std::string& file)> FunLoadFile;
    static inline Engine::Delegate<Bytes(const std::string& path, const std::string& bytes)> FunDecrypt;

    static Bytes LoadBytes(const std::string& strFile);
    static std::vector<std::string> LoadLines(const std::string& strFile);
};

}  // namespace BKPublic
