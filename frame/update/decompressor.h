#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

namespace DAvevorizi {

// Unpacks a zip archive into a folder, several files at a time and off the main thread. Its owner asks once a
// frame how far it is, and stops at the first error. Each file is replaced whole; one that fails doesn't stop
// the others.
class Decompressor {
public:
    // With names it unpacks only those files.
    Decompressor(const std::string& packagePath, const std::string& targetPath,
                 std::set<std::string> only = {});
    ~Decompressor();

    static std::vector<std::string> NamesIn(const std::string& packagePath);  // Throws when it can't be read.

    void Start();
    void Dispose();  // Gives up what isn't unpacked yet.

    float Progress() const;
    bool Complete() const;
    std::string Error() const;
    bool IsError() const { return !Error().empty(); }
    bool NoRoom() const;  // The disk is full.

private:
    struct Job;
    std::unique_ptr<Job> job_;
};

}  // namespace DAvevorizi
