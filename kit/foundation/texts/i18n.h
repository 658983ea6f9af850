#pragma once

#include "engine/base/delegate.h"
#include "kit/foundation/converter.h"

namespace BKPublic::I18N {

using XB::International::Converter;

// Texts from a localisation library in place of the kit's tables.
class Misc {
public:
    static inline Engine::Delegate<std::string(const std::string& term)> GetTranslation;  // The library's.

    static std::string GetLan(const std::string& key) {
        std::string term = Converter::Process(key);
        return Converter::ReverseProcess(GetTranslation ? GetTranslation(term) : term);
    }
};

}  // namespace BKPublic::I18N
