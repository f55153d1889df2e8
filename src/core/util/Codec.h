#pragma once
#include <iosfwd>
#include <string>
#include <string_view>

namespace stelmaran::Util {

// 32 lower-case hexadecimal digits; a character outside ASCII counts as "?".
std::string MD5(std::string_view text);
std::string SHA256(std::istream& bytes);  // 64 digits

// The text of zlib-packed bytes. What can't be unpacked is logged and gives "". Documents of game data may
// hold plain " & " between words, which `xml` escapes.
std::string UncompressString(std::string_view bytes, bool xml = false);
std::string Base64Decode(std::string_view content, bool xml = false);  // the same from Base64

// ---- The game's own interface names these too, but nobody in the game calls them.
// A text behind its size in two bytes, packed with zlib; "" for one that is too long for that.
std::string compressString(std::string_view text);
// What is packed with gzip, as it is or behind its unpacked size in four bytes.
inline std::string DecompressString(std::string_view input) { return UncompressString(input); }
std::string Decompress(std::string_view input);

}  // namespace stelmaran::Util
