#include "app/pay/DealThing.h"

#include "app/TokenOrVideo.h"

namespace vessa {

void DealThing::Show(const TokenOrVideo::Offer& offer)
{
  const bool isPicture = offer.thing.empty() && !offer.picName.empty();
  m_thing->GetObject().SetActive(!isPicture);
  m_picture->GetObject().SetActive(isPicture);
  if (isPicture)
    m_picture->LoadPicture(offer.picName, LoadPriority::Immediate);
  else
    m_thing->SetSprite(offer.thing.empty() ? "reward/token" : offer.thing);
}

}  // namespace vessa
