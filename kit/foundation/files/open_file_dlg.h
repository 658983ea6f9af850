#pragma once

#include <cstdint>
#include <string>

#include "engine/base/error.h"

namespace BKPublic {

// What the file dialog of Windows takes and gives back, in the order in which it wants it.
struct FolderHandle {
    std::int32_t structSize = 0;
    std::intptr_t dlgOwner = 0, instance = 0;
    std::string filter, customFilter;
    std::int32_t maxCustFilter = 0, filterIndex = 0;
    std::string file;
    std::int32_t maxFile = 0;
    std::string fileTitle;
    std::int32_t maxFileTitle = 0;
    std::string initialDir, title;
    std::int32_t flags = 0;
    std::int16_t fileOffset = 0, fileExtension = 0;
    std::string defExt;
    std::intptr_t custData = 0, hook = 0;
    std::string templateName;
    std::intptr_t reservedPtr = 0;
    std::int32_t reservedInt = 0, flagsEx = 0;
};

class OpenFileDlg {
public:
    // True when the user chose a file. Only Windows has this dialog; elsewhere it throws.
    static bool GetOpenFileName(FolderHandle& /*ofn*/) {
        throw Engine::NotImplementedError("GetOpenFileName of Comdlg32.dll is not supported here");
    }
};

}  // namespace BKPublic
