/*
 * Builds a short-lived certificate for one host in memory, so that a test can serve TLS without
 * files. The constructor does all the work and leaves two PEM texts; the OpenSSL objects are freed
 * before it returns.
 */
#pragma once
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <string>

// A certificate that signs itself, with its key, as PEM texts.
struct Certificate {
  explicit Certificate(const std::string& host) {
    EVP_PKEY* pair = EVP_EC_gen("P-256");
    X509* x = X509_new();
    // The field counts from zero, so 2 means version 3, which extensions require.
    X509_set_version(x, 2);
    ASN1_INTEGER_set(X509_get_serialNumber(x), 1);
    X509_gmtime_adj(X509_getm_notBefore(x), -3600);
    X509_gmtime_adj(X509_getm_notAfter(x), 3600);
    X509_set_pubkey(x, pair);
    X509_NAME* name = X509_get_subject_name(x);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>(host.c_str()), -1,
                               -1, 0);
    // Issuer and subject are the same, as it signs itself.
    X509_set_issuer_name(x, name);
    X509_EXTENSION* alternative =
        X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, ("DNS:" + host).c_str());
    X509_add_ext(x, alternative, -1);
    // Signing comes last, because the signature covers everything set above.
    X509_sign(x, pair, EVP_sha256());

    BIO* out = BIO_new(BIO_s_mem());
    PEM_write_bio_X509(out, x);
    certificate = Take(out);
    PEM_write_bio_PrivateKey(out, pair, nullptr, nullptr, 0, nullptr, nullptr);
    key = Take(out);
    BIO_free(out);
    X509_EXTENSION_free(alternative);
    X509_free(x);
    EVP_PKEY_free(pair);
  }

  std::string certificate, key;

 private:
  // Reading also empties the memory BIO, so the key that follows doesn't begin with the
  // certificate.
  static std::string Take(BIO* bio) {
    std::string text(BIO_pending(bio), 0);
    BIO_read(bio, text.data(), int(text.size()));
    return text;
  }
};
