#pragma once

#include <any>

#include "engine/base/Math.h"
#include "framework/Engine.h"

namespace vessa {

// Template that is drawn off-screen, to be saved or shared as an image.
class IRenderImageObject {
public:
  virtual ~IRenderImageObject() = default;
  // Sets what the template shows, and starts to load the pictures that it needs.
  virtual void SetData(const std::any& data, bool useHighResolution) = 0;
  virtual Vec2 GetSize() const = 0;  // size in canvas units
  virtual bool IsPictureLoadFinish() const = 0;
};

}  // namespace vessa
