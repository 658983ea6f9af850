/*
 * Answers from the settings instead of a real phone, either at once or through the main thread's
 * queue.
 */
#include "engine/device/advertising_id.h"

#include "engine/base/main_thread.h"
#include "engine/base/settings.h"

namespace Engine {
namespace {

struct Advertising {
    bool refused = false, late = true;  // A late answer comes in the next frame.
    std::string id, error = "the phone has none";
    void Fields(auto& io) {
        io("refused", refused);
        io("late", late);
        io("id", id);
        io("error", error);
    }
};
const SettingsGroup<Advertising> advertising("device.advertising", Gaps::Allowed);

}  // namespace

bool RequestAdvertisingId(const AdvertisingIdAnswer& answer) {
    if (advertising->refused) return false;
    // Copies the answer, as the caller's reference may be gone by the next frame. The settings are
    // read only when it is told, so a change in between counts.
    auto tell = [=] {
        const Advertising& told = *advertising;
        answer(told.id, !told.id.empty(), told.id.empty() ? told.error : "");
    };
    if (advertising->late)
        MainThread::Post(tell);
    else
        tell();
    return true;
}

}  // namespace Engine
