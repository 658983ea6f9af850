/*
 * Gathers the registration functions of the device classes behind a single call. They are declared
 * here and in no header, so name and namespace must match the definitions. A new one needs both a
 * declaration and a call in RegisterDeviceClasses.
 */
#include "native/device/device_classes.h"

namespace Java {

void RegisterActivity();
void RegisterAssetReader();
void RegisterDeviceState();
void RegisterGallery();
void RegisterAppLinks();
void RegisterGameBoard();
void RegisterGameService();
void RegisterKeychain();
void RegisterNativeHelp();
void RegisterPermissions();
void RegisterPlatformApp();
void RegisterShareSheet();
void RegisterSystemUtil();
void RegisterTools();

void RegisterDeviceClasses() {
    RegisterActivity();
    RegisterAssetReader();
    RegisterDeviceState();
    RegisterGallery();
    RegisterAppLinks();
    RegisterGameBoard();
    RegisterGameService();
    RegisterKeychain();
    RegisterNativeHelp();
    RegisterPermissions();
    RegisterPlatformApp();
    RegisterShareSheet();
    RegisterSystemUtil();
    RegisterTools();
}

}  // namespace Java
