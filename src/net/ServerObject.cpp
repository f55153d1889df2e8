/*
 * Keeps an object as one flat string of encoded fields and answers each getter by scanning it,
 * without building a map. Bytes received enter through Decode, which lets IsValid check them down
 * to the innermost object; Find relies on that and walks them without bounds checks. Objects are
 * also built field by field with Put, which FromJson uses as well. An object read out of another
 * is a view that shares its bytes, and Put gives such an object its own copy before changing it.
 */
#include "net/ServerObject.h"

#include <unicode/utf8.h>

#include <nlohmann/json.hpp>

namespace stelmaran {

// Each field is a kind, the key's size, the key and the value. A value without a fixed size begins with its
// number of bytes, as do texts and objects in arrays, so any of them can be skipped at once.
static_assert(std::endian::native == std::endian::little, "numbers travel as they lie in memory");

// Key and content only point into memory owned elsewhere, so an entry must not outlive it. Kind
// None stands both for a null field and for no field found.
struct ServerObject::Entry {
  Kind kind = Kind::None;
  std::string_view key, content;
};

namespace {

// A key's size travels in one byte, so this limit can't go above 255.
constexpr size_t maxKey = 64;
// Bounds the recursion of IsValid and ObjectOf. The outermost object has depth 1, so 32 objects
// may lie within each other, counting it.
constexpr int maxDepth = 32;
// Value sizes in bytes, indexed by Kind up to Double, so the order must follow the enum. Later
// kinds carry their own size.
constexpr uint8_t sizes[] = {0, 1, 4, 8, 4, 8};

template <class T>
T Load(const char* from) {
  T value;
  // Values follow keys of varying length and may lie at odd addresses, so they are copied out
  // rather than read through a cast pointer.
  std::memcpy(&value, from, sizeof value);
  return value;
}

// Splits one sized piece off the front: the bytes 3 0 0 0 a b c x give "abc" and leave "x". When
// the size is missing or larger than what is left, it returns false and changes neither argument,
// which also ends the loops in GetTexts and GetObjects.
bool TakeSized(std::string_view& rest, std::string_view& content) {
  if (rest.size() < 4) return false;
  size_t size = Load<uint32_t>(rest.data());
  if (size > rest.size() - 4) return false;
  content = rest.substr(4, size);
  rest.remove_prefix(4 + size);
  return true;
}

void AppendSized(std::string& to, std::string_view content) {
  auto size = uint32_t(content.size());
  to.append(reinterpret_cast<const char*>(&size), sizeof size).append(content);
}

// How many bytes the first letter has; 0 when they make none.
size_t LetterSize(std::string_view text) {
  int size = 0;
  UChar32 letter;
  // Reads the first byte before looking at the size, so the text must not be empty.
  U8_NEXT(text.data(), size, int(text.size()), letter);
  return letter < 0 ? 0 : size;
}

bool IsUtf8(std::string_view text) {
  while (!text.empty()) {
    // Tests the top bits of eight bytes at once. With none set they are eight whole ASCII letters,
    // so skipping them can't split a longer one.
    bool plain = text.size() >= 8 && !(Load<uint64_t>(text.data()) & 0x8080808080808080);
    size_t size = plain ? 8 : uint8_t(text[0]) < 0x80 ? 1 : LetterSize(text);
    if (size == 0) return false;
    text.remove_prefix(size);
  }
  return true;
}

// A number that doesn't fit becomes 0 instead of losing its upper bits: 5,000,000,000 gives 0, not
// 705,032,704.
int32_t IntOf(int64_t number) { return std::in_range<int32_t>(number) ? int32_t(number) : 0; }

template <class T>
std::vector<T> Numbers(std::string_view content) {
  std::vector<T> values(content.size() / sizeof(T));
  // Copies all of content, so its size must be a multiple of the element's, as IsValid demands; a
  // remainder would be written past the vector's end.
  if (!values.empty()) std::memcpy(values.data(), content.data(), content.size());
  return values;
}

template <class T>
std::string_view AsBytes(const std::vector<T>& values) {
  return {reinterpret_cast<const char*>(values.data()), values.size() * sizeof(T)};
}

using Json = nlohmann::ordered_json;

}  // namespace

// Reads one field and moves rest behind it. An Int under the key "hp" takes 8 bytes: kind, 2, h, p
// and four for the number. After a false, rest may already stand behind the key, so the caller has
// to stop.
bool ServerObject::Take(std::string_view& rest, Entry& entry) {
  if (rest.size() < 2) return false;
  size_t keySize = uint8_t(rest[1]);
  if (rest.size() < 2 + keySize) return false;
  entry.kind = Kind(rest[0]);
  entry.key = rest.substr(2, keySize);
  rest.remove_prefix(2 + keySize);
  if (entry.kind > Kind::Double) return TakeSized(rest, entry.content);
  size_t size = sizes[int(entry.kind)];
  if (rest.size() < size) return false;
  entry.content = rest.substr(0, size);
  rest.remove_prefix(size);
  return true;
}

bool ServerObject::IsValid(std::string_view fields, int depth) {
  if (depth > maxDepth) return false;
  auto all = [](std::string_view content, auto valid) {
    // Runs until nothing is left, so stray bytes after the last element make the whole array
    // invalid.
    for (std::string_view one; !content.empty();)
      if (!TakeSized(content, one) || !valid(one)) return false;
    return true;
  };
  auto isObject = [depth](std::string_view content) { return IsValid(content, depth + 1); };
  auto isFlag = [](char c) { return c == 0 || c == 1; };
  for (Entry entry; !fields.empty();) {
    if (!Take(fields, entry) || entry.key.size() > maxKey || !IsUtf8(entry.key)) return false;
    const auto& content = entry.content;
    switch (entry.kind) {
      case Kind::None:
      case Kind::Int:
      case Kind::Long:
      case Kind::Float:
      case Kind::Double:
      case Kind::Bytes:
        continue;
      case Kind::Bool:
      case Kind::Bools:
        if (std::all_of(content.begin(), content.end(), isFlag)) continue;
        return false;
      case Kind::Ints:
        if (content.size() % 4 == 0) continue;
        return false;
      case Kind::Longs:
        if (content.size() % 8 == 0) continue;
        return false;
      case Kind::Text:
        if (IsUtf8(content)) continue;
        return false;
      case Kind::Texts:
        if (all(content, IsUtf8)) continue;
        return false;
      case Kind::Object:
        if (isObject(content)) continue;
        return false;
      case Kind::Objects:
        if (all(content, isObject)) continue;
        return false;
    }
    // Accepted fields continue the loop, so only a kind that the switch doesn't list gets here.
    return false;
  }
  return true;
}

// Steps from field to field by their sizes and returns the first with this key. The bounds were
// checked by Decode or hold because Put wrote the field. An empty key is turned away at once,
// since the comparison below needs a last letter.
ServerObject::Entry ServerObject::Find(std::string_view key) const {
  if (key.empty()) return {};
  auto rest = Encoded();
  for (const char *at = rest.data(), *end = at + rest.size(); at < end;) {
    Kind kind = Kind(at[0]);
    size_t keySize = uint8_t(at[1]);
    const char* value = at + 2 + keySize;
    size_t size;
    if (kind > Kind::Double) {
      size = Load<uint32_t>(value);
      value += 4;
    } else {
      size = sizes[int(kind)];
    }
    // Keys mostly differ in their last letter.
    if (keySize == key.size() && at[1 + keySize] == key.back() && !std::memcmp(at + 2, key.data(), keySize))
      return {kind, key, {value, size}};
    at = value + size;
  }
  return {};
}

std::string_view ServerObject::Find(std::string_view key, Kind kind) const {
  Entry entry = Find(key);
  return entry.kind == kind ? entry.content : std::string_view();
}

// The part must point into the bytes of whole, because its offset is the distance between the two
// pointers. Sharing them saves a copy but keeps the whole message in memory while any part lives.
ServerObject::ServerObject(const ServerObject& whole, std::string_view part)
    : bytes(whole.bytes), begin(uint32_t(part.data() - bytes->data())), size(uint32_t(part.size())) {}

ServerObject::ServerObject(std::initializer_list<Field> list) {
  for (const Field& field : list) Put(field.key, field.value);
}

std::optional<ServerObject> ServerObject::Decode(std::string bytes) {
  if (!IsValid(bytes, 1)) return {};
  ServerObject object;
  // Taken before the move, which leaves bytes without its content.
  object.size = uint32_t(bytes.size());
  object.bytes = std::make_shared<std::string>(std::move(bytes));
  return object;
}

bool ServerObject::Has(std::string_view key) const { return Find(key).kind != Kind::None; }

bool ServerObject::GetBool(std::string_view key) const {
  auto content = Find(key, Kind::Bool);
  return !content.empty() && content[0];
}

int32_t ServerObject::GetInt(std::string_view key) const { return IntOf(GetLong(key)); }

int64_t ServerObject::GetLong(std::string_view key) const {
  Entry entry = Find(key);
  if (entry.kind == Kind::Int) return Load<int32_t>(entry.content.data());
  return entry.kind == Kind::Long ? Load<int64_t>(entry.content.data()) : 0;
}

float ServerObject::GetFloat(std::string_view key) const { return float(GetDouble(key)); }

double ServerObject::GetDouble(std::string_view key) const {
  Entry entry = Find(key);
  const char* content = entry.content.data();
  switch (entry.kind) {
    case Kind::Int:
      return Load<int32_t>(content);
    case Kind::Long:
      return double(Load<int64_t>(content));
    case Kind::Float:
      return Load<float>(content);
    case Kind::Double:
      return Load<double>(content);
    default:
      return 0;
  }
}

std::string ServerObject::GetText(std::string_view key) const { return std::string(Find(key, Kind::Text)); }
std::string ServerObject::GetBytes(std::string_view key) const { return std::string(Find(key, Kind::Bytes)); }
ServerObject ServerObject::GetObject(std::string_view key) const {
  auto content = Find(key, Kind::Object);
  // The view of a missing field points nowhere in the bytes, so no offset could be taken from it.
  return content.empty() ? ServerObject() : ServerObject(*this, content);
}

std::vector<bool> ServerObject::GetBools(std::string_view key) const {
  auto content = Find(key, Kind::Bools);
  return std::vector<bool>(content.begin(), content.end());
}

std::vector<int32_t> ServerObject::GetInts(std::string_view key) const {
  std::vector<int32_t> ints;
  std::ranges::transform(GetLongs(key), std::back_inserter(ints), IntOf);
  return ints;
}

std::vector<int64_t> ServerObject::GetLongs(std::string_view key) const {
  // Either width is accepted, and GetInts reads through here too, turning each number beyond 32
  // bits into 0 while the count stays the same.
  if (auto longs = Find(key, Kind::Longs); !longs.empty()) return Numbers<int64_t>(longs);
  auto ints = Numbers<int32_t>(Find(key, Kind::Ints));
  return {ints.begin(), ints.end()};
}

std::vector<std::string> ServerObject::GetTexts(std::string_view key) const {
  std::vector<std::string> texts;
  auto content = Find(key, Kind::Texts);
  for (std::string_view text; TakeSized(content, text);) texts.emplace_back(text);
  return texts;
}

std::vector<ServerObject> ServerObject::GetObjects(std::string_view key) const {
  std::vector<ServerObject> objects;
  auto content = Find(key, Kind::Objects);
  for (std::string_view object; TakeSized(content, object);) objects.push_back({*this, object});
  return objects;
}

std::vector<std::string> ServerObject::Keys() const {
  std::vector<std::string> keys;
  Entry entry;
  for (auto rest = Encoded(); Take(rest, entry);)
    if (entry.kind != Kind::None) keys.emplace_back(entry.key);
  return keys;
}

ServerObject& ServerObject::Put(std::string_view key, const Value& value) {
  assert(key.size() <= maxKey);
  // Writing in place is allowed only when nobody else shares the string and this object covers all
  // of it. A view, or an object with copies, first gets a string with just its own fields, so the
  // others keep theirs.
  if (bytes.use_count() != 1 || size != bytes->size()) bytes = std::make_shared<std::string>(Encoded());
  std::string field;
  // The encoded value starts with its kind, which goes before the key, and the rest follows the
  // key. An empty value leaves field empty, so Put then removes the key or adds nothing.
  if (!value.encoded.empty())
    field.append({value.encoded[0], char(key.size())}).append(key).append(value.encoded, 1);

  Entry entry;
  std::string_view rest = *bytes;
  size_t at = 0;
  while (Take(rest, entry) && entry.key != key) at = bytes->size() - rest.size();
  // Here at is the start of the field found, or the end of the bytes when there is none. With
  // fields of 8 and 12 bytes, a new value for the second replaces 12 bytes from 8; an unknown key
  // replaces none at 20 and is appended.
  bytes->replace(at, entry.key == key ? bytes->size() - rest.size() - at : 0, field);
  begin = 0;
  size = uint32_t(bytes->size());
  return *this;
}

// One bad byte, of a file's name or the like, must not cost the connection.
void ServerObject::Value::SetText(std::string_view text) {
  if (IsUtf8(text)) return Sized(Kind::Text, text);
  std::string mended;
  while (!text.empty()) {
    size_t size = LetterSize(text);
    // Each byte that starts no valid letter becomes one question mark, and the next byte is tried
    // afresh: a, 0xFF, b turns into "a?b".
    mended += size ? text.substr(0, size) : "?";
    text.remove_prefix(std::max<size_t>(size, 1));
  }
  Sized(Kind::Text, mended);
}

void ServerObject::Value::Sized(Kind kind, std::string_view content) {
  encoded.push_back(char(kind));
  AppendSized(encoded, content);
}

ServerObject::Value::Value(const std::vector<bool>& values) {
  // A vector of bool has no plain array to point at, so each flag is copied into a byte of 0 or 1,
  // which is what IsValid accepts.
  Sized(Kind::Bools, std::string(values.begin(), values.end()));
}
ServerObject::Value::Value(const std::vector<int32_t>& values) { Sized(Kind::Ints, AsBytes(values)); }
ServerObject::Value::Value(const std::vector<int64_t>& values) { Sized(Kind::Longs, AsBytes(values)); }

ServerObject::Value::Value(const std::vector<std::string>& values) {
  std::string content;
  for (const auto& text : values) AppendSized(content, text);
  Sized(Kind::Texts, content);
}

ServerObject::Value::Value(const std::vector<ServerObject>& values) {
  std::string content;
  for (const auto& object : values) AppendSized(content, object.Encoded());
  Sized(Kind::Objects, content);
}

ServerObject::Value ServerObject::Value::Bytes(std::string_view bytes) {
  Value value;
  value.Sized(Kind::Bytes, bytes);
  return value;
}

namespace {

template <class T>
bool Fits(const Json& number) {
  // A value that changes in the conversion doesn't fit: 5,000,000,000 comes back from int32_t as
  // another number and is tried as int64_t next. 1.0 isn't stored as an integer, so it stays a
  // double.
  return number.is_number_integer() && number.get<double>() == double(number.get<T>());
}

std::optional<ServerObject> ObjectOf(const Json& json, int depth);

// None when the values are of several kinds, or of one that no key can hold.
std::optional<ServerObject::Value> ArrayOf(const Json& json, int depth) {
  auto all = [&](auto is) { return std::all_of(json.begin(), json.end(), is); };
  // The narrowest kind comes first: [1, 2] becomes Ints and [1, 5000000000] Longs. An empty array
  // passes this first test and becomes empty Ints, which the other array getters read as empty
  // too.
  if (all(Fits<int32_t>)) return json.get<std::vector<int32_t>>();
  if (all(Fits<int64_t>)) return json.get<std::vector<int64_t>>();
  if (all([](const Json& j) { return j.is_boolean(); })) return json.get<std::vector<bool>>();
  if (all([](const Json& j) { return j.is_string(); })) return json.get<std::vector<std::string>>();
  std::vector<ServerObject> objects;
  for (const Json& element : json) {
    auto object = ObjectOf(element, depth + 1);
    // One element that is no object, as in [1.5], fails the array and with it the whole text given
    // to FromJson.
    if (!object) return {};
    objects.push_back(*object);
  }
  return objects;
}

std::optional<ServerObject::Value> ValueOf(const Json& json, int depth) {
  // Put stores nothing for an empty value, so a null member is left out.
  if (json.is_null()) return ServerObject::Value();
  if (json.is_boolean()) return json.get<bool>();
  if (Fits<int32_t>(json)) return json.get<int32_t>();
  if (Fits<int64_t>(json)) return json.get<int64_t>();
  if (json.is_number()) return json.get<double>();
  if (json.is_string()) return json.get<std::string>();
  if (json.is_array()) return ArrayOf(json, depth);
  auto object = ObjectOf(json, depth + 1);
  return object ? std::optional<ServerObject::Value>(*object) : std::nullopt;
}

std::optional<ServerObject> ObjectOf(const Json& json, int depth) {
  if (!json.is_object() || depth > maxDepth) return {};
  ServerObject object;
  for (const auto& [key, member] : json.items()) {
    auto value = ValueOf(member, depth);
    // Checked before Put, which only asserts the key's size.
    if (!value || key.size() > maxKey) return {};
    object.Put(key, *value);
  }
  return object;
}

}  // namespace

std::optional<ServerObject> ServerObject::FromJson(std::string_view text) {
  // With exceptions turned off, malformed text parses to a discarded value, which is no object, so
  // ObjectOf returns none.
  return ObjectOf(Json::parse(text, nullptr, false), 1);
}

}  // namespace stelmaran
