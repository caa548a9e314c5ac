#pragma once

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

// Shows the date on which the player last painted a picture, in the Text of the same object.
class PicPaintDateComponent : public Component {
public:
  // does nothing if the player has never painted the picture
  void SetDateByPicName(const std::string& picName);

  REFLECT_FIELDS(PicPaintDateComponent)
};

}  // namespace vessa
