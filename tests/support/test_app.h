#pragma once

#include "engine/base/lasting.h"
#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "tests/support/temp_folder.h"

// A freshly installed app, without any files of its own or in its package. Its settings and lasting objects
// go with it.
struct TestApp {
    TestApp() { Engine::Application::SetUp(storage.Path(), package.Path()); }
    ~TestApp() {
        Engine::Lasting::EndAll();
        Engine::Settings::Clear();
    }

    Engine::Path WriteOwn(const std::string& name, const std::string& bytes) const {
        return storage.Write(own + name, bytes);
    }
    std::string ReadOwn(const std::string& name) const { return storage.Read(own + name); }
    // A loose script, which this phone takes.
    Engine::Path WriteScript(const std::string& name, const std::string& text) const {
        Engine::Settings::Set("scripts.loose", true);
        return WriteOwn("Android/Lua/" + name + ".lua", text);
    }
    Engine::Path WritePackaged(const std::string& name, const std::string& bytes) const {
        return package.Write("assets/" + name, bytes);
    }

    TempFolder storage, package;

private:
    std::string own = "Android/data/com.brasko.r41/files/";
};
