#pragma once

#include "engine/widgets/Image.h"
#include "ui/pictures/BasePictureComp_New.h"

namespace vessa {

namespace TokenOrVideo {
struct Offer;
}

// The upper part of a payment dialog, which shows what the player gets: a picture or an icon.
class DealThing : public Component {
public:
  void Show(const TokenOrVideo::Offer& offer);

private:
  Ref<Image> m_thing;
  Ref<BasePictureComp_New> m_picture;

  REFLECT_FIELDS(DealThing, m_thing, m_picture)
};

}  // namespace vessa
