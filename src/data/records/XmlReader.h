#pragma once
#include <stdexcept>
#include <vector>

namespace stelmaran {

// A document that can't become records: no sound XML, another root than "data", or a value that isn't of its
// member's type.
struct DataError : std::runtime_error {
  using runtime_error::runtime_error;
};

// Walks once through an XML document, from its front to its end. It builds no tree: names and texts are
// unescaped and ended where they stand, and last as long as the document.
//   while (xml.NextAttribute()) Take(xml.name, xml.value);
//   for (auto part = xml.Next(); part != XmlReader::END; part = xml.Next())
//     if (part == XmlReader::ELEMENT) xml.Skip();
class XmlReader {
 public:
  explicit XmlReader(char* document);  // ends with a zero; the first Next is its root

  enum Part { ELEMENT, TEXT, END };
  Part Next();  // in the element that was begun last; attributes that nobody asked for are passed over
  bool NextAttribute();  // of the element that was just reached
  void Skip();           // to the end of the element that was just reached

  const char* name = "";   // of the element or the attribute
  const char* value = "";  // of the attribute or the text

 private:
  enum Place { CONTENT, MARKUP, TAG, EMPTY_TAG };  // between tags, after a "<", in a tag, after a "/>"

  char* Name();
  void PassSpace();
  void EndTag(char last);
  char* Text(char last);
  char* Section();
  void PassUntil(const char* last);
  void CloseElement();
  [[noreturn]] void Fail(const char* why) const;

  char *const begin, *at;
  Place place = CONTENT;
  std::vector<const char*> open;  // the names of the elements around
};

}  // namespace stelmaran
