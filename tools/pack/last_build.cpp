/*
 * Tells what a build can skip by comparing MD5 digests of file facts, so no source has to be read.
 * The constructor locks the output folder, notes the facts of the content and reads the list that
 * an earlier Remember wrote. StillHolds looks up one digest of everything there, while SourcesOf
 * and DigestOf do the same for a single bundle. The noted facts stay those of the start, so a
 * source that changes during packing won't match at the next build.
 */
#include "tools/pack/last_build.h"

#include <fcntl.h>
#include <link.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <thread>

#include "engine/base/crypto.h"
#include "frame/packs/pack_settings.h"
#include "tools/pack/asset_files.h"
#include "tools/pack/whole_lines.h"

using namespace Engine;
using DAvevorizi::packs;

namespace {

// A program can set a file's modification time but not its change time, and a file moved into the
// place of another brings its own inode. A missing file gives an empty text, so a digest changes
// when a file comes or goes.
std::string FactsOf(const Path& file) {
    struct stat facts = {};
    if (stat(file.c_str(), &facts) != 0) return "";
    std::string text = file.string();
    for (std::int64_t number : {std::int64_t(facts.st_ino), std::int64_t(facts.st_size),
                                std::int64_t(facts.st_ctim.tv_sec), std::int64_t(facts.st_ctim.tv_nsec)})
        text += '\t' + std::to_string(number);
    return text + '\n';
}

std::map<std::string, std::string> FactsIn(const Path& folder) {
    std::map<std::string, std::string> facts;
    if (!std::filesystem::is_directory(folder)) return facts;
    constexpr auto withLinks = std::filesystem::directory_options::follow_directory_symlink;
    for (std::filesystem::recursive_directory_iterator entry(folder, withLinks), end; entry != end; ++entry) {
        const Path& path = entry->path();
        if (path.filename().string().starts_with('.')) {  // Version control's and editors', never packed.
            entry.disable_recursion_pending();
            continue;
        }
        // A folder's own time tells nothing that the names in it don't.
        facts[path] = entry->is_directory() ? path.string() + '\n' : FactsOf(path);
        if (path == folder / "levels/Assets/Editor") entry.disable_recursion_pending();  // Isn't packed.
    }
    return facts;
}

// The packed file's own facts are part of the key, so a bundle that somebody touched is no longer
// found, even if its sources are the same.
std::string KeyOf(const Path& file, const std::string& sources) {
    return Md5::HexOf(sources + '\n' + FactsOf(file));
}

}  // namespace

LastBuild::LastBuild(const Path& content, const Path& out) : out_(out), list_(out / "last_build.txt") {
    std::filesystem::create_directories(out);
    lock_ = open(out.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    maker_ = Packer() + packs->key + '\n' + packs->fill + '\n';
    flock(lock_, LOCK_SH);
    Read(content);
    for (bool alone = false; !alone && !StillHolds(); Read(content)) {
        // A failed try may cost the shared lock, so it is taken again below. Read also runs after
        // the last round, because another packer may have finished just before this one got the
        // lock.
        alone = flock(lock_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
        if (alone) continue;
        std::this_thread::sleep_for(std::chrono::milliseconds(200));
        flock(lock_, LOCK_SH);  // Another may pack the same meanwhile.
    }
}

void LastBuild::Read(const Path& content) {
    noted_ = FactsIn(content);
    made_.clear();
    for (const std::string& line : WholeLines(list_))
        if (auto space = line.find(' '); space != line.npos)
            made_[line.substr(0, space)] = line.substr(space + 1);
}

LastBuild::~LastBuild() { close(lock_); }

// The content's facts come from memory, those of the outputs from the disk at each call.
std::string LastBuild::Digest() const {
    std::string all = maker_;
    for (const auto& [path, facts] : noted_) all += facts;
    for (const char* folder : {"abs", "package", "merged"})
        for (const auto& [path, facts] : FactsIn(out_ / folder)) all += facts;
    for (const char* file : {"names.txt", "needed.txt", "left_out.txt"}) all += FactsOf(out_ / file);
    return Md5::HexOf(all);
}

bool LastBuild::StillHolds() const { return made_.contains(Digest()); }

std::string LastBuild::SourcesOf(const std::string& bundle, const std::map<std::string, Path>& files) const {
    std::string all = maker_ + bundle + '\n';
    for (const auto& [name, file] : files) {
        all += name + '\n';
        for (const Path& path : {file, SpriteFile(file)}) {
            auto noted = noted_.find(path);
            all += noted == noted_.end() ? FactsOf(path) : noted->second;
        }
    }
    return Md5::HexOf(all);
}

std::optional<std::string> LastBuild::DigestOf(const Path& file, const std::string& sources) const {
    auto made = made_.find(KeyOf(file, sources));
    return made == made_.end() ? std::nullopt : std::optional(made->second);
}

// Call it when the outputs are written, because both Digest and KeyOf look at them. StillHolds
// asks only for the first line's digest, not for the word behind it.
void LastBuild::Remember(const std::vector<Made>& bundles) const {
    std::string list = Digest() + " all\n";
    for (const auto& [file, sources, digest] : bundles) list += KeyOf(file, sources) + ' ' + digest + '\n';
    ReplaceFile(list_, list);
}

std::string LastBuild::Packer() {
    std::string facts = FactsOf("/proc/self/exe");
    dl_iterate_phdr(
        [](dl_phdr_info* library, std::size_t, void* all) {
            *static_cast<std::string*>(all) += FactsOf(library->dlpi_name);
            return 0;
        },
        &facts);
    return facts;
}
