/*
 * Collects the steps of walks by name, refusing a name that is taken.
 */
#include "engine/system/Walk.h"

namespace engine {

Walk::Word::Word(const std::string& name, Step step) {
  if (!Words().emplace(name, std::move(step)).second) throw std::logic_error("two steps are called " + name);
}

std::map<std::string, Walk::Step>& Walk::Words() {
  // Made on first use, so Word globals of any file can register.
  static std::map<std::string, Step> words;
  return words;
}

}  // namespace engine
