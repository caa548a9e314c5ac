#pragma once

#include <cstdint>
#include <string>

namespace vessa {

// Versions of a pet's artwork: for its wardrobe, for the corners of other screens, and for the picture that
// is being painted.
enum class PetResType : std::int32_t { UIHigh = 1, UILow, Scene3D };

// The player's pet, shown as a guest on another screen.
class IPetFigure {
public:
  virtual ~IPetFigure() = default;
  virtual void PlayAnim(const std::string& name, bool loops) = 0;
};

}  // namespace vessa
