#include "editor/panels/board/transport_setting.h"

namespace LevelEditor {

void TransportSetting::Reset() {}
void TransportSetting::SetTransport(Side /*side*/, Engine::Color /*color*/) {}

}  // namespace LevelEditor
