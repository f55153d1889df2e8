#pragma once
#include <random>

#include "net/ServerObject.h"

namespace practice {

// Makes the server a careless one. Now and then a message stays well-formed but lacks a key, names an id that
// nobody knows, has an empty list or an extreme number, at any depth. What says whom it is for is left alone.
class Spoiler {
 public:
  explicit Spoiler(unsigned seed) : luck(seed) {}
  stelmaran::ServerObject Spoil(stelmaran::ServerObject message);

 private:
  // These tell where they were, and what they did there.
  std::string SpoilAnyKey(stelmaran::ServerObject& object);
  std::string SpoilValue(stelmaran::ServerObject& object, const std::string& key);
  template <class T>
  std::string SpoilList(stelmaran::ServerObject& object, const std::string& key, std::vector<T> list);
  std::string SpoilOne(stelmaran::ServerObject& object) { return "." + SpoilAnyKey(object); }
  std::string SpoilOne(std::string& text);
  template <std::signed_integral T>
  std::string SpoilOne(T& number);

  bool OneIn(unsigned times) { return luck() % times == 0; }

  std::mt19937 luck;
};

}  // namespace practice
