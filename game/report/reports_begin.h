#pragma once

namespace DAvevorizi {

// Once the scripts answer: what no collector took before is sent, and what none takes now will be kept. Old
// logs are deleted.
void BeginReports();

}  // namespace DAvevorizi
