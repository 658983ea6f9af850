#pragma once

#include <string>

#include "engine/draw/texture.h"
#include "kit/foundation/singleton.h"

namespace BKPublic::Album {

// Puts pictures and videos into the phone's album.
class NativeAlbum : public Singleton<NativeAlbum> {
public:
    void OpenTest() const;
    bool CheckPermission() const;  // Whether the album may be written.

    // True when the album has it. What fails is logged and answered with false. With a path, a copy is kept
    // there among the app's own files. A name ending in ".jpg" or ".jpeg" makes a JPEG, any other a PNG.
    bool SaveImageToAlbum(const Engine::Ref<Engine::Texture>& image, const std::string& album,
                          const std::string& imageName, const std::string& imagePath) const;
    bool SaveImageToAlbum(const std::string& imageBytes, const std::string& album,
                          const std::string& imageName, const std::string& imagePath) const;
    bool SaveVideoToAlbum(const std::string& videoBytes, const std::string& album,
                          const std::string& videoName, const std::string& videoPath) const;

    // One of the app's own files, or any file of the phone. Here failures reach the caller.
    bool CopyFileToAlbum(const std::string& filePath, const std::string& album, const std::string& fileName,
                         bool isImage) const;
    bool CopyToAlbum(const std::string& imagePath, const std::string& album, const std::string& imageName,
                     bool isImage) const;
    bool SaveToAlbum(const std::string& bytes, const std::string& album, const std::string& imageName,
                     bool isImage) const;
};

}  // namespace BKPublic::Album
