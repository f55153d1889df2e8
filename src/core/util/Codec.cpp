/*
 * Hashes texts and streams, and packs and unpacks compressed texts. Base64Decode hands its bytes
 * to UncompressString, while compressString and Decompress each use a length header of their own
 * kind, so neither undoes the other. Failures in packing and unpacking are logged through Fail and
 * come back as an empty string, which a caller can't tell from an empty text.
 */
#include "core/util/Codec.h"

#include <openssl/evp.h>
#include <unicode/utf8.h>

#include <istream>

#include "core/util/Markup.h"
#include "core/util/Zlib.h"

namespace stelmaran::Util {

namespace {

constexpr size_t largestDocument = 32 << 20, largestText = 1 << 20;  // unpacked

std::string Fail(const char* what) {
  engine::Log::Error(fmt::format("Packed text: {}", what));
  return {};
}

}  // namespace

std::string MD5(std::string_view text) {
  std::string ascii;
  // Drops UTF-8 trail bytes and turns each lead byte into one '?', so "né" is hashed as "n?".
  for (char c : text)
    if (!U8_IS_TRAIL(c)) ascii += U8_IS_SINGLE(c) ? c : '?';
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_Digest(ascii.data(), ascii.size(), digest, &size, EVP_md5(), nullptr);
  return fmt::format("{:02x}", fmt::join(digest, digest + size, ""));
}

std::string SHA256(std::istream& bytes) {
  std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  EVP_DigestInit_ex(context.get(), EVP_sha256(), nullptr);
  // The last, shorter read fails the stream but still delivers bytes, so the loop goes by gcount,
  // not by the stream's state.
  for (std::array<char, 1 << 16> some; bytes.read(some.data(), some.size()), bytes.gcount() > 0;)
    EVP_DigestUpdate(context.get(), some.data(), size_t(bytes.gcount()));
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_DigestFinal_ex(context.get(), digest, &size);
  return fmt::format("{:02x}", fmt::join(digest, digest + size, ""));
}

std::string UncompressString(std::string_view bytes, bool xml) {
  auto text = Inflate(bytes, xml ? largestDocument : largestText);
  if (!text) return Fail("damaged");
  return xml ? HTMLSpecialChars(*text) : *text;
}

std::string Base64Decode(std::string_view content, bool xml) {
  std::string bytes(content.size() / 4 * 3 + 3, 0);
  auto* target = reinterpret_cast<unsigned char*>(bytes.data());
  int size = 0, rest = 0;
  std::unique_ptr<EVP_ENCODE_CTX, decltype(&EVP_ENCODE_CTX_free)> decoder(EVP_ENCODE_CTX_new(),
                                                                          EVP_ENCODE_CTX_free);
  EVP_DecodeInit(decoder.get());
  auto* source = reinterpret_cast<const unsigned char*>(content.data());
  // EVP_DecodeUpdate may return 0 at the end of the data, so just a negative result is an error.
  if (EVP_DecodeUpdate(decoder.get(), target, &size, source, int(content.size())) < 0 ||
      EVP_DecodeFinal(decoder.get(), target + size, &rest) != 1)
    return Fail("no Base64");
  return UncompressString({bytes.data(), size_t(size + rest)}, xml);
}

std::string compressString(std::string_view text) {
  if (text.size() > UINT16_MAX) return Fail("too long");
  // The length goes first, high byte first, and is compressed along with the text: 300 becomes the
  // bytes 1 and 44.
  return Deflate(std::string{char(text.size() >> 8), char(text.size())}.append(text));
}

std::string Decompress(std::string_view input) {
  uint32_t size = 0;
  if (input.size() < sizeof size) return Fail("damaged");
  // Here the length lies outside the compressed data, lowest byte first: 44, 1, 0, 0 is 300.
  for (int i = 3; i >= 0; --i) size = size << 8 | uint8_t(input[size_t(i)]);
  auto bytes = Inflate(input.substr(sizeof size));
  return bytes && bytes->size() == size ? *bytes : Fail("damaged");
}

}  // namespace stelmaran::Util
