#include "data/records/RecordReader.h"

#include <charconv>
#include <pugixml.hpp>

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

// Comments and CDATA sections split a text into several nodes; joined where the first stands, it still ends
// before whatever follows in the document.
const char* Content(const pugi::xml_node& element) {
  char* content = nullptr;
  size_t length = 0;
  for (pugi::xml_node part : element) {
    if (part.type() != pugi::node_pcdata && part.type() != pugi::node_cdata) continue;
    if (!content) content = const_cast<char*>(part.value());
    size_t more = std::strlen(part.value());
    std::memmove(content + length, part.value(), more + 1);
    length += more;
  }
  return content ? content : "";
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
  auto& step = children[path.substr(0, slash)].step;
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
  table.children[name].records = records;
}

void RecordTable::Read(const pugi::xml_node& element, void* record, std::pmr::memory_resource& memory) const {
  auto at = [record](size_t offset) { return static_cast<char*>(record) + offset; };
  for (auto attribute = element.first_attribute(); attribute; attribute = attribute.next_attribute()) {
    const Value* value = values.Find(attribute.name());
    if (!value) continue;
    try {
      value->parse(at(value->offset), attribute.value());
    } catch (const DataError& error) {
      throw DataError(fmt::format("{} {}: {}", element.name(), attribute.name(), error.what()));
    }
  }
  if (const Value* content = values.Find("")) content->parse(at(content->offset), Content(element));
  for (auto node = element.first_child(); node; node = node.next_sibling()) {
    const Child* child = children.Find(node.name());
    if (!child) continue;
    const auto& [records, step] = *child;
    if (step) step->Read(node, record, memory);
    if (!records.table) continue;
    const RecordTable& table = records.table();
    void* member = at(records.offset);
    if (records.list) {
      table.Read(node, table.Append(*static_cast<RawListBase*>(member), node, memory), memory);
    } else if (auto& one = *static_cast<void**>(member); !one) {
      one = table.Make(1, memory);
      table.Read(node, one, memory);
    }
  }
}

// Every member starts as zero: no number, no text, no children.
void* RecordTable::Make(size_t count, std::pmr::memory_resource& memory) const {
  return std::memset(memory.allocate(count * size), 0, count * size);
}

void* RecordTable::Append(RawListBase& list, pugi::xml_node node, std::pmr::memory_resource& memory) const {
  if (list.count == list.capacity) {
    for (pugi::xml_node n = node; n; n = n.next_sibling(node.name())) ++list.capacity;
    void* items = Make(list.capacity, memory);
    if (list.count) std::memcpy(items, list.items, list.count * size);
    list.items = items;
  }
  return static_cast<char*>(list.items) + size * list.count++;
}

const void* RecordReader::Document::Read(const RecordTable& table) {
  pugi::xml_document document;
  auto parsed =
      document.load_buffer_inplace(xml.data(), xml.size(), pugi::parse_default, pugi::encoding_utf8);
  if (!parsed) throw DataError(fmt::format("{} at byte {}", parsed.description(), parsed.offset));
  pugi::xml_node data = document.document_element();
  if (data.name() != std::string_view("data"))
    throw DataError(fmt::format("the root is {}, not data", data.name()));
  void* root = table.Make(1, memory);
  table.Read(data, root, memory);
  return root;
}

}  // namespace stelmaran
