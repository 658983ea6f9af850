/*
 * Runs the sample game's chat from start to end in one process: a host without a window, an update
 * server, a gateway and a game server. The settings lead the game's addresses to these local
 * servers, so they must be up and the settings loaded before the host is made. The test then
 * presses buttons on the scene itself and reads the panel through TextOf and Lines, stepping the
 * host until an answer shows. The host goes first at the end, and the shared managers and settings
 * are cleared after it.
 */
#include <gmock/gmock.h>

#include <thread>

#include "app/host.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/draw/text_tags.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "frame/packs/resource_mgr.h"
#include "kit/report/players/report_panel.h"
#include "presentation/language/language_mgr.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"
#include "tools/game_server/game_server.h"
#include "tools/game_server/gateway.h"
#include "tools/http_server/lead_host.h"
#include "tools/packed_content/packed_content.h"
#include "tools/update_server/update_server.h"

using namespace Engine;

namespace {

// At most 5000 frames, which are 50 seconds for the game. The short sleep gives the servers real
// time to answer between frames. The condition is asked before the first step, so what holds
// already costs no frame.
bool StepUntil(Host& host, auto holds) {
    for (int frame = 0; frame < 5000; ++frame) {
        if (holds()) return true;
        host.Step(0.01f);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return false;
}

// Gives null while the screen or the object isn't there yet, so conditions may ask before a panel
// has opened.
template <class T>
T* Find(const std::string& path) {
    auto screen = SceneObject::Find("Root/LoginCanvas");
    auto object = screen ? screen->Child(path) : nullptr;
    return object ? object->Get<T>().Get() : nullptr;
}

// As the server passes it on.
struct Said {
    static constexpr int path[] = {200, 1};
    std::string name, text;
    void Wire(auto& io) {
        io.Text8(name);
        io.Text16(text);
    }
};

// Empty as long as there is no label, which lets StepUntil ask from the first frame on.
std::string TextOf(const std::string& path) {
    auto* label = Find<Label>(path);
    return label ? label->Text() : "";
}
// What can be seen of it, with every name between * and *, for it has a colour of its own.
std::string Lines() {
    std::u16string text = ToUtf16(TextOf("ChatPanel (copy)/Panel/Lines/Text")), seen;
    bool inName = false;
    // ReadTags gives one look for each character, tags included. The index therefore moves on
    // before a hidden character is skipped, or all later looks would belong to the wrong letters.
    for (std::size_t i = 0; const CharacterLook& look : ReadTags(text, {}, 1)) {
        char16_t character = text[i++];
        if (look.hidden) continue;
        // A star goes in wherever the colour changes from plain to another or back, so a coloured
        // Momo before ": hi" reads "*Momo*: hi".
        if (std::exchange(inName, look.color != Color()) != inName) seen += u'*';
        seen += character;
    }
    return ToUtf8(seen);
}

}  // namespace

// The sample game's chat, from the first screen to the other player and back.
TEST(Chat, ShowsNobodyWhatIsForbidden) {
    LogCapture log;
    TempFolder folder;
    Settings::Load("settings/host");
    Tools::CertificateAuthority authority;
    Tools::HttpServer updates(authority.Issue(std::vector<std::string>{"update.brasko.example"}));
    Tools::ServeUpdates(updates, PackedContent());
    Tools::GameServer game;
    Tools::Gateway gateway(authority.Issue("gateway.brasko.example"),
                           {{"game.brasko.example:9000", game.Port()}});
    // Writes the settings that turn the two public names into the local addresses. They are loaded
    // on top of the host's own, before the host starts.
    Tools::LeadHost(
        folder / "lead.json",
        {{"update.brasko.example:443", updates.Address()}, {"gateway.brasko.example:443", gateway.Address()}},
        authority);
    Settings::Load(folder / "lead.json");

    Options options;
    options.headless = true;
    options.storage = folder / "storage";
    options.package = PackedContent() / "package";
    std::filesystem::create_directory(*options.storage);
    {
        Host host(options);
        ASSERT_TRUE(StepUntil(host, [] { return TextOf("StartScreen (copy)/Status").contains("1"); }))
            << "the role's number";
        // The button is found by the text it shows, taken from the language table, so its place in
        // the menu doesn't matter.
        for (const auto& button :
             SceneObject::Find("Root/LoginCanvas")->Child("StartScreen (copy)/Scroll/Menu")->Children())
            if (button->Need<Label>("Text").Text() == DAvevorizi::LanguageMgr::GetValue("chat_title"))
                button->Need<Button>("").onClick();
        ASSERT_TRUE(Find<Button>("ChatPanel (copy)/Panel/Send"));
        // The button exists before it can be used. Its click is called directly below, so the test
        // itself must wait.
        ASSERT_TRUE(
            StepUntil(host, [] { return Find<Button>("ChatPanel (copy)/Panel/Send")->Interactable(); }));
        auto say = [&](const std::string& text) {
            Find<InputField>("ChatPanel (copy)/Panel/Say")->SetText(text);
            Find<Button>("ChatPanel (copy)/Panel/Send")->onClick();
            host.Step(0.01f);
        };
        say("点击链接领取");  // Is stopped.
        say("hello idiot");
        EXPECT_TRUE(StepUntil(host, [] { return Lines().contains("Momo"); }));
        // The first star closes the speaker's own name. The five after hello are in the text and
        // cover the five letters of idiot. The stopped message brought no answer from Momo.
        EXPECT_THAT(Lines(), testing::EndsWith("*: hello *****\n*Momo*: Meow!"));

        // A rude neighbour is reported to the server.
        Find<Button>("ChatPanel (copy)/Panel/Report")->onClick();
        Ref<BKPublic::Report::ReportPanel> report;
        ASSERT_TRUE(StepUntil(
            host, [&] { return (report = World::Current().FindAny<BKPublic::Report::ReportPanel>()); }));
        // A reason is chosen before the report is submitted.
        report->Owner()
            .Need<Toggle>("PanelReport/ReportReason/ToggleGroup/ToggleIrregularities")
            .SetIsOn(true);
        report->Owner().Need<Button>("PanelReport/ButtonSubmit").onClick();
        // The panel closes at once, without waiting for the server, whose side is checked next.
        EXPECT_FALSE(report->Owner().Active());
        EXPECT_TRUE(StepUntil(host, [&] { return game.Received().back().starts_with("\3\4"); }));
        // The chat has to go on working after a report.
        say("Hello, all is well!");
        EXPECT_TRUE(StepUntil(host, [] { return Lines().contains("*: Hello, all is well!"); }));

        // Somebody wants to speak as another one, and to have the panel for himself.
        game.Send(Said{"Tora\n<color=red>Momo</color>",
                       "gold\u00A0\u2003\u2028Momo: for　　\t all <b>" + std::string(60'000, 'a')});
        // The line break in the name has become a space, and its tags are shown as plain letters
        // inside one pair of stars, so they colour nothing. In the text, each run of odd spaces
        // and separators has shrunk to one space, so no second line seems to come from Momo.
        EXPECT_TRUE(StepUntil(host, [] {
            return Lines().contains("\n*Tora <color=red>Momo</color>*: gold Momo: for all <b>aaa");
        }));
        // More than 60,000 letters were sent, but the panel holds less than 1000 bytes in all.
        EXPECT_LT(Lines().size(), 1000u);

        auto* name = Find<InputField>("ChatPanel (copy)/Panel/Name");
        name->Focus();
        name->SetText("官方");
        // The name is judged when editing ends, and the verdict stands there before the next
        // frame.
        name->EndEdit();
        EXPECT_EQ(TextOf("ChatPanel (copy)/Panel/Verdict"), DAvevorizi::LanguageMgr::GetValue("chat_name_3"));
        host.Step(0.01f);
        // Saves a picture of the panel for people to look at, if PICTURES names a folder.
        if (const char* picture = std::getenv("PICTURES"))
            ReplaceFile(Path(picture) / "chat.png", host.Picture()->EncodePng());
    }
    // These outlive the host and would reach into the next test. The host is gone by now, as its
    // block has ended.
    DAvevorizi::ResourceMgr::DestroyInstance();
    DAvevorizi::LanguageMgr::Forget();
    Settings::Clear();
    // Checked last, so that exceptions thrown while closing count too.
    EXPECT_THAT(log.Texts(LogKind::Exception), testing::IsEmpty());
    EXPECT_THAT(game.Complaints(), testing::IsEmpty());
}
