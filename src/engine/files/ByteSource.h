#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

namespace engine {

// Bytes of which only parts are read: a file, or a text in memory. Any thread may read.
struct ByteSource {
  // Fewer bytes where there are no more. Those that don't lie in memory come into the buffer.
  using Read = std::function<std::string_view(std::size_t place, std::size_t size, std::string& buffer)>;

  std::size_t size = 0;
  Read read;  // none: there is no such file

  static ByteSource InMemory(std::string_view bytes);  // which stay the caller's
  static ByteSource InMemory(std::string bytes);
};

}  // namespace engine
