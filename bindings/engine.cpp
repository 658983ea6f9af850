#include "bindings/modules.h"

namespace Bindings {

void BindEngine(const Lua::Module& engine) {
    BindScene(engine);
    BindWidgets(engine);
    BindDrawing(engine);
    BindMedia(engine);
    BindMovement(engine);
    BindShows(engine);
    BindDevice(engine);
    BindHelp(engine);
}

}  // namespace Bindings
