/*
 * Packs and unpacks whole buffers in memory through zlib, keeping no state between calls.
 */
#include "core/util/Zlib.h"

#include <zlib.h>

namespace stelmaran {

std::optional<std::string> Inflate(std::string_view packed, size_t limit) {
  z_stream stream{};
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
  stream.avail_in = uInt(packed.size());
  if (inflateInit2(&stream, MAX_WBITS + 32) != Z_OK) return {};  // 32: either header

  std::string bytes, chunk(64 << 10, 0);
  int result = Z_OK;
  // The limit is tested between chunks: with a limit of 100000, the second full chunk of 65536
  // brings the total to 131072 and ends the loop. Input that is cut short ends it too, as inflate
  // then gives Z_BUF_ERROR instead of Z_OK.
  while (result == Z_OK && bytes.size() <= limit) {
    stream.next_out = reinterpret_cast<Bytef*>(chunk.data());
    stream.avail_out = uInt(chunk.size());
    result = inflate(&stream, Z_NO_FLUSH);
    bytes.append(chunk, 0, chunk.size() - stream.avail_out);
  }
  inflateEnd(&stream);
  if (result != Z_STREAM_END || bytes.size() > limit) return {};
  return bytes;
}

std::string Deflate(std::string_view bytes) {
  std::string packed(compressBound(bytes.size()), 0);
  uLongf size = packed.size();
  compress2(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(bytes.data()),
            bytes.size(), Z_BEST_SPEED);
  // compress2 has replaced size, at first the room available, with the length written.
  packed.resize(size);
  return packed;
}

}  // namespace stelmaran
