#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/object.h"
#include "engine/base/type_name.h"

namespace Engine {

// Data that scenes and scripts use and nobody owns alone: pictures, sounds, texts, templates. An asset lives
// until it is unloaded, or until unreferenced assets are released while nobody holds it.
class Asset : public Object {
public:
    std::string name;

    template <class T, class... Args>
    static Ref<T> Make(Args&&... args) {
        auto asset = std::make_unique<T>(std::forward<Args>(args)...);
        asset->className_ = TypeName<T>();
        asset->size_ = sizeof(T);
        Ref<T> made = *asset;
        Keep(std::move(asset));
        return made;
    }

    // From now on it lives as long as somebody holds it, and goes at the end of a frame.
    void LiveWhileHeld();
    static void ReleaseNoLongerHeld();  // The frame calls this.

    // References to it read as empty from now on.
    void Unload();

    static std::size_t ReleaseUnreferenced();  // Tells how many went.

    static const std::vector<std::unique_ptr<Asset>>& All();
    std::string_view ClassName() const { return className_; }
    // In bytes, with what the graphics device holds of it.
    std::size_t Memory() const { return size_ + DataSize(); }

protected:
    virtual std::size_t DataSize() const { return 0; }  // Beside the object itself.

private:
    static void Keep(std::unique_ptr<Asset> asset);
    std::size_t slot_ = 0, size_ = 0;
    std::string_view className_;
};

}  // namespace Engine
