#pragma once
#include <bit>
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace stelmaran {

// A message of the server's protocol, or a part of one: typed values under short keys, in the order in which
// they were put. Copies share their bytes until one of them changes, so what was sent stays as it was.
//   ServerObject params{{CHARACTER_ID, 12}, {CHARACTER_NAME, "Mara"}};
// An absent key reads as 0, false, "" or empty, as does a value of another kind; `Has` tells it from 0.
class ServerObject {
 public:
  class Value;
  struct Field;

  ServerObject() = default;
  ServerObject(std::initializer_list<Field> fields);

  bool Has(std::string_view key) const;
  bool GetBool(std::string_view key) const;
  int32_t GetInt(std::string_view key) const;  // these two read every whole number that fits
  int64_t GetLong(std::string_view key) const;
  float GetFloat(std::string_view key) const;   // these two read every number
  double GetDouble(std::string_view key) const;
  std::string GetText(std::string_view key) const;
  std::string GetBytes(std::string_view key) const;
  ServerObject GetObject(std::string_view key) const;
  std::vector<bool> GetBools(std::string_view key) const;
  std::vector<int32_t> GetInts(std::string_view key) const;  // and so do these
  std::vector<int64_t> GetLongs(std::string_view key) const;
  std::vector<std::string> GetTexts(std::string_view key) const;
  std::vector<ServerObject> GetObjects(std::string_view key) const;
  std::vector<std::string> Keys() const;
  bool Empty() const { return Encoded().empty(); }

  // Replaces an earlier value of that key in its place. None removes the key.
  ServerObject& Put(std::string_view key, const Value& value);

  // The form on the wire. Decoding checks everything once: none when anything is wrong with the bytes.
  std::string_view Encoded() const {
    return bytes ? std::string_view(*bytes).substr(begin, size) : std::string_view();
  }
  static std::optional<ServerObject> Decode(std::string bytes);

  // Whole numbers become ints, or longs when they don't fit; an array holds values of one kind.
  static std::optional<ServerObject> FromJson(std::string_view text);

  friend bool operator==(const ServerObject& a, const ServerObject& b) { return a.Encoded() == b.Encoded(); }

 private:
  enum class Kind : uint8_t {
    None,
    Bool,
    Int,
    Long,
    Float,
    Double,
    Text,
    Bytes,
    Object,
    Bools,
    Ints,
    Longs,
    Texts,
    Objects
  };
  struct Entry;

  // A part of the same message.
  ServerObject(const ServerObject& whole, std::string_view part);
  static bool Take(std::string_view& rest, Entry& entry);
  static bool IsValid(std::string_view fields, int depth);
  Entry Find(std::string_view key) const;
  std::string_view Find(std::string_view key, Kind kind) const;

  std::shared_ptr<std::string> bytes;  // of the whole message, of which this object is a stretch
  uint32_t begin = 0, size = 0;
};

// Any value that a key can hold, in its form on the wire. The type given decides its kind there, so a size
// needs a cast that says which integer is meant.
class ServerObject::Value {
 public:
  Value(std::nullptr_t = nullptr) {}
  template <std::same_as<bool> T>
  Value(T value) {
    Plain(Kind::Bool, value);
  }
  template <std::signed_integral T>
  Value(T value) {
    if constexpr (sizeof value > 4)
      Plain(Kind::Long, int64_t{value});
    else
      Plain(Kind::Int, int32_t{value});
  }
  template <class T>
  requires std::is_enum_v<T> Value(T value) : Value(int32_t(value)) {}
  Value(float value) { Plain(Kind::Float, value); }
  Value(double value) { Plain(Kind::Double, value); }
  template <std::convertible_to<std::string_view> T>
  Value(const T& text) {
    SetText(text);
  }
  Value(const ServerObject& object) { Sized(Kind::Object, object.Encoded()); }
  Value(const std::vector<bool>& values);
  Value(const std::vector<int32_t>& values);
  Value(const std::vector<int64_t>& values);
  Value(const std::vector<std::string>& values);
  Value(const std::vector<ServerObject>& values);
  template <class T>
  Value(const std::optional<T>& value) : Value(value ? Value(*value) : Value()) {}
  static Value Bytes(std::string_view bytes);

 private:
  friend class ServerObject;
  template <class T>
  void Plain(Kind kind, T value) {
    encoded.push_back(char(kind));
    encoded.append(reinterpret_cast<const char*>(&value), sizeof value);
  }
  void SetText(std::string_view text);
  void Sized(Kind kind, std::string_view content);

  std::string encoded;  // empty: none
};

struct ServerObject::Field {
  std::string_view key;
  Value value;
};

}  // namespace stelmaran
