#pragma once

#include <algorithm>
#include <concepts>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/object.h"

namespace Engine {

template <class Signature, class Name = void>
class Delegate;

// A callback that is handed in and kept: it may be empty, hold several functions that run in order, and be
// compared by target and method. `Name` tells apart callback types that share a signature:
//
//     using PanelClosed = Delegate<void(int), struct PanelClosedName>;
//     board.onClosed = PanelClosed(this, &Shop::OnBoardClosed);
//     board.onClosed += [](int result) { ... };
template <class R, class... Args, class Name>
class Delegate<R(Args...), Name> {
public:
    // One function of the list. Other layers add their own kinds, a script function for example.
    class Entry {
    public:
        virtual ~Entry() = default;
        virtual R Call(Args... args) const = 0;
        virtual bool Equals(const Entry& other) const { return this == &other; }
        virtual bool Alive() const { return true; }
    };
    using Entries = std::vector<std::shared_ptr<const Entry>>;

    Delegate() = default;
    Delegate(std::nullptr_t) {}
    explicit Delegate(std::shared_ptr<const Entry> entry)
        : entries_(std::make_shared<const Entries>(1, std::move(entry))) {}

    template <class F>
        requires(std::is_invocable_r_v<R, F&, Args...> && !std::same_as<std::remove_cvref_t<F>, Delegate>)
    Delegate(F function)
        : Delegate(std::shared_ptr<const Entry>(std::make_shared<FunctionEntry<F>>(std::move(function)))) {}

    // A method of an engine object falls silent when the object is destroyed. Any other target must outlive
    // the delegate, or be handed in as a shared pointer.
    template <class Target, class Method>
        requires std::is_member_function_pointer_v<Method>
    Delegate(Target target, Method method)
        : Delegate(std::shared_ptr<const Entry>(
              std::make_shared<MethodEntry<decltype(Hold(target)), Method>>(Hold(target), method))) {}

    explicit operator bool() const { return entries_ != nullptr; }

    // Runs every function and gives the last one's result. What a function adds or removes counts from the
    // next call on. An empty delegate throws.
    R operator()(Args... args) const {
        if (!entries_) throw NullReferenceError("the callback is empty");
        auto entries = entries_;
        if constexpr (std::is_void_v<R>) {
            for (const auto& entry : *entries)
                if (entry->Alive()) entry->Call(args...);
        } else {
            R result{};
            for (const auto& entry : *entries)
                if (entry->Alive()) result = entry->Call(args...);
            return result;
        }
    }

    Delegate& operator+=(const Delegate& other) {
        if (!other.entries_) return *this;
        if (!entries_) return *this = other;
        auto joined = std::make_shared<Entries>(*entries_);
        joined->insert(joined->end(), other.entries_->begin(), other.entries_->end());
        entries_ = std::move(joined);
        return *this;
    }

    // Takes out the last occurrence of the other's functions.
    Delegate& operator-=(const Delegate& other) {
        if (!entries_ || !other.entries_) return *this;
        auto found = std::find_end(entries_->begin(), entries_->end(), other.entries_->begin(),
                                   other.entries_->end(), SameEntry);
        if (found == entries_->end()) return *this;
        Entries rest(entries_->begin(), found);
        rest.insert(rest.end(), found + other.entries_->size(), entries_->end());
        entries_ = rest.empty() ? nullptr : std::make_shared<const Entries>(std::move(rest));
        return *this;
    }

    bool operator==(const Delegate& other) const {
        if (!entries_ || !other.entries_) return entries_ == other.entries_;
        return std::equal(entries_->begin(), entries_->end(), other.entries_->begin(), other.entries_->end(),
                          SameEntry);
    }

    const Entries& List() const {
        static const Entries none;
        return entries_ ? *entries_ : none;
    }

private:
    template <class F>
    class FunctionEntry final : public Entry {
    public:
        explicit FunctionEntry(F function) : function_(std::move(function)) {}
        R Call(Args... args) const override { return static_cast<R>(function_(std::forward<Args>(args)...)); }
        bool Equals(const Entry& other) const override {
            if constexpr (std::is_pointer_v<F>) {
                auto* same = dynamic_cast<const FunctionEntry*>(&other);
                return same && same->function_ == function_;
            } else {
                return this == &other;
            }
        }

    private:
        mutable F function_;
    };

    template <class Target, class Method>
    class MethodEntry final : public Entry {
    public:
        MethodEntry(Target target, Method method) : target_(std::move(target)), method_(method) {}
        R Call(Args... args) const override {
            return static_cast<R>(((*target_).*method_)(std::forward<Args>(args)...));
        }
        bool Equals(const Entry& other) const override {
            auto* same = dynamic_cast<const MethodEntry*>(&other);
            return same && same->target_ == target_ && same->method_ == method_;
        }
        bool Alive() const override { return static_cast<bool>(target_); }

    private:
        Target target_;
        Method method_;
    };

    template <class T>
    static auto Hold(T* target) {
        if constexpr (std::derived_from<T, Object>)
            return Ref<T>(target);
        else
            return target;
    }
    template <class Holder>
    static Holder Hold(Holder target) {
        return target;
    }

    static bool SameEntry(const std::shared_ptr<const Entry>& a, const std::shared_ptr<const Entry>& b) {
        return a->Equals(*b);
    }

    std::shared_ptr<const Entries> entries_;
};

// A public member to which others add and remove their callbacks. Calling it without any does nothing.
template <class... Args>
class Event {
public:
    using Handler = Delegate<void(Args...)>;

    void Add(const Handler& handler) { handlers_ += handler; }
    void Remove(const Handler& handler) { handlers_ -= handler; }
    void Clear() { handlers_ = nullptr; }
    bool Empty() const { return !handlers_; }
    void operator()(Args... args) const {
        if (handlers_) handlers_(args...);
    }

private:
    Handler handlers_;
};

}  // namespace Engine
