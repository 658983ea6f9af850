/*
 * Keeps the process's one hidden window with its OpenGL ES 3 context, and a list of graphics
 * objects that wait for removal. The first call of Now starts the device; when that fails, context
 * stays null and whyNot holds the sentence that Need throws. Each context has a number, its life,
 * which ties discarded names to the context that they came from.
 */
#include "engine/draw/graphics_device.h"

#include <SDL.h>

#include <mutex>
#include <utility>
#include <vector>

#include "engine/base/error.h"
#include "engine/device/screen.h"

#if __has_feature(address_sanitizer)
// The software renderer never frees what it begins with.
extern "C" const char* __lsan_default_suppressions() { return "leak:libgallium"; }
#endif

namespace Engine {
namespace {

struct DrawingDevice {
    // Static, so that Started can be asked without starting the device through Now.
    static inline bool started = false;

    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    int life = 0;
    std::string whyNot;

    DrawingDevice() { Start(); }

    void Start() {
        if (!SDL_WasInit(SDL_INIT_VIDEO)) {
            // Whoever wants a screen has looked for one before.
            SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
            if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return Fail();
        }
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
        OpenWindow();
        if (!window) {  // The usual way leads through GLX, which some displays lack.
            SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
            // Video starts afresh with the hint already set, so that the second window is tried
            // through EGL.
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
            if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) OpenWindow();
        }
        if (!window) return Fail();
        Begin();
    }

    void OpenWindow() {
        window =
            SDL_CreateWindow("", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, Screen::Width(),
                             Screen::Height(), SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE);
    }

    // Serves the first start and Renew alike. The life goes up only when there is a context: the
    // first one is 1, and 0 means that there never was one.
    void Begin() {
        context = SDL_GL_CreateContext(window);
        if (!context) return Fail();
        SDL_GL_SetSwapInterval(0);  // The host itself keeps the frame rate.
        ++life;
        started = true;
    }
    void Fail() {
        // SDL's message is copied at once, because later SDL calls may replace it.
        whyNot = std::string("nothing can be drawn here, for there is no OpenGL ES 3: ") + SDL_GetError();
    }
};

// The life stands beside the name because a new context may give the same name to something else.
struct Discarded {
    struct Item {
        int life;
        unsigned name;
        void (*remove)(unsigned name);
    };
    std::mutex access;
    std::vector<Item> items;

    static Discarded& All() {
        static Discarded& all = *new Discarded;  // Outlives everything that may be discarded.
        return all;
    }
};

// Stays until the process ends: closing a context costs more than it gives back.
DrawingDevice& Now() {
    static DrawingDevice& device = *new DrawingDevice;
    return device;
}

}  // namespace

bool GraphicsDevice::Ready() { return Now().context != nullptr; }
void GraphicsDevice::Need() {
    if (!Ready()) throw Error(Now().whyNot);
}
bool GraphicsDevice::Started() { return DrawingDevice::started; }

int GraphicsDevice::Life() { return Now().life; }

void GraphicsDevice::Renew() {
    if (!Ready()) return;
    SDL_GL_DeleteContext(Now().context);
    Now().Begin();
}

void GraphicsDevice::Discard(int life, unsigned name, void (*remove)(unsigned)) {
    std::lock_guard guard(Discarded::All().access);
    Discarded::All().items.push_back({life, name, remove});
}

void GraphicsDevice::RemoveDiscarded() {
    std::lock_guard guard(Discarded::All().access);
    // The exchange leaves an empty list behind. After a Renew from life 1 to 2, items of life 1
    // are dropped without a call, for their objects went with their context. The lock is held
    // meanwhile, so remove must not call Discard.
    for (auto [life, name, remove] : std::exchange(Discarded::All().items, {}))
        if (life == Life()) remove(name);
}

SDL_Window* GraphicsDevice::Surface() { return Now().window; }

}  // namespace Engine
