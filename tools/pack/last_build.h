#pragma once

#include <map>
#include <optional>

#include "engine/base/files.h"

// What needn't be packed again. It reads no source for that: the system notes the time of each change, also
// when a file gets an older one's bytes and date.
class LastBuild {
public:
    // Waits while somebody else packs into `out`, and before a change also while somebody holds a shared lock
    // on it.
    LastBuild(const Engine::Path& content, const Engine::Path& out);
    LastBuild(const LastBuild&) = delete;
    ~LastBuild();

    // Neither the content, the packer and its keys nor what it wrote has changed since.
    bool StillHolds() const;

    // All that goes into a bundle, as it was when this build began.
    std::string SourcesOf(const std::string& bundle, const std::map<std::string, Engine::Path>& files) const;
    // The digest of a file that was made of these sources, if nobody touched it since.
    std::optional<std::string> DigestOf(const Engine::Path& file, const std::string& sources) const;

    struct Made {
        Engine::Path file;
        std::string sources, digest;
    };
    void Remember(const std::vector<Made>& bundles) const;

    // Another packer may find other mistakes, and make other bytes of the same files.
    static std::string Packer();

private:
    void Read(const Engine::Path& content);
    std::string Digest() const;

    Engine::Path out_, list_;
    std::map<std::string, std::string> noted_;  // About each file and folder of the content, by path.
    std::string maker_;                         // The packer and its keys.
    std::map<std::string, std::string> made_;   // Digests, by that of the sources and the file's own facts.
    int lock_;
};
