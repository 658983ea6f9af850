#pragma once

#include <string>
#include <string_view>

namespace Java {

// Puts a picture or a video into an album of the device's `Pictures`. A name that is taken gets a number.
// False when the player hasn't allowed it, nothing was given or the phone is full.
bool SaveToGallery(std::string_view bytes, const std::string& album, const std::string& name);

// What another app does that was given it; that one needs no permission of the game's.
bool AddToPictures(std::string_view bytes, const std::string& album, const std::string& name);

}  // namespace Java
