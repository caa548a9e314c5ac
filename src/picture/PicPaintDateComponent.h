#pragma once

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

// Shows the date on which the player last painted a picture, in the Text of the same object.
class PicPaintDateComponent : public Component {
public:
  void SetDateByPicName(const std::string& picName);  // does nothing if the player has never painted it

  REFLECT_FIELDS(PicPaintDateComponent)
};

}  // namespace vessa
