#include "kit/report/players/report_panel.h"

namespace SetUp {

void kit_report() { Engine::ComponentClass::Register<BKPublic::Report::ReportPanel>(); }

}  // namespace SetUp
