/*
 * Reads walks and carries them out step by step. Play fills the arguments into each line and hands
 * it to Take, which asks the word's check once a frame until it has no complaint, then runs the
 * deed of that name, if there is one. A Deed enters its word in both tables, and "include" leads
 * back into Play.
 */
#include "tests/samples/driver/WalkPlayer.h"

#include <fstream>
#include <iomanip>
#include <sstream>

#include "engine/motion/Clock.h"

using namespace engine;

namespace driver {

namespace {

constexpr double usualPatience = 10;
const std::filesystem::path sharedSteps = "tests/walks/shared";

std::map<std::string, Deed::Work>& Deeds() {
  // Made at the first call, so that deeds defined as globals in other files can enter themselves
  // in whatever order those are set up.
  static std::map<std::string, Deed::Work> deeds;
  return deeds;
}

Words SplitLine(const std::string& line) {
  Words words;
  std::istringstream in(line);
  // A # ends the line only where a word would begin; within a word or between quotes it is kept.
  for (std::string word; (in >> std::ws).peek() != '#' && in >> std::quoted(word);) words.push_back(word);
  return words;
}

std::string FillIn(std::string line, const Words& arguments) {
  for (size_t i = 0; i < arguments.size(); ++i) {
    std::string mark = fmt::format("${}", i + 1);
    // Goes on behind the inserted text; an argument that contains its own mark would otherwise be
    // filled in for ever.
    for (size_t at = 0; (at = line.find(mark, at)) != line.npos; at += arguments[i].size())
      line.replace(at, mark.size(), arguments[i]);
  }
  return line;
}

Routine Include(Words words) {
  return WalkPlayer::Play(sharedSteps / (words.at(1) + ".steps"), {words.begin() + 2, words.end()});
}
const Deed includeWord{"include", AtOnce, Include};

}  // namespace

Deed::Deed(const std::string& name, Walk::Step isReady, Work work) {
  Walk::Word word(name, std::move(isReady));
  Deeds()[name] = std::move(work);
}

Routine WalkPlayer::Play(std::filesystem::path file, Words arguments) {
  std::ifstream in(file);
  if (!in) throw Failure("there is no " + file.string());
  int number = 0;
  for (std::string line; std::getline(in, line);) {
    ++number;
    try {
      co_await Take(FillIn(line, arguments));
    } catch (const Failure& failure) {
      // Each file on the way adds its place, so a failure in an included one names both lines.
      throw Failure(fmt::format("{}:{}: {}: {}", file.string(), number, line, failure.what()));
    }
  }
}

Routine WalkPlayer::Take(std::string line) {
  Words words = SplitLine(line);
  if (words.empty()) co_return;
  if (words[0] == "maybe") {
    try {
      co_await Take(line.substr(line.find("maybe") + words[0].size()));
    } catch (const Failure&) {
      ++misses;
    }
    co_return;
  }
  try {
    double patience = usualPatience;
    if (words[0] == "within") {
      patience = std::stod(words.at(1));
      words.erase(words.begin(), words.begin() + 2);
    }
    auto step = Walk::Words().find(words.at(0));
    if (step == Walk::Words().end()) throw Failure("no such step");
    waited = 0;
    // The check runs at least once, even with no patience. As a frame counts for 0.04 seconds at
    // most, ten seconds mean at least 250 tries.
    for (std::string complaint; !(complaint = step->second(words)).empty();) {
      if (waited >= patience) throw Failure(complaint);
      co_await NextFrame();
      waited += std::min(Clock::RealDelta(), 0.04f);  // a busy machine gets as many tries
    }
    if (auto deed = Deeds().find(words[0]); deed != Deeds().end()) co_await deed->second(words);
  } catch (const std::logic_error& error) {  // a word is missing, or is no number
    throw Failure(fmt::format("the line makes no sense ({})", error.what()));
  }
}

void WalkPlayer::NoteFault(const std::string& fault) {
  ++faults;
  fmt::print(stderr, "FAULT {}\n", fault);
}

}  // namespace driver
