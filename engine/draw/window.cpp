#include "engine/draw/window.h"

#include <SDL.h>

namespace Engine {

struct Window::State {
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    SDL_Texture* texture = nullptr;
    int width = 0, height = 0;

    ~State() {
        if (texture) SDL_DestroyTexture(texture);
        if (renderer) SDL_DestroyRenderer(renderer);
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
};

namespace {

void Expect(bool worked) {
    if (!worked) throw Error(std::string("no window can be opened: ") + SDL_GetError());
}

}  // namespace

Window::Window(const std::string& title, int width, int height) : state_(std::make_unique<State>()) {
    Expect(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0);
    state_->window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width,
                                      height, SDL_WINDOW_RESIZABLE);
    Expect(state_->window);
    state_->renderer = SDL_CreateRenderer(state_->window, -1, 0);
    Expect(state_->renderer);
}

Window::~Window() = default;

Vector2 Window::Size() const {
    int width = 0, height = 0;
    SDL_GetWindowSize(state_->window, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

bool Window::InFront() const { return SDL_GetWindowFlags(state_->window) & SDL_WINDOW_INPUT_FOCUS; }

void Window::Show(const Painter& painter) {
    if (state_->width != painter.Width() || state_->height != painter.Height()) {
        if (state_->texture) SDL_DestroyTexture(state_->texture);
        state_->width = painter.Width();
        state_->height = painter.Height();
        state_->texture = SDL_CreateTexture(state_->renderer, SDL_PIXELFORMAT_RGBA32,
                                            SDL_TEXTUREACCESS_STREAMING, state_->width, state_->height);
        Expect(state_->texture);
    }
    SDL_UpdateTexture(state_->texture, nullptr, painter.Pixels().data(), state_->width * 4);
    SDL_RenderCopyEx(state_->renderer, state_->texture, nullptr, nullptr, 0, nullptr, SDL_FLIP_VERTICAL);
    SDL_RenderPresent(state_->renderer);
}

}  // namespace Engine
