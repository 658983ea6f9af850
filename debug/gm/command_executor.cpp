/*
 * Finds a command by its name and gives back something to call, or an empty one after a warning.
 */
#include "debug/gm/command_executor.h"

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "script/lua_client.h"

namespace {

// The scripts know what the server's own commands are.
void SendToServer(const std::vector<std::string>& arguments) {
    // CommandManager splits a line's arguments at commas, so "SendToServer:a,b" brings two texts
    // and is refused here.
    if (arguments.size() != 1) throw Engine::ArgumentError("SendToServer takes one text");
    if (LuaClient::GetMainState()) LuaClient::CallHook("NetworkManager.SendToServer", arguments[0]);
}

}  // namespace

CommandExecutor::Command CommandExecutor::Find(const std::string& name) {
    if (name == "SendToServer") return &SendToServer;
    Engine::Log::Warning("Command not found : " + name);
    return nullptr;
}
