#pragma once

#include <algorithm>
#include <deque>
#include <map>
#include <memory>
#include <mutex>

#include "engine/base/delegate.h"
#include "engine/base/log.h"
#include "engine/base/text.h"

namespace DAvevorizi {

enum class EventPoolMode {
    Default = 0,
    AllowNoHandler = 1,
    AllowMultiHandler = 2,
    AllowDuplicateHandler = 4
};

constexpr EventPoolMode operator|(EventPoolMode a, EventPoolMode b) {
    return static_cast<EventPoolMode>(static_cast<int>(a) | static_cast<int>(b));
}

class GameEventArgs {
public:
    virtual ~GameEventArgs() = default;
    virtual int Id() const = 0;  // The kind of event.
};

// Events that wait for the next Update, and their handlers by the events' id. Any thread may dispatch; the
// handlers run on the one that updates.
template <class T>
class EventPool {
public:
    using Sender = Engine::Ref<Engine::Object>;
    using Handler = Engine::Delegate<void(const Sender&, T&), struct EventHandlerName>;

    explicit EventPool(EventPoolMode mode) : m_EventPoolMode(mode) {}

    int Count() const {
        std::lock_guard guard(m_lock);
        return static_cast<int>(m_Events.size());
    }

    // Also handles what the handlers dispatch meanwhile.
    void Update(float /*elapseSeconds*/, float /*realElapseSeconds*/) {
        while (auto event = TakeFirst()) Handle(event->sender, *event->args);
    }
    void Shutdown() {
        Clear();
        m_EventHandlers.clear();
        m_DefaultHandler = nullptr;
    }
    void Clear() {
        std::lock_guard guard(m_lock);
        m_Events.clear();
    }

    bool Check(int id, const Handler& handler) const {
        WarnIfMissing(handler);
        auto found = m_EventHandlers.find(id);
        return found != m_EventHandlers.end() &&
               std::ranges::any_of(found->second.List(),
                                   [&](const auto& entry) { return Handler(entry) == handler; });
    }
    void AddEventListener(int id, const Handler& handler) {
        WarnIfMissing(handler);
        Handler& handlers = m_EventHandlers[id];
        if (handlers && !Allows(EventPoolMode::AllowMultiHandler))
            return Warn("Event '{0}' not allow multi handler.", id);
        if (handlers && !Allows(EventPoolMode::AllowDuplicateHandler) && Check(id, handler))
            return Warn("Event '{0}' not allow duplicate handler.", id);
        handlers += handler;
    }
    void RemoveEventListener(int id, const Handler& handler) {
        WarnIfMissing(handler);
        if (auto found = m_EventHandlers.find(id); found != m_EventHandlers.end()) found->second -= handler;
    }
    void SetDefaultHandler(const Handler& handler) { m_DefaultHandler = handler; }

    void DispatchEvent(const Sender& sender, std::shared_ptr<T> e) {
        std::lock_guard guard(m_lock);
        m_Events.push_back({sender, std::move(e)});
    }
    void DispatchEventNow(const Sender& sender, std::shared_ptr<T> e) { Handle(sender, *e); }

private:
    struct Event {
        Sender sender;
        std::shared_ptr<T> args;
    };

    std::optional<Event> TakeFirst() {
        std::lock_guard guard(m_lock);
        if (m_Events.empty()) return std::nullopt;
        Event first = std::move(m_Events.front());
        m_Events.pop_front();
        return first;
    }
    void Handle(const Sender& sender, T& e) {
        auto found = m_EventHandlers.find(e.Id());
        Handler handler = found != m_EventHandlers.end() && found->second ? found->second : m_DefaultHandler;
        if (handler)
            handler(sender, e);
        else if (!Allows(EventPoolMode::AllowNoHandler))
            Warn("Event '{0}' not allow no handler.", e.Id());
    }

    bool Allows(EventPoolMode mode) const {
        return static_cast<int>(m_EventPoolMode) & static_cast<int>(mode);
    }
    static void Warn(const char* text, int id) { Engine::Log::Warning(Engine::Format(text, id)); }
    static void WarnIfMissing(const Handler& handler) {
        if (!handler) Engine::Log::Warning("Event handler is invalid.");
    }

    std::map<int, Handler> m_EventHandlers;
    std::deque<Event> m_Events;
    mutable std::mutex m_lock;
    const EventPoolMode m_EventPoolMode;
    Handler m_DefaultHandler;
};

}  // namespace DAvevorizi
