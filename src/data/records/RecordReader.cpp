#include "data/records/RecordReader.h"

#include <charconv>
#include <cstring>

#include "core/util/Parse.h"

namespace stelmaran {

namespace {

// Decimal digits with an optional sign; a float also takes a fraction, an exponent, INF, -INF and NaN.
template <class Number>
void ParseNumber(void* member, const char* text) {
  auto& number = *static_cast<Number*>(member);
  std::string_view digits = Util::Trim(text);
  if (digits.starts_with('+') && !digits.starts_with("+-")) digits.remove_prefix(1);
  auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
  bool whole = error == std::errc() && end == digits.data() + digits.size();
  if constexpr (std::is_integral_v<Number>) {
    if (whole) return;
  } else {
    if (whole && std::isfinite(number)) return;
    constexpr auto infinity = std::numeric_limits<Number>::infinity();
    for (auto [name, value] : {std::pair("INF", infinity), {"-INF", -infinity}, {"NaN", std::nanf("")}})
      if (Util::Trim(text) == name) return void(number = value);
  }
  throw DataError(fmt::format("\"{}\" is no {}", text, std::is_integral_v<Number> ? "integer" : "number"));
}

// For as long as the records last.
const char* Keep(const std::string& text, std::pmr::memory_resource& memory) {
  return std::strcpy(static_cast<char*>(memory.allocate(text.size() + 1, 1)), text.c_str());
}

void ParseFlag(void* member, const char* text) {
  std::string_view word = Util::Trim(text);
  bool on = word == "true" || word == "1";
  if (!on && word != "false" && word != "0")
    throw DataError(fmt::format("\"{}\" is neither true nor false", text));
  *static_cast<bool*>(member) = on;
}

void ParseText(void* member, const char* text) { *static_cast<RawText*>(member) = text; }

// Names are a few letters long: calling the library would take longer than comparing them.
bool IsSameName(const char* a, const char* b) {
  while (*a && *a == *b) ++a, ++b;
  return *a == *b;
}

}  // namespace

template <class T>
T& RecordTable::ByName<T>::operator[](std::string_view name) {
  std::string key(name);
  auto& entries = byInitial[Initial(key.c_str())];
  for (auto& [known, entry] : entries)
    if (known == key) return entry;
  return entries.emplace_back(std::move(key), T()).second;
}

template <class T>
const T* RecordTable::ByName<T>::Find(const char* name) const {
  for (const auto& [known, entry] : byInitial[Initial(name)])
    if (IsSameName(known.c_str(), name)) return &entry;
  return nullptr;
}

// Out of the header, since every record class has a table.
RecordTable::RecordTable(size_t size, void (*fill)(RecordTable&), bool valuesAreElements)
    : size(size), valuesAreElements(valuesAreElements) {
  fill(*this);
}
RecordTable::~RecordTable() = default;

void RecordTable::Add(const char* path, size_t offset, int*) { Add(path, Value{offset, ParseNumber<int>}); }
void RecordTable::Add(const char* path, size_t offset, int64_t*) {
  Add(path, Value{offset, ParseNumber<int64_t>});
}
void RecordTable::Add(const char* path, size_t offset, float*) {
  Add(path, Value{offset, ParseNumber<float>});
}
void RecordTable::Add(const char* path, size_t offset, bool*) { Add(path, Value{offset, ParseFlag}); }
void RecordTable::Add(const char* path, size_t offset, RawText*) { Add(path, Value{offset, ParseText}); }

template <>
const RecordTable& RecordTable::Of<RawText>() {
  static const RecordTable table(sizeof(RawText), [](RecordTable& t) { t.Add("", Value{0, ParseText}); });
  return table;
}

// Goes down to the table of the last step of the path, which stays in `path`.
RecordTable& RecordTable::Step(std::string_view& path) {
  size_t slash = path.find('/');
  if (slash == path.npos) return *this;
  auto& [records, step] = children[path.substr(0, slash)];
  assert(!records.table);
  if (!step) step.reset(new RecordTable(0, [](RecordTable&) {}));
  path.remove_prefix(slash + 1);
  return step->Step(path);
}

void RecordTable::Add(std::string_view path, Value value) {
  std::string element = fmt::format("{}/", path);
  if (valuesAreElements) path = element;
  RecordTable& table = Step(path);
  table.values[path] = value;
}

void RecordTable::Add(std::string_view path, Records records) {
  RecordTable& table = Step(path);
  std::string name(path);
  if (name.starts_with("lst")) name = char(std::tolower(name[3])) + name.substr(4);
  Child& child = table.children[name];
  assert(!child.step);
  child.records = records;
}

void RecordTable::Read(XmlReader& xml, void* record, std::pmr::memory_resource& memory) const {
  auto at = [record](size_t offset) { return static_cast<char*>(record) + offset; };
  const char* element = xml.name;
  while (xml.NextAttribute()) {
    const Value* value = values.Find(xml.name);
    if (!value) {
      if (unknown) unknown(element, fmt::format("@{}", xml.name));
      continue;
    }
    try {
      value->parse(at(value->offset), xml.value);
    } catch (const DataError& error) {
      throw DataError(fmt::format("{} {}: {}", element, xml.name, error.what()));
    }
  }
  const Value* content = values.Find("");
  const char* text = "";
  std::string joined;  // if comments, sections or elements split it
  for (auto part = xml.Next(); part != XmlReader::END; part = xml.Next()) {
    if (part == XmlReader::TEXT) {
      if (!content) continue;
      if (*text && joined.empty()) joined = text;
      if (*text)
        joined += xml.value;
      else
        text = xml.value;
    } else if (const Child* child = children.Find(xml.name)) {
      ReadChild(*child, xml, record, memory);
    } else {
      if (unknown) unknown(element, xml.name);
      xml.Skip();
    }
  }
  if (content) content->parse(at(content->offset), joined.empty() ? text : Keep(joined, memory));
}

void RecordTable::ReadChild(const Child& child, XmlReader& xml, void* record,
                            std::pmr::memory_resource& memory) const {
  if (child.step) return child.step->Read(xml, record, memory);
  const RecordTable& table = child.records.table();
  void* member = static_cast<char*>(record) + child.records.offset;
  if (child.records.list)
    return table.Read(xml, table.Append(*static_cast<RawListBase*>(member), memory), memory);
  auto& one = *static_cast<void**>(member);
  if (one) return xml.Skip();
  one = table.Make(memory);
  table.Read(xml, one, memory);
}

// Every member starts as zero: no number, no text, no children.
void* RecordTable::Make(std::pmr::memory_resource& memory) const {
  return std::memset(memory.allocate(size, alignof(void*)), 0, size);
}

void* RecordTable::Append(RawListBase& list, std::pmr::memory_resource& memory) const {
  constexpr size_t next = sizeof(void*);
  size_t room = next + size;
  void* record = static_cast<char*>(std::memset(memory.allocate(room, alignof(void*)), 0, room)) + next;
  (list.last ? RawListBase::Next(list.last) : list.first) = record;
  return list.last = record;
}

const void* RecordReader::Document::Read(const RecordTable& table) {
  XmlReader reader(xml.data());
  if (reader.Next() != XmlReader::ELEMENT) throw DataError("there is no root");
  if (reader.name != std::string_view("data"))
    throw DataError(fmt::format("the root is {}, not data", reader.name));
  void* root = table.Make(memory);
  table.Read(reader, root, memory);
  return root;
}

}  // namespace stelmaran
