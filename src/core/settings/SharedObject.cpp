#include "core/settings/SharedObject.h"

#include <unicode/unistr.h>

#include <bit>
#include <fstream>
#include <iterator>
#include <stdexcept>

#include "core/D.h"

namespace stelmaran {

namespace {

// Reads the file's numbers, highest byte first, and its texts, which later ones may refer to by number.
class SOReader {
 public:
  explicit SOReader(std::string_view data) : data(data) {}
  size_t pos = 0;

  std::string_view Take(size_t size) {
    if (size > data.size() - pos) throw std::runtime_error("the file ends too early");
    pos += size;
    return data.substr(pos - size, size);
  }

  template <class Number>
  Number Read() {
    uint64_t value = 0;
    for (unsigned char byte : Take(sizeof(Number))) value = value << 8 | byte;
    return Number(value);
  }

  // 7 bits a byte while the highest is set, all 8 of a fourth byte; then it is a signed number of 29 bits.
  int ReadCompressedInt() {
    uint32_t value = 0;
    for (int i = 0; i < 3; ++i) {
      auto byte = Read<uint8_t>();
      value = value << 7 | (byte & 0x7f);
      if (byte < 0x80) return int(value);
    }
    return int((value << 8 | Read<uint8_t>()) << 3) >> 3;
  }

  // Empty, too, for a reference to a text that isn't there.
  std::string ReadString() {
    auto header = uint32_t(ReadCompressedInt());
    if (header & 1) {
      std::string text;
      auto bytes = Take(header >> 1);
      icu::UnicodeString::fromUTF8(icu::StringPiece(bytes.data(), int(bytes.size()))).toUTF8String(text);
      if (!text.empty()) texts.push_back(text);
      return text;
    }
    if (header >> 1 < texts.size()) return texts[header >> 1];
    D::Log(fmt::format("SharedObjectParser out of Range {}", header >> 1));
    return {};
  }

  // What an unknown kind of value left behind ends at a zero.
  void SkipTo(char stop, size_t end) {
    while (pos < end && data.at(pos) != stop) ++pos;
  }

 private:
  std::string_view data;
  std::vector<std::string> texts;
};

SOValue ReadValue(SOReader& reader, size_t end) {
  SOValue value;
  value.key = reader.ReadString();
  value.type = reader.Read<uint8_t>();
  switch (value.type) {
    case TYPE_NULL:
    case TYPE_BOOL_FALSE:
      break;
    case TYPE_BOOL_TRUE:
      value.bool_val = true;
      break;
    case TYPE_INT:
      value.int_val = reader.ReadCompressedInt();
      break;
    case TYPE_DOUBLE:
      value.double_val = std::bit_cast<double>(reader.Read<uint64_t>());
      break;
    case TYPE_STRING:
      value.string_val = reader.ReadString();
      break;
    default:
      D::Log(fmt::format("Type not implemented yet: {}", value.type));
      reader.SkipTo(0, end);
  }
  return value;
}

}  // namespace

SOValue SharedObject::Get(std::string_view keyword) const {
  for (auto& value : values)
    if (value.key == keyword) return value;
  return {};
}

SharedObject SharedObjectParser::Parse(const std::filesystem::path& file) {
  std::ifstream stream(file, std::ios::binary);
  if (!stream) {
    D::Log(fmt::format("SharedObject {} doesn't exist.", file.string()));
    return {};
  }
  return ParseBytes(std::string(std::istreambuf_iterator(stream), {}));
}

SharedObject SharedObjectParser::ParseBytes(std::string_view bytes) {
  SOReader reader(bytes);
  reader.Take(2);  // the format's tag
  size_t end = size_t(reader.Read<uint32_t>()) + 6;
  reader.Take(10);  // the format's signature
  auto name = reader.Take(reader.Read<uint16_t>());
  D::Log(fmt::format("SharedObject {}: {} bytes, version {}", name, end, reader.Read<uint32_t>()));

  SharedObject so;
  while (reader.pos < end) {
    SOValue value = ReadValue(reader, end);
    if (value.key.empty() || std::find(so.values.begin(), so.values.end(), value) != so.values.end())
      D::Log(fmt::format("so_value key is empty ({}) or so_value is already on dictionary", value.key));
    else
      so.values.push_back(std::move(value));
    if (reader.pos < end) reader.Take(1);  // each value is followed by a zero
  }
  return so;
}

}  // namespace stelmaran
