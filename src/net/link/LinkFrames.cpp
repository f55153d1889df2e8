#include "net/link/LinkFrames.h"

#include "core/util/Zlib.h"

namespace stelmaran {

namespace {
constexpr uint32_t packedFlag = 1u << 31;
constexpr size_t worthPacking = 4096;
}  // namespace

std::string LinkFrame(const ServerObject& message) {
  std::string content(message.Encoded());
  uint32_t flag = 0;
  if (content.size() > worthPacking)
    if (auto packed = Deflate(content); packed.size() < content.size())
      content.swap(packed), flag = packedFlag;
  uint32_t header = uint32_t(content.size()) | flag;
  return content.insert(0, reinterpret_cast<const char*>(&header), sizeof header);
}

bool LinkFrameReader::Read(std::string_view bytes, size_t limit) {
  rest += bytes;
  size_t at = 0;
  for (uint32_t header; rest.size() - at >= sizeof header;) {
    std::memcpy(&header, rest.data() + at, sizeof header);
    size_t size = header & ~packedFlag;
    if (size > limit) return false;
    if (rest.size() - at - sizeof header < size) break;
    std::optional<std::string> content = rest.substr(at + sizeof header, size);
    if (header & packedFlag) content = Inflate(*content, unpacked);
    auto message = content ? ServerObject::Decode(std::move(*content)) : std::nullopt;
    if (!message) return false;
    if (!message->Empty())
      receive(*message);
    else if (signOfLife)
      signOfLife();
    at += sizeof header + size;
  }
  rest.erase(0, at);
  return true;
}

}  // namespace stelmaran
