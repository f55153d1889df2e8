#pragma once
#include <vector>

namespace engine {

// How long the lines of a list are, and where each begins. As long as all have the usual length, nothing is
// kept.
class Lengths {
 public:
  void Reset(int lines, float usualLength, float spacing);
  void Insert(int at, int lines);
  void Remove(int at, int lines);
  void Move(int from, int to);
  void Set(int line, float length);

  int count() const { return lines; }
  float usual() const { return length; }
  float Of(int line) const { return own.empty() ? length : own[line]; }
  float StartOf(int line) const;  // of the one past the last, too
  float Total() const { return lines ? StartOf(lines) - gap : 0; }
  int At(float distance) const;  // the line there; the first or last one beyond the ends

 private:
  int lines = 0;
  float length = 0, gap = 0;
  std::vector<float> own;
  mutable std::vector<float> starts;  // as far as they are known; the rest when asked for
};

}  // namespace engine
