#pragma once

#include <string>
#include <vector>

namespace DAvevorizi {

// How closely installed files are looked at. Ends: whether each is there up to its last byte, which is quick.
// Bytes: whether each is as it was installed.
enum class ContentCheck { Ends, Bytes };

// The installed files that are damaged or missing, named as in the update file. Reads them all, so run it off
// the main thread.
std::vector<std::string> FindDamagedFiles(ContentCheck check);

}  // namespace DAvevorizi
