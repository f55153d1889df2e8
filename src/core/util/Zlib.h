#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace stelmaran {

// Unpacks a zlib or gzip stream; none when it is damaged, cut short or would grow beyond the limit.
std::optional<std::string> Inflate(std::string_view packed, size_t limit = 32 << 20);
std::string Deflate(std::string_view bytes);  // as a zlib stream

}  // namespace stelmaran
