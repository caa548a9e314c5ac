#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <limits>
#include <typeinfo>

#include "engine/scene/Component.h"

namespace engine {

// What dynamic_cast answers. Searches through whole scenes ask hundreds of thousands of times, so it
// remembers where each class keeps its T. Only the main thread has components.
template <class T>
T* ComponentCast(Component& component)
{
  struct Known {
    const std::type_info* type;
    std::ptrdiff_t distance;
  };
  static constexpr std::ptrdiff_t none = std::numeric_limits<std::ptrdiff_t>::max();
  static std::array<Known, 64> all{};

  auto* const begin = reinterpret_cast<char*>(&component);
  const std::type_info* const type = &typeid(component);
  Known& known = all[reinterpret_cast<std::uintptr_t>(type) / sizeof(std::type_info) % all.size()];
  if (known.type != type) {
    T* const found = dynamic_cast<T*>(&component);
    known = {type, found ? reinterpret_cast<char*>(found) - begin : none};
  }
  return known.distance == none ? nullptr : reinterpret_cast<T*>(begin + known.distance);
}

}  // namespace engine
