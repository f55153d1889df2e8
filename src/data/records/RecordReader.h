#pragma once
#include <array>
#include <bit>
#include <memory_resource>

#include "data/records/RawRecord.h"
#include "data/records/XmlReader.h"

namespace stelmaran {

// How the XML of one record class fills its members, made once from the class's MEMBERS table. A member's
// path is its name, or stands beside it in the table:
//   "rank"           numbers, flags and texts: an attribute
//   "boss/encounter" an attribute of a child element
//   "rank/"          the text inside a child element; "" the text inside the element itself
//   "enemies/enemy"  a RawList: every child element of that name; a member lstEnemy needs no path for "enemy"
//   "promo"          a pointer: one child element, none when it is missing
// A class that says `static constexpr bool valuesAreElements = true` has "rank/" where it says "rank".
class RecordTable {
 public:
  template <class T>
  static const RecordTable& Of() {
    static_assert(std::is_trivially_copyable_v<T> && std::is_trivially_destructible_v<T>, "see RawRecord.h");
    static const RecordTable table(
        sizeof(T), &T::template Members<RecordTable&>, requires { T::valuesAreElements; });
    return table;
  }

  ~RecordTable();

  // Hears of each attribute and element that a class doesn't know. Players' game data may have some, so only
  // the tests listen. Documents are read on several threads.
  static inline void (*unknown)(std::string_view element, std::string_view name) = nullptr;

  // Called by the MEMBERS tables.
  template <class M, class C>
  void operator()(const char* path, M C::* member) {
    static_assert(sizeof member == sizeof(size_t), "a member pointer is the member's offset");
    Add(path, std::bit_cast<size_t>(member), static_cast<M*>(nullptr));
  }

  void* Make(std::pmr::memory_resource& memory) const;
  // What the reader has reached, and all below.
  void Read(XmlReader& xml, void* record, std::pmr::memory_resource& memory) const;

 private:
  using Parse = void (*)(void* member, const char* text);
  struct Value {
    size_t offset;
    Parse parse;
  };
  struct Records {
    size_t offset = 0;
    const RecordTable& (*table)() = nullptr;
    bool list = false;
  };
  // Either of the two.
  struct Child {
    Records records;                    // a child record or a list of them
    std::unique_ptr<RecordTable> step;  // a step of paths, whose members belong to this very record
  };

  RecordTable(size_t size, void (*fill)(RecordTable&), bool valuesAreElements = false);

  void Add(const char* path, size_t offset, int*);
  void Add(const char* path, size_t offset, int64_t*);
  void Add(const char* path, size_t offset, float*);
  void Add(const char* path, size_t offset, bool*);
  void Add(const char* path, size_t offset, RawText*);
  template <class T>
  void Add(const char* path, size_t offset, RawList<T>*) {
    Add(path, Records{offset, Of<T>, true});
  }
  template <class T>
  void Add(const char* path, size_t offset, const T**) {
    Add(path, Records{offset, Of<T>, false});
  }
  void Add(std::string_view path, Value value);
  void Add(std::string_view path, Records records);
  void ReadChild(const Child& child, XmlReader& xml, void* record, std::pmr::memory_resource& memory) const;
  void* Append(RawListBase& list, std::pmr::memory_resource& memory) const;
  RecordTable& Step(std::string_view& path);

  // Every attribute and element of a document is looked up, and few names of a class begin with one letter.
  template <class T>
  class ByName {
   public:
    T& operator[](std::string_view name);  // made when it is new
    const T* Find(const char* name) const;

   private:
    static constexpr size_t letters = 32;
    static size_t Initial(const char* name) { return static_cast<unsigned char>(*name) % letters; }
    std::array<std::vector<std::pair<std::string, T>>, letters> byInitial;
  };

  size_t size;
  bool valuesAreElements;
  ByName<Value> values;
  ByName<Child> children;
};

template <>
const RecordTable& RecordTable::Of<RawText>();

// Turns a whole document into the records of its root class, or throws a DataError. The records stay as long
// as anyone holds the root.
class RecordReader {
 public:
  template <class T>
  static std::shared_ptr<const T> Read(std::string xml) {
    auto document = std::make_shared<Document>(std::move(xml));
    return {document, static_cast<const T*>(document->Read(RecordTable::Of<T>()))};
  }

 private:
  struct Document {
    explicit Document(std::string xml) : xml(std::move(xml)) {}
    const void* Read(const RecordTable& table);
    std::string xml;
    std::pmr::monotonic_buffer_resource memory;
  };
};

}  // namespace stelmaran
