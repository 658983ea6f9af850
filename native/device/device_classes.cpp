#include "native/device/device_classes.h"

namespace Java {

void RegisterActivity();
void RegisterAssetReader();
void RegisterDeviceState();
void RegisterGallery();
void RegisterKeychain();
void RegisterNativeHelp();
void RegisterPermissions();
void RegisterSystemUtil();
void RegisterTools();

void RegisterDeviceClasses() {
    RegisterActivity();
    RegisterAssetReader();
    RegisterDeviceState();
    RegisterGallery();
    RegisterKeychain();
    RegisterNativeHelp();
    RegisterPermissions();
    RegisterSystemUtil();
    RegisterTools();
}

}  // namespace Java
