#pragma once

#include <map>
#include <string>

#include "kit/foundation/singleton.h"

namespace BKPublic {

// Writes Chinese characters in Latin letters, "mao" or only "m", and leaves all others as they are. Of
// several readings it takes the usual one.
class WordToPinYin : public Singleton<WordToPinYin> {
public:
    void Init() override;
    std::string WordsToPinyin(const std::string& words, bool head) const;

private:
    std::map<std::string, std::string> PinYinData;
};

}  // namespace BKPublic
