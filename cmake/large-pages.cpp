// The compiler fills hundreds of megabytes, and takes half the time with large pages of memory. Many systems
// only give them to programs that ask, which the compiler doesn't. So cached-compile loads this into it.

#include <sys/mman.h>
#include <sys/syscall.h>
#include <unistd.h>

static void* Map(void* place, size_t size, int access, int flags, int file, off_t offset)
{
  return reinterpret_cast<void*>(syscall(SYS_mmap, place, size, access, flags, file, offset));
}

extern "C" void* mmap(void* place, size_t size, int access, int flags, int file, off_t offset) noexcept
{
  constexpr size_t large = 1 << 20;
  // Files have small pages. So a precompiled header is read instead, since the compiler changes it in its
  // memory.
  const bool isChanged = flags & MAP_PRIVATE && access & PROT_WRITE && !(flags & MAP_FIXED);
  if (size < large || !(flags & MAP_ANONYMOUS || isChanged))
    return Map(place, size, access, flags, file, offset);

  void* const memory = Map(place, size, access, flags | MAP_ANONYMOUS, -1, 0);
  if (memory == MAP_FAILED)
    return memory;
  madvise(memory, size, MADV_HUGEPAGE);  // where that fails, all goes on as before
  for (size_t done = 0; !(flags & MAP_ANONYMOUS) && done < size;) {
    const ssize_t count = pread(file, static_cast<char*>(memory) + done, size - done, offset + done);
    if (count < 0) {
      munmap(memory, size);
      return MAP_FAILED;
    }
    if (count == 0)  // the end of the file
      break;
    done += count;
  }
  return memory;
}
