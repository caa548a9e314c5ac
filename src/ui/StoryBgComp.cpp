#include "ui/StoryBgComp.h"

#include "ui/UIConst.h"

namespace vessa {

void StoryBgComp::OnInit()
{
  const float notch = UIConst::GetIphoneXDistanceIfNeed();
  Place place = m_frame->GetPlace();
  place.size.y -= notch;
  place.position.y -= notch * place.pivot.y;
  m_frame->SetPlace(place);
}

}  // namespace vessa
