#pragma once

#include <expected>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {

using Path = std::filesystem::path;

std::optional<std::string> ReadFile(const Path& file);  // Nothing when it can't be read.

enum class Readers { Everyone, OwnerOnly };

// Writes beside the file and renames, so that the file always holds all of the old or all of the new bytes.
// Makes missing folders. Throws an Error when it fails, and the old file stands.
void ReplaceFile(const Path& file, std::string_view bytes, Readers readers = Readers::Everyone);

// The same for files that belong together: all are replaced, or all stand as they were.
void ReplaceFiles(const std::vector<std::pair<Path, std::string>>& files);

// For a file that was written beside its place in another way, as a download is: takes the place once all of
// it would outlive a loss of power.
void PutInPlace(const Path& written, const Path& file);

// For what nobody could bring back, such as a player's accounts: copies the file to its spare, which serves
// on the day on which the file turns out damaged or gone.
void KeepSpare(const Path& file);
Path SpareOf(const Path& file);
void RemoveFile(const Path& file);  // With its spare. Nothing happens where there is none.

// Moves a damaged file out of the way, to where somebody may still mend it.
void SetAside(const Path& file);

// Throws the system's reason for the call that just failed; a NoRoomError when the disk is full.
[[noreturn]] void ThrowSystemError(const std::string& what);

// Returns when everything written to the folder's disk so far would outlive a loss of power.
void Flush(const Path& folder);

// Where a file or folder grows until it can be moved to its place in one step.
Path UnfinishedPath(const Path& target);
// Removes what killed runs left there.
enum class Subfolders { No, Yes };
void RemoveUnfinished(const Path& folder, Subfolders subfolders = Subfolders::Yes);

// For names that come from outside: nothing when the name is absolute, empty or leads out of the folder.
std::optional<Path> PathInside(const Path& folder, std::string_view name);

}  // namespace Engine
