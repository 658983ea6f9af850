#include "script/lua/extensions.h"

#include "script/lua/state.h"

namespace Lua {

void OpenExtensions(State& state) {
    state.Open("pb", Pb::Open);
    state.Open("struct", OpenStruct);
    state.Open("lpeg", luaopen_lpeg);
    state.Preload("socket.core", luaopen_socket_core);
    state.Preload("mime.core", luaopen_mime_core);
    state.Open("cjson", luaopen_cjson);
    state.Open("cjson.safe", luaopen_cjson_safe);
}

}  // namespace Lua
