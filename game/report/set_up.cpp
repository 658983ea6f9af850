#include "game/report/report_manager.h"

namespace SetUp {

void game_report() { Engine::ComponentClass::Register<ReportManager>(); }

}  // namespace SetUp
