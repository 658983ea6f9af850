#pragma once

#include "bindings/modules.h"
#include "frame/base/mono_singleton.h"
#include "frame/base/singleton.h"
#include "kit/foundation/singleton.h"

// The bases of managers, through which scripts reach the one instance: `DAvevorizi.GameManager.Instance`.
namespace Bindings {

template <class T>
void BindKitSingleton(const Lua::Module& module, const char* name) {
    using Base = BKPublic::Singleton<T>;
    module.Class<Base>(name)
        .template Method<&Base::CreateInstance>("CreateInstance")
        .template Method<&Base::DestroyInstance>("DestroyInstance")
        .template Method<&Base::Instance>("GetInstance")
        .template Method<&Base::HasInstance>("HasInstance")
        .template Method<&Base::Init>("Init")
        .template Method<&Base::UnInit>("UnInit")
        .template Variable<&Base::Instance>("Instance");
}

template <class T>
void BindSingleton(const Lua::Module& module, const char* name) {
    using Base = DAvevorizi::Singleton<T>;
    module.Class<Base>(name)
        .New()
        .template Method<&Base::DestroyInstance>("DestroyInstance")
        .template Method<&Base::Init>("Init")
        .template Method<&Base::Destroy>("Destroy")
        .template Variable<&Base::Instance>("Instance");
}

template <class T>
void BindMonoSingleton(const Lua::Module& module, const char* name) {
    using Base = DAvevorizi::MonoSingleton<T>;
    module.Class<Base, Engine::Component>(name).template Variable<&Base::Instance>("Instance");
}

}  // namespace Bindings
