#pragma once

#include "engine/widgets/Image.h"
#include "ui/pictures/BasePictureComp_New.h"

namespace vessa {

namespace TokenOrVideo {
struct Offer;
}

// The upper part of a card in which the player pays: what he gets for it.
class DealThing : public Component {
public:
  void Show(const TokenOrVideo::Offer& offer);

private:
  Ref<Image> m_thing;
  Ref<BasePictureComp_New> m_picture;

  REFLECT_FIELDS(DealThing, m_thing, m_picture)
};

}  // namespace vessa
