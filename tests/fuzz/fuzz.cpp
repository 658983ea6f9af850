#include <cstdio>
#include <cstdlib>
#include <map>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "tests/fuzz/target.h"

// The search itself comes with the compiler; tests/fuzz/run tells how to start it.
namespace {

std::map<std::string, const FuzzTarget*>& Targets() {
    static std::map<std::string, const FuzzTarget*> targets;
    return targets;
}

const FuzzTarget* chosen = nullptr;

void WriteSeeds(const Engine::Path& folder) {
    int count = 0;
    auto add = [&](std::string_view bytes) {
        Engine::ReplaceFile(folder / ("seed" + std::to_string(count++)), bytes);
    };
    for (const std::string& seed : chosen->seeds) {
        if (!seed.ends_with('*')) {
            add(seed);
            continue;
        }
        std::string start = seed.substr(0, seed.size() - 1);
        for (const auto& entry : std::filesystem::directory_iterator(Engine::Path(start).parent_path()))
            if (entry.is_regular_file() && entry.path().string().starts_with(start))
                add(Engine::ReadFile(entry.path()).value());
    }
}

}  // namespace

FuzzTarget::FuzzTarget(std::string_view file, std::vector<std::string> seeds, void (*read)(std::string_view))
    : name(Engine::Path(file).stem().string()), seeds(std::move(seeds)), read(read) {
    Targets()[name] = this;
}

// Takes the target's name from the arguments, and adds the folder with its seeds.
extern "C" int LLVMFuzzerInitialize(int* count, char*** arguments) {
    auto known = *count > 1 ? Targets().find((*arguments)[1]) : Targets().end();
    if (known == Targets().end()) {
        std::fputs("Choose one of these:", stderr);
        for (const auto& [name, target] : Targets()) std::fprintf(stderr, " %s", name.c_str());
        std::fputs("\n", stderr);
        std::exit(1);
    }
    chosen = known->second;
    static std::string folder = "build/fuzz-inputs/" + chosen->name;
    WriteSeeds(folder);
    static std::vector<char*> changed(*arguments, *arguments + *count);
    changed.erase(changed.begin() + 1);
    changed.push_back(folder.data());
    *count = static_cast<int>(changed.size());
    changed.push_back(nullptr);
    *arguments = changed.data();
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const char* bytes, std::size_t size) {
    try {
        chosen->read({bytes, size});
    } catch (const Engine::Error&) {
    }
    return 0;
}
