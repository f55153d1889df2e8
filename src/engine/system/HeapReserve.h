#pragma once

namespace engine {

// The system hands out memory when it is first written, page by page, and each page costs as much as many
// steps of ours: a window that opens for the first time waits for a thousand. So the heap is made of huge
// pages, keeps what it had once, and a helper thread gets the first ones ready.
void ReserveHeap();

}  // namespace engine
