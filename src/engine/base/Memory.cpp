#include "engine/base/Memory.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cstdint>
#include <cstdlib>
#include <new>
#include <utility>

#include "engine/base/Frame.h"
#include "engine/base/PerRun.h"
#include "engine/base/WorkQueue.h"

namespace engine {

namespace {

// List node that is written into the first bytes of a deleted block, which is freed later.
struct Block {
  Block* next;
  std::size_t size;
};

constexpr std::size_t largeSize = 256 << 10;
// Limit of the list of deleted blocks, in bytes; above it a block is freed at once.
constexpr std::size_t mostWaiting = 64 << 20;
// Bytes by which the heap grows at a time; more than opening a window needs.
constexpr int readySize = 16 << 20;

std::atomic<bool> isPlayed = false;
thread_local bool collects = false;
thread_local Block* collected = nullptr;
std::atomic<std::size_t> waitingBytes = 0;
// End of the heap at the last TendMemory(). Only the pages beyond it must still be fetched.
std::uintptr_t heapEnd = 0;

// Returns pages to the system in small steps, since no other thread can get new pages during a step.
void GiveBackPages(void* memory, std::size_t size)
{
  constexpr std::uintptr_t page = 4 << 10, step = 128 << 10;
  const auto begin = reinterpret_cast<std::uintptr_t>(memory);
  const std::uintptr_t end = (begin + size) / page * page;
  for (std::uintptr_t at = (begin + page - 1) / page * page; at < end; at += step)
    madvise(reinterpret_cast<void*>(at), std::min(step, end - at), MADV_DONTNEED);
}

void Free(Block* blocks)
{
  while (blocks) {
    Block* const next = blocks->next;
    const std::size_t size = blocks->size;
    GiveBackPages(blocks, size);
    std::free(blocks);
    waitingBytes -= size;
    blocks = next;
  }
}

// Makes the system provide heap pages in advance. Otherwise the first access to each page waits for the
// system, and a new window touches thousands of pages.
void FetchPages(std::uintptr_t begin, std::uintptr_t end)
{
  constexpr std::uintptr_t step = 128 << 10;
  for (std::uintptr_t at = begin; at < end; at += step)
    madvise(reinterpret_cast<void*>(at), std::min(step, end - at), MADV_POPULATE_WRITE);
}

// Thread that frees deleted blocks and fetches heap pages. Doesn't use Pool, whose threads can be busy for a
// while.
struct FetchThread : WorkQueue {
  FetchThread() : WorkQueue(1) {}
};
PerRun<FetchThread> thread;

std::uintptr_t GetHeapEnd()
{
  return reinterpret_cast<std::uintptr_t>(sbrk(0));
}

}  // namespace

[[maybe_unused]] static void Delete(void* memory, std::size_t size)
{
  if (memory && size >= largeSize && isPlayed) {
    if (collects && waitingBytes + size <= mostWaiting) {
      waitingBytes += size;
      collected = new (memory) Block{collected, size};
      return;
    }
    GiveBackPages(memory, size);
  }
  std::free(memory);
}

FreeElsewhere::FreeElsewhere()
{
  // Blocks above this size are mapped separately. They return to the system when freed, and leave no holes in
  // the heap.
  mallopt(M_MMAP_THRESHOLD, largeSize);
  // The heap grows in large steps, so that another thread can fetch the pages before they are used.
  mallopt(M_TOP_PAD, readySize);
  mallopt(M_TRIM_THRESHOLD, 2 * readySize);
  heapEnd = GetHeapEnd();
  isPlayed = collects = true;
}

FreeElsewhere::~FreeElsewhere()
{
  isPlayed = collects = false;
  Free(std::exchange(collected, nullptr));
}

void frame::TendMemory()
{
  if (Block* const blocks = std::exchange(collected, nullptr))
    thread->Run([blocks] { Free(blocks); });
  if (!collects)
    return;
  const std::uintptr_t end = GetHeapEnd(), lastEnd = std::exchange(heapEnd, end);
  if (end > lastEnd)
    thread->Run([lastEnd, end] { FetchPages(lastEnd, end); });
}

}  // namespace engine

// Replaces operator delete, so that engine::Delete() receives the size of each block. Builds with a sanitizer
// keep the sanitizer's own operators, which find more errors.
#if !defined(__SANITIZE_ADDRESS__) && !defined(__SANITIZE_THREAD__)
void operator delete(void* memory) noexcept
{
  std::free(memory);
}
void operator delete(void* memory, std::size_t size) noexcept
{
  engine::Delete(memory, size);
}
#endif
