/*
 * Wraps an OpenSSL key and does its reading, writing, enciphering and signing. Each way of making
 * a key ends in a shared Body, so copies of an RsaKey use the same key. The table of parts drives
 * both directions of the XML form. Library calls go through Check, which turns a failure into an
 * exception, and the owning pointers free their objects when that happens.
 */
#include "kit/foundation/ciphers/rsa_key.h"

#include <openssl/core_names.h>
#include <openssl/decoder.h>
#include <openssl/err.h>
#include <openssl/evp.h>
#include <openssl/param_build.h>
#include <openssl/rsa.h>

#include <vector>

#include "engine/base/crypto.h"
#include "engine/base/error.h"

namespace BKPublic::Cryptography {
namespace {

// Makes a deleter out of a library function, so that each pointer type below frees its object in
// the matching way.
template <auto Free>
struct Freer {
    void operator()(auto* object) const { Free(object); }
};
using Key = std::unique_ptr<EVP_PKEY, Freer<EVP_PKEY_free>>;
using KeyContext = std::unique_ptr<EVP_PKEY_CTX, Freer<EVP_PKEY_CTX_free>>;
using DigestContext = std::unique_ptr<EVP_MD_CTX, Freer<EVP_MD_CTX_free>>;
using Number = std::unique_ptr<BIGNUM, Freer<BN_clear_free>>;

// Reports the oldest entry of OpenSSL's error queue and empties the rest, or a later failure would
// be explained by a stale entry.
void Check(bool done) {
    if (done) return;
    char reason[256];
    ERR_error_string_n(ERR_get_error(), reason, sizeof reason);
    ERR_clear_error();
    throw Engine::Error(reason);
}

const unsigned char* Bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

// The parts of a key as the XML form names them, the public ones first.
struct Part {
    const char *tag, *name;
};
// The order matters: PublicXml writes the first two entries, so no private part may move there.
constexpr Part parts[] = {{"Modulus", OSSL_PKEY_PARAM_RSA_N},
                          {"Exponent", OSSL_PKEY_PARAM_RSA_E},
                          {"P", OSSL_PKEY_PARAM_RSA_FACTOR1},
                          {"Q", OSSL_PKEY_PARAM_RSA_FACTOR2},
                          {"DP", OSSL_PKEY_PARAM_RSA_EXPONENT1},
                          {"DQ", OSSL_PKEY_PARAM_RSA_EXPONENT2},
                          {"InverseQ", OSSL_PKEY_PARAM_RSA_COEFFICIENT1},
                          {"D", OSSL_PKEY_PARAM_RSA_D}};

// Gives the decoded content of the first such element, or "" if it is missing. The brackets are
// part of the search, so "P" does not match inside "<DP>".
std::string Cut(const std::string& text, const std::string& tag) {
    auto start = text.find("<" + tag + ">"), end = text.find("</" + tag + ">");
    if (start == text.npos || end == text.npos || end < start) return "";
    start += tag.size() + 2;
    return Engine::FromBase64(text.substr(start, end - start));
}

const EVP_MD* Method(Digest digest) { return digest == Digest::Sha1 ? EVP_sha1() : EVP_sha256(); }

}  // namespace

// Keeps OpenSSL's types out of the header.
struct RsaKey::Body {
    Key key;

    // Enciphers or deciphers; the library has one pair of functions for each.
    std::string Run(int (*begin)(EVP_PKEY_CTX*),
                    int (*run)(EVP_PKEY_CTX*, unsigned char*, std::size_t*, const unsigned char*,
                               std::size_t),
                    std::string_view bytes) const {
        KeyContext context(EVP_PKEY_CTX_new(key.get(), nullptr));
        Check(begin(context.get()) > 0);
        Check(EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING) > 0);
        std::string result(static_cast<std::size_t>(EVP_PKEY_get_size(key.get())), '\0');
        // The length goes in as the room in the buffer and comes back as the bytes written, which
        // are fewer than the key's size after deciphering.
        std::size_t length = result.size();
        Check(run(context.get(), Bytes(result), &length, Bytes(bytes), bytes.size()) > 0);
        result.resize(length);
        return result;
    }
};

RsaKey RsaKey::Generate(int bits) {
    Key key(EVP_RSA_gen(static_cast<unsigned>(bits)));
    Check(key != nullptr);
    return RsaKey(std::make_shared<Body>(std::move(key)));
}

RsaKey RsaKey::FromXml(const std::string& text) {
    std::unique_ptr<OSSL_PARAM_BLD, Freer<OSSL_PARAM_BLD_free>> builder(OSSL_PARAM_BLD_new());
    // The builder keeps only pointers to the numbers, so they must live until
    // OSSL_PARAM_BLD_to_param has run. Growth of the vector moves the owners, not the numbers.
    std::vector<Number> numbers;
    for (auto [tag, name] : parts) {
        std::string bytes = Cut(text, tag);
        if (bytes.empty()) continue;
        numbers.emplace_back(
            BN_bin2bn(Bytes(std::string_view(bytes)), static_cast<int>(bytes.size()), nullptr));
        Check(OSSL_PARAM_BLD_push_BN(builder.get(), name, numbers.back().get()));
    }
    // A public key has two parts and a private one all eight; a count between them means that
    // parts are missing.
    if (numbers.size() != 2 && numbers.size() != std::size(parts))
        throw Engine::ArgumentError("this is no RSA key");
    std::unique_ptr<OSSL_PARAM, Freer<OSSL_PARAM_free>> values(OSSL_PARAM_BLD_to_param(builder.get()));
    KeyContext context(EVP_PKEY_CTX_new_from_name(nullptr, "RSA", nullptr));
    EVP_PKEY* key = nullptr;
    Check(EVP_PKEY_fromdata_init(context.get()) > 0);
    Check(EVP_PKEY_fromdata(context.get(), &key, EVP_PKEY_KEYPAIR, values.get()) > 0);
    return RsaKey(std::make_shared<Body>(Key(key)));
}

RsaKey RsaKey::FromPkcs1(const std::string& bytes) {
    EVP_PKEY* key = nullptr;
    // The input type is left open, so the decoder itself finds out whether it has PEM or DER. It
    // writes the result to key during OSSL_DECODER_from_data.
    std::unique_ptr<OSSL_DECODER_CTX, Freer<OSSL_DECODER_CTX_free>> decoder(OSSL_DECODER_CTX_new_for_pkey(
        &key, nullptr, nullptr, "RSA", OSSL_KEYMGMT_SELECT_PRIVATE_KEY, nullptr, nullptr));
    // The decoder moves the pointer and lowers the length as it reads, hence these local copies.
    const unsigned char* start = Bytes(std::string_view(bytes));
    std::size_t length = bytes.size();
    Check(OSSL_DECODER_from_data(decoder.get(), &start, &length));
    return RsaKey(std::make_shared<Body>(Key(key)));
}

std::string RsaKey::PublicXml() const { return Write(2); }
std::string RsaKey::PrivateXml() const { return Write(std::size(parts)); }

std::string RsaKey::Write(std::size_t count) const {
    std::string xml = "<RSAKeyValue>";
    for (std::size_t i = 0; i < count; ++i) {
        BIGNUM* number = nullptr;
        // Fails for a part the key does not have, so PrivateXml throws for a public key.
        Check(EVP_PKEY_get_bn_param(body_->key.get(), parts[i].name, &number));
        // The library allocated the number for us; the owner wipes and frees it, even if a later
        // step throws.
        Number owner(number);
        // Takes the shortest form without leading zeros: the exponent 65537 has 3 bytes and is
        // written as "AQAB".
        std::string bytes(static_cast<std::size_t>(BN_num_bytes(number)), '\0'), tag = parts[i].tag;
        BN_bn2bin(number, Bytes(bytes));
        xml += "<" + tag + ">" + Engine::ToBase64(bytes) + "</" + tag + ">";
    }
    return xml + "</RSAKeyValue>";
}

// The padding takes at least 11 bytes, so a key of 1024 bits (128 bytes) accepts at most 117 bytes
// at a time.
std::string RsaKey::Encrypt(std::string_view bytes) const {
    return body_->Run(EVP_PKEY_encrypt_init, EVP_PKEY_encrypt, bytes);
}

std::string RsaKey::Decrypt(std::string_view bytes) const {
    return body_->Run(EVP_PKEY_decrypt_init, EVP_PKEY_decrypt, bytes);
}

std::string RsaKey::Sign(Digest digest, std::string_view bytes) const {
    DigestContext context(EVP_MD_CTX_new());
    std::string signature(static_cast<std::size_t>(EVP_PKEY_get_size(body_->key.get())), '\0');
    std::size_t length = signature.size();
    Check(EVP_DigestSignInit(context.get(), nullptr, Method(digest), nullptr, body_->key.get()) > 0);
    Check(EVP_DigestSign(context.get(), Bytes(signature), &length, Bytes(bytes), bytes.size()) > 0);
    signature.resize(length);
    return signature;
}

bool RsaKey::Verify(Digest digest, std::string_view bytes, std::string_view signature) const {
    DigestContext context(EVP_MD_CTX_new());
    Check(EVP_DigestVerifyInit(context.get(), nullptr, Method(digest), nullptr, body_->key.get()) > 0);
    // Only 1 means a match; 0 and negative results both count as invalid. The queue is then
    // cleared, for no Check follows that would take the entries out.
    bool valid =
        EVP_DigestVerify(context.get(), Bytes(signature), signature.size(), Bytes(bytes), bytes.size()) == 1;
    ERR_clear_error();
    return valid;
}

}  // namespace BKPublic::Cryptography
