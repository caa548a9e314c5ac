#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

namespace engine {

// Gives access to parts of a file, or of a text in memory. Any thread may read.
struct ByteSource {
  // Returns "size" bytes from the offset "place" on, or fewer at the end or after an error. Bytes that aren't
  // in memory yet are read into the buffer.
  using Read = std::function<std::string_view(std::size_t place, std::size_t size, std::string& buffer)>;

  std::size_t size = 0;
  Read read;  // reads a part; null if the file can't be opened

  static ByteSource InMemory(std::string_view bytes);  // the bytes aren't copied, and must outlive the source
  static ByteSource InMemory(std::string bytes);
};

}  // namespace engine
