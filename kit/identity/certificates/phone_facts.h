#pragma once

#include "kit/identity/certificates/certificate_messages.h"

namespace BKPublic::Cert {

void AddPhoneFacts(C2GS::InstallCer& request);  // The model and the identifiers of this phone.

// Phones without an identifier are strangers to each other.
bool IsThisPhone(const std::string& deviceId);

// Some phones keep their hardware address to themselves and tell the same one as all others. Empty for that.
std::string RealMac(const std::string& mac);

}  // namespace BKPublic::Cert
