#pragma once

#include <atomic>
#include <concepts>
#include <cstddef>
#include <utility>

#include "engine/base/error.h"

namespace Engine {

// Base of everything that lives until its owner destroys it while others still refer to it: scene objects,
// components, assets. The others hold a Ref, which reads as empty from then on.
class Object {
public:
    Object() : anchor_(new Anchor{this}) {}
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    // How many Refs hold this object. An asset that nobody holds may be unloaded.
    std::size_t ReferenceCount() const {
        return anchor_->holders.load(std::memory_order_relaxed) - 1 - anchor_->watchers;
    }

    // The owner calls this before it deletes, so that no reference shows a half destroyed object.
    void EmptyReferences() { anchor_->object = nullptr; }

private:
    struct Anchor {
        Object* object;
        std::atomic<std::size_t> holders = 1;
        std::size_t watchers = 0;  // Those holders that are a WeakRef.

        void Hold() { holders.fetch_add(1, std::memory_order_relaxed); }
        void Release() {
            if (holders.fetch_sub(1, std::memory_order_acq_rel) == 1) delete this;
        }
    };

    template <class T>
    friend class Ref;
    template <class T>
    friend class WeakRef;

    Anchor* anchor_;
};

// A checked reference. It is empty when nothing was assigned or when the object was destroyed since; using it
// then throws a NullReferenceError. T may also be an interface that the object implements.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) {
        if (!object) return;
        pointer_ = object;
        if constexpr (std::derived_from<T, Object>)
            anchor_ = static_cast<const Object*>(object)->anchor_;
        else
            anchor_ = dynamic_cast<const Object&>(*object).anchor_;
        anchor_->Hold();
    }
    Ref(T& object) : Ref(&object) {}

    Ref(const Ref& other) : pointer_(other.pointer_), anchor_(other.anchor_) {
        if (anchor_) anchor_->Hold();
    }
    Ref(Ref&& other) noexcept
        : pointer_(std::exchange(other.pointer_, nullptr)), anchor_(std::exchange(other.anchor_, nullptr)) {}
    template <class U>
        requires(!std::same_as<T, U> && std::convertible_to<U*, T*>)
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}

    Ref& operator=(Ref other) noexcept {
        std::swap(pointer_, other.pointer_);
        std::swap(anchor_, other.anchor_);
        return *this;
    }
    ~Ref() {
        if (anchor_) anchor_->Release();
    }

    T* Get() const { return anchor_ && anchor_->object ? pointer_ : nullptr; }
    T& operator*() const {
        if (T* object = Get()) return *object;
        throw NullReferenceError();
    }
    T* operator->() const { return &**this; }
    explicit operator bool() const { return Get() != nullptr; }

    // Empty for an object of another class.
    template <class U>
    Ref<U> As() const {
        return Ref<U>(dynamic_cast<U*>(Get()));
    }

private:
    template <class U>
    friend class WeakRef;

    T* pointer_ = nullptr;
    Object::Anchor* anchor_ = nullptr;
};

// Remembers an object without counting as one who holds it.
template <class T>
class WeakRef {
public:
    WeakRef() = default;
    WeakRef(const Ref<T>& ref) : ref_(ref) {
        if (ref_.anchor_) ++ref_.anchor_->watchers;
    }
    WeakRef(const WeakRef& other) : WeakRef(other.ref_) {}
    WeakRef& operator=(WeakRef other) noexcept {
        std::swap(ref_, other.ref_);
        return *this;
    }
    ~WeakRef() {
        if (ref_.anchor_) --ref_.anchor_->watchers;
    }
    const Ref<T>& Get() const { return ref_; }

private:
    Ref<T> ref_;
};

// Two references are equal when they show the same living object, or none both.
template <class T, class U>
bool operator==(const Ref<T>& a, const Ref<U>& b) {
    return a.Get() == b.Get();
}
template <class T>
bool operator==(const Ref<T>& a, std::nullptr_t) {
    return !a;
}

}  // namespace Engine
