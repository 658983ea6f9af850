#pragma once

// The phone's notifications: reminders at a time that the game tells, and the service that wakes players from
// outside. Reminders lie at the top of the storage. They are shown while the game runs, or at its next start
// after their time.
namespace Notifications {

void Register();

}  // namespace Notifications
