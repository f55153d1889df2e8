#pragma once
#include <set>

#include "net/ServerObject.h"

// While one lives, all that the folk could have written is markup, other scripts and 10,000 letters: their
// names, those of their guilds and of their sets. It is made before the server that shows them.
class Scribblers {
 public:
  Scribblers();
  ~Scribblers();
  Scribblers(const Scribblers&) = delete;

  static std::string Scribble();
  static int OnShow();                       // how many texts have some of it
  static std::set<std::string> Misquoted();  // those in which it doesn't stand as it was written

 private:
  std::vector<stelmaran::ServerObject> former;
};
