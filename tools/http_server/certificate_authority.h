#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Tools {

struct Certificate {
    std::string certificate, key;  // PEM
};

// Signs certificates for local servers. A client trusts them once it is given the authority's own.
class CertificateAuthority {
public:
    CertificateAuthority();
    ~CertificateAuthority();

    const std::string& Own() const { return own_; }  // PEM
    Certificate Issue(const std::string& hostName) const { return Issue(std::vector{hostName}); }
    Certificate Issue(const std::vector<std::string>& hosts) const;  // Names and IP addresses.

private:
    struct Signer;
    std::unique_ptr<Signer> signer_;
    std::string own_;
};

}  // namespace Tools
