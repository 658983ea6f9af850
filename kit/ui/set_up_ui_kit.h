#pragma once

namespace BKPublic::UI {

// Makes the kit's controls known to templates, and shows the messages of the floors below as toasts.
void SetUpUiKit();

}  // namespace BKPublic::UI
