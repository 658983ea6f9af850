/*
 * Makes a self-signed authority in memory and signs server certificates with its key. The
 * constructor prepares the signer and keeps its certificate as PEM; Issue then makes a fresh key,
 * drafts a certificate, names the authority as its issuer, lists the hosts and signs. Signing
 * follows all other changes in both, because the signature covers them.
 */
#include "tools/http_server/certificate_authority.h"

#include <arpa/inet.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <atomic>
#include <random>

#include "engine/base/error.h"
#include "engine/base/text.h"

namespace Tools {
namespace {

struct Free {
    void operator()(EVP_PKEY* key) const { EVP_PKEY_free(key); }
    void operator()(X509* certificate) const { X509_free(certificate); }
    void operator()(BIO* text) const { BIO_free(text); }
};
using Key = std::unique_ptr<EVP_PKEY, Free>;
using Page = std::unique_ptr<X509, Free>;

// write fills a memory BIO and returns 1 on success, as OpenSSL's PEM writers do. The BIO owns the
// bytes, so they are copied into the string before it goes.
std::string Pem(auto write) {
    std::unique_ptr<BIO, Free> text(BIO_new(BIO_s_mem()));
    if (write(text.get()) != 1) throw Engine::Error("can't write a certificate");
    char* bytes = nullptr;
    long length = BIO_get_mem_data(text.get(), &bytes);
    return {bytes, static_cast<std::size_t>(length)};
}
std::string Pem(X509& certificate) {
    return Pem([&](BIO* text) { return PEM_write_bio_X509(text, &certificate); });
}

// X509_add_ext stores a copy, so the extension made here is also freed here.
void Extend(X509& certificate, int kind, const std::string& value) {
    X509_EXTENSION* extension = X509V3_EXT_conf_nid(nullptr, nullptr, kind, value.c_str());
    if (!extension) throw Engine::Error("can't put \"" + value + "\" into a certificate");
    X509_add_ext(&certificate, extension, -1);
    X509_EXTENSION_free(extension);
}

// Valid from yesterday for a year.
Page Draft(const std::string& name, EVP_PKEY& key) {
    // Shared by all drafts and counted up atomically, so certificates made on several threads of
    // one run get different serials.
    static std::atomic<long> serial = time(nullptr);
    constexpr long day = 24 * 60 * 60;
    Page page(X509_new());
    X509_set_version(page.get(), X509_VERSION_3);
    ASN1_INTEGER_set(X509_get_serialNumber(page.get()), ++serial);
    X509_gmtime_adj(X509_getm_notBefore(page.get()), -day);
    X509_gmtime_adj(X509_getm_notAfter(page.get()), 365 * day);
    X509_NAME_add_entry_by_txt(X509_get_subject_name(page.get()), "CN", MBSTRING_UTF8,
                               reinterpret_cast<const unsigned char*>(name.c_str()), -1, -1, 0);
    X509_set_pubkey(page.get(), &key);
    return page;
}

std::string AlternativeName(const std::string& host) {
    in6_addr room;
    bool isAddress =
        inet_pton(AF_INET, host.c_str(), &room) == 1 || inet_pton(AF_INET6, host.c_str(), &room) == 1;
    return (isAddress ? "IP:" : "DNS:") + host;
}

}  // namespace

struct CertificateAuthority::Signer {
    // Has to stand before page, whose initializer already uses the key.
    Key key{EVP_EC_gen("P-256")};
    // A client that trusts several authorities tells them apart by name.
    Page page = Draft("Local test authority " + std::to_string(std::random_device()()), *key);
};

CertificateAuthority::CertificateAuthority() : signer_(std::make_unique<Signer>()) {
    X509& page = *signer_->page;
    // Issuer and subject are the same, which makes this the root of the chain.
    X509_set_issuer_name(&page, X509_get_subject_name(&page));
    Extend(page, NID_basic_constraints, "critical,CA:TRUE");
    Extend(page, NID_key_usage, "critical,keyCertSign");
    X509_sign(&page, signer_->key.get(), EVP_sha256());
    own_ = Pem(page);
}

CertificateAuthority::~CertificateAuthority() = default;

Certificate CertificateAuthority::Issue(const std::vector<std::string>& hosts) const {
    Key key(EVP_EC_gen("P-256"));
    // The first host becomes the common name; an empty list throws here.
    Page page = Draft(hosts.at(0), *key);
    X509_set_issuer_name(page.get(), X509_get_subject_name(signer_->page.get()));
    std::vector<std::string> names;
    for (const auto& host : hosts) names.push_back(AlternativeName(host));
    Extend(*page, NID_subject_alt_name, Engine::Join(names, ","));
    X509_sign(page.get(), signer_->key.get(), EVP_sha256());
    return {Pem(*page), Pem([&](BIO* text) {
                return PEM_write_bio_PrivateKey(text, key.get(), nullptr, nullptr, 0, nullptr, nullptr);
            })};
}

}  // namespace Tools
