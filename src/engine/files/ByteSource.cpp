#include "engine/files/ByteSource.h"

#include <memory>

namespace engine {

static std::string_view Part(std::string_view bytes, std::size_t place, std::size_t size)
{
  return bytes.substr(std::min(place, bytes.size()), size);
}

ByteSource ByteSource::InMemory(std::string_view bytes)
{
  return {bytes.size(),
          [bytes](std::size_t place, std::size_t size, std::string&) { return Part(bytes, place, size); }};
}

ByteSource ByteSource::InMemory(std::string bytes)
{
  const auto kept = std::make_shared<const std::string>(std::move(bytes));
  return {kept->size(),
          [kept](std::size_t place, std::size_t size, std::string&) { return Part(*kept, place, size); }};
}

}  // namespace engine
