#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <limits>
#include <typeinfo>

#include "engine/scene/Component.h"

namespace engine {

// Does the same as dynamic_cast, but faster: the offset of T in each class is cached, since searches through
// whole scenes cast hundreds of thousands of times. Main thread only.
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
