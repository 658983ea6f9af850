#pragma once

namespace Java {

// Puts the stand-ins for the phone's and the maker's device classes into the bridge. They answer as the
// settings group "device" says, on the folders that play the phone's storage and the app package.
void RegisterDeviceClasses();

}  // namespace Java
