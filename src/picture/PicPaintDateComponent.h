#pragma once

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

// Tells in the text beside it on which day the player last painted a picture.
class PicPaintDateComponent : public Component {
public:
  void SetDateByPicName(const std::string& picName);  // unchanged: the player has no such picture

  REFLECT_FIELDS(PicPaintDateComponent)
};

}  // namespace vessa
