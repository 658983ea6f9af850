/*
 * Prepares an app that has patch 3 of version 1.0.0 installed over a package with patch 0, and a
 * local HTTP server to update it from. A test gives the server its answers, starts the update and
 * calls StepUntil until the wanted state is reached. The TestApp base comes first, so its folders
 * and settings are ready when the constructor here fills them.
 */
#pragma once

#include <thread>

#include "engine/base/crypto.h"
#include "engine/scene/world.h"
#include "frame/packs/resource_mgr.h"
#include "frame/update/update_ini.h"
#include "frame/update/updater_helper.h"
#include "frame/update/version_manager.h"
#include "tests/support/framework_log.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"
#include "tools/http_server/http_server.h"

// An installed app and, under its told name, the server that brings it up to date.
struct UpdateStage : TestApp {
    static constexpr const char *iniUrl = "http://update.example/update.ini",
                                *patchUrl = "http://patch.example/p";

    UpdateStage() {
        using Engine::Json;
        Engine::Settings::Set(
            "update",
            Json::Object{{"configHost", "update.example"},
                         {"downloadHosts", Json::Array{"ops.example", "patch.example", "packs.example"}}});
        Lead("update.example:80", server);
        Lead("patch.example:80", server);
        DAvevorizi::ResourceMgr::Instance()->Init();
        // These statics and the version manager's single instance outlive a stage, so what an
        // earlier test left in them is reset here.
        DAvevorizi::UpdaterHelper::patchIni = nullptr;
        DAvevorizi::UpdaterHelper::rootPatchUrl = "";
        *VersionManager::Instance() = VersionManager();
        // Both files must be there before LoadLocalVersion runs below.
        WritePackaged("update.ini", Ini("1.0.0", 0));
        WriteOwn("update.ini", Ini("1.0.0", 3));
        VersionManager::Instance()->LoadLocalVersion();
    }

    static void Lead(const std::string& told, const Tools::HttpServer& to) {
        Engine::Settings::Set("net.hosts", Engine::Json::Object{{told, to.Address()}});
    }
    static void SetFallback(const std::string& table, std::size_t region,
                            const Engine::Json::Array& addresses) {
        // Empty rows fill the places before the region, so that its index finds the addresses:
        // region 2 gives [[], [], addresses].
        Engine::Json::Array rows(region, Engine::Json::Array());
        rows.push_back(addresses);
        Engine::Settings::Set("fallback." + table, rows);
    }
    static std::string Ini(const std::string& app, int patch, const std::string& more = "") {
        // The added text comes after the last setting, so it belongs to [Setting] unless it opens
        // a section of its own.
        return "[Setting]\nAppVersion=" + app + "\nPatchVersion=" + std::to_string(patch) +
               "\nUpdateInfoUrl=" + iniUrl + "\nPatchInfoUrl=" + patchUrl + "\n" + more + "\n";
    }
    using Files = std::vector<std::pair<std::string, std::string>>;  // Names and contents.
    static std::string PatchList(const Files& files) {
        // Both sections are built in one pass: a file "a.txt" of 5 bytes gives "a.txt=" with its
        // digest in the first and "a.txt=5" in the second.
        std::string digests = "[MD5]\n", sizes = "[SIZE]\n";
        for (const auto& [name, bytes] : files) {
            digests += name + "=" + Engine::Md5::HexOf(bytes) + "\n";
            sizes += name + "=" + std::to_string(bytes.size()) + "\n";
        }
        return digests + "\n" + sizes;
    }
    void AnswerPatch(const Files& files) {
        // The list is made from the same bytes that are served, so digests and sizes agree with
        // the downloads. The path /p is the one in patchUrl.
        server.Answer("/p/patch.txt", PatchList(files));
        for (const auto& [name, bytes] : files) server.Answer("/p/" + name, bytes);
    }

    static DAvevorizi::BKUpdateIni Local() { return DAvevorizi::BKUpdateIni::LocalUpdateIni(); }
    std::string Installed(const std::string& name) const { return ReadOwn("abs/" + name); }
    void StepUntil(auto test, float frame = 0.02f) {
        // The test is asked before each step, so a condition that already holds costs no frame. At
        // the default 0.02 seconds, 10,000 steps are 200 seconds of game time.
        for (int steps = 0; !test(); ++steps) {
            if (steps == 10'000) throw std::runtime_error("what the test waits for doesn't come");
            world.Step(frame);
            // Other threads, such as those that download, need real time as well as frames.
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }

    Tools::HttpServer server;
    Engine::World world;
    FrameworkLog frameworkLog;
    LogCapture log;
};
