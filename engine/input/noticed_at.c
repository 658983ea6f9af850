// In C, for X takes names like None and Bool from all that follows its headers.

#include "engine/input/noticed_at.h"

#include <SDL_syswm.h>

Uint32 NoticedAt(const SDL_Event* event) {
#ifdef SDL_VIDEO_DRIVER_X11
    if (event->type != SDL_SYSWMEVENT || event->syswm.msg->subsystem != SDL_SYSWM_X11) return 0;
    const XEvent* told = &event->syswm.msg->msg.x11.event;
    switch (told->type) {
        case KeyPress:
        case KeyRelease:
            return (Uint32)told->xkey.time;
        case ButtonPress:
        case ButtonRelease:
            return (Uint32)told->xbutton.time;
        case MotionNotify:
            return (Uint32)told->xmotion.time;
    }
#endif
    return 0;
}
