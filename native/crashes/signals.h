#pragma once

#include <string>

#include "engine/base/files.h"

namespace Crashes {

// Writes into the file why and where the program ends, should a signal end it; then the program ends as it
// would have. A signal that somebody else handles already stays theirs. `about` goes into the record, cut off
// at 2 KB.
//
// The places are offsets into the program and its libraries: `addr2line -fCe build/release/app/host 0x1234`
// names them.
void CatchSignals(const Engine::Path& file);
void TellAbout(const std::string& about);
void StopCatching();  // Removes a file that nothing was written into.

}  // namespace Crashes
