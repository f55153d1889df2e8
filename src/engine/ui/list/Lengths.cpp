/*
 * Converts between line numbers and distances. While own is empty, multiplying is enough; the
 * first Set that differs fills it for all lines. From then on starts holds running sums, which
 * StartOf extends on demand and changes cut back.
 */
#include "engine/ui/list/Lengths.h"

#include <algorithm>

namespace engine {

void Lengths::Reset(int count, float usualLength, float spacing) {
  lines = count;
  length = usualLength;
  gap = spacing;
  own.clear();
  starts.clear();
}

void Lengths::Insert(int at, int count) {
  lines += count;
  if (own.empty()) return;
  own.insert(own.begin() + at, count, length);
  starts.resize(std::min<size_t>(starts.size(), at + 1));
}

void Lengths::Remove(int at, int count) {
  lines -= count;
  if (own.empty()) return;
  own.erase(own.begin() + at, own.begin() + at + count);
  starts.resize(std::min<size_t>(starts.size(), at + 1));
}

void Lengths::Move(int from, int to) {
  float moved = Of(from);
  Remove(from, 1);
  Insert(to, 1);
  Set(to, moved);
}

void Lengths::Set(int line, float value) {
  if (Of(line) == value) return;
  if (own.empty()) own.assign(lines, length);
  own[line] = value;
  // A line's length doesn't affect its own start, so the starts up to and including this line stay
  // valid.
  starts.resize(std::min<size_t>(starts.size(), line + 1));
}

float Lengths::StartOf(int line) const {
  if (own.empty()) return line * (length + gap);
  if (starts.empty()) starts.push_back(0);
  while (int(starts.size()) <= line) starts.push_back(starts.back() + own[starts.size() - 1] + gap);
  return starts[line];
}

int Lengths::At(float distance) const {
  if (lines == 0 || distance <= 0) return 0;
  if (own.empty()) return length + gap > 0 ? std::min(lines - 1, int(distance / (length + gap))) : 0;
  StartOf(lines);
  return int(std::upper_bound(starts.begin(), starts.begin() + lines, distance) - starts.begin()) - 1;
}

}  // namespace engine
