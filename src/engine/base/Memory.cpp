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

// Stands at the beginning of the deleted block itself.
struct Block {
  Block* next;
  std::size_t size;
};

constexpr std::size_t largeSize = 256 << 10;
constexpr std::size_t mostWaiting = 64 << 20;  // who deletes more in one go frees it himself
constexpr int readySize = 16 << 20;            // more than a window needs

std::atomic<bool> isPlayed = false;
thread_local bool collects = false;
thread_local Block* collected = nullptr;
std::atomic<std::size_t> waitingBytes = 0;
std::uintptr_t heapEnd = 0;  // up to there pages were fetched

// While pages go back to the system, no thread gets new ones: so it happens in small steps.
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

// The first touch of a page waits until the system has found it one: a new window has thousands.
void FetchPages(std::uintptr_t begin, std::uintptr_t end)
{
  constexpr std::uintptr_t step = 128 << 10;
  for (std::uintptr_t at = begin; at < end; at += step)
    madvise(reinterpret_cast<void*>(at), std::min(step, end - at), MADV_POPULATE_WRITE);
}

// Its own, as the pool can be busy for a while.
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
  // Large blocks go back to the system, and don't leave holes that only smaller ones fill.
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

// Containers say how much they delete. The sanitizers bring their own, which find more.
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
