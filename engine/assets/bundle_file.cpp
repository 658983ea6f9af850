#include "engine/assets/bundle.h"
#include "engine/base/log.h"
#include "engine/device/application.h"

namespace Engine {

std::shared_ptr<Bundle> Bundle::FromFile(std::string_view address, std::int64_t offset) {
    std::shared_ptr<Stream> stream;
    try {
        auto file = Application::FileOf(address);
        if (!file) throw Error(std::string(address) + " names no file");
        stream = std::make_shared<FileStream>(*file, offset);
    } catch (const std::exception& error) {
        Log::Error(std::string("can't load a bundle: ") + error.what());
        return nullptr;
    }
    return FromStream(std::move(stream));
}

}  // namespace Engine
