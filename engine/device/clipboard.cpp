/*
 * Reads and writes the desktop's clipboard through SDL, or a string of the process while SDL has
 * no video.
 */
#include "engine/device/clipboard.h"

#include <SDL.h>

#include <memory>

namespace Engine {
namespace {

std::string own;

bool HasWindow() { return SDL_WasInit(SDL_INIT_VIDEO) != 0; }

}  // namespace

std::string Clipboard::Text() {
    if (!HasWindow()) return own;
    // SDL hands over a copy, which has to go back through SDL_free.
    std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text.get();
}

void Clipboard::SetText(const std::string& text) {
    // Kept even with a window, so that the text is still there once video shuts down.
    own = text;
    if (HasWindow()) SDL_SetClipboardText(text.c_str());
}

}  // namespace Engine
