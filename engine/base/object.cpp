/*
 * Ends an object, while its anchor stays until the last Ref goes.
 */
#include "engine/base/object.h"

namespace Engine {

Object::~Object() {
    EmptyReferences();
    anchor_->Release();
}

}  // namespace Engine
