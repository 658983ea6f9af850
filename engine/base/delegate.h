#pragma once

#include <concepts>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/object.h"

namespace Engine {

// What delegates of all types have in common: functions that run in order. The list itself never changes, so
// a call is safe from what its functions do to the delegate.
class DelegateList {
public:
    class Entry {
    public:
        virtual ~Entry() = default;
        virtual bool Equals(const Entry& other) const { return this == &other; }
        virtual bool Alive() const { return true; }
    };
    using Entries = std::vector<std::shared_ptr<const Entry>>;

    DelegateList() = default;
    explicit DelegateList(std::shared_ptr<const Entry> entry);

    explicit operator bool() const { return entries_ != nullptr; }
    const Entries& List() const;

    DelegateList& operator+=(const DelegateList& other);
    DelegateList& operator-=(
        const DelegateList& other);  // Takes out the last occurrence of the other's functions.
    bool operator==(const DelegateList& other) const;

protected:
    void Hold(const Entry* entry);  // Takes it over.
    [[noreturn]] static void RefuseEmpty();

    std::shared_ptr<const Entries> entries_;
};

template <class Signature, class Name = void>
class Delegate;

// A callback that is handed in and kept: it may be empty, hold several functions that run in order, and be
// compared by target and method. `Name` tells apart callback types that share a signature:
//
//     using PanelClosed = Delegate<void(int), struct PanelClosedName>;
//     board.onClosed = PanelClosed(this, &Shop::OnBoardClosed);
//     board.onClosed += [](int result) { ... };
template <class R, class... Args, class Name>
class Delegate<R(Args...), Name> : public DelegateList {
public:
    // One function of the list. Other layers add their own kinds, a script function for example.
    class Entry : public DelegateList::Entry {
    public:
        virtual R Call(Args... args) const = 0;
    };

    Delegate() = default;
    Delegate(std::nullptr_t) {}
    // Their functions must be of this type.
    explicit Delegate(DelegateList list) : DelegateList(std::move(list)) {}
    explicit Delegate(std::shared_ptr<const DelegateList::Entry> entry) : DelegateList(std::move(entry)) {}

    // A callback of another type counts as one function; an empty one stays empty.
    template <class F>
        requires(std::is_invocable_r_v<R, F&, Args...> && !std::same_as<std::remove_cvref_t<F>, Delegate>)
    Delegate(F function) {
        if constexpr (std::derived_from<F, DelegateList>)
            if (!function) return;
        Hold(new FunctionEntry<F>(std::move(function)));
    }

    // A method of an engine object falls silent when the object is destroyed. Any other target must outlive
    // the delegate, or be handed in as a shared pointer.
    template <class Target, class Method>
        requires std::is_member_function_pointer_v<Method>
    Delegate(Target target, Method method) {
        Hold(new MethodEntry<decltype(Keep(target)), Method>(Keep(target), method));
    }

    Delegate& operator+=(const Delegate& other) {
        DelegateList::operator+=(other);
        return *this;
    }
    Delegate& operator-=(const Delegate& other) {
        DelegateList::operator-=(other);
        return *this;
    }
    bool operator==(const Delegate& other) const { return DelegateList::operator==(other); }

    // Runs every function and gives the last one's result. What a function adds or removes counts from the
    // next call on. An empty delegate throws.
    R operator()(Args... args) const {
        if (!entries_) RefuseEmpty();
        auto entries = entries_;
        if constexpr (std::is_void_v<R>) {
            for (const auto& entry : *entries)
                if (entry->Alive()) static_cast<const Entry&>(*entry).Call(args...);
        } else {
            R result{};
            for (const auto& entry : *entries)
                if (entry->Alive()) result = static_cast<const Entry&>(*entry).Call(args...);
            return result;
        }
    }

private:
    template <class F>
    class FunctionEntry final : public Entry {
    public:
        explicit FunctionEntry(F function) : function_(std::move(function)) {}
        R Call(Args... args) const override { return static_cast<R>(function_(std::forward<Args>(args)...)); }
        bool Equals(const DelegateList::Entry& other) const override {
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
        bool Equals(const DelegateList::Entry& other) const override {
            auto* same = dynamic_cast<const MethodEntry*>(&other);
            return same && same->target_ == target_ && same->method_ == method_;
        }
        bool Alive() const override { return static_cast<bool>(target_); }

    private:
        Target target_;
        Method method_;
    };

    template <class T>
    static auto Keep(T* target) {
        if constexpr (std::derived_from<T, Object>)
            return Ref<T>(target);
        else
            return target;
    }
    template <class Holder>
    static Holder Keep(Holder target) {
        return target;
    }
};

// A public member to which others add and remove their callbacks. Calling it without any does nothing.
template <class... Args>
class Event {
public:
    using Handler = Delegate<void(Args...), Event>;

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
