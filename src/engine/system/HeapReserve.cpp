#include "engine/system/HeapReserve.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdlib>
#include <limits>
#include <thread>

namespace engine {

namespace {

constexpr int reserve = 512 << 20, hugePage = 2 << 20;  // bytes, which cost nothing until they are written
constexpr int soonUsed = 96 << 20;                      // by the time that the hero is in town

void GetReady(char* begin, char* end) {
  for (; begin < end; begin += hugePage) madvise(begin, hugePage, MADV_POPULATE_WRITE);
}

}  // namespace

void ReserveHeap() {
  mallopt(M_ARENA_MAX, 1);              // the helper threads share the heap
  mallopt(M_MMAP_THRESHOLD, 32 << 20);  // and so do pictures
  mallopt(M_TRIM_THRESHOLD, std::numeric_limits<int>::max());
  mallopt(M_TOP_PAD, reserve);
  auto* begin = static_cast<char*>(sbrk(0));
  void* volatile more = std::malloc(hugePage);  // than there is, so the heap grows by the reserve
  std::free(more);
  mallopt(M_TOP_PAD, hugePage);
  begin += -reinterpret_cast<uintptr_t>(begin) % hugePage;
  auto* end = static_cast<char*>(sbrk(0));
  if (end - begin < soonUsed) return;  // another allocator is at work
  madvise(begin, size_t(end - begin), MADV_HUGEPAGE);
  std::thread(GetReady, begin, begin + soonUsed).detach();
}

}  // namespace engine
