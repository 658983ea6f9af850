#pragma once

#include <set>
#include <string>
#include <vector>

#include "frame/update/update_ini.h"

namespace DAvevorizi {

// How closely installed files are looked at. Ends: whether each is there up to its last byte, which is quick.
// Bytes: whether each is as it was installed. The scripts are always compared by their bytes, and so is a
// file whose digest was forgotten.
enum class ContentCheck { Ends, Bytes };

// What is known of the installed files, named as in the update file. It reads files, so make and ask it off
// the main thread.
class InstalledFiles {
public:
    InstalledFiles();

    bool IsDamaged(const std::string& name, ContentCheck check) const;  // Or missing.
    bool IsPackaged(const std::string& name) const;     // The app's package brings the same one.
    std::string Digest(const std::string& name) const;  // As it was installed; empty for an unknown file.
    std::vector<std::string> Damaged(ContentCheck check) const;
    std::set<std::string> Names() const;

    // Remembers the files that are as the package brings them, when their digests were forgotten. The next
    // update would fetch them again. That is all it spares, so what fails is logged.
    void NotePackaged();

private:
    BKUpdateIni packaged, local = BKUpdateIni::LocalUpdateIni();
};

}  // namespace DAvevorizi
