/*
 * Publishes the device side of the engine to Lua: application, screen, preferences, input, web
 * requests, clock, random numbers and paths. Most entries are plain ties to engine functions.
 * Lambdas turn C++ types into ones that suit a script, such as paths into strings and input events
 * into a list, and look up the current input on each read, so no state is held here between calls.
 */
#include "bindings/modules.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/random.h"
#include "engine/device/application.h"
#include "engine/device/clipboard.h"
#include "engine/device/device_facts.h"
#include "engine/device/preferences.h"
#include "engine/device/screen.h"
#include "engine/input/input.h"
#include "engine/net/web_request.h"

namespace Bindings::Classes {

using namespace Engine;

namespace {

// Asks for Input::Current() at each call. The bindings are made once, so a reference taken at that
// time would go on pointing to the old input if the current one were replaced.
Pointer& ThePointer() { return Input::Current().pointer; }
Keyboard& TheKeyboard() { return Input::Current().keyboard; }

}  // namespace

void engine_device(const Lua::Module& global) {
    const Lua::Module engine(global, "Engine");
    // The two folders come as path objects, so lambdas turn them into strings. A lambda without
    // arguments works as a getter: it runs whenever a script reads the variable, and as it has no
    // setter beside it, the variable can't be assigned.
    engine.Library("Application")
        .Variable<&Application::Identifier>("Identifier")
        .Variable<&Application::ProductName>("ProductName")
        .Variable<&Application::Version>("Version")
        .Variable<&Application::Platform>("Platform")
        .Variable<&Application::IsEditor>("IsEditor")
        .Variable<[] { return Application::PersistentFolder().string(); }>("PersistentFolder")
        .Variable<[] { return Application::TemporaryFolder().string(); }>("TemporaryFolder")
        .Variable<&Application::PackagedLocation>("PackagedLocation")
        .Variable<&Application::Network>("Network")
        .Variable<&Application::targetFrameRate>("targetFrameRate")
        .Variable<&Application::runInBackground>("runInBackground")
        .Method<&Application::OpenUrl>("OpenUrl")
        .Method<&Application::Quit>("Quit");
    engine.Enum<Platform>("Platform");
    engine.Enum<Reachability>("Reachability");

    engine.Library("Screen")
        .Variable<&Screen::Width>("Width")
        .Variable<&Screen::Height>("Height")
        .Variable<&Screen::Density>("Density")
        .Variable<&Screen::sleepTimeout>("sleepTimeout");
    engine.Class<DeviceFacts>("DeviceFacts")
        .Method<&DeviceFacts::Read>("Read")
        .ReadOnly<&DeviceFacts::name>("name")
        .ReadOnly<&DeviceFacts::brand>("brand")
        .ReadOnly<&DeviceFacts::model>("model")
        .ReadOnly<&DeviceFacts::system>("system")
        .ReadOnly<&DeviceFacts::tablet>("tablet")
        .ReadOnly<&DeviceFacts::language>("language")
        .ReadOnly<&DeviceFacts::memory>("memory")
        .ReadOnly<&DeviceFacts::batteryLevel>("batteryLevel");
    // Reading Text and assigning it are two functions, so a script copies with a plain assignment
    // to Clipboard.Text.
    engine.Library("Clipboard").Variable<&Clipboard::Text, &Clipboard::SetText>("Text");

    // The value after a getter's name is the fallback used when a script gives none:
    // GetInt("lives") arrives as GetInt("lives", 0), and GetInt("lives", 3) keeps its 3. A script
    // that must tell a stored 0 from no entry has to ask Has.
    engine.Library("Preferences")
        .Method<&Preferences::Has>("Has")
        .Method<&Preferences::GetInt>("GetInt", 0)
        .Method<&Preferences::GetFloat>("GetFloat", 0)
        .Method<&Preferences::GetText>("GetText", "")
        .Method<&Preferences::SetInt>("SetInt")
        .Method<&Preferences::SetFloat>("SetFloat")
        .Method<&Preferences::SetText>("SetText")
        .Method<&Preferences::Delete>("Delete")
        .Method<&Preferences::DeleteAll>("DeleteAll")
        .Method<&Preferences::Save>("Save");

    // Position, Movement and Wheel are read like variables, while the button questions need an
    // argument and so are methods.
    engine.Library("Pointer")
        .Variable<[] { return ThePointer().Position(); }>("Position")
        .Variable<[] { return ThePointer().Movement(); }>("Movement")
        .Variable<[] { return ThePointer().Wheel(); }>("Wheel")
        .Method<[](PointerButton button) { return ThePointer().State(button).Pressed(); }>("Pressed")
        .Method<[](PointerButton button) { return ThePointer().State(button).Held(); }>("Held")
        .Method<[](PointerButton button) { return ThePointer().State(button).Released(); }>("Released");
    engine.Library("Keyboard")
        .Method<[](Key key) { return TheKeyboard().State(key).Pressed(); }>("Pressed")
        .Method<[](Key key) { return TheKeyboard().State(key).Held(); }>("Held")
        .Method<[](Key key) { return TheKeyboard().State(key).Released(); }>("Released");
    engine.Library("Input").Variable<[] {
        const InputEvents& events = Input::Current().events;
        // Copies the events into a list of the script's own, which stays as it is when the input's
        // events change. The round brackets matter: with braces this would be a list holding the
        // two iterators.
        return std::vector(events.begin(), events.end());
    }>("Events");
    // The fields are read-only, in keeping with the list being a copy: writing to an event would
    // not reach the input. The meaning of kind and key comes from the two enums bound below.
    engine.Class<InputEvent>("InputEvent")
        .ReadOnly<&InputEvent::kind>("kind")
        .ReadOnly<&InputEvent::button>("button")
        .ReadOnly<&InputEvent::wheel>("wheel")
        .ReadOnly<&InputEvent::key>("key")
        .ReadOnly<&InputEvent::text>("text")
        .ReadOnly<&InputEvent::time>("time")
        .ReadOnly<&InputEvent::position>("position")
        .ReadOnly<&InputEvent::shift>("shift")
        .ReadOnly<&InputEvent::control>("control");
    engine.Enum<InputEvent::Kind>("InputKind");
    engine.Enum<Key>("Key");

    // Post sends its body as form-urlencoded unless the script names another content type. Send
    // returns nothing to the script, which follows the request through Done, Progress and Failed
    // instead.
    engine.Class<WebRequest>("WebRequest")
        .Method<&WebRequest::Get>("Get")
        .Method<&WebRequest::Post>("Post", "application/x-www-form-urlencoded")
        .Method<[](const std::string& url, const std::map<std::string, std::string>& fields) {
            // The fields come in a std::map, so the parts are sorted by name and not in the order
            // the script wrote them: b=2, a=1 is sent as a, then b. A name can appear once.
            std::vector<FormPart> form;
            for (const auto& [name, value] : fields) form.push_back({name, value});
            return WebRequest::PostForm(url, std::move(form));
        }>("PostForm")
        .Method<&WebRequest::SetHeader>("SetHeader")
        .Method<&WebRequest::SetTimeout>("SetTimeout")
        .Method<[](WebRequest& request) { request.Send(); }>("Send")
        .Method<&WebRequest::Done>("Done")
        .Variable<&WebRequest::Progress>("Progress")
        .Variable<&WebRequest::Failed>("Failed")
        .Variable<&WebRequest::Error>("Error")
        .Variable<&WebRequest::Status>("Status")
        .Variable<&WebRequest::Url>("Url")
        .Variable<&WebRequest::Bytes>("Bytes")
        .Variable<&WebRequest::Headers>("Headers");

    // Both values are cast to types that become Lua numbers; a double holds whole seconds exactly
    // up to 2^53. SecondsFromUtc is positive east of UTC and includes daylight saving, so two
    // hours ahead gives 7200 and five behind gives -18000. It is worked out for the present moment
    // and may not hold for another date.
    engine.Library("Clock")
        .Variable<[] { return static_cast<double>(Clock::UnixSeconds()); }>("UnixSeconds")
        .Variable<[] { return static_cast<int>(Clock::Local(Clock::Now()).tm_gmtoff); }>("SecondsFromUtc");
    engine.Library("Random")
        .Variable<&Random::Value>("Value")
        .Variable<&Random::InsideUnitCircle>("InsideUnitCircle")
        .Variable<&Random::InsideUnitSphere>("InsideUnitSphere");
    // For "a/b.png", FileName gives "b.png", Extension ".png" with its dot, and Folder "a". Join
    // puts in the separator itself, but a name that is an absolute path replaces the folder:
    // Join("/data", "/x") gives "/x".
    engine.Library("Path")
        .Method<[](const std::string& folder, const std::string& name) { return (Path(folder) / name).string(); }>("Join")
        .Method<[](const std::string& path) { return Path(path).filename().string(); }>("FileName")
        .Method<[](const std::string& path) { return Path(path).extension().string(); }>("Extension")
        .Method<[](const std::string& path) { return Path(path).parent_path().string(); }>("Folder")
        .Method<[](const std::string& path) { return std::filesystem::exists(path); }>("Exists");
}

}  // namespace Bindings::Classes
