#pragma once
#include <bit>
#include <stdexcept>

#include "data/RawText.h"

namespace pugi {
class xml_node;
}

namespace stelmaran {

// A document that can't become records: another root than "data", or a value that isn't of its member's type.
struct DataError : std::runtime_error {
  using runtime_error::runtime_error;
};

// How the XML of one record class fills its members, made once from the class's MEMBERS table. A member's
// path is its name, or stands beside it in the table:
//   "rank"           numbers, flags and texts: an attribute
//   "boss/encounter" an attribute of a child element
//   "rank/"          the text inside a child element; "" the text inside the element itself
//   "enemies/enemy"  lists: every child element of that name; a member lstEnemy needs no path for "enemy"
// A record that may be missing is an optional, a list of texts a vector of RawText.
class RecordTable {
 public:
  template <class T>
  static const RecordTable& Of() {
    static const RecordTable table = [] {
      RecordTable t;
      T::Members(t);
      return t;
    }();
    return table;
  }

  template <class M, class C>
  void operator()(std::string_view path, M C::*member) {
    static_assert(sizeof member == sizeof(size_t), "a member pointer is the member's offset");
    Add(path, std::bit_cast<size_t>(member), TypeOf(static_cast<M*>(nullptr)));
  }

  void Read(const pugi::xml_node& element, void* record) const;

 private:
  struct Type {
    void (*parse)(void* member, std::string_view text);  // a plain value
    void* (*add)(void* member);                          // a child record: makes room for it, none when full
    const RecordTable& (*table)();
  };
  struct Value {
    size_t offset;
    void (*parse)(void*, std::string_view);
  };
  struct Child {
    size_t offset = 0;
    void* (*add)(void*) = nullptr;  // none: a step of a path, whose members belong to this very record
    const RecordTable& (*table)() = nullptr;
    std::unique_ptr<RecordTable> step;
  };

  void Add(std::string_view path, size_t offset, Type type);

  template <class M>
  static Type TypeOf(M*) {
    return {Parse<M>, nullptr, nullptr};
  }
  template <class T>
  static Type TypeOf(std::optional<T>*) {
    auto add = [](void* member) -> void* {
      auto& child = *static_cast<std::optional<T>*>(member);
      return child ? nullptr : &child.emplace();
    };
    return {nullptr, add, Of<T>};
  }
  template <class T>
  static Type TypeOf(std::vector<T>*) {
    auto add = [](void* member) -> void* { return &static_cast<std::vector<T>*>(member)->emplace_back(); };
    return {nullptr, add, Of<T>};
  }
  template <class M>
  static void Parse(void* member, std::string_view text);  // int, int64_t, float, bool, RawText

  std::map<std::string, Value, std::less<>> values;
  std::map<std::string, Child, std::less<>> children;
};

template <>
const RecordTable& RecordTable::Of<RawText>();

// Turns a whole document into the records of its root class, or throws a DataError.
class RecordReader {
 public:
  template <class T>
  static std::unique_ptr<T> Read(std::string_view xml) {
    auto root = std::make_unique<T>();
    Read(xml, RecordTable::Of<T>(), root.get());
    return root;
  }

 private:
  static void Read(std::string_view xml, const RecordTable& table, void* root);
};

}  // namespace stelmaran
