#pragma once

#include "kit/identity/certificates/certificate_messages.h"

namespace BKPublic::Cert {

void AddPhoneFacts(C2GS::InstallCer& request);  // The model and the identifiers of this phone.

// Some phones keep their hardware address to themselves and tell the same one as all others. Empty for that.
std::string RealMac(const std::string& mac);

}  // namespace BKPublic::Cert
