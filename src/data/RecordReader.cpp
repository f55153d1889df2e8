/*
 * Turns an XML document into records by means of tables that tie attribute and element names to
 * offsets within a record. Add builds such a table from the paths of a class, and
 * RecordTable::Read then walks the document with it, writing values and descending into child
 * records. The parsers at the bottom of that walk throw a DataError for a value that doesn't fit
 * its member.
 */
#include "data/RecordReader.h"

#include <charconv>
#include <pugixml.hpp>

namespace stelmaran {

namespace {

std::string_view Trimmed(std::string_view text) {
  constexpr auto blanks = " \t\r\n";
  size_t from = std::min(text.find_first_not_of(blanks), text.size());
  // For a text of two blanks, from is 2 and npos + 1 is 0. The length wraps round to a huge
  // number, and substr cuts it to the nothing that is left.
  return text.substr(from, text.find_last_not_of(blanks) + 1 - from);
}

// Decimal digits with an optional sign; a float also takes a fraction, an exponent, INF, -INF and NaN.
template <class Number>
Number ParseNumber(std::string_view text) {
  std::string_view digits = Trimmed(text);
  if constexpr (std::is_floating_point_v<Number>) {
    if (digits == "INF") return std::numeric_limits<Number>::infinity();
    if (digits == "-INF") return -std::numeric_limits<Number>::infinity();
    if (digits == "NaN") return std::numeric_limits<Number>::quiet_NaN();
  }
  // std::from_chars accepts no plus sign, so it is taken off here.
  bool plus = digits.starts_with('+');
  if (plus) digits.remove_prefix(1);
  size_t first = !plus && digits.starts_with('-');
  // Refuses what std::from_chars would let through: "+-5", which has become "-5" by now, and its
  // own spellings of infinity and NaN, such as "inf". An empty text fails here too.
  bool plain = first < digits.size() && !std::isalpha(static_cast<unsigned char>(digits[first])) &&
               digits[first] != '-';
  Number number = 0;
  auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
  // Text left over, as in "12a", is an error just like a number too large for its type.
  if (!plain || error != std::errc() || end != digits.data() + digits.size())
    throw DataError(fmt::format("\"{}\" is no {}", text, std::is_integral_v<Number> ? "integer" : "number"));
  return number;
}

// Comments and CDATA sections split a text into several nodes.
std::string Content(const pugi::xml_node& element) {
  std::string content;
  for (pugi::xml_node part : element)
    if (part.type() == pugi::node_pcdata || part.type() == pugi::node_cdata) content += part.value();
  return content;
}

}  // namespace

template <>
void RecordTable::Parse<int>(void* member, std::string_view text) {
  *static_cast<int*>(member) = ParseNumber<int>(text);
}
template <>
void RecordTable::Parse<int64_t>(void* member, std::string_view text) {
  *static_cast<int64_t*>(member) = ParseNumber<int64_t>(text);
}
template <>
void RecordTable::Parse<float>(void* member, std::string_view text) {
  *static_cast<float*>(member) = ParseNumber<float>(text);
}
template <>
void RecordTable::Parse<bool>(void* member, std::string_view text) {
  // Blanks around the word don't matter but letter case does: "True" is refused.
  std::string_view word = Trimmed(text);
  bool on = word == "true" || word == "1";
  if (!on && word != "false" && word != "0")
    throw DataError(fmt::format("\"{}\" is neither true nor false", text));
  *static_cast<bool*>(member) = on;
}
template <>
void RecordTable::Parse<RawText>(void* member, std::string_view text) {
  *static_cast<RawText*>(member) = text;
}

// A text in a list has no MEMBERS table of its own. This one puts the element's content at offset
// 0, that is, into the RawText itself.
template <>
const RecordTable& RecordTable::Of<RawText>() {
  static const RecordTable table = [] {
    RecordTable t;
    t.Add("", 0, TypeOf(static_cast<RawText*>(nullptr)));
    return t;
  }();
  return table;
}

void RecordTable::Add(std::string_view path, size_t offset, Type type) {
  if (size_t slash = path.find('/'); slash != path.npos) {
    // For "boss/encounter" the step "boss" gets a table with "encounter" in it. The offset stays
    // that of the outer record, because Read hands a step the same record. Paths with the same
    // beginning share the step, and "rank/" leaves an empty name, which means the content.
    auto& step = children[std::string(path.substr(0, slash))].step;
    if (!step) step = std::make_unique<RecordTable>();
    return step->Add(path.substr(slash + 1), offset, type);
  }
  std::string name(path);
  if (type.parse) {
    values[name] = {offset, type.parse};
    return;
  }
  // The member lstEnemy thus answers to elements named "enemy".
  if (name.starts_with("lst")) name = char(std::tolower(name[3])) + name.substr(4);
  children[name] = {offset, type.add, type.table};
}

void RecordTable::Read(const pugi::xml_node& element, void* record) const {
  auto at = [record](size_t offset) { return static_cast<char*>(record) + offset; };
  for (pugi::xml_attribute attribute : element.attributes()) {
    auto value = values.find(std::string_view(attribute.name()));
    // Attributes without a member are skipped, as are child elements further down, so a document
    // may hold more than the records want.
    if (value == values.end()) continue;
    try {
      value->second.parse(at(value->second.offset), attribute.value());
    } catch (const DataError& error) {
      throw DataError(fmt::format("{} {}: {}", element.name(), attribute.name(), error.what()));
    }
  }
  if (auto content = values.find(std::string_view()); content != values.end())
    content->second.parse(at(content->second.offset), Content(element));
  for (pugi::xml_node node : element) {
    auto child = children.find(std::string_view(node.name()));
    if (child == children.end()) continue;
    const auto& [offset, add, table, step] = child->second;
    if (step)
      step->Read(node, record);
    else if (void* room = add(at(offset)))
      table().Read(node, room);
  }
}

void RecordReader::Read(std::string_view xml, const RecordTable& table, void* root) {
  pugi::xml_document document;
  auto parsed = document.load_buffer(xml.data(), xml.size(), pugi::parse_default, pugi::encoding_utf8);
  if (!parsed) throw DataError(fmt::format("{} at byte {}", parsed.description(), parsed.offset));
  pugi::xml_node data = document.document_element();
  // Checked before any member is filled, so a document of another kind doesn't pass for an empty
  // record.
  if (data.name() != std::string_view("data"))
    throw DataError(fmt::format("the root is {}, not data", data.name()));
  table.Read(data, root);
}

}  // namespace stelmaran
