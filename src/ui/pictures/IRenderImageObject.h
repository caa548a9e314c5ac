#pragma once

#include <any>

#include "engine/base/Math.h"
#include "framework/Engine.h"

namespace vessa {

// A template that is drawn unseen, to be saved or shared as an image.
class IRenderImageObject {
public:
  virtual ~IRenderImageObject() = default;
  virtual void SetData(const std::any& data, bool useHighResolution) = 0;  // begins to load its pictures
  virtual Vec2 GetSize() const = 0;                                        // in units of the canvas
  virtual bool IsPictureLoadFinish() const = 0;
};

}  // namespace vessa
