#pragma once

namespace Engine {

// Makes the widgets known to templates.
void RegisterUiComponents();

}  // namespace Engine
