/*
 * Opens the window of the game's graphics device and shows each frame in it. The constructor sizes
 * the window to the desktop and listens to SDL's events; Hear just raises flags, since it may run
 * on another thread, and the next Show acts on them. Show paints straight into the window when its
 * size is the screen's, and otherwise paints a picture of the screen's size first and stretches
 * that.
 */
#include "engine/draw/window.h"

#include <SDL.h>

#include <algorithm>

#include "engine/draw/graphics_device.h"
#include "engine/draw/screen_picture.h"

namespace Engine {
namespace {

// A phone may have more pixels than the desktop has room for below a window's title.
float ShareThatFits(int width, int height) {
    constexpr float title = 40;
    SDL_Rect desktop;
    if (SDL_GetDisplayUsableBounds(0, &desktop) != 0) return 1;
    // With 1920 x 1040 free, a window of 1080 x 1920 gets the least of 1, 1.78 and (1040 - 40) /
    // 1920 = 0.52, and so becomes 562 wide with its shape kept.
    return std::min({1.0f, static_cast<float>(desktop.w) / static_cast<float>(width),
                     (static_cast<float>(desktop.h) - title) / static_cast<float>(height)});
}

}  // namespace

Window::Window(const std::string& title, int width, int height) {
    SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());  // Desktops name what keeps their screen awake.
    if (!SDL_WasInit(SDL_INIT_VIDEO) && SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        throw Error(std::string("no window can be opened: ") + SDL_GetError());
    GraphicsDevice::Need();
    window_ = GraphicsDevice::Surface();
    SDL_SetWindowTitle(window_, title.c_str());
    const float share = ShareThatFits(width, height);
    SDL_SetWindowSize(window_, static_cast<int>(static_cast<float>(width) * share),
                      static_cast<int>(static_cast<float>(height) * share));
    SDL_SetWindowPosition(window_, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED);
    SDL_ShowWindow(window_);
    SDL_AddEventWatch(&Window::Hear, this);
}

Window::~Window() {
    // The watch holds a plain pointer to this window, so it must go before the window does.
    SDL_DelEventWatch(&Window::Hear, this);
    SDL_HideWindow(window_);  // The device still needs it.
}

// May come from another thread.
int Window::Hear(void* window, SDL_Event* event) {
    auto& own = *static_cast<Window*>(window);
    if (event->type == SDL_WINDOWEVENT && event->window.event == SDL_WINDOWEVENT_EXPOSED) own.covered_ = true;
    if (event->type == SDL_RENDER_DEVICE_RESET) own.lost_ = true;
    return 0;
}

Vector2 Window::Size() const {
    int width = 0, height = 0;
    SDL_GetWindowSize(window_, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

void Window::Tell(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

bool Window::InFront() const { return SDL_GetWindowFlags(window_) & SDL_WINDOW_INPUT_FOCUS; }

void Window::KeepAwake(bool awake) {
    if (SDL_IsScreenSaverEnabled() == !awake) return;
    awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void Window::Show(const DrawList& list) {
    KeepAwake(Screen::sleepTimeout == Screen::neverSleep);
    // The exchange reads and clears a flag in one step, so an event that comes during this frame
    // is kept for the next.
    if (lost_.exchange(false)) GraphicsDevice::Renew();
    if (covered_.exchange(false) || ScreenPicture::Wanted()) painter_.Forget(), fitted_.Forget();
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window_, &width, &height);
    if (width == Screen::Width() && height == Screen::Height()) {
        if (!painter_.PaintWindow(list, width, height)) return;
        ScreenPicture::Painted(nullptr);
        return SDL_GL_SwapWindow(window_);
    }
    // The picture of another size, as large as the window.
    if (painter_.Paint(list, Screen::Width(), Screen::Height())) {
        ScreenPicture::Painted(painter_.Screen());
        // The list below is built alike whatever the picture holds, so fitted_ has to be told that
        // the pixels are new.
        fitted_.Forget();
    }
    DrawList whole;
    whole.Copy(painter_.Screen(), nullptr);
    if (fitted_.PaintWindow(whole, width, height)) SDL_GL_SwapWindow(window_);
}

}  // namespace Engine
