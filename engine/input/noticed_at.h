#pragma once

#include <SDL_events.h>

#ifdef __cplusplus
extern "C" {
#endif

// When X noticed what it tells, in milliseconds of its own clock, which no event has at 0. SDL's own times
// tell when the program asked for its events, which in a long frame is much later.
Uint32 NoticedAt(const SDL_Event* event);

#ifdef __cplusplus
}
#endif
