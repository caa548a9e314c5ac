// The compiler fills hundreds of megabytes, and is a third faster with large pages of memory. Many systems
// only give them to programs that ask, which the compiler doesn't. So cached-compile loads this into it.

#include <sys/mman.h>
#include <sys/syscall.h>
#include <unistd.h>

extern "C" void* mmap(void* place, size_t size, int access, int flags, int file, off_t offset) noexcept
{
  constexpr size_t large = 1 << 20;
  void* const memory = reinterpret_cast<void*>(syscall(SYS_mmap, place, size, access, flags, file, offset));
  if (memory != MAP_FAILED && flags & MAP_ANONYMOUS && size >= large)
    madvise(memory, size, MADV_HUGEPAGE);  // where that fails, all goes on as before
  return memory;
}
