#pragma once

#include <set>
#include <string>
#include <string_view>

#include "engine/base/files.h"

namespace DAvevorizi {

class BKUpdateIni;

// The files of an update gather here, beside the installed content, which stays whole until all of them have
// come. Then they take its place at once: what a killed run began, the next one finishes.
class ComingUpdate {
public:
    static Engine::Path PlaceOf(const std::string& fileName);  // Throws for a name that leads elsewhere.
    // Whether this run or an earlier one got the file whole.
    static bool Has(const std::string& fileName, const std::string& md5);
    static void Keep(const std::string& fileName, std::string_view bytes);
    static void KeepOnly(const std::set<std::string>& fileNames);  // The others are of no use any more.
    static void GiveUp();                                          // None is, and what fails is no matter.

    // Everything that has gathered becomes the installed content, and `ini` what is known of it. When it
    // throws, the old content is still whole.
    static void Install(const BKUpdateIni& ini);
    static void FinishInstall();  // To be called before the installed content is read.
};

}  // namespace DAvevorizi
