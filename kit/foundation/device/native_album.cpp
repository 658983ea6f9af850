#include "kit/foundation/device/native_album.h"

#include <filesystem>

#include "engine/device/application.h"
#include "kit/foundation/device/permission.h"
#include "kit/foundation/files/file_system_manager.h"
#include "kit/foundation/log/pub_log.h"
#include "native/bridge/java.h"

namespace BKPublic::Album {
namespace {

const PubLog albumLog("nativealbum");
constexpr const char* galleryClass = "com.brasko.nativegallery.NativeGallery";

bool Insert(const auto& media, const std::string& album, const std::string& name, bool isImage) {
    return Java::CallStatic<bool>(galleryClass, "insertMediaStore", Java::CurrentActivity(), media, album,
                                  name, isImage ? 1 : 2);
}

std::string Stem(const std::string& name) { return std::filesystem::path(name).stem(); }

bool Save(const std::string& bytes, const std::string& album, const std::string& name,
          const std::string& path, bool isImage) {
    try {
        if (!path.empty()) Files()->WriteAllBytes(std::filesystem::path(path) / name, bytes);
        return NativeAlbum::Instance()->SaveToAlbum(bytes, album, Stem(name), isImage);
    } catch (const std::exception& error) {
        albumLog.Exception(error);
        return false;
    }
}

}  // namespace

void NativeAlbum::OpenTest() const { Java::CallStatic(galleryClass, "OpenDebugTest", true); }

bool NativeAlbum::CheckPermission() const {
    return !Java::CallStatic<bool>(galleryClass, "IsNeedApplyPermission") ||
           Permission::Permission::Instance()->CheckPermission(Permission::PhotosPermission());
}

bool NativeAlbum::SaveImageToAlbum(const Engine::Ref<Engine::Texture>& image, const std::string& album,
                                   const std::string& imageName, const std::string& imagePath) const {
    if (!image) albumLog.Error("image is null!");
    std::string bytes;
    try {
        bool jpeg = imageName.ends_with(".jpeg") || imageName.ends_with(".jpg");
        bytes = jpeg ? image->EncodeJpeg(100) : image->EncodePng();
    } catch (const std::exception& error) {
        albumLog.Exception(error);
        return false;
    }
    return Save(bytes, album, imageName, imagePath, true);
}

bool NativeAlbum::SaveImageToAlbum(const std::string& imageBytes, const std::string& album,
                                   const std::string& imageName, const std::string& imagePath) const {
    if (imageBytes.empty()) albumLog.Error("imageBytes is null or empty!");
    return Save(imageBytes, album, imageName, imagePath, true);
}

bool NativeAlbum::SaveVideoToAlbum(const std::string& videoBytes, const std::string& album,
                                   const std::string& videoName, const std::string& videoPath) const {
    if (videoBytes.empty()) albumLog.Error("videoBytes is null or empty!");
    return Save(videoBytes, album, videoName, videoPath, false);
}

bool NativeAlbum::CopyFileToAlbum(const std::string& filePath, const std::string& album,
                                  const std::string& fileName, bool isImage) const {
    if (!Files()->FileExists(filePath, ReadMode::CheckALL)) albumLog.Error("File not found at " + filePath);
    if (album.empty()) albumLog.Error("album is null or empty!");
    if (fileName.empty()) albumLog.Error("imageName is null or empty!");
    return CopyToAlbum(Engine::Application::PersistentFolder() / filePath, album, Stem(fileName), isImage);
}

bool NativeAlbum::CopyToAlbum(const std::string& imagePath, const std::string& album,
                              const std::string& imageName, bool isImage) const {
    albumLog.Info(isImage ? "Start copying Image to Album!" : "Start copying Video to Album!");
    return Insert(imagePath, album, imageName, isImage);
}

bool NativeAlbum::SaveToAlbum(const std::string& bytes, const std::string& album,
                              const std::string& imageName, bool isImage) const {
    albumLog.Info(isImage ? "Start saving Image to Album!" : "Start saving Video to Album!");
    return Insert(Java::Bytes{bytes}, album, imageName, isImage);
}

}  // namespace BKPublic::Album
