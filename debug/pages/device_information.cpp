/*
 * Draws the overlay's pages on the device, the environment, the screen, the graphics and the
 * quality, as titled tables of labels and values. The values are collected at each drawing from
 * the engine, the phone profile and the overlay itself, so a turned screen or a new battery level
 * shows without any refresh. Rows with a literal value are fixed answers and ask nothing. The
 * environment and screen pages read through Java::phone, which must therefore be set before they
 * are drawn.
 */
#include "debug/pages/debuger_manager.h"
#include "debug/pages/information_windows.h"
#include "engine/audio/audio_output.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "engine/device/device_facts.h"
#include "engine/draw/graphics_facts.h"
#include "engine/draw/screen_picture.h"
#include "frame/base/utility_converter.h"
#include "native/device/phone_profile.h"

namespace DAvevorizi {
namespace {

using Engine::Application;
using Engine::Format;
using Engine::Platform;
using Engine::Screen;

// Rows on three pages depend on this: the device type, the mobile flag, full screen and the
// visible cursor. A platform added here changes all of them.
bool IsMobile() {
    return Application::Platform() == Platform::Android || Application::Platform() == Platform::IPhone;
}

const char* SystemFamily() {
    switch (Application::Platform()) {
        case Platform::WindowsPlayer:
        case Platform::WindowsEditor:
            return "Windows";
        case Platform::MacOS:
            return "MacOS";
        // Android and iPhone land here too, so phones show "Other" as their family, and the exact
        // system stands in the row below it.
        default:
            return "Other";
    }
}

// The level is a fraction, so 0.5 reads "50 %". A negative one means that it is not known, while 0
// is a real value and reads "0 %".
std::string GetBatteryLevelString(float level) {
    return level < 0 ? "Unavailable" : Format("{0:F0} %", level * 100);
}

// The two special values are tested first, since they would otherwise be printed as if they were
// seconds. Other values, such as 120, appear as the bare number.
std::string GetSleepTimeoutDescription(int seconds) {
    if (seconds == Screen::neverSleep) return "Never Sleep";
    if (seconds == Screen::sleepAsTheSystemSays) return "System Setting";
    return std::to_string(seconds);
}

// The size is the current one of the screen, whichever rate is passed. Rates are rounded to whole
// numbers, so 59.94 is shown as 60Hz.
std::string GetResolutionString(float refreshRate) {
    return Format("{0} x {1} @ {2}Hz", Screen::Width(), Screen::Height(), std::lround(refreshRate));
}

// The modes differ in their rate alone, as each takes the current size: rates of 60 and 120 on a
// screen of 1080 x 2400 give "1080 x 2400 @ 60Hz; 1080 x 2400 @ 120Hz". After a turn of the screen
// all entries change.
std::string GetResolutionsString() {
    std::vector<std::string> modes;
    for (float rate : Java::phone->refreshRates) modes.push_back(GetResolutionString(rate));
    return Engine::Join(modes, "; ");
}

std::string LengthText(int pixels) {
    // The converters work on a float, while the pixels are printed from the int and so show no
    // decimals.
    auto length = static_cast<float>(pixels);
    return Format("{0} px / {1:F2} in / {2:F2} cm", pixels, Utility::Converter::GetInchesFromPixels(length),
                  Utility::Converter::GetCentimetersFromPixels(length));
}

// The tens are the major version and the ones the minor: 45 gives 4.5, 35 gives 3.5, and 0, used
// when there is no graphics level, gives 0.0.
std::string GetShaderLevelString(int shaderLevel) {
    return Format("Shader Model {0}.{1}", shaderLevel / 10, shaderLevel % 10);
}

}  // namespace

void SystemInformationWindow::OnDrawScrollableWindow() {
    // One reading serves the whole table, so its rows fit together.
    const auto device = Engine::DeviceFacts::Read();
    // Of the "Supports" rows only audio is looked up, and it is true when there is an output
    // device; the other four are constants. Sizes and frequencies get their unit here, while plain
    // numbers and truth values are handed over as they are.
    DrawItems("System Information", {{"Device Unique ID:", Engine::DeviceId()},
                                     {"Device Name:", device.name},
                                     {"Device Type:", IsMobile() ? "Handheld" : "Desktop"},
                                     {"Device Model:", device.model},
                                     {"Processor Type:", device.processor},
                                     {"Processor Count:", device.processorCount},
                                     {"Processor Frequency:", Format("{0} MHz", device.processorFrequency)},
                                     {"Memory Size:", Format("{0} MB", device.memory)},
                                     {"Operating System Family:", SystemFamily()},
                                     {"Operating System:", device.system},
                                     {"Battery Status:", device.batteryStatus},
                                     {"Battery Level:", GetBatteryLevelString(device.batteryLevel)},
                                     {"Supports Audio:", Engine::AudioOutput::Device() != nullptr},
                                     {"Supports Location Service:", false},
                                     {"Supports Accelerometer:", false},
                                     {"Supports Gyroscope:", true},
                                     {"Supports Vibration:", false}});
}

void EnvironmentInformationWindow::OnDrawScrollableWindow() {
    // Empty when no installer is known, which the install mode below relies on.
    const std::string& installer = Java::phone->installer;
    // The install mode is decided in order: a development build is "DeveloperBuild" whatever the
    // installer, then an empty installer gives "Unknown", and any name at all gives "Store". The
    // focus comes from DebugerManager, which notes it in OnFocus and also draws this page, so the
    // instance is there by then.
    DrawItems("Environment Information",
              {{"Product Name:", Application::ProductName()},
               {"Company Name:", ""},
               {"Game Identifier:", Application::Identifier()},
               {"Application Version:", Application::Version()},
               {"Vessel Version:", Application::EngineVersion()},
               {"Platform:", Application::Platform()},
               {"System Language:", Engine::DeviceFacts::Read().language},
               {"Cloud Project Id:", ""},
               {"Build Guid:", ""},
               {"Target Frame Rate:", Application::targetFrameRate},
               {"Internet Reachability:", Application::Network()},
               {"Background Loading Priority:", "Unknown"},
               {"Is Playing:", true},
               {"Splash Screen Is Finished:", true},
               {"Run In Background:", Application::runInBackground},
               {"Install Name:", installer},
               {"Install Mode:", Application::IsDevelopmentBuild() ? "DeveloperBuild"
                                 : installer.empty()               ? "Unknown"
                                                                   : "Store"},
               {"Sandbox Type:", "Unknown"},
               {"Is Mobile Platform:", IsMobile()},
               {"Is Console Platform:", Application::Platform() == Platform::Switch},
               {"Is Editor:", Application::IsEditor()},
               {"Is Focused:", DebugerManager::Instance()->IsFocused()}});
}

void ScreenInformationWindow::OnDrawScrollableWindow() {
    // The mode is an index into refreshRates. The lookup uses at, so an index past the end, or an
    // empty list, throws instead of reading beyond it; a negative mode becomes a huge index and
    // throws as well.
    const auto mode = static_cast<std::size_t>(Java::phone->refreshMode);
    // The orientation is judged by shape alone, so just two names can appear: 2400 x 1080 is
    // "LandscapeLeft" and 1080 x 2400 is "Portrait". A square screen counts as wide.
    const bool isWide = Screen::Width() >= Screen::Height();
    // Full screen and the cursor follow from the kind of platform and are not asked of the window.
    // The lengths go through LengthText, so width and height stand in pixels, inches and
    // centimetres at once.
    DrawItems("Screen Information",
              {{"Current Resolution", GetResolutionString(Java::phone->refreshRates.at(mode))},
               {"Screen Width", LengthText(Screen::Width())},
               {"Screen Height", LengthText(Screen::Height())},
               {"Screen DPI", Format("{0:F2}", Screen::Density())},
               {"Screen Orientation", isWide ? "LandscapeLeft" : "Portrait"},
               {"Is Full Screen", IsMobile()},
               {"Sleep Timeout", GetSleepTimeoutDescription(Screen::sleepTimeout)},
               {"Cursor Visible", !IsMobile()},
               {"Cursor Lock State", "None"},
               {"Auto Landscape Left", false},
               {"Auto Landscape Right", false},
               {"Auto Portrait", false},
               {"Auto Portrait Upside Down", false},
               {"Safe Area", Engine::ScreenPicture::Area()},
               {"Support Resolutions", GetResolutionsString()}});
}

void GraphicsInformationWindow::OnDrawScrollableWindow() {
    const auto& device = Engine::GraphicsFacts::Read();
    // Each step includes the ones below it: a level of 32 sets both flags, 31 sets only isNewer,
    // and a lower one sets neither.
    const bool isNewer = device.level >= 31, isNewest = device.level >= 32;
    // A level of 0 means that nothing is known of the graphics, and the type then reads "Unknown".
    // The support rows come in three steps: some need any level above 0, compute shaders and
    // multisampled textures need isNewer, and texture copies and cubemap arrays need isNewest. For
    // the shader level, 30 gives 3.5 while 31 and 32 both give 4.5. The two rows cast to int are
    // handed on as 0 or 1 and not as truth values.
    DrawItems("Graphics Information",
              {{"Device ID:", 0},
               {"Device Name:", device.name},
               {"Device Vendor ID:", 0},
               {"Device Vendor:", device.vendor},
               {"Device Type:", device.level ? "OpenGLES3" : "Unknown"},
               {"Device Version:", device.version},
               {"Memory Size:", Format("{0} MB", 0)},
               {"Multi Threaded:", false},
               {"Shader Level:", GetShaderLevelString(isNewer        ? 45
                                                      : device.level ? 35
                                                                     : 0)},
               {"NPOT Support:", device.level ? "Full" : "None"},
               {"Max Texture Size:", device.largestTexture},
               {"Supported Render Target Count:", device.renderTargets},
               {"Copy Texture Support:", isNewest ? "Basic, ToRenderTarget, FromRenderTarget" : "None"},
               {"Uses Reversed ZBuffer:", false},
               {"Max Cubemap Size:", device.largestCubeMap},
               {"Graphics UV Starts At Top:", false},
               {"Supports Sparse Textures:", false},
               {"Supports 3D Textures:", device.level > 0},
               {"Supports Shadows:", false},
               {"Supports Raw Shadow Depth Sampling:", false},
               {"Supports Render To Cubemap:", device.level > 0},
               {"Supports Compute Shader:", isNewer},
               {"Supports Instancing:", device.level > 0},
               {"Supports Image Effects:", device.level > 0},
               {"Supports 2D Array Textures:", device.level > 0},
               {"Supports Motion Vectors:", false},
               {"Supports Cubemap Array Textures:", isNewest},
               {"Supports 3D Render Textures:", device.level > 0},
               {"Supports Texture Wrap Mirror Once", static_cast<int>(device.mirrorsOnce)},
               {"Supports GPU Fence", device.level > 0},
               {"Supports Async Compute", false},
               {"Supports Multisampled Textures", static_cast<int>(isNewer)}});
}

void QualityInformationWindow::OnDrawScrollableWindow() {
    // The one level serves both the text row and the grid, so the name is the same in both. The
    // row reads levels[0], so the list must not be empty.
    const std::vector<std::string> levels{"Standard"};
    Gui::Heading("Quality Level");
    {
        // The box lasts as long as this block, which ends before the tables below, so they are
        // drawn outside it.
        Gui::Box box;
        DrawItem({"Current Quality Level:", levels[0]});
        // The mark lives in the page object and so outlasts the frame, unlike the rest of what is
        // drawn here.
        Gui::Toggle("Apply expensive changes on quality level change.", m_ApplyExpensiveChanges);
        Gui::SelectionGrid(levels, 0, 3);  // There is nothing to change to.
    }
    // The values of this table and the two after it are constants, so the tables look the same on
    // each device. The literals keep the type of what they describe: counts are whole numbers,
    // factors and distances are floats.
    DrawItems("Rendering Information", {{"Active Color Space:", "Gamma"},
                                        {"Desired Color Space:", "Gamma"},
                                        {"Max Queued Frames:", 0},
                                        {"Pixel Light Count:", 0},
                                        {"Master Texture Limit:", 0},
                                        {"Anisotropic Filtering:", "Disable"},
                                        {"Anti Aliasing:", 0},
                                        {"Realtime Reflection Probes:", false},
                                        {"Billboards Face Camera Position:", false},
                                        {"Resolution Scaling Fixed DPI Factor:", 1.0f}});
    // The split for four cascades is a vector, as three borders part four ranges, while two ranges
    // need a single number.
    DrawItems("Shadows Information", {{"Shadow Resolution:", "Unknown"},
                                      {"Shadow Quality:", "Disable"},
                                      {"Shadow Projection:", "Unknown"},
                                      {"Shadow Distance:", 0.0f},
                                      {"Shadowmask Mode:", "Unknown"},
                                      {"Shadow Near Plane Offset:", 0.0f},
                                      {"Shadow Cascades:", 0},
                                      {"Shadow Cascade 2 Split:", 0.0f},
                                      {"Shadow Cascade 4 Split:", Engine::Vector3{}}});
    // The upload rows go through Format to carry their unit, so they read "0 ms" and "0 MB" and
    // not a bare 0.
    DrawItems("Other Information", {{"Blend Weights:", "Unknown"},
                                    {"VSync Count:", 0},
                                    {"LOD Bias:", 0.0f},
                                    {"Maximum LOD Level:", 0},
                                    {"Particle Raycast Budget:", 0},
                                    {"Async Upload Time Slice:", Format("{0} ms", 0)},
                                    {"Async Upload Buffer Size:", Format("{0} MB", 0)},
                                    {"Soft Particles:", false},
                                    {"Soft Vegetation:", false}});
}

}  // namespace DAvevorizi
