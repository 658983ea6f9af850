#include "native/device/packaged_files.h"

#include "engine/device/application.h"

namespace Java {

std::optional<Engine::Path> FindPackaged(std::string_view name) {
    auto file =
        Engine::Application::FileOf(Engine::Application::PackagedLocation() + '/' + std::string(name));
    return file && exists(*file) ? file : std::nullopt;
}

void CopyPackaged(const Engine::Path& from, const Engine::Path& to, bool replace) {
    if (is_directory(from)) {
        for (const auto& entry : std::filesystem::directory_iterator(from))
            CopyPackaged(entry.path(), to / entry.path().filename(), replace);
        return;
    }
    if (!replace && exists(to)) return;
    create_directories(to.parent_path());
    // Archives are too large to pass through memory.
    Engine::Path beside = to;
    beside += ".new";
    try {
        copy_file(from, beside, std::filesystem::copy_options::overwrite_existing);
        rename(beside, to);
    } catch (...) {
        std::error_code ignored;
        remove(beside, ignored);
        throw;
    }
}

}  // namespace Java
