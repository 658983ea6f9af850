#pragma once

#include <gtest/gtest.h>

#include <thread>

#include "app/host.h"
#include "engine/base/settings.h"
#include "engine/ui/event_system.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_rect.h"
#include "kit/account/rules/utilities.h"
#include "presentation/language/language_mgr.h"
#include "tests/support/letters.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"
#include "tests/support/test_screen.h"
#include "tools/game_server/game_server.h"
#include "tools/game_server/gateway.h"
#include "tools/game_server/records.h"
#include "tools/http_server/lead_host.h"
#include "tools/kit_service/kit_service.h"
#include "tools/packed_content/packed_content.h"
#include "tools/update_server/update_server.h"

// The sample game as it ships, beside all servers that ./run starts, and a player who only clicks, types and
// reads the letters that the account centre sends.
class AccountStage {
public:
    // `settings` go over the usual ones: {{"debug.overlay", true}}.
    explicit AccountStage(const std::string& language, const Engine::Json::Object& settings = {}) {
        Engine::Settings::Load("settings/host");
        for (const auto& [name, value] : settings) Engine::Settings::Set(name, value);
        Engine::Settings::Set("device.language", language);
        // Made earlier, on other phones.
        Tools::Records accountsBefore(folder / "accounts.json");
        for (auto [account, phone] : {std::pair{"mimi@cat.example", ""},
                                      {"luna@cat.example", "13900001234"},
                                      {"13911110000", "13911110000"},
                                      {"0886911110000", "0886911110000"}})
            accountsBefore.Set(
                "accounts", account,
                Engine::Json::Object{{"password", BKPublic::DaDed::Vessel::Utilities::Hexdigest("paws1234")},
                                     {"phone", phone},
                                     {"active", true}});
        updates = std::make_unique<Tools::UpdateServer>(folder / "lead.json", PackedContent());
        accounts = std::make_unique<Tools::KitService>(folder / "lead.json", std::ref(letters));
        game.SetAccountCentre(accounts->Address());
        gateway =
            std::make_unique<Tools::Gateway>(authority.Issue("gateway.brasko.example"),
                                             Tools::Relay::Goals{{"game.brasko.example:9000", game.Port()}});
        Tools::LeadHost(folder / "lead.json", {{"gateway.brasko.example:443", gateway->Address()}},
                        authority);
        Engine::Settings::Load(folder / "lead.json");
        Start();
    }
    ~AccountStage() {
        host.reset();
        DAvevorizi::LanguageMgr::Forget();
        Engine::Settings::Clear();
    }

    void Restart() { PlayOn(phone); }
    // The player starts the game on another phone, which knows nothing of this one.
    void PlayOn(const std::string& otherPhone) {
        phone = otherPhone;
        host.reset();
        DAvevorizi::LanguageMgr::Forget();
        Start();
    }

    // A line in the terminal of the game server, "age 12".
    void Order(const std::string& line) { ASSERT_TRUE(game.Obey(line)) << line; }

    // A part of an account dialog, "DialogLogin/PanelLogin/ButtonLogin", or else of anything. Empty unless it
    // can be seen.
    static Engine::Ref<Engine::SceneObject> Part(const std::string& path) {
        auto part = Engine::SceneObject::Find("QuillonAccount/Dialogs/" + path);
        return part ? part : Engine::SceneObject::Find(path);
    }
    // What shows this text, or else one that has it in it.
    static Engine::Ref<Engine::SceneObject> Text(const std::string& text) {
        Engine::Ref<Engine::SceneObject> found;
        for (const auto& label : Engine::World::Current().FindAll<Engine::Label>()) {
            if (label->Text() == text) return label->Owner();
            if (label->Text().contains(text)) found = label->Owner();
        }
        return found;
    }

    // The game's time is the servers' time, so that nobody loses patience early.
    bool StepUntil(auto holds) {
        using Clock = std::chrono::steady_clock;
        auto last = Clock::now();
        for (auto end = last + std::chrono::seconds(120); last < end;) {
            if (holds()) return true;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            host->Step(
                std::chrono::duration<float>(Clock::now() - std::exchange(last, Clock::now())).count());
        }
        SavePicture("stuck");
        return false;
    }
    void WaitFor(const std::string& text) {
        ASSERT_TRUE(StepUntil([&] { return Text(text); })) << "nothing says " << text;
    }
    void Click(const std::string& path) {
        ASSERT_TRUE(StepUntil([&] { return Part(path); })) << path;
        Click(*Part(path));
    }
    void ClickText(const std::string& text) {
        WaitFor(text);
        Click(*Text(text));
    }
    void Type(const std::string& path, const std::string& text) {
        Click(path);
        auto& field = Part(path)->Need<Engine::InputField>("");
        field.SetCaret(0);
        field.SetCaret(1000, true);  // What stood there goes.
        Engine::EventSystem::Current().TypeText(text);
        host->Step(0.02f);
    }

    LogCapture log;
    Letters letters;
    TempFolder folder;
    Tools::GameServer game{folder / "game_server.json"};
    std::unique_ptr<Host> host;

private:
    void Start() {
        std::filesystem::create_directory(folder / phone);
        Options options;
        options.headless = true;
        options.storage = folder / phone;
        options.package = PackedContent() / "package";
        host = std::make_unique<Host>(options);
    }
    // With PICTURES=FOLDER in the environment it shows what the player sees at each click.
    void SavePicture(const std::string& name) const {
        if (const char* pictures = std::getenv("PICTURES"))
            Engine::ReplaceFile(Engine::Path(pictures) / (name + ".png"), host->Picture()->EncodePng());
    }
    // Only what lies on top takes it.
    void Click(const Engine::SceneObject& object) {
        host->Step(0.02f);  // What has just opened gets its place.
        Engine::BringIntoView(object);
        host->Step(0.02f);
        SavePicture(std::to_string(100 + ++clicks));
        TestScreen::Click(object);
        host->Step(0.02f);
    }

    static inline int clicks = 0;
    std::string phone = "phone";
    Tools::CertificateAuthority authority;
    std::unique_ptr<Tools::UpdateServer> updates;
    std::unique_ptr<Tools::KitService> accounts;
    std::unique_ptr<Tools::Gateway> gateway;
};
