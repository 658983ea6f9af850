/*
 * Supplies the client with a LuaFileLoader and mounts the installed script bundle in it. Init
 * calls InitLoader first and hands the loader to the state; m_Loader stays behind as a plain
 * pointer for InitLuaBundle to use.
 */
#include "script/lua_manager.h"

#include "engine/device/application.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/binary_io.h"
#include "frame/packs/bundle_name.h"
#include "frame/packs/resource_mgr.h"
#include "script/lua_file_loader.h"

namespace DAvevorizi {

std::unique_ptr<Lua::Loader> LuaManager::InitLoader() {
    auto loader = std::make_unique<LuaFileLoader>();
    m_Loader = loader.get();
    return loader;
}

void LuaManager::LoadLuaFiles() {
    // The bundle has to be mounted before OnLoadFinished, which runs Main.lua and may need it.
    InitLuaBundle();
    OnLoadFinished();
}

void LuaManager::InitLuaBundle() {
    try {
        auto file = Engine::Application::PersistentFolder() / "abs" / HashedBundleName("lua");
        auto stored = BinaryIO::Read(file);
        // An unreadable file and a wrong format both become exceptions, so a single handler logs
        // them and startup goes on.
        if (!stored) throw Engine::Error("can't read " + file.string());
        auto bundle = Engine::Bundle::FromMemory(AesFast::Decrypt(*stored, BundleKey()));
        if (!bundle) throw Engine::Error(file.string() + " is no bundle");
        bundle->damaged.Add([] { ResourceMgr::Instance()->unreadable(HashedBundleName("lua")); });
        m_Loader->Mount(std::move(bundle));
    } catch (const std::exception& error) {
        Log::Error(std::string("Load Lua assetbundles fail: ") + error.what());
    }
}

}  // namespace DAvevorizi
